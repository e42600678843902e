import { unescapeEntities } from '@/vrn-api/utils/text'

interface Piece {
  text: string
  isRed: boolean
  isBold: boolean
}

const TAG = /(<\/?[a-z][^<>]*>)/i
const LINE_END = /<br\s*\/?>/i

function readLine(line: string): Piece[] {
  const open: string[] = []
  return line.split(TAG).flatMap((part, index) => {
    if (index % 2 === 0) {
      const isIn = (pattern: RegExp) => open.some((tag) => pattern.test(tag))
      const style = { isRed: isIn(/\bf-red\b/), isBold: isIn(/\bf-bold\b|^<(b|strong)\b/i) }
      return part ? [{ text: unescapeEntities(part), ...style }] : []
    }
    if (part[1] === '/') open.pop()
    else open.push(part)
    return []
  })
}

/** The lines of a text with markup. Spans may be red or bold; no other markup has an effect. */
export const readMarkup = (markup: string) => markup.split(LINE_END).map(readLine)
