import {
  accDiv,
  accMul,
  accSub,
  fromCents,
  fromMillionths,
  fromTenThousandths,
} from '@/vrn-api/utils/amounts'
import { TREND_CLASS, trendOf, withSign } from '../signed-rate'

type Value = string | number | null

/** Rates come as whole numbers; what they are scaled by depends on the other fields. */
export interface RatedItem {
  profit_rate?: Value
  day7_profit_rate?: Value
  /** Which rate `profit_rate` is. */
  rate_key?: string
  ui_type?: Value
  /** The item is from the fund list of an activity. Only those have a `fund_type`. */
  isActFundData?: boolean
  fund_type?: Value
}

export const RateValueUnit = { PeriodUnit: 2 } as const

const DAY7_RATE_KEY = 'day7_profit_rate'
const yearRateKeys = ['expected_one_year_profit_rate', 'profit_rate']

/** Money-market, fixed-term and insurance products show their seven-day rate. */
const DAY7_TYPES = ['13', '14', '15', '16']

const NO_RATE = '--'

function scaleRate(item: RatedItem, rateKey: string): string {
  const { profit_rate, isActFundData } = item
  const anyRate = profit_rate || item.day7_profit_rate
  if (isActFundData && Number(item.fund_type) === 4) return fromTenThousandths(anyRate, 2)
  if (rateKey === DAY7_RATE_KEY) return fromMillionths(anyRate, 4)
  if (yearRateKeys.includes(rateKey)) return fromMillionths(profit_rate, 2)
  return isActFundData ? fromMillionths(anyRate, 2) : fromCents(profit_rate, 2)
}

/** The rate in percent, without the sign for it. `raw` leaves it as the servers have scaled it. */
export function getRate(item: RatedItem, defaults?: { rate_key?: string }, raw = false): string {
  const { profit_rate, isActFundData } = item
  if (['-99999', NO_RATE].includes(String(profit_rate))) return NO_RATE
  if (raw && !isActFundData) return String(profit_rate ?? '') || NO_RATE
  const isDay7Type = !isActFundData && DAY7_TYPES.includes(String(item.ui_type))
  const rateKey = item.rate_key || defaults?.rate_key || (isDay7Type ? DAY7_RATE_KEY : '')
  const rate = scaleRate(item, rateKey)
  return rate === 'NaN' ? NO_RATE : rate
}

const RANGE = /^([+-]?\d+(?:\.\d+)?)%~([+-]?\d+(?:\.\d+)?)%$/

const isRange = (unit?: Value) => Number(unit) === RateValueUnit.PeriodUnit

/** Puts "+" before a rise, and before each end of a range such as "1.5%~3%" that is one. */
export function translateRateNumber(value?: Value, unit?: Value): string {
  if (!value) return '0'
  if (!isRange(unit)) return withSign(String(value))
  const [, low, high] = RANGE.exec(String(value)) ?? []
  return low ? `${withSign(low)}%~${withSign(high)}%` : ''
}

/** A range has a colour only when both of its ends lie on one side of zero. */
export function getRateColorClass(value?: Value, unit?: Value) {
  if (!isRange(unit)) return TREND_CLASS[trendOf(value)]
  const [, low, high] = RANGE.exec(String(value)) ?? []
  return Number(low) * Number(high) > 0 ? TREND_CLASS[trendOf(low)] : ''
}

/** `rate` is the text that is shown. */
export const getItemRateColorClass = (
  item: Pick<RatedItem, 'profit_rate'> & { rate?: Value; rate_key_val_unit?: Value },
) => getRateColorClass(item.rate || item.profit_rate, item.rate_key_val_unit)

const TREND_COLOUR = { rise: 'red', fall: 'green', flat: 'dark' } as const

export const getRateTextColor = (value?: Value) => TREND_COLOUR[trendOf(value)]

/** By how many percent a rate lies above another. Each card rounds it in its own way. */
export const getRateLead = (rate: string | number, base: number) =>
  accDiv(accMul(accSub(rate, base), 100), base)
