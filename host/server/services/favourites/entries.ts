// A page of a list, as the service sends it.
import { toBeijingText } from '../clock'
import { marketTimeAt, MINUTES_A_DAY, momentOf } from '../market/hours'
import { chanceOf } from '../market/prices'
import { dateOf, figuresOf } from './figures'
import { profitToday } from './holdings'
import { positionOf, type Kept, type Lists } from './lists'
import type { Product } from './products'

const DESCENDING = 1

/** By `sort_option`. */
const SORT_FIELDS: Record<number, string> = {
  1: 'day1_rise_rate',
  2: 'profit_after_add',
  3: 'this_year_rise_rate',
  4: 'week1_rise_rate',
  5: 'month1_rise_rate',
  6: 'month3_rise_rate',
  7: 'month6_rise_rate',
  8: 'year1_rise_rate',
  9: 'year2_rise_rate',
  10: 'year3_rise_rate',
  11: 'year5_rise_rate',
  12: 'setup_rise_rate',
  13: 'estimate_rate',
  14: 'estimate_profit',
}

/**
 * The code goes into either `fund_code` or `union_id` and the other stays empty; an index also
 * repeats it in `index_code`.
 */
export const toFavorItem = ({ code, name, spid, type, hasFundCode, market }: Product) => ({
  fund_code: hasFundCode ? code : '',
  spid,
  product_code: '',
  union_id: hasFundCode ? '' : code,
  issue: '',
  partner_nickname: name,
  favor_category: type,
  ...(market && { index_code: code, index_market: market }),
})

function toEntry({ product, addedAt, money }: Kept, now: number): Record<string, any> {
  const { day } = marketTimeAt(now)
  // An entry without `addedAt` gets an invented date, at least 5 market days back: a chance of 0.5
  // gives 5 + 100 = 105 days.
  const daysAgo = 5 + Math.floor(chanceOf(`added/${product.code}`) * 200)
  const added = addedAt ?? momentOf({ day: day - daysAgo, minutes: MINUTES_A_DAY })
  // The days since it was added become the period of `profit_after_add`.
  const figures = figuresOf(product, now, day - marketTimeAt(added).day)
  // Only an entry with money gets the position fields; `queryPositionList` adds up the
  // `estimate_profit` set here.
  return {
    favor_item: { ...toFavorItem(product), create_time: toBeijingText(added) },
    fund_label: product.category,
    purpose: '0',
    issue: '',
    ...figures,
    ...(money && {
      product_money: String(money),
      estimate_profit: String(profitToday({ product, money }, now)),
      isShowEstPercent: true,
      isShowEstValue: true,
      isShowEstRate: true,
    }),
  }
}

/** What has no such figure stands last in either order. */
function sort(entries: Record<string, any>[], { sort_option = 0, sort_order = DESCENDING } = {}) {
  // Option 0 and unknown options have no field, so the list keeps the user's own order.
  const field = SORT_FIELDS[sort_option]
  if (!field) return entries
  const rankOf = (entry: Record<string, any>) =>
    entry[field] ? entry[field] * (sort_order === DESCENDING ? -1 : 1) : Number.MAX_VALUE
  // Descending negates the figures: "3.10" and "1.20" rank as -3.1 and -1.2, so the larger comes
  // first. "0.00" is a non-empty text and still ranks as a number. The array sorted in place is
  // the one `toPage` has just built, not the user's list.
  return entries.sort((one, other) => rankOf(one) - rankOf(other))
}

/**
 * Filters by product before working out figures, and sorts before cutting, so the order runs
 * across pages. An absent or empty filter lets everything through.
 */
export function toPage(list: Kept[], query: Record<string, any>, lists: Lists, now: number) {
  const { offset = 0, limit = 20, filter_condition: filter, sort_info } = query
  const allows = (keys: number[] | undefined, key: number) => !keys?.length || keys.includes(key)
  const entries = list
    .filter(({ product }) => allows(filter?.product_type, product.type))
    .filter(({ product }) => allows(filter?.position_type, positionOf(product, lists)))
    .map((kept) => toEntry(kept, now))
  const { day, minutes } = marketTimeAt(now)
  // With 35 entries, offset 20 and limit 20 reach 40, so that page is the last.
  return {
    isEnd: offset + limit >= entries.length ? '1' : '0',
    favor_out_list: sort(entries, sort_info).slice(offset, offset + limit),
    offset,
    total_count: entries.length,
    query_date: toBeijingText(now).slice(0, 10).replaceAll('-', ''),
    estimate_disaster_state: false,
    need_update_estimateval: minutes < MINUTES_A_DAY ? '1' : '0',
    today_estimate_date: dateOf(day),
    lastday_estimate_date: dateOf(day - 1),
  }
}
