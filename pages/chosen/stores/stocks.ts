import { defineStore } from 'pinia'
import { shallowRef } from 'vue'
import { toRecords } from '@/vrn-api/utils/records'
import { withSign } from '@/vrn-services/model/signed-rate'
import type { StockQuoteRecord } from '@/vrn-services/request/board-quotes'

function colourOf(rate: string) {
  if (rate.includes('+')) return '#ED5454'
  return rate.includes('-') ? '#43A047' : 'rgba(0, 0, 0, 0.65)'
}

function withTrend(quote: StockQuoteRecord) {
  const rise_rate = withSign(String(quote.rise_rate ?? ''))
  return { ...quote, rise_rate, color: colourOf(rise_rate) }
}

/** The benchmark quotes of the board. */
export const useStockStore = defineStore('stockStore', () => {
  const stockList = shallowRef<ReturnType<typeof withTrend>[]>([])

  /** Without new quotes the last ones stay. */
  function setStockList(quotes?: StockQuoteRecord[]) {
    const records = toRecords(quotes)
    if (records.length) stockList.value = records.map(withTrend)
  }

  return { stockList, setStockList }
})
