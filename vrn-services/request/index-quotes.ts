// What is asked about indices and sectors. Each call answers what the server has sent, whatever its
// return code, and rejects without an answer, unless it says otherwise. Rates are in percent.
import { request, type RequestOptions } from '@/vrn-api/app/request'

const SERVICES = '/fbp/fund/v1/rivo.com.kelmora.quarn.'
const QUOTES = `${SERVICES}fuapl.item.ao.facade.FuaplItemAoService.`
const MATERIAL = `${SERVICES}furecom.material.query.ao.facade.FurecomMaterialQueryAoService.`

type Figure = string | number

export interface Answer {
  retcode?: Figure
}

/** These services send their codes as texts. The number 0 is no success. */
export const isGood = (answer?: Answer) => answer?.retcode === '0'

/** A column of the feed would rather go without than wait longer. */
export const FEED_TIMEOUT = { timeout: 5000 }

const call =
  <Body extends object, Fields>(path: string, defaults?: RequestOptions) =>
  (body: Body, options?: Pick<RequestOptions, 'timeout'>) =>
    request<Answer & Fields>(path, body, { ignoreError: true, ...defaults, ...options })

export interface IndexCodeList {
  index_code_list: string[]
}

export interface IndexRealtimeQuote {
  index_code?: string
  index_name?: string
  /** Such as "2026-12-25 10:30:00". */
  as_of_time?: string
  realtime_price?: Figure
  /** Empty for an index that is worked out only after the close. */
  realtime_rise_rate?: Figure
}

export const QueryIndexRealtimeQuote = call<
  IndexCodeList,
  { realtime_quota_list?: IndexRealtimeQuote[] }
>(`${QUOTES}QueryIndexRealtimeQuote`)

export interface StockGroup {
  index_code?: string
  stock_list?: { i_stock_name?: string; i_change_percent?: Figure }[]
}

export const QueryIndexConstituentStockQuote = call<
  IndexCodeList,
  { index_stock_list?: StockGroup[] }
>(`${QUOTES}QueryIndexConstituentStockQuote`, FEED_TIMEOUT)

export const QueryIndexRealtimeCapitalFlow = call<object, Record<string, unknown>>(
  `${QUOTES}QueryIndexRealtimeCapitalFlow`,
  FEED_TIMEOUT,
)

interface MinutePoints {
  index_code?: string
  /** The day's levels so far. */
  pricePoint?: number[]
  preClose?: number
}

export const GeneralMinutePoints = call<
  { index_code: { index_code: string }[] },
  { data?: { data?: MinutePoints }[] }
>(`${QUOTES}GeneralMinutePoints`)

/** A refusal gives an empty record. */
export async function queryIndexMinutePoints(
  indices: { index_code: string }[],
): ReturnType<typeof GeneralMinutePoints> {
  const answer = await GeneralMinutePoints({ index_code: indices })
  return isGood(answer) ? answer : {}
}

interface Material {
  /** `indicator_data` is the JSON text of the indicators by their names. */
  records?: { index_code?: string; indicator_data?: string }[]
}

export const QueryIndexMaterialInfo = call<object, Material>(
  `${MATERIAL}QueryIndexMaterialInfo`,
  FEED_TIMEOUT,
)

interface IndicatorRequest {
  index_codes: string[]
  indicator_fields: string[]
}

const queryIndicators = call<IndicatorRequest, Material>(
  `${MATERIAL}BatchQueryIndexMaterialInfo`,
  FEED_TIMEOUT,
)

/** Without an answer it gives an empty record. */
export const batchQueryIndexMaterialInfo = (body: IndicatorRequest): Promise<Answer & Material> =>
  queryIndicators(body).catch((error) => {
    console.log('batchQueryIndexMaterialInfo catch err', error)
    return {}
  })
