type Amount = string | number | null | undefined

const countDecimals = (value: string | number) =>
  /^[^e.]*\.(\d+)$/.exec(String(value))?.[1].length ?? 0

/**
 * An amount in whole cents as text in yuan. More decimals than asked for are kept, and what is no
 * whole number gives "0.00".
 */
export function formatCents(value: Amount, digits = 2, divisor = 100): string {
  const text = String(value || 0)
  if (!/^[+-]?\d+$/.test(text)) return '0.00'
  const amount = Number(text) / divisor
  return countDecimals(amount) > digits ? String(amount) : amount.toFixed(digits)
}

const divideBy =
  (divisor: number) =>
  (value: Amount, digits = 4): string =>
    (parseInt(String(value || 0), 10) / divisor).toFixed(digits)

export const fromCents = divideBy(100)
export const fromTenThousandths = divideBy(10000)
export const fromMillionths = divideBy(1000000)

/** Puts "," between groups of three digits. Empty values and texts that have a "," stay. */
export function formatThousands<T extends Amount>(value: T): T | string {
  if (!value || String(value).includes(',')) return value
  return String(value).replace(/^[^.]+/, (integer) =>
    integer.replace(/\d{1,3}(?=(?:\d{3})+(?!\d))/g, '$&,'),
  )
}

/** The digits without their point. */
const toInteger = (value: string | number) => {
  const text = String(value)
  return Number(countDecimals(value) ? text.replace('.', '') : text)
}

// Decimal arithmetic without binary noise: 0.3 - 0.1 is 0.2.

export const accSub = (a: string | number, b: string | number) =>
  Number((Number(a) - Number(b)).toFixed(Math.max(countDecimals(a), countDecimals(b))))

export const accMul = (a: string | number, b: string | number) =>
  (toInteger(a) * toInteger(b)) / 10 ** (countDecimals(a) + countDecimals(b))

export const accDiv = (a: string | number, b: string | number) =>
  (toInteger(a) * 10 ** countDecimals(b)) / (toInteger(b) * 10 ** countDecimals(a))

/**
 * A large amount in 万 or 亿, without trailing zeros. The mode "unitSplit" answers number and unit
 * apart; `fixedSmall` gives amounts below 1000, which have no unit, all their decimals.
 */
export function formatAmountUnit(
  amount: Amount,
  digits: number | undefined,
  withThousands: boolean | undefined,
  mode: 'unitSplit',
  fixedSmall?: boolean,
): [string, string, '']
export function formatAmountUnit(
  amount: Amount,
  digits?: number,
  withThousands?: boolean,
  mode?: '',
  fixedSmall?: boolean,
): string
export function formatAmountUnit(
  amount: Amount,
  digits = 2,
  withThousands = false,
  mode: '' | 'unitSplit' = '',
  fixedSmall = false,
) {
  const [number, unit] = toUnit(Number(amount), digits || 2, fixedSmall)
  if (withThousands) return formatThousands(number) + unit
  return mode === 'unitSplit' ? [number, unit, ''] : number + unit
}

function toUnit(amount: number, digits: number, fixedSmall: boolean): [string, string] {
  const shorten = (divisor: number) => String(Number((amount / divisor).toFixed(digits)))
  if (amount < 1000) return [fixedSmall ? amount.toFixed(digits) : String(amount), '']
  if (amount < 1e8) return [shorten(1e4), '万']
  if (amount < 1e16) return [shorten(1e8), '亿']
  return ['', '']
}

/** A short amount or count: from `threshold` on in 万 and 亿, below it in full. */
export function formatAmountWithUnit(amount: Amount, unit = '元', threshold = 10000): string {
  const number = Number(amount)
  if (!number) return `0${unit}`
  if (number > 0 && number < threshold) return formatThousands(String(number)) + unit
  return formatAmountUnit(number, 1) + (unit === '元' ? '' : unit)
}
