declare module 'sm3' {
  /** The digest of a text's UTF-8 bytes, in lower-case hexadecimal. */
  export default function sm3(text: string): string
}
