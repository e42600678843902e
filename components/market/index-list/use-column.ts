import { computed, onMounted, onUnmounted, shallowRef } from 'vue'
import { onPullDownRefresh } from '@/compat'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { createLoad } from '@/vrn-api/utils/loads'
import { asRecord, pickFields, toRecords } from '@/vrn-api/utils/records'
import { PageSignal, useReloadOnShow } from '@/vrn-services/model/page-signals'
import type { Material } from '@/vrn-services/model/toufang/records'
import { getMarketDay, isCurrent, queryAllRealtimeQuote, UNKNOWN } from './real-time'
import type { RealTimeValues } from './real-time'
import { getStockIdxList } from './records'
import { getRenderItem, mergeOverseaRows, type StockIndexRenderItem } from './rows'
import { isSameTab, readTabs, showsConstituents, showsRealTime } from './settings'
import type { ColumnSettings, StockIndexTabConfig } from './settings'
import { useCStockIndexListStore, type StockIndexColumnEntry } from './store'
import { useIndustryLinks } from './use-industry-links'

/** A column shows so many rows, or none. */
export const ROWS = 3
const FIRST_TAB = 1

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
  const quotes = createLoad(queryAllRealtimeQuote)

  const state: StockIndexColumnEntry = {
    showColumn: true,
    renderList: [],
    tabMetaList: [],
    curTabIndex: '',
    // What is no longer placed is forgotten.
    realTimeDataListCache: pickFields(
      asRecord(entry.value.realTimeDataListCache),
      indices.flatMap(({ indexCode }) => indexCode || []),
    ),
  }
  const marketDay = shallowRef(getMarketDay())
  const rows = computed(() =>
    toRecords(entry.value.renderList).map((row) => {
      const stored = entry.value.realTimeDataListCache?.[row.indexCode]
      return { ...row, ...(isCurrent(stored, marketDay.value) ? stored : UNKNOWN) }
    }),
  )

  /** No tab has been switched yet. */
  let isInit = true
  let hasAnswered = false
  /** A late answer must not overwrite what this column's successor shows. */
  let isGone = false
  onUnmounted(() => (isGone = true))

  /** Once people use the tabs, the column no longer vanishes under their finger. */
  function show(rows: StockIndexRenderItem[]) {
    if (!key || isGone) return
    state.renderList = rows.slice(0, ROWS)
    state.showColumn = !isInit || rows.length >= ROWS
    // Nobody can leave a tab that hides its column, so the next visit doesn't begin there.
    store.updateCompGlobalList(key, state.showColumn ? state : { ...state, curTabIndex: FIRST_TAB })
  }

  const indicesOf = (tab: number | string = '') =>
    tab === '' ? indices : indices.filter(({ tabIndex }) => isSameTab(tabIndex, tab))

  function rowsOf(config: StockIndexTabConfig, tab?: number | string) {
    const rows = indicesOf(tab).flatMap(
      (index) => getRenderItem(index, config, isDetailGray.value) ?? [],
    )
    return settings.isOversea ? mergeOverseaRows(rows, settings.pgTabData) : rows
  }

  function remember(rows: StockIndexRenderItem[], valuesOf: (code: string) => RealTimeValues) {
    const known = state.realTimeDataListCache
    const day = marketDay.value
    const fresh = rows.map(({ indexCode }) => {
      const stored = known[indexCode]
      return [indexCode, { ...(isCurrent(stored, day) && stored), ...valuesOf(indexCode), day }]
    })
    state.realTimeDataListCache = { ...known, ...Object.fromEntries(fresh) }
  }

  /** Loads what changes during the day. When that fails, rows whose last rate is known go first. */
  async function refresh() {
    marketDay.value = getMarketDay()
    const config = curConfig.value
    const rows = rowsOf(config, state.curTabIndex)
    if (!rows.length || !(showsRealTime(config) || showsConstituents(config))) return show(rows)

    const codes = indicesOf(state.curTabIndex).flatMap(({ indexCode }) => indexCode || [])
    const valuesOf = await quotes.load(codes, config)
    // A newer load decides, or another tab has been chosen meanwhile.
    if (valuesOf === undefined || config !== curConfig.value) return
    hasAnswered = Boolean(valuesOf)
    if (valuesOf) remember(rows, valuesOf)
    const hasRate = ({ indexCode }: StockIndexRenderItem) =>
      state.realTimeDataListCache[indexCode]?.realTimeRate
    const rated = showsRealTime(config) ? rows.filter(hasRate) : rows
    // A failure doesn't say that the tab that people look at is empty.
    const isSure = valuesOf || isInit || rated.length >= ROWS
    show(isSure ? rated : rows)
  }

  const findTab = (number: unknown) =>
    state.tabMetaList.find(({ tabIndex }) => isSameTab(tabIndex, number))

  function selectTab(tab: StockIndexTabConfig = {}) {
    state.curTabIndex = tab.tabIndex ?? FIRST_TAB
    curConfig.value = tab
    // While people look on, its rows don't wait for their rates.
    if (!isInit) show(rowsOf(tab, state.curTabIndex))
    return refresh()
  }

  /** A stored tab that is gone, or too short by now, gives way to the first. */
  async function start() {
    const tabs = readTabs(settings)
    if (Array.isArray(tabs)) {
      state.tabMetaList = tabs.filter((tab) => rowsOf(tab, tab.tabIndex).length >= ROWS)
      return selectTab(findTab(entry.value.curTabIndex) ?? findTab(FIRST_TAB))
    }
    curConfig.value = tabs
    return refresh()
  }
  onMounted(() => start().catch(appErrorHandler))

  /** While the last visit's tabs stand, some may be gone, and another one than ours is marked. */
  function changeTab(number: unknown) {
    const tab = findTab(number)
    if (!tab || isSameTab(number, entry.value.curTabIndex)) return
    isInit = false
    selectTab(tab).catch(appErrorHandler)
  }

  /** A column that has hidden itself begins again. */
  const reload = () => (state.showColumn ? refresh() : start())
  useReloadOnShow(reload, { signals: [PageSignal.Shows, PageSignal.AdvancedShows] })
  onPullDownRefresh(() => {
    if (!hasAnswered) reload().catch(appErrorHandler)
  })

  return { entry, rows, curConfig, changeTab }
}
