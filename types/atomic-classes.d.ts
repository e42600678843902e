/** The atomic classes that the sources name, in the order of their rules; the build provides it. */
declare module 'virtual:atomic-classes' {
  const names: string[]
  export default names
}
