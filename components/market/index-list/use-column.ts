import { computed, onMounted, onUnmounted, shallowRef } from 'vue'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { asRecord } from '@/vrn-api/utils/records'
import { PageSignal, useReloadOnShow } from '@/vrn-services/model/page-signals'
import type { Material } from '@/vrn-services/model/toufang/records'
import { queryAllRealtimeQuote, type RealTimeCacheEntry } from './real-time'
import { getStockIdxList } from './records'
import { getRenderItem, mergeOverseaRows, type StockIndexRenderItem } from './rows'
import { isSameTab, readTabs, showsConstituents, showsRealTime } from './settings'
import type { ColumnSettings, StockIndexTabConfig } from './settings'
import { useCStockIndexListStore, type StockIndexColumnEntry } from './store'
import { useIndustryLinks } from './use-industry-links'

/** A column shows so many rows, or none. */
export const ROWS = 3
const FIRST_TAB = 1

const PLACEHOLDER: RealTimeCacheEntry = {
  realTimeRate: '--',
  stockRenderList: [{ stockName: '--' }],
}

/**
 * The column draws its stored entry, so the last visit's rows stand until the first load has ended.
 * From then on every change goes into that entry.
 */
export function useStockIndexColumn(
  settings: ColumnSettings,
  items: Material[] | undefined,
  key: string,
) {
  const store = useCStockIndexListStore()
  const { isDetailGray } = useIndustryLinks()
  const entry = computed<Partial<StockIndexColumnEntry>>(() => asRecord(store.compGlobalList[key]))
  const curConfig = shallowRef<StockIndexTabConfig>({})
  const indices = getStockIdxList(items)

  const state: StockIndexColumnEntry = {
    showColumn: true,
    renderList: [],
    tabMetaList: [],
    curTabIndex: '',
    realTimeDataListCache: asRecord(entry.value.realTimeDataListCache),
  }
  /** All rows of the selected tab, before any fresh quote. */
  let totalList: StockIndexRenderItem[] = []
  /** No tab has been switched yet. */
  let isInit = true
  let isCalculatingData = false
  /** A late answer must not overwrite what this column's successor shows. */
  let isGone = false
  onUnmounted(() => (isGone = true))

  function publish() {
    if (!key || isGone) return
    // Nobody can leave a tab that hides its column, so the next visit doesn't begin there.
    store.updateCompGlobalList(key, state.showColumn ? state : { ...state, curTabIndex: FIRST_TAB })
  }

  const indicesOf = (tab: number | string = '') =>
    tab === '' ? indices : indices.filter(({ tabIndex }) => isSameTab(tabIndex, tab))

  const rowsOf = (config: StockIndexTabConfig, tab?: number | string) =>
    indicesOf(tab).flatMap((index) => getRenderItem(index, config, isDetailGray.value) ?? [])

  /** Once people use the tabs, the column no longer vanishes under their finger. */
  function show(rows: StockIndexRenderItem[]) {
    state.renderList = rows.slice(0, ROWS)
    if (isInit && rows.length < ROWS) state.showColumn = false
  }

  function buildRowsFromCache() {
    const rows = rowsOf(curConfig.value, state.curTabIndex).map((row) => ({
      ...row,
      ...(state.realTimeDataListCache[row.indexCode] ?? PLACEHOLDER),
    }))
    totalList = settings.isOversea ? mergeOverseaRows(rows, settings.pgTabData) : rows
    show(totalList)
  }

  async function refreshRealtimeRows() {
    const [config, rows] = [curConfig.value, totalList]
    if (!rows.length || !(showsRealTime(config) || showsConstituents(config))) return
    const codes = indicesOf(state.curTabIndex).flatMap(({ indexCode }) => indexCode || [])
    const lookUp = await queryAllRealtimeQuote(codes, config)
    // Another tab has been chosen meanwhile.
    if (rows !== totalList) return

    const cache = { ...state.realTimeDataListCache }
    const kept = rows.flatMap((row) => {
      const { rate, stocks } = lookUp(row.indexCode)
      const { stockRenderList = [], ...cachedRate } = (!isInit && cache[row.indexCode]) || {}
      const values = {
        ...rate,
        ...(!rate.realTimeRate && cachedRate),
        stockRenderList: stocks.length ? stocks : stockRenderList,
      }
      if (showsRealTime(config) && !values.realTimeRate) return []
      cache[row.indexCode] = values
      return { ...row, ...values }
    })
    state.realTimeDataListCache = cache
    show(kept)
  }

  async function loadTabRows(config: StockIndexTabConfig) {
    isCalculatingData = true
    try {
      curConfig.value = config
      buildRowsFromCache()
      if (!isInit) publish()
      await refreshRealtimeRows()
      publish()
    } finally {
      isCalculatingData = false
    }
  }

  const findTab = (number: unknown) =>
    state.tabMetaList.find(({ tabIndex }) => isSameTab(tabIndex, number))

  function selectTab(tab: StockIndexTabConfig = {}) {
    state.curTabIndex = tab.tabIndex ?? FIRST_TAB
    return loadTabRows(tab)
  }

  /** A stored tab that is gone, or too short by now, gives way to the first. */
  async function start() {
    const tabs = readTabs(settings)
    if (!Array.isArray(tabs)) return loadTabRows(tabs)
    state.tabMetaList = tabs.filter((tab) => rowsOf(tab, tab.tabIndex).length >= ROWS)
    return selectTab(findTab(entry.value.curTabIndex) ?? findTab(FIRST_TAB))
  }
  onMounted(() => start().catch(appErrorHandler))

  function changeTab(number: unknown) {
    if (isCalculatingData || isSameTab(number, state.curTabIndex)) return
    isInit = false
    selectTab(findTab(number)).catch(appErrorHandler)
  }

  async function refresh() {
    if (isCalculatingData) return
    const before = state.renderList
    await refreshRealtimeRows()
    if (state.renderList !== before) publish()
  }
  useReloadOnShow(refresh, { signals: [PageSignal.Shows, PageSignal.AdvancedShows] })

  return { entry, curConfig, changeTab }
}
