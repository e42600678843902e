/*
 * Keeps the latest quotes of four benchmarks, ready to be shown. A refresh asks for all four in
 * one request, and a good answer passes through `setStockList`, which callers can also use
 * directly with quotes of their own. There each record gets a signed rate and the colour of its
 * trend.
 */
import { defineStore } from 'pinia'
import { ref, shallowRef } from 'vue'
import { FALL, RISE } from '@/ui/theme/palette'
import { createLoad } from '@/vrn-api/utils/loads'
import { plainFields, toRecords } from '@/vrn-api/utils/records'
import { trendOfText, withSign } from '@/vrn-services/model/signed-rate'
import {
  requestRefreshStockQuotes,
  type StockQuoteRecord,
} from '@/vrn-services/request/board-quotes'

const BENCHMARKS = ['sh000001', 'sz399001', 'sz399006', 'hkHSI']

const COLOURS = { rise: RISE, fall: FALL, flat: 'rgba(0, 0, 0, 0.65)' }

function withTrend(record: StockQuoteRecord) {
  const quote = plainFields(record)
  // A missing rate becomes an empty text, not "undefined". The trend is read from the signed text,
  // so sign and colour can't disagree.
  const rise_rate = withSign(String(quote.rise_rate ?? ''))
  return { ...quote, rise_rate, color: COLOURS[trendOfText(rise_rate)] }
}

/** The benchmark quotes of the board. */
export const useStockStore = defineStore('stockStore', () => {
  const stockList = shallowRef<ReturnType<typeof withTrend>[]>([])
  /** While no load has ended, quotes may still come. */
  const isAwaited = ref(true)
  const { load } = createLoad(
    () => requestRefreshStockQuotes({ stock_code_list: BENCHMARKS }),
    ({ retcode }) => retcode === 0,
  )

  /** Without new quotes the last ones stay. */
  function setStockList(quotes?: StockQuoteRecord[]) {
    const records = toRecords(quotes)
    if (records.length) stockList.value = records.map(withTrend)
  }

  /** Never rejects. */
  async function refresh() {
    const answer = await load()
    // A refusal ends the waiting too; without any answer it goes on.
    if (answer) isAwaited.value = false
    if (answer?.retcode === 0) setStockList(answer.stock_quote_list)
  }

  return { stockList, isAwaited, setStockList, refresh }
})
