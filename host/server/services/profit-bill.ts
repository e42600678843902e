// The first days after a first purchase. Pages mark today by the device's clock, so these days
// follow the machine's date and not the chosen time.
import type { Service } from '../service'

export const PROFIT_BILL_KEY = 'vrn_query_account_profit_bill_v2'

/** A number is a profit in cents; a day that waits has none. */
type Day = number | 'waits' | 'holiday'

const SHOW_TYPES = { open: 0, weekend: 1, holiday: 3 }

const twoDigits = (part: number) => String(part).padStart(2, '0')
const toYuan = (cents: number) => `${cents > 0 ? '+' : ''}${(cents / 100).toFixed(2)}`

/** The last of the days is today. */
function toBill(days: Day[]) {
  const credit = days.findIndex((day) => typeof day === 'number')
  const profit_bill_details = days.map((day, index) => {
    const date = new Date()
    date.setDate(date.getDate() + index + 1 - days.length)
    const is_weekend = date.getDay() % 6 === 0
    const has_profit = typeof day === 'number'
    return {
      day: [date.getFullYear(), date.getMonth() + 1, date.getDate()].map(twoDigits).join(''),
      first_profit_credited: index === credit,
      profit_show_type: SHOW_TYPES[day === 'holiday' ? day : is_weekend ? 'weekend' : 'open'],
      is_weekend,
      has_profit,
      profit: has_profit ? day : 0,
    }
  })
  const yesterday = toYuan(Number(days.at(-2)))
  return {
    column_title: `昨日收益${yesterday}元已到账`,
    column_title_highlights: [yesterday],
    profit_bill_detail: { profit_bill_details, get_profit_succ: true },
  }
}

export const firstDays = () => toBill(['waits', 'waits', -35, 123, 'waits'])

export const acrossHoliday = () =>
  toBill(['waits', 'waits', ...Array<Day>(5).fill('holiday'), 642, 'waits'])

export const profitBill: Record<string, Service> = {
  '/fbp/fund/v1/fuapl.material.ao.facade.FuaplMaterialAo.QueryFirstProfitBillThirdDataV2': () => ({
    retcode: '0',
    retmsg: 'ok',
    third_data_content: [
      { third_data_key: PROFIT_BILL_KEY, third_data_content: JSON.stringify(firstDays()) },
    ],
  }),
}
