import { defineStore } from 'pinia'
import { shallowRef } from 'vue'
import { toRecords } from '@/vrn-api/utils/records'
import type { StockQuoteRecord } from '@/vrn-services/request/board-quotes'

function withTrend(quote: StockQuoteRecord) {
  const rate = String(quote.rise_rate ?? '')
  if (rate.includes('+')) return { ...quote, rise_rate: rate, color: '#ED5454' }
  if (Number(rate) > 0) return { ...quote, rise_rate: `+${rate}`, color: '#ED5454' }
  const color = rate.includes('-') ? '#43A047' : 'rgba(0, 0, 0, 0.65)'
  return { ...quote, rise_rate: rate, color }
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
