// What the page loads, and what it does with the answers. Nothing here rejects; loads of rows answer
// whether they have failed.
import { Native } from '@/renderer'
import { countHides } from '@/vrn-api/app/request/login-gate'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { showToast } from '@/vrn-api/common/notices'
import { pageLife } from '@/vrn-api/common/page-life'
import { createPoller } from '@/vrn-services/model/poller'
import { fetchSearchHotWords } from '@/vrn-services/model/toufang/watchlist-placements'
import { TAB_KEYS, type Tab } from '@/vrn-services/model/watchlist/tabs'
import { emitPageEvent } from '../events'
import { platform } from '../platform'
import { useChosenList, useIndexList, useListStore } from '../stores/lists'
import { usePageStore } from '../stores/page'
import { useStockStore } from '../stores/stocks'
import { useTabStore } from '../stores/tab'
import { useToolStore } from '../stores/tool'
import type { RelatedIndexQuery } from '../suggestions/related-indices'
import { useDateLabels } from '../table/column'
import { getNoticeRows, openTab } from './start-params'
import { keepScreen, storeHeader } from './stored-screen'

const UNSTABLE = '网络不稳定，请稍后再试'
const OFFLINE = '网络未连接，请检查设置'

const CURVE_INTERVAL = 60_000

/** Of the suggestions that come with the first rows. */
const FIRST_INDICES = { offset: 0, limit: 10 }

interface Refresh {
  /** By default the one that is shown. */
  tab?: Tab
  showLoading?: boolean
  /** The suggestions stay as they are. */
  skipRecommendIndex?: boolean
  relatedQuery?: RelatedIndexQuery
}

export type Loads = ReturnType<typeof createLoads>

export function createLoads() {
  const life = pageLife.value
  const page = usePageStore()
  const stocks = useStockStore()
  const tabs = useTabStore()
  const indices = useIndexList()
  const labels = useDateLabels()
  const lists = TAB_KEYS.map(useListStore)
  const noticeRows = getNoticeRows()
  let hasHotWords = false
  /** What these show is older than this visit, so they load when they are opened. */
  const outdated = new Set(TAB_KEYS)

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

  /** For a load that begins now. Whoever has left since then, or another person, hears nothing of it. */
  function createTeller() {
    const hides = countHides()
    return (content: string) => {
      if (life === pageLife.value && hides === countHides()) showToast({ content })
    }
  }

  /** The quotes of the board and, until they have come once, the words of the search box. */
  async function loadHeader() {
    const loadWords = async () => {
      const words = hasHotWords ? undefined : await fetchSearchHotWords()
      hasHotWords ||= Boolean(words)
      page.hotWords = words ?? page.hotWords
    }
    await Promise.all([stocks.refresh(), loadWords()])
    storeHeader(stocks.stockList, page.hotWords)
  }

  /** What a tab shows beside its rows. */
  async function loadRest(tab: Tab, { skipRecommendIndex, relatedQuery }: Refresh) {
    if (tab === 'chosen' && !useChosenList().list.length) await useChosenList().getTfColumn()
    if (tab !== 'index') return
    if (!skipRecommendIndex) indices.refreshRelatedIndex(relatedQuery).catch(appErrorHandler)
    await indices.loadCurves()
    keepScreen('index')
  }

  /** New dates over the columns mean that the tabs other than the one that has just loaded are old. */
  async function readDates(loaded: Tab) {
    const { dateLabel } = labels
    await labels.read()
    if (labels.dateLabel === dateLabel) return
    for (const tab of TAB_KEYS) if (tab !== loaded) outdated.add(tab)
  }

  /** Loads a tab anew. After a failure its rows stay. */
  async function load({ tab = tabs.currentTab, showLoading = true, ...suggestions }: Refresh) {
    if (showLoading) page.showLoading(true)
    const loaded = await useListStore(tab).reload()
    page.showLoading(false)
    if (!loaded) return false
    if (loaded.isError) return true
    outdated.delete(tab)
    keepScreen(tab)
    readDates(tab).catch(appErrorHandler)
    loadRest(tab, suggestions).catch(appErrorHandler)
    curves.start()
    for (const [a, b] of noticeRows.splice(0)) {
      lists.forEach((store) => store.setRowHighLight(a, b))
    }
    return false
  }

  async function loadFirstScreen() {
    loadHeader().catch(appErrorHandler)
    const hasFailed = await load({ relatedQuery: FIRST_INDICES })
    if (!page.isTabPage && platform.resumesAfterFirstScreen) emitPageEvent('resumeStock')
    return hasFailed
  }

  async function loadFirst() {
    const tell = createTeller()
    if (await loadFirstScreen()) tell(UNSTABLE)
  }

  async function netWorkRetry() {
    const tell = createTeller()
    if (!(await loadFirstScreen())) return false
    const state = await Native.NetInfo.fetch().catch(console.log)
    tell(state === 'NONE' ? OFFLINE : UNSTABLE)
    return true
  }

  async function refreshList(options: Refresh = {}) {
    resetRowHighLight()
    const tell = createTeller()
    const hasFailed = await load(options)
    if (hasFailed) tell(UNSTABLE)
    return hasFailed
  }

  /** For changes that reach further than the open tab: the others load again when they are opened. */
  function refreshAll() {
    TAB_KEYS.forEach((tab) => outdated.add(tab))
    return refreshList()
  }

  /**
   * Loads the open tab, unless its last answer is younger than so many ms. The others wait until they
   * are opened.
   */
  async function refreshOld(age: number) {
    const isOld = (tab: Tab) => !useListStore(tab).isFresh(age)
    TAB_KEYS.filter(isOld).forEach((tab) => outdated.add(tab))
    if (isOld(tabs.currentTab)) await refreshList({ showLoading: false })
  }

  /** A tab that has rows of this visit is shown as it is. */
  async function changeTab(tab: Tab) {
    openTab(tab)
    // The bubble knows its row only by its place.
    useToolStore().reset()
    resetRowHighLight()
    curves.start()
    const isEmpty = !useListStore(tab).list.length
    if (isEmpty || outdated.has(tab)) await refreshList({ showLoading: isEmpty })
  }

  return {
    loadFirst,
    loadHeader,
    netWorkRetry,
    refreshList,
    refreshAll,
    refreshOld,
    changeTab,
    resetRowHighLight,
    curves,
  }
}
