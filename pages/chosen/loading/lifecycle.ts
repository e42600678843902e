import { onBeforeUnmount, onMounted, watch } from 'vue'
import { onHide, onShow } from '@/compat'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { currentAccount } from '@/vrn-api/common/account'
import { TAB_KEYS } from '@/vrn-services/model/watchlist/tabs'
import { emitPageEvent, onPageEvent } from '../events'
import { useListStore } from '../stores/lists'
import { usePageStore } from '../stores/page'
import { useStockStore } from '../stores/stocks'
import { useTabStore } from '../stores/tab'
import type { Loads } from './loads'
import { openStartTab } from './start-params'
import { readStoredHeader, takeStoredPage } from './stored-screen'

const FRESHNESS = 30_000
/** Back from a row's page: a reload would lose the place in a long list. */
const ROW_FRESHNESS = 300_000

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
  }

  /** How old the rows may be at this show, in ms. */
  function takeFreshness(isAppAction?: boolean) {
    if (isGoToFund && !isAppAction) {
      isGoToFund = false
      return ROW_FRESHNESS
    }
    const freshness = forceUpdate ? 0 : FRESHNESS
    forceUpdate = false
    return freshness
  }

  onMounted(() => void start().catch(appErrorHandler))

  onShow(({ isAppAction, isStart }) => {
    page.show()
    emitPageEvent('resumeStock')
    loads.curves.start()
    hooks.measure()
    // The mount has loaded everything.
    if (isStart) return
    loads.loadHeader().catch(appErrorHandler)
    loads.refreshOld(takeFreshness(isAppAction)).catch(appErrorHandler)
  })

  function rest() {
    page.hide()
    loads.curves.stop()
  }

  onHide(rest)
  onBeforeUnmount(rest)

  onPageEvent('showLoading', (isShown) => hasLoaded && page.showLoading(isShown))
  onPageEvent('forceUpdate', () => (forceUpdate ||= hasLoaded))
  onPageEvent('goToFund', () => (isGoToFund ||= hasLoaded))
  onPageEvent('goToIndex', () => hasLoaded && hooks.goToIndex())
}
