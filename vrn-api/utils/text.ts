/**
 * The text of server markup: span, em and i tags go, the first line break becomes a real one. A tag
 * holds no "<", so a stray one takes no text with it.
 */
export function stripRichTags(text: string): string {
  try {
    return text.replace(/<\/?(?:span|em|i)(?:\s[^<>]*)?>/g, '').replace('<br/>', '\r\n')
  } catch (error) {
    console.error('v-html parse error', (error as Error).message)
    return ''
  }
}

const ENTITIES: Record<string, string> = {
  '&lt;': '<',
  '&gt;': '>',
  '&amp;': '&',
  '&quot;': '"',
  '&#39;': "'",
  '&nbsp;': ' ',
}

/** The characters that markup writes as names: "&lt;" is "<". */
export const unescapeEntities = (text: string) =>
  text.replace(/&#?\w+;/g, (entity) => ENTITIES[entity] ?? entity)

/** Display length: Chinese and other wide characters count twice. */
export function byteLength(text?: string | null): number {
  return (text ?? '').replace(/[\u0100-\uffff]/g, '..').length
}

/** The character at a place counted from 1, from the end unless said otherwise. */
export function pickChar(text: string | undefined, position: number, fromEnd = true): string {
  return text?.charAt(fromEnd ? text.length - position : position - 1) ?? ''
}

/** Sets one character of a text of flags, whose places count from its end. */
export function setFlagChar(flags: string, position: number, char: string, width = 64): string {
  const padded = flags.padStart(width, '0')
  if (char.length > 1 || position < 1 || position > padded.length) return ''
  const index = padded.length - position
  return padded.slice(0, index) + char + padded.slice(index + 1)
}
