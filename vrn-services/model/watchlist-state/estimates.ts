/*
 * Fetches current estimates for a list of rows and answers a function that lays them over a row.
 * Index quotes and fund estimates arrive in different shapes; both are brought to the same display
 * fields and stored by code, where the returned function looks them up.
 */
import { hasSucceeded } from '@/vrn-api/app/request'
import { toRecords } from '@/vrn-api/utils/records'
import type { Figure } from '../../request/favourites'
import { QueryFundLastEstimate } from '../../request/favourites-more'
import { isNumeric } from '../signed-rate'
import { NO_VALUE, rateFields, toMonthDay } from '../watchlist/formats'
import { getIndexQuoteList } from '../watchlist/live-values'
import type { ListRow } from './list-rows'
import type { TabKey } from './tab-keys'

/**
 * A failed request is logged and then counts as an empty list, so the rows lose their estimates
 * and the caller sees no error.
 */
async function getFundLastEstimateList(codes: string[]) {
  if (!codes.length) return []
  const answer = await QueryFundLastEstimate({ fund_code_vec: codes }).catch((error) =>
    console.log('打印估值请求', error),
  )
  return answer && hasSucceeded(answer) ? toRecords(answer.fund_last_estimate) : []
}

interface Estimate {
  value?: Figure
  rate?: Figure
  date?: string
}

/** Indices send percent and a level as it is to be shown; funds a fraction and a bare value. */
function toFields({ value, rate, date }: Estimate, factor: number, decimals?: number) {
  // The number 0 stands for no estimate: the row shows `NO_VALUE`, and its rate is set to 0 as
  // well.
  const hasValue = isNumeric(value) && value !== 0
  // A missing value becomes "NaN" here, which `hasValue` keeps from being shown. With four
  // decimals 1.5 becomes "1.5000".
  const shown = decimals ? Number(value).toFixed(decimals) : value
  return {
    sEstimationValue: hasValue ? shown : NO_VALUE,
    netValueEstimate: value ?? 0,
    estimateDate: toMonthDay(date),
    ...rateFields('sDayRiseRate', value === 0 ? 0 : rate, factor),
  }
}

async function fetchFields(key: TabKey, codes: string[]) {
  if (key === 'STOCK') {
    return (await getIndexQuoteList(codes)).map((quote) => {
      const { realtime_price: value, realtime_rise_rate: rate, as_of_time: date } = quote
      return [quote.index_code, toFields({ value, rate, date }, 1)] as const
    })
  }
  return (await getFundLastEstimateList(codes)).map(({ fund_code, fund_estimate }) => {
    const { estimate_value: value, estimate_rate: rate, estimate_date: date } = fund_estimate ?? {}
    return [fund_code, toFields({ value, rate, date }, 100, 4)] as const
  })
}

const NOT_FOUND = {
  sDayRiseRate: 0,
  sDayRiseRateDesc: '',
  sEstimationValue: NO_VALUE,
  netValueEstimate: NO_VALUE,
}

/** Answers the function that gives a row its estimate. After a failure no row has one. */
export async function fetchEstimates(key: TabKey, rows: ListRow[]) {
  const codes = rows.map(({ fundCode }) => fundCode).filter(Boolean)
  const found = new Map(await fetchFields(key, codes))
  // Rows that weren't found get `NOT_FOUND` over their old fields, so no earlier value or rate
  // stays visible.
  return (row: ListRow): ListRow => ({ ...row, ...(found.get(row.fundCode) ?? NOT_FOUND) })
}
