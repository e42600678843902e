import { onBeforeUnmount, type Ref } from 'vue'
import { onPullDownRefresh } from '@/compat'
import { fetchServerTime } from '@/vrn-api/app/server-time'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { createLoad } from '@/vrn-api/utils/loads'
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

const isGood = ({ retcode, stock_quote_list }: Answer) => retcode === 0 && stock_quote_list

/** Fills the two lists, and from a good load on keeps them fresh while the page is shown. */
export function useQuotes(stocks: Ref<StockRow[]>, bonds: Ref<BondDay[]>) {
  let codes: unknown[] = []
  let isHidden = false
  /** Counts the stops, so that a load knows when one has come between. */
  let stops = 0
  /** No load has been answered since the last show. */
  let isWaiting = false

  const answers = createLoad((ask: () => Promise<Answer>) => ask(), isGood)

  /** Answers whether there was something new to take. */
  async function take(ask: () => Promise<Answer>) {
    const answer = await answers.load(ask)
    if (!answer || !isGood(answer)) return false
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
      if (codes.length) await take(() => requestRefreshStockQuotes({ stock_code_list: codes }))
    },
  })

  function stop() {
    stops++
    poller.stop()
  }

  async function load() {
    stop()
    const own = stops
    isWaiting = true
    const hasLoaded = await take(() => requestInitStockQuotes({ scene: 1 }))
    if (hasLoaded) isWaiting = false
    if (hasLoaded && own === stops && !isHidden) poller.start()
  }

  onPageSignal(PageSignal.Shows, () => (isHidden = false))
  onPageSignal(PageSignal.Hides, () => {
    isHidden = true
    stop()
  })
  onPullDownRefresh(() => {
    if (isWaiting) load().catch(appErrorHandler)
  })
  onBeforeUnmount(stop)

  return { load, stop }
}
