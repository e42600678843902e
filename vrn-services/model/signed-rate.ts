type Value = string | number | null | undefined

type Trend = 'rise' | 'fall' | 'flat'

/** What is no number is flat. */
export function trendOf(value: Value): Trend {
  const number = Number(value)
  if (!number) return 'flat'
  return number > 0 ? 'rise' : 'fall'
}

/** Of a figure that is written out already, such as "+1,280.46" or "-0.5%". */
export function trendOfText(text: string): Trend {
  if (text.includes('+')) return 'rise'
  return text.includes('-') ? 'fall' : 'flat'
}

/** Rises are red, falls are green. */
export const TREND_CLASS = { rise: 'f-red', fall: 'f-green', flat: 'f-darkblack' } as const

/** For a text that is known to be a rise. A sign of its own stays, as in the range "-1%~5%". */
export const withPlus = (text: Value) => String(text).replace(/^(?![+-])/, '+')

/** Puts "+" before a rise that has none. */
export const withSign = (text: string) =>
  trendOf(text) === 'rise' && !text.includes('+') ? `+${text}` : text

export const isNumeric = (value: unknown): value is string | number =>
  (typeof value === 'number' || (typeof value === 'string' && value.trim() !== '')) &&
  Number.isFinite(Number(value))

interface RateForm {
  /** Without them the rate keeps the digits that it came with. */
  decimals?: number
  /** For what is no number. */
  placeholder?: string
  unit?: string
}

/** A rate as people read it: "+1.50%". Sign and trend are those of the rounded figure. */
export function signedRate(
  value: Value,
  { decimals, placeholder = '--', unit = '%' }: RateForm = {},
): { text: string; trend: Trend } {
  if (!isNumeric(value)) return { text: placeholder, trend: 'flat' }
  const figure = decimals === undefined ? String(value) : Number(value).toFixed(decimals)
  const trend = trendOf(figure)
  return { text: (trend === 'flat' ? figure.replace('-', '') : withSign(figure)) + unit, trend }
}
