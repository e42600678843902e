/** The text of a script that runs in a web view (`tools/build/web-script.ts`). */
declare module '*?web-script' {
  const text: string
  export default text
}
