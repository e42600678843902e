// The part of a row that changes during the day.
import { getToday } from '@/vrn-api/common/server-clock'
import { toRecords } from '@/vrn-api/utils/records'
import { getLastTradingDay } from '@/vrn-api/utils/trading-days'
import { signedRate, TREND_CLASS } from '@/vrn-services/model/signed-rate'
import {
  FEED_TIMEOUT,
  isGood,
  QueryIndexConstituentStockQuote,
  QueryIndexMaterialInfo,
  QueryIndexRealtimeCapitalFlow,
  QueryIndexRealtimeQuote,
  type Answer,
  type IndexRealtimeQuote,
  type StockGroup,
} from '@/vrn-services/request/index-quotes'
import { showsConstituents, showsRealTime, type StockIndexTabConfig } from './settings'

export interface ConstituentStockEntry {
  stockName: string
  changePerRate?: string
  changePerRateColor?: string
}

interface RealTimeRate {
  realTimeRate?: string
  realTimeRateColor?: string
  /** Which of the arrows. */
  realTimeIcon?: 'up' | 'down'
}

export interface RealTimeValues extends RealTimeRate {
  stockRenderList?: ConstituentStockEntry[]
}

/** As it is stored. Older versions didn't write the day, such as "20261225". */
export interface RealTimeCacheEntry extends RealTimeValues {
  day?: string
}

/** Stands for values that aren't known yet. */
export const UNKNOWN: RealTimeValues = {
  realTimeRate: '--',
  realTimeRateColor: undefined,
  realTimeIcon: undefined,
  stockRenderList: [{ stockName: '--' }],
}

/** Today, or else the trading day before. */
export const getMarketDay = () => getLastTradingDay(getToday())

/** What was stored before the last trading day says nothing about this one. */
export const isCurrent = (stored: RealTimeCacheEntry | undefined, marketDay: string) =>
  Boolean(stored?.day && stored.day >= marketDay)

const MOST_CODES = 50

/** Nothing for a refusal, or without an answer. */
async function ifGood<T extends Answer>(name: string, call: Promise<T>) {
  const answer = await call.catch((error) => void console.log(`${name} catch error`, error))
  return isGood(answer) ? answer : undefined
}

export const queryIndexRealtimeCapitalFlow = async (body: object) =>
  (await ifGood('queryIndexRealtimeCapitalFlow', QueryIndexRealtimeCapitalFlow(body))) ?? []

export const getIndexMaterialInfo = async (body: object) =>
  toRecords((await ifGood('getIndexMaterialInfo', QueryIndexMaterialInfo(body)))?.records)

const ARROWS = { rise: 'up', fall: 'down', flat: undefined } as const

/** The number 0 stands for no rate; a real zero comes as text. */
function toRealTimeRate(quote?: IndexRealtimeQuote): RealTimeRate {
  const rate = quote?.realtime_rise_rate || ''
  const { text, trend } = signedRate(rate, { decimals: 2, placeholder: '' })
  return { realTimeRate: text, realTimeRateColor: TREND_CLASS[trend], realTimeIcon: ARROWS[trend] }
}

/** The first two that rise, their names cut so that they fit one line. */
function getStockRenderList(group?: StockGroup): ConstituentStockEntry[] {
  const rising = toRecords(group?.stock_list)
    .map((stock) => ({
      name: String(stock.i_stock_name ?? ''),
      ...signedRate(stock.i_change_percent),
    }))
    .filter(({ name, trend }) => name && trend === 'rise')
    .slice(0, 2)
  const room = rising.length === 1 ? 16 : 12
  const share = room / rising.length
  const isTight = rising.reduce((sum, { name }) => sum + name.length, 0) > room
  return rising.map(({ name, text }) => ({
    stockName: isTight && name.length > share ? `${name.slice(0, share - 1)}...` : name,
    changePerRate: text,
    changePerRateColor: TREND_CLASS.rise,
  }))
}

/**
 * Asks for what a tab shows, and answers how to find an index's values, without those that failed.
 * Null when they are all that matters.
 */
export async function queryAllRealtimeQuote(codes: string[], config: StockIndexTabConfig) {
  const body = { index_code_list: codes.slice(0, MOST_CODES) }
  const [quoted, grouped] = await Promise.all([
    showsRealTime(config)
      ? ifGood('queryIndexRealtimeQuote', QueryIndexRealtimeQuote(body, FEED_TIMEOUT))
      : undefined,
    showsConstituents(config)
      ? ifGood('queryIndexConstituentStockQuote', QueryIndexConstituentStockQuote(body))
      : undefined,
  ])
  if (!(showsRealTime(config) ? quoted : grouped)) return null
  const quotes = toRecords(quoted?.realtime_quota_list)
  const groups = toRecords(grouped?.index_stock_list)
  return (code: string): RealTimeValues => ({
    ...(quoted && toRealTimeRate(quotes.find(({ index_code }) => index_code === code))),
    ...(grouped && {
      stockRenderList: getStockRenderList(groups.find(({ index_code }) => index_code === code)),
    }),
  })
}
