const DEFAULT_FORMAT = '%Y-%M-%d %h:%m:%s'

type Listener = (message: string, info?: Record<string, unknown>) => void
let onDateError: Listener = () => {}

/** The error reporter builds on this folder, so it asks for date errors here. */
export const setDateErrorListener = (listener: Listener) => {
  onDateError = listener
}

export const reportDateError: Listener = (message, info) => {
  console.warn(`日期转换错误：${message}`, info ?? '')
  onDateError(message, info)
}

const PARSE_TOKENS = ['%Y', '%M', '%d', '%h', '%m', '%s']
const UNREAD_FIELDS = ['0', '1', '0', '0', '0', '0']

/** A row of digits may come as a number. */
type DateText = string | number | null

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
export function strToDate(text?: DateText, format = DEFAULT_FORMAT): Date | null {
  if (!text) return null
  const found = toPattern(format).exec(String(text))?.slice(1) ?? []
  const fields = UNREAD_FIELDS.map((unread, index) => found[index] ?? unread)
  // Written back, so that a format with its tokens out of order is noticed, too.
  const written = PARSE_TOKENS.reduce((rest, token, i) => rest.replace(token, fields[i]), format)
  if (written !== String(text)) {
    const { stack } = new Error()
    reportDateError('strToDate结果与传入值不匹配', { date: text, inFmt: format, stack })
  }
  const [year, month, day, hours, minutes, seconds] = fields.map(Number)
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
  text?: DateText,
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
  const years = later.getFullYear() - earlier.getFullYear()
  if (unit === 'Y') return years
  if (unit === 'M') return years * 12 + later.getMonth() - earlier.getMonth()
  const unitMs = UNIT_MS[unit]
  if (unitMs) return countLocalUnits(later, unitMs) - countLocalUnits(earlier, unitMs)
  return later.getTime() - earlier.getTime()
}

/** The field of a date that a unit moves, and how far. */
const STEPS = {
  y: ['Month', 12],
  q: ['Month', 3],
  n: ['Month', 1],
  w: ['Date', 7],
  d: ['Date', 1],
  h: ['Hours', 1],
  m: ['Minutes', 1],
  s: ['Seconds', 1],
  i: ['Milliseconds', 1],
} as const

/** A later date on the local calendar. A day that the month lacks rolls over into the next. */
export function dateAdd(unit: keyof typeof STEPS, date: Moment, amount: number): Date {
  if (date == null) reportDateError('dateAdd need date param')
  const result = new Date(date ?? NaN)
  const [field, size] = STEPS[unit] ?? STEPS.i
  result[`set${field}`](result[`get${field}`]() + amount * size)
  return result
}

/** Changes a date, so that its local fields show what clocks in Beijing (UTC+8) show at that moment. */
export function toBeijingTime(date = new Date()): Date {
  // Field by field: the device's offset may be another one on the day that comes out.
  const there = new Date(date.getTime() + 8 * UNIT_MS.h)
  date.setFullYear(there.getUTCFullYear(), there.getUTCMonth(), there.getUTCDate())
  date.setHours(there.getUTCHours(), there.getUTCMinutes())
  return date
}

export function getWeekday(date: Date, useUtc = false) {
  const dayNum = useUtc ? date.getUTCDay() : date.getDay()
  const dayStr = '日一二三四五六'[dayNum]
  return { dayNum, dayStr, weekDayStr: `星期${dayStr}` }
}
