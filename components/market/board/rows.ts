// From the service's quotes to what the board shows, and its page keeps.
import { toRecords } from '@/vrn-api/utils/records'
import { isNumeric, TREND_CLASS, trendOf } from '@/vrn-services/model/signed-rate'
import type { BoardQuotes, BondQuote, StockQuoteRecord } from '@/vrn-services/request/board-quotes'

export const UNKNOWN = '--'

export interface StockRow {
  name: string
  num: string
  /** Without its "%". */
  rate: string
  /** A class. */
  color: string
}

export interface BondDay {
  day: number
  weather: string
  recvPrizeStatus: number
}

export const PrizeStatus = { None: 1, ToCollect: 2 }

const WEATHER_WORDS: Record<string, string | undefined> = {
  REST: 'rest',
  SUNNY: 'sunny',
  OVERCAST: 'overcast',
  RAINY: 'rainy',
  CLOUDY: 'cloudy',
  TODAY: 'today',
}

/** The change in points says which way it went: a small one has a rate of 0.00. */
function rateOf({ price_rise, rise_rate }: StockQuoteRecord) {
  const change = Number(price_rise)
  if (change === 0) return '0.00'
  if (!change || !isNumeric(rise_rate)) return UNKNOWN
  return change > 0 ? String(rise_rate).replace(/^\+?/, '+') : String(rise_rate)
}

export const formatStockQuoteItem = (quote: StockQuoteRecord): StockRow => ({
  name: quote.stock_name ?? '',
  num: Number(quote.price) ? String(quote.price) : UNKNOWN,
  rate: rateOf(quote),
  color: TREND_CLASS[trendOf(quote.price_rise)],
})

/** The latest day stands last, and only it can have points to collect. */
export const toBondDays = ({ bond_quotes, recv_prize_status }: Partial<BoardQuotes>): BondDay[] =>
  toRecords<BondQuote>(bond_quotes)
    .map(({ day, weather = '' }, ago) => ({
      day: Number(day) || 0,
      weather: WEATHER_WORDS[weather] ?? 'unknow',
      recvPrizeStatus: (!ago && Number(recv_prize_status)) || PrizeStatus.None,
    }))
    .reverse()
