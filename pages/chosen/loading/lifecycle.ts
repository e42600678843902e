import { onBeforeUnmount, onMounted, watch } from 'vue'
import { onHide, onShow } from '@/compat'
import { browObserver } from '@/compat/uni/exposure-observer'
import { sendPgv } from '@/vrn-api/app/reports/page-view'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { currentAccount } from '@/vrn-api/common/account'
import { TAB_KEYS } from '@/vrn-services/model/watchlist/tabs'
import { emitPageEvent, onPageEvent } from '../events'
import { useListStore } from '../stores/lists'
import { usePageStore } from '../stores/page'
import { useStockStore } from '../stores/stocks'
import { useTabStore } from '../stores/tab'
import type { Loads } from './loads'
import { createRefreshThrottle } from './refresh-throttle'
import { openStartTab } from './start-params'
import { readStoredHeader, takeStoredPage } from './stored-screen'

/** By then the first screen has settled. */
const MEASURE_DELAY = 2000

function restoreHeader() {
  const { stock, hotwords } = readStoredHeader()
  useStockStore().setStockList(stock)
  usePageStore().hotWords = hotwords
}

function restoreRows() {
  for (const tab of TAB_KEYS) {
    const stored = takeStoredPage(tab)
    if (stored && tab === useTabStore().currentTab) useListStore(tab).setList(stored, 0)
  }
}

interface Hooks {
  /** After the first load and at every show. */
  measure(): void
  goToIndex(): void
}

/** What the page does when it starts, shows and hides. */
export function usePageLifecycle(loads: Loads, hooks: Hooks) {
  const page = usePageStore()
  const throttle = createRefreshThrottle({ diffTime: 30_000 })
  let hasLoaded = false
  let forceUpdate = false
  let isGoToFund = false

  openStartTab()
  restoreHeader()

  // The first call reads the host's login before it leaves, so stored rows come before any answer.
  watch(
    currentAccount,
    (account, former) => {
      if (account && former === undefined) restoreRows()
    },
    { flush: 'sync', immediate: true },
  )

  async function start() {
    await loads.loadFirst()
    hasLoaded = true
    hooks.measure()
    if (page.isTabPage) return
    setTimeout(() => void browObserver.run(), MEASURE_DELAY)
    await sendPgv()
  }

  function showRefresh() {
    forceUpdate = false
    return loads.refreshList({ showLoading: false })
  }

  onMounted(() => void start().catch(appErrorHandler))

  onShow(({ isAppAction }) => {
    page.isHidden = false
    emitPageEvent('resumeStock')
    loads.curves.start()
    if (isGoToFund && !isAppAction) isGoToFund = false
    else throttle(showRefresh, forceUpdate).catch(appErrorHandler)
    hooks.measure()
  })

  function rest() {
    page.isHidden = true
    loads.curves.stop()
  }

  onHide(rest)
  onBeforeUnmount(rest)

  onPageEvent('showLoading', (isShown) => hasLoaded && (page.loading1 = isShown))
  onPageEvent('forceUpdate', () => (forceUpdate ||= hasLoaded))
  onPageEvent('goToFund', () => (isGoToFund ||= hasLoaded))
  onPageEvent('goToIndex', () => hasLoaded && hooks.goToIndex())
}
