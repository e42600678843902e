const DEFAULT_FORMAT = '%Y-%M-%d %h:%m:%s'

type Listener = (message: string, info?: Record<string, unknown>) => void
let onDateError: Listener = () => {}

/** The error reporter builds on this folder, so it asks for date errors here. */
export const setDateErrorListener = (listener: Listener) => {
  onDateError = listener
}

const reportDateError: Listener = (message, info) => {
  console.warn(`日期转换错误：${message}`, info ?? '')
  onDateError(message, info)
}

const PARSE_TOKENS = ['%Y', '%M', '%d', '%h', '%m', '%s']

/** The format's tokens must stand in the order from year to second. */
function toPattern(format: string): RegExp {
  const plain = format.replace(/[-|.+*?^$()[\]{}\\]/g, '\\$&')
  const pattern = PARSE_TOKENS.reduce(
    (text, token) => text.replace(token, token === '%Y' ? '(\\d{4})' : '(\\d{1,2})'),
    plain,
  )
  return new RegExp(`^${pattern}$`)
}

/**
 * Reads a local date. A text that doesn't fit the format is reported and gives 31 December 1899,
 * which callers know as "no date".
 */
export function strToDate(text?: string | null, format = DEFAULT_FORMAT): Date | null {
  if (!text) return null
  const match = toPattern(format).exec(text)
  if (!match) {
    const { stack } = new Error()
    reportDateError('strToDate结果与传入值不匹配', { date: text, inFmt: format, stack })
  }
  const [year = 0, month = 1, day = 0, hours = 0, minutes = 0, seconds = 0] =
    match?.slice(1).map(Number) ?? []
  return new Date(year, month - 1, day, hours, minutes, seconds)
}

/**
 * Writes a date: %Y year, %M month, %d day, %h hours, %m minutes, %s seconds, %c milliseconds.
 * Doubled letters (%MM) always have two digits, single ones only with `pad`; %cds is %c with three.
 */
export function formatDate(date?: Date | null, format = DEFAULT_FORMAT, pad = false): string {
  if (!date) return ''
  const fields: Record<string, number> = {
    M: date.getMonth() + 1,
    d: date.getDate(),
    h: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
  }
  return format.replace(/%(?:Y|cds|c|([Mdhms])\1?)/g, (token, letter?: string) => {
    if (letter) return String(fields[letter]).padStart(pad || token.length === 3 ? 2 : 1, '0')
    if (token === '%Y') return String(date.getFullYear())
    return String(date.getMilliseconds()).padStart(token === '%cds' ? 3 : 1, '0')
  })
}

export const reformatDate = (
  text?: string | null,
  outFormat = '%M%d',
  pad = true,
  inFormat = '%Y%M%d',
) => formatDate(strToDate(text, inFormat), outFormat, pad)

const UNIT_MS: Record<string, number> = { d: 86400000, h: 3600000, m: 60000, s: 1000 }

/** Whole units since the epoch as the local clock counts them, whatever daylight saving does. */
const countLocalUnits = (date: Date, unitMs: number) =>
  Math.floor(
    Date.UTC(
      date.getFullYear(),
      date.getMonth(),
      date.getDate(),
      date.getHours(),
      date.getMinutes(),
      date.getSeconds(),
    ) / unitMs,
  )

type Moment = Date | number | null | undefined

/** `a` minus `b`; finer fields than the unit don't count, so 23:59 and 0:01 are a day apart. */
export function dateDiff(
  a: Moment,
  b: Moment,
  unit: 'Y' | 'M' | 'd' | 'h' | 'm' | 's' | 'ms' = 'ms',
): number {
  if (a == null || b == null) {
    reportDateError('dateDiff need date param')
    return NaN
  }
  const [later, earlier] = [new Date(a), new Date(b)]
  if (unit === 'ms') return later.getTime() - earlier.getTime()
  const unitMs = UNIT_MS[unit]
  if (unitMs) return countLocalUnits(later, unitMs) - countLocalUnits(earlier, unitMs)
  const years = later.getFullYear() - earlier.getFullYear()
  return unit === 'Y' ? years : years * 12 + later.getMonth() - earlier.getMonth()
}

const MONTHS: Record<string, number> = { y: 12, q: 3, n: 1 }
const DAYS: Record<string, number> = { w: 7, d: 1 }

/** A later date. Units are year, quarter, month (n), week, day, hour, minute, second and ms (i). */
export function dateAdd(
  unit: 'y' | 'q' | 'n' | 'w' | 'd' | 'h' | 'm' | 's' | 'i',
  date: Moment,
  amount: number,
): Date {
  if (date == null) reportDateError('dateAdd need date param')
  const result = new Date(date ?? NaN)
  if (unit in MONTHS) result.setMonth(result.getMonth() + amount * MONTHS[unit])
  else if (unit in DAYS) result.setDate(result.getDate() + amount * DAYS[unit])
  else result.setTime(result.getTime() + amount * (UNIT_MS[unit] ?? 1))
  return result
}

/** A date whose local fields show what clocks in Beijing (UTC+8) show at that moment. */
export const toBeijingTime = (date = new Date()) =>
  new Date(date.getTime() + (date.getTimezoneOffset() + 8 * 60) * 60000)

export function getWeekday(date: Date, useUtc = false) {
  const dayNum = useUtc ? date.getUTCDay() : date.getDay()
  const dayStr = '日一二三四五六'[dayNum]
  return { dayNum, dayStr, weekDayStr: `星期${dayStr}` }
}
