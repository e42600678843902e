// The first days after a first purchase.
import type { Service } from '../service'
import { toBeijingText } from './clock'

export const PROFIT_BILL_KEY = 'vrn_query_account_profit_bill_v2'

/** A number is a profit in cents; a day that waits has none. */
type Day = number | 'waits' | 'holiday'

const DAY = 86400000
/**
 * A holiday wins over a weekend: a holiday that falls on a Saturday shows 3, though its is_weekend
 * stays true.
 */
const SHOW_TYPES = { open: 0, weekend: 1, holiday: 3 }

/**
 * A loss brings its own minus sign and zero gets none: 123 gives "+1.23", -35 gives "-0.35".
 */
const toYuan = (cents: number) => `${cents > 0 ? '+' : ''}${(cents / 100).toFixed(2)}`

/** The last of the days is today. */
function toBill(days: Day[], now: number) {
  // The first number counts even if it is a loss, so index 2 for firstDays; without a number this
  // is -1 and no day is flagged.
  const credit = days.findIndex((day) => typeof day === 'number')
  const profit_bill_details = days.map((day, index) => {
    const date = toBeijingText(now + (index + 1 - days.length) * DAY).slice(0, 10)
    // A date without a time parses as midnight UTC, so the UTC weekday fits the written date in
    // any time zone. Sunday is 0 and Saturday 6, and both leave 0.
    const is_weekend = new Date(date).getUTCDay() % 6 === 0
    const has_profit = typeof day === 'number'
    return {
      day: date.replaceAll('-', ''),
      first_profit_credited: index === credit,
      profit_show_type: SHOW_TYPES[day === 'holiday' ? day : is_weekend ? 'weekend' : 'open'],
      is_weekend,
      has_profit,
      profit: has_profit ? day : 0,
    }
  })
  // The day before last must be a number, as text would become NaN in the title.
  const yesterday = toYuan(Number(days.at(-2)))
  return {
    column_title: `昨日收益${yesterday}元已到账`,
    column_title_highlights: [yesterday],
    profit_bill_detail: { profit_bill_details, get_profit_succ: true },
  }
}

export const firstDays = (now: number) => toBill(['waits', 'waits', -35, 123, 'waits'], now)

export const acrossHoliday = (now: number) =>
  toBill(['waits', 'waits', ...Array<Day>(5).fill('holiday'), 642, 'waits'], now)

export const profitBill: Record<string, Service> = {
  '/fbp/fund/v1/fuapl.material.ao.facade.FuaplMaterialAo.QueryFirstProfitBillThirdDataV2': (
    _params,
    _request,
    { now },
  ) => ({
    retcode: '0',
    retmsg: 'ok',
    third_data_content: [
      { third_data_key: PROFIT_BILL_KEY, third_data_content: JSON.stringify(firstDays(now())) },
    ],
  }),
}
