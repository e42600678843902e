// The levels and curves of indices, as they are this minute. What fails gives an empty result.
import { hasSucceeded } from '@/vrn-api/app/request'
import { isAppVersionAtLeast } from '@/vrn-api/common/host-version'
import { toRecords } from '@/vrn-api/utils/records'
import {
  GeneralMinutePoints,
  QueryIndexRealtimeQuote,
  type IndexRealtimeQuote,
} from '../../request/index-quotes'
import { rateFields, toMonthDay } from './formats'
import { estimateFlags, type ChosenRow } from './rows'

/** Older hosts have no chart view. */
export const isShowCurveChart = () => isAppVersionAtLeast('3.3.5')

const logFailure = (error: unknown) => console.error('The indices were not refreshed', error)

export async function getIndexQuoteList(codes: string[]): Promise<IndexRealtimeQuote[]> {
  if (!codes.length) return []
  const answer = await QueryIndexRealtimeQuote({ index_code_list: codes }).catch(logFailure)
  return answer && hasSucceeded(answer) ? toRecords(answer.realtime_quota_list) : []
}

/** What a quote changes in its row. One without a level leaves the figures and their day. */
export function readQuote(quote: IndexRealtimeQuote): Partial<ChosenRow> {
  const level = Number(quote.realtime_price)
  if (!level) return {}
  return {
    sEstimationValue: level.toFixed(2),
    netValueEstimate: level,
    estimateDate: toMonthDay(quote.as_of_time),
    // Those of the row speak of its former figures, such as the day before's.
    ...estimateFlags(true, true, true),
    ...rateFields('sDayRiseRate', quote.realtime_rise_rate),
  }
}

export const toCurveItems = (rows: Pick<ChosenRow, 'indexCode'>[]) =>
  rows.flatMap(({ indexCode }) => (indexCode ? [{ index_code: indexCode }] : []))

/** The day's points by index code. */
export const readCurves = (answer: Awaited<ReturnType<typeof GeneralMinutePoints>> | void) =>
  new Map<unknown, number[]>(
    toRecords(answer?.data).flatMap(({ data }) =>
      data?.index_code && Array.isArray(data.pricePoint)
        ? [[data.index_code, data.pricePoint]]
        : [],
    ),
  )

export async function getIndexCurveData(rows: ChosenRow[]) {
  const index_code = toCurveItems(rows)
  if (!index_code.length || !isShowCurveChart()) return readCurves()
  return readCurves(await GeneralMinutePoints({ index_code }).catch(logFailure))
}
