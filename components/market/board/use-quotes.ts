import { onBeforeUnmount, type Ref } from 'vue'
import { fetchServerTime } from '@/vrn-api/app/server-time'
import { toRecords } from '@/vrn-api/utils/records'
import { onPageSignal, PageSignal } from '@/vrn-services/model/page-signals'
import { createPoller } from '@/vrn-services/model/poller'
import {
  requestInitStockQuotes,
  requestRefreshStockQuotes,
  type StockQuoteRecord,
} from '@/vrn-services/request/board-quotes'
import { formatStockQuoteItem, toBondDays, type BondDay, type StockRow } from './rows'

/** Both ends are quiet too. At night the markets overseas trade. */
const QUIET_HOURS = [
  ['0600', '0850'],
  ['1615', '2100'],
]

async function isMarketQuoteTime() {
  const time = (await fetchServerTime()).SERVER_TIME_STR.slice(8, 12)
  return !QUIET_HOURS.some(([from, to]) => from <= time && time <= to)
}

type Answer = Awaited<ReturnType<typeof requestInitStockQuotes>>

/** Fills the two lists, and from a good load on keeps them fresh while the page is shown. */
export function useQuotes(stocks: Ref<StockRow[]>, bonds: Ref<BondDay[]>) {
  let codes: unknown[] = []
  let isHidden = false
  /** Counts the stops, so that a load knows when one has come between. */
  let stops = 0

  function take(answer: Answer) {
    if (answer.retcode !== 0 || !answer.stock_quote_list) return false
    const quotes = toRecords<StockQuoteRecord>(answer.stock_quote_list)
    if (quotes.length) {
      codes = quotes.map(({ stock_code }) => stock_code)
      stocks.value = quotes.map(formatStockQuoteItem)
    }
    const days = toBondDays(answer)
    if (days.length) bonds.value = days
    return true
  }

  const poller = createPoller({
    isOpen: isMarketQuoteTime,
    async poll() {
      if (codes.length) take(await requestRefreshStockQuotes({ stock_code_list: codes }))
    },
  })

  function stop() {
    stops++
    poller.stop()
  }

  async function load() {
    stop()
    const own = stops
    const isGood = take(await requestInitStockQuotes({ scene: 1 }))
    if (isGood && own === stops && !isHidden) poller.start()
  }

  onPageSignal(PageSignal.Shows, () => (isHidden = false))
  onPageSignal(PageSignal.Hides, () => {
    isHidden = true
    stop()
  })
  onBeforeUnmount(stop)

  return { load, stop }
}
