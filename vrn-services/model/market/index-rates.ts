// The rates of indices, ready to be shown. Nothing here rejects: what fails gives no indices.
import { asRecord, toRecords } from '@/vrn-api/utils/records'
import {
  batchQueryIndexMaterialInfo,
  FEED_TIMEOUT,
  isGood,
  QueryIndexRealtimeQuote,
  type IndexCodeList,
  type IndexRealtimeQuote,
} from '../../request/index-quotes'
import { executeShopAction } from '../../request/shop-core'
import { isNumeric, signedRate } from '../signed-rate'
import { isOperatorPreview } from '../toufang/exposure-limits'
import { readRecord } from '../toufang/read-content'
import { getStockIndexDetailUrl, toMarketNumber } from './links'

type ColorType = 'red' | 'green' | ''

type Quote = IndexRealtimeQuote & { indicator_data?: string }

/** Operators get invented quotes in place of a refusal, so that they see their card filled. */
async function queryIndexRealtimeQuote(body: IndexCodeList): Promise<Quote[]> {
  try {
    const answer = await QueryIndexRealtimeQuote(body, FEED_TIMEOUT)
    if (isGood(answer)) return toRecords(answer.realtime_quota_list)
    if (!isOperatorPreview()) return []
    return body.index_code_list.map((index_code, place) => ({
      index_code,
      index_name: `模拟指数${place}`,
      realtime_rise_rate: '0.2',
    }))
  } catch {
    return []
  }
}

async function queryThroughShop(apiParams: object): Promise<Quote[]> {
  const action = { apiName: 'QueryIndexRealtimeBatch', apiParams, ignoreError: true }
  const answer = await executeShopAction(action)
  return isGood(answer) ? toRecords(asRecord(answer.api_rsp).realtime_quota_list) : []
}

export interface IndexRateEntry extends IndexRealtimeQuote {
  indexName: string
  /** With the digits that it came with. Whatever is no fall counts as a rise, 0 too. */
  rateText: string
  colorType: ColorType
}

function toRateEntry(quote: Quote): IndexRateEntry {
  const entry = { ...quote, indexName: quote.index_name ?? '' }
  if (!isNumeric(quote.realtime_rise_rate)) return { ...entry, rateText: '', colorType: '' }
  const rate = String(quote.realtime_rise_rate).replace('+', '')
  return rate.startsWith('-')
    ? { ...entry, rateText: `${rate}%`, colorType: 'green' }
    : { ...entry, rateText: `+${rate}%`, colorType: 'red' }
}

/** By index code. */
export async function getIndexRateMap(
  codes: string[],
  isShop = false,
): Promise<Record<string, IndexRateEntry | undefined>> {
  const query = isShop ? queryThroughShop : queryIndexRealtimeQuote
  const quotes = await query({ index_code_list: codes })
  return Object.fromEntries(quotes.map((quote) => [quote.index_code, toRateEntry(quote)]))
}

interface RateDisplay {
  /** Empty when there is no rate. */
  text: string
  colorType: ColorType
  /** Its period. */
  name: string
}

const COLOR_TYPES = { rise: 'red', fall: 'green', flat: '' } as const

/** The first of the rates that is there, by their names. The number 0 stands for none. */
function formatRateDisplay(rates: Record<string, string | number | undefined>): RateDisplay {
  const names = Object.keys(rates)
  const name = names.find((each) => rates[each])
  if (!name) return { text: '', colorType: '', name: names[0] }
  const { text, trend } = signedRate(rates[name], { decimals: 2, placeholder: '0.00%' })
  return { text, colorType: COLOR_TYPES[trend], name }
}

interface RawIndexEntry {
  code?: string
  /** Only handed back. */
  type?: string
  /** Its word, such as "sh". */
  market?: string
}

export interface IndexInfo extends RawIndexEntry {
  code: string
  name: string
  /** Today's, or else yesterday's. */
  rateData: RateDisplay
  /** That, and the year's or else the month's. */
  rateDataList: [RateDisplay, RateDisplay]
  tagList: string[]
  indexPageUrl: string
}

/** The fields of its quote and its indicators. */
type IndexRecord = Quote & Record<string, unknown> & { indexInfo: IndexInfo }

function mergeIndexIndicators({ code = '', type, market }: RawIndexEntry, quote: Quote) {
  const indicators = readRecord(quote.indicator_data)
  const rateData = formatRateDisplay({
    实时涨跌幅: quote.realtime_rise_rate,
    昨日涨跌幅: indicators.nvr_daily_growth_rate_dsp,
  })
  const longTerm = formatRateDisplay({
    近一年涨跌幅: indicators.rr_1y,
    近一月涨跌幅: indicators.rr_1m,
  })
  const indexInfo: IndexInfo = {
    market,
    type,
    code,
    name: quote.index_name ?? '',
    rateData,
    rateDataList: [rateData, longTerm],
    tagList: [indicators.quantitative_label, indicators.qualitative_label].filter(Boolean),
    indexPageUrl: getStockIndexDetailUrl({ indexCode: code, market: toMarketNumber(market) }),
  }
  return { ...quote, ...indicators, indexInfo }
}

/** Quotes still count when their indicators fail. */
async function queryWithIndicators(codes: string[], indicator_fields: string[]): Promise<Quote[]> {
  const [quotes, material] = await Promise.all([
    queryIndexRealtimeQuote({ index_code_list: codes }),
    batchQueryIndexMaterialInfo({ index_codes: codes, indicator_fields }),
  ])
  const records = toRecords(material?.records)
  return quotes.map((quote) => ({
    ...quote,
    indicator_data: records.find((each) => each.index_code === quote.index_code)?.indicator_data,
  }))
}

/** In the order in which they were asked for, without those that have no quote. */
export async function getIndexListWithIndicators(
  { rawIndexList, indicatorFields }: { rawIndexList: RawIndexEntry[]; indicatorFields: string[] },
  isShop = false,
): Promise<IndexRecord[]> {
  const codes = rawIndexList.flatMap(({ code }) => code || [])
  if (!codes.length) return []
  const quotes = await (isShop
    ? queryThroughShop({ index_code_list: codes, indicator_fields: indicatorFields })
    : queryWithIndicators(codes, indicatorFields))
  return rawIndexList.flatMap((entry) => {
    const quote = entry.code && quotes.find(({ index_code }) => index_code === entry.code)
    return quote ? [mergeIndexIndicators(entry, quote)] : []
  })
}
