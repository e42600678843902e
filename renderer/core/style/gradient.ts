import { splitText } from './split-text'

export type ParseColor = (value: string) => number

interface LinearGradient {
  /** Degrees, or a corner such as "totopright". */
  angle: string
  colorStopList: { color: number; ratio?: number }[]
}

const ANGLE = /^([+-]?\d*\.?\d+)(deg|turn|rad)/
const PERCENTAGE = /^([+-]?\d*\.?\d+)%$/

const KEYWORDS: Record<string, string> = {
  totop: '0',
  toright: '90',
  tobottom: '180',
  toleft: '270',
  totopright: 'totopright',
  tobottomright: 'tobottomright',
  tobottomleft: 'tobottomleft',
  totopleft: 'totopleft',
}
const DEFAULT_ANGLE = '180'

/** None when the text is no direction, but the first colour. */
function readAngle(text: string): string | undefined {
  const word = text.replace(/\s/g, '').toLowerCase()
  if (/^to(?!mato)/.test(word)) return KEYWORDS[word] ?? DEFAULT_ANGLE
  const [, amount, unit] = ANGLE.exec(word) ?? []
  if (unit === 'turn') return (360 * Number(amount)).toFixed(2)
  if (unit === 'rad') return ((180 / Math.PI) * Number(amount)).toFixed(2)
  return /\.\d{3}/.test(amount) ? Number(amount).toFixed(2) : amount
}

/** The host places stops by fraction only: a stop with another position is left out. */
function readStop(text: string, parseColor: ParseColor) {
  const [color, position] = splitText(text.trim().replace(/\s+/g, ' '), ' ')
  if (!color || PERCENTAGE.test(color)) return []
  if (!position) return [{ color: parseColor(color) }]
  const percentage = PERCENTAGE.exec(position)
  return percentage ? [{ color: parseColor(color), ratio: Number(percentage[1]) / 100 }] : []
}

/** Reads "linear-gradient(45deg, #fff 0%, #000 100%)". */
export function convertGradient(text: string, parseColor: ParseColor): LinearGradient {
  const parts = splitText(text.slice(text.indexOf('(') + 1, text.lastIndexOf(')')), ',')
  const angle = readAngle(parts[0])
  const stops = angle === undefined ? parts : parts.slice(1)
  return {
    angle: angle ?? DEFAULT_ANGLE,
    colorStopList: stops.flatMap((stop) => readStop(stop, parseColor)),
  }
}
