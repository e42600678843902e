// The texts of the watchlist's figures. A server's word in place of a figure is shown as it is.
import type { Figure } from '../../request/favourites'
import { isNumeric, signedRate, TREND_CLASS, trendOf } from '../signed-rate'

type Value = Figure | null | undefined

export type RiseClass = (typeof TREND_CLASS)[keyof typeof TREND_CLASS]

export const NO_VALUE = '--'

const orNoValue = (word: Value) => (typeof word === 'string' && word.trim()) || NO_VALUE

export const getRiseClass = (value: Value): RiseClass => TREND_CLASS[trendOf(value)]

export type RateFields<Name extends string> = Record<Name, Figure | undefined> &
  Record<`${Name}Desc`, string> &
  Record<`${Name}Class`, RiseClass>

/** A rate with its text and colour, such as "+1.23%" in red. `factor` makes percent of it. */
export function rateFields<Name extends string>(name: Name, rate: Value, factor = 1) {
  const { text, trend } = signedRate(isNumeric(rate) ? Number(rate) * factor : null, {
    decimals: 2,
    placeholder: orNoValue(rate),
  })
  return {
    [name]: rate,
    [`${name}Desc`]: text,
    [`${name}Class`]: TREND_CLASS[trend],
  } as RateFields<Name>
}

/** Gold, which is priced by the gram. */
const TWO_DECIMALS = ['9100067', '9100047']

export function formatNetValue(value: Value, code: string) {
  if (!isNumeric(value)) return orNoValue(value)
  return value === 0 ? NO_VALUE : Number(value).toFixed(TWO_DECIMALS.includes(code) ? 2 : 4)
}

/** Cuts to two decimals; it never rounds. */
export function truncateRate(rate: Value) {
  if (!isNumeric(rate)) return NO_VALUE
  // In binary, 1.15 × 100 is a little less than 115.
  const hundredths = Math.trunc(Number((Number(rate) * 100).toFixed(8)))
  return (hundredths / 100).toFixed(2)
}

/** Cents as signed yuan. */
export const formatIncome = (cents: Value) =>
  isNumeric(cents)
    ? signedRate(Number(cents) / 100, { decimals: 2, unit: '' }).text
    : orNoValue(cents)

/** The number 0 is the server's way to say that it has no estimate. */
export const formatEstimateIncome = (cents: Value) => (cents === 0 ? NO_VALUE : formatIncome(cents))

export const formatCreateDate = (time?: string) =>
  String(time ?? '').replace(/^(\d{4}-\d\d-\d\d).*/, '$1')

/** "12-25" of "20261225" or "2026-12-25 10:30:00". What is no date stays. */
export const toMonthDay = (date: Value) =>
  String(date ?? '').replace(/^\d{4}-?(\d\d)-?(\d\d).*/, '$1-$2')

const CATEGORY_NAMES: Record<string, string> = { 1: '公募基金', 2: '基金组合', 3: '黄金' }

/**
 * Mode 2 names the label's category, or a public fund by its code where one is given; other modes
 * keep the label. With `isCodeWanted` it is the code in any case.
 */
export function getCategoryName(label: Value, mode = 2, fundCode = '', isCodeWanted = false) {
  const text = String(label ?? '')
  if (isCodeWanted) return fundCode
  if (mode !== 2) return text
  return (text === '1' && fundCode) || CATEGORY_NAMES[text] || text
}

const PRODUCT_TYPES = [
  ['steady', /保险产品|货币|安稳债基|券商|银行/],
  ['fund', /公募基金/],
  ['fundSet', /^基金组合$/],
  ['gold', /^黄金$/],
  ['invest', /生钱的钱|求稳的钱|要花的钱|理财/],
] as const

export function getProductType(label: Value) {
  const name = getCategoryName(label)
  return PRODUCT_TYPES.find(([, names]) => names.test(name))?.[0]
}
