/*
 * Polls the benchmark quotes through a shared poller that asks `canStockUpdate` whether the market
 * is open. Page events steer it: a stop or a hide sets `isPaused`, and "resumeStock" is what
 * clears it. A delayed "startStock" therefore cannot undo a stop.
 */
import { onBeforeUnmount } from 'vue'
import { onHide } from '@/compat'
import { fetchServerTime } from '@/vrn-api/app/server-time'
import { isTday } from '@/vrn-api/utils/trading-days'
import { createPoller } from '@/vrn-services/model/poller'
import { onPageEvent } from '../events'
import { usePageStore } from '../stores/page'
import { useStockStore } from '../stores/stocks'

/** From "startStock" to the start, in ms. */
const START_DELAY = 1000

/**
 * Compares "HHMM" as text, with both bounds excluded: "0831" is open, "0830" and "1630" are
 * closed.
 */
async function canStockUpdate() {
  const now = (await fetchServerTime(false)).SERVER_TIME_STR
  const time = now.slice(8, 12)
  return isTday(now) && time > '0830' && time < '1630'
}

/** Keeps the benchmark quotes fresh while the market is open and the page is shown. */
export function useStockQuotePoller() {
  const page = usePageStore()
  const stocks = useStockStore()
  let isPaused = false
  let startTimer: unknown

  const poller = createPoller({
    isOpen: canStockUpdate,
    poll: stocks.refresh,
  })

  // Both start paths end here, so neither can poll on a paused or hidden page.
  function start() {
    if (!isPaused && !page.isHidden) poller.start()
  }

  function stop() {
    isPaused = true
    clearTimeout(startTimer)
    poller.stop()
  }

  onPageEvent('resumeStock', () => {
    isPaused = false
    start()
  })
  onPageEvent('startStock', () => {
    clearTimeout(startTimer)
    // The list is looked at when the timer fires, so quotes that arrive within the second still
    // count.
    startTimer = setTimeout(() => stocks.stockList.length && start(), START_DELAY)
  })
  onPageEvent('stopStock', stop)
  onHide(stop)
  onBeforeUnmount(stop)
}
