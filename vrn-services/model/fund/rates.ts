import { fromCents, fromMillionths, fromTenThousandths } from '@/vrn-api/utils/amounts'
import { trendOf, withSign } from '../signed-rate'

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
export const yearRateKeys = ['expected_one_year_profit_rate', 'profit_rate']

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

/** Puts "+" before a rise, and before each end of a range such as "1.5%~3%" that is one. */
export function translateRateNumber(value?: Value, unit?: Value): string {
  if (!value) return '0'
  if (Number(unit) !== RateValueUnit.PeriodUnit) return withSign(String(value))
  const [, low, high] = RANGE.exec(String(value)) ?? []
  return low ? `${withSign(low)}%~${withSign(high)}%` : ''
}

const TREND_COLOUR = { rise: 'red', fall: 'green', flat: 'dark' } as const

export const getRateTextColor = (value?: Value) => TREND_COLOUR[trendOf(value)]
