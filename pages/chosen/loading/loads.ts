// What the page loads, and what it does with the answers. Nothing here rejects.
import { Native } from '@/renderer'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { allowLogins } from '@/vrn-api/app/request/login-gate'
import { showToast } from '@/vrn-api/common/notices'
import { createPoller } from '@/vrn-services/model/poller'
import { fetchSearchHotWords } from '@/vrn-services/model/toufang/watchlist-placements'
import { TAB_KEYS, type Tab } from '@/vrn-services/model/watchlist/tabs'
import { emitPageEvent } from '../events'
import { fetchStockQuotes } from '../header/quote-poller'
import { platform } from '../platform'
import { useChosenList, useIndexList, useListStore } from '../stores/lists'
import { usePageStore } from '../stores/page'
import { useStockStore } from '../stores/stocks'
import { useTabStore } from '../stores/tab'
import { useToolStore } from '../stores/tool'
import { getNoticeRows, openTab } from './start-params'
import { storeHeader, storePage } from './stored-screen'

const UNSTABLE = '网络不稳定，请稍后再试'
const OFFLINE = '网络未连接，请检查设置'

const CURVE_INTERVAL = 60_000
/** However long the first load takes, the layer goes after so many ms. */
const LONGEST_LOADING = 20_000

export type Loads = ReturnType<typeof createLoads>

export function createLoads() {
  const page = usePageStore()
  const stocks = useStockStore()
  const tabs = useTabStore()
  const indices = useIndexList()
  const lists = TAB_KEYS.map(useListStore)

  const areCurvesDue = () =>
    !page.isHidden &&
    tabs.currentTab === 'index' &&
    indices.list.length > 0 &&
    indices.meta.needUpdateEstimateval

  const curves = createPoller({
    interval: CURVE_INTERVAL,
    isOpen: areCurvesDue,
    poll: () => indices.updateRealtimeCurve(areCurvesDue),
  })

  const resetRowHighLight = () => lists.forEach((store) => store.resetRowHighLight())

  /** A visit starts without sort and filter, so only such a page is kept for it. */
  async function reload(tab: Tab) {
    const store = useListStore(tab)
    const loaded = await store.reload()
    if (!loaded || loaded.isError) return loaded
    if (!store.hasFilter && !store.sortParams.sortOptions) storePage(tab, loaded)
    if (tab === 'index') curves.start()
    return loaded
  }

  async function loadHeader() {
    const [quotes, hotWords] = await Promise.all([fetchStockQuotes(), fetchSearchHotWords()])
    stocks.setStockList(quotes)
    page.hotWords = hotWords
    storeHeader(stocks.stockList, hotWords)
  }

  /** Answers whether it has failed. Then the error block takes the place of the stored rows. */
  async function loadFirstPage(tab: Tab) {
    const loaded = await reload(tab)
    if (!loaded) return false
    page.isNetWorkError = loaded.isError
    if (loaded.isError) {
      useListStore(tab).setList(loaded)
      return true
    }
    for (const [a, b] of getNoticeRows()) lists.forEach((store) => store.setRowHighLight(a, b))
    if (tab === 'index') await indices.refreshRelatedIndex({ offset: 0, limit: 10 })
    if (tab === 'chosen' && !loaded.list.length) await useChosenList().getTfColumn()
    return false
  }

  async function loadFirstScreen() {
    page.loading1 = true
    const safety = setTimeout(() => (page.loading1 = false), LONGEST_LOADING)
    const [hasFailed] = await Promise.all([loadFirstPage(tabs.currentTab), loadHeader()])
    clearTimeout(safety)
    page.loading1 = false
    if (!page.isTabPage && platform.resumesAfterFirstScreen) emitPageEvent('resumeStock')
    return hasFailed
  }

  async function loadFirst() {
    if (await loadFirstScreen()) showToast({ content: UNSTABLE })
  }

  async function netWorkRetry() {
    allowLogins()
    if (!(await loadFirstScreen())) return
    const state = await Native.NetInfo.fetch().catch(console.log)
    showToast({ content: state === 'NONE' ? OFFLINE : UNSTABLE })
  }

  /** Loads the shown tab anew. After a failure its rows stay. */
  async function refreshList({ showLoading = true, skipRecommendIndex = false } = {}) {
    const tab = tabs.currentTab
    page.loading1 = showLoading
    resetRowHighLight()
    const loaded = await reload(tab)
    page.loading1 = false
    if (loaded?.isError) showToast({ content: UNSTABLE })
    else if (loaded && tab === 'index' && !skipRecommendIndex) {
      indices.refreshRelatedIndex().catch(appErrorHandler)
    }
  }

  /** A tab that has rows is shown as it is. */
  async function changeTab(tab: Tab) {
    openTab(tab)
    // The bubble knows its row only by its place.
    useToolStore().reset()
    resetRowHighLight()
    curves.start()
    if (!useListStore(tab).list.length) await refreshList()
  }

  return { loadFirst, netWorkRetry, refreshList, changeTab, resetRowHighLight, curves }
}
