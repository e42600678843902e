/*
 * Loads a watchlist page by page for three tabs and applies moves, deletions and notices to the
 * loaded rows. A first load shows a stored page until the server answers; later pages are
 * appended, and the whole list is then reordered and renumbered. Paging objects double as tokens:
 * replacing one makes the answer under way void and sends the load round again. Actions fix their
 * tab before they wait, so switching tabs meanwhile doesn't misdirect the result.
 */
import { computed, ref } from 'vue'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import type { FavorListQuery } from '../../request/favourites'
import { toMonthDay } from '../watchlist/formats'
import { sortListByBlackList } from '../watchlist/gray-list'
import { PAGE_SIZE } from '../watchlist/list-page'
import { deleteRows, moveFundToTop } from './changes'
import { readCurveCache } from './curves'
import { fetchEstimates } from './estimates'
import type { ListRow } from './list-rows'
import { fetchGrayFile, queryListPage, type QueriedPage } from './queries'
import { perTab, type TabKey } from './tab-keys'

export type Narrowing = Pick<FavorListQuery, 'sort_info' | 'filter_condition'>

interface Inputs {
  activeTab(): TabKey
  /** Asked before every request. */
  narrowingOf(key: TabKey): Narrowing
}

const rowsPerTab = () => ref(perTab((): ListRow[] => []))
/**
 * A new object on every call, since loads compare paging by identity and not by its values.
 */
const startPaging = () => ({ offset: 0, noFetch: false })

/** The paged rows of all three tabs. Each action works on the tab that is active when it begins. */
export function useChosenTabList({ activeTab, narrowingOf }: Inputs) {
  const list = rowsPerTab()
  const sessionFirstPageList = rowsPerTab()
  /** Outlives the app, so it is never a sorted or filtered page. */
  const localFirstPageList = rowsPerTab()
  /** The page that was loaded last. */
  const eachDataList = ref<ListRow[]>([])
  const isListLoading = ref(perTab(() => false))
  const totalInfo = ref(perTab(() => '0'))
  const disasters = ref(perTab(() => false))
  const needUpdateEstimate = ref(false)
  const isChosenOver = ref(false)
  const stockTodayEstimateDate = ref('')
  const stockLastDayEstimateDate = ref('')
  const dataList = computed(() => list.value[activeTab()])

  let limit = PAGE_SIZE
  const paging = perTab(startPaging)
  // Notices still to be shown on rows that haven't been loaded. One count serves all tabs.
  let pendingNotices = 0

  function showStoredPage(key: TabKey) {
    // The session's page wins over the local one. With neither, the rows on screen stay.
    const stored = [sessionFirstPageList, localFirstPageList].find(({ value }) => value[key].length)
    if (stored) list.value[key] = stored.value[key]
    if (key !== 'STOCK') return
    const curves = readCurveCache()
    // Once any curve is cached, a row without one gets an empty curve.
    const withCurve = (row: ListRow) => ({
      ...row,
      realTimeCurve: curves.get(row.indexCode!) ?? [],
    })
    if (curves.size) list.value[key] = list.value[key].map(withCurve)
  }

  function takeFacts(key: TabKey, page: QueriedPage) {
    needUpdateEstimate.value = page.needUpdateEstimateval
    if (key === 'CHOSEN') isChosenOver.value = page.isEnd
    if (key === 'STOCK') {
      stockTodayEstimateDate.value = toMonthDay(page.todayEstimateDate)
      stockLastDayEstimateDate.value = toMonthDay(page.lastDayEstimateDate)
    }
  }

  function takeFirstPage(key: TabKey, page: QueriedPage, narrowing: Narrowing) {
    const { filter_condition, sort_info = {} } = narrowing
    disasters.value[key] = page.estimateDisasterState
    // The reordering in loadPage builds a new array, so the session's page keeps the order that
    // the query gave.
    list.value[key] = sessionFirstPageList.value[key] = page.rows
    // The mere presence of the key sort_option counts as sorted, even if its value is undefined.
    if (!filter_condition && !('sort_option' in sort_info))
      localFirstPageList.value[key] = page.rows
  }

  async function loadPage(key: TabKey, status: ReturnType<typeof startPaging>) {
    const { offset } = status
    if (offset === 0) showStoredPage(key)
    const narrowing = narrowingOf(key)
    const page = await queryListPage(key, { offset, limit, ...narrowing })
    // Leaves before the offset moves, so a load without an answer is repeated from the same place
    // by the next fetchData.
    if (!page || status !== paging[key]) return

    // With a limit of 20 the offsets run 0, 20, 40. An empty page doesn't move them.
    if (page.rows.length) status.offset += limit
    status.noFetch = page.isEnd
    takeFacts(key, page)
    if (offset === 0) takeFirstPage(key, page, narrowing)
    else list.value[key] = [...list.value[key], ...page.rows]
    eachDataList.value = page.rows

    const gray = await fetchGrayFile()
    // Takes the list as it is after the wait, and all of it: if b is listed, A, b followed by a
    // page with C becomes A, C, b.
    const reordered = sortListByBlackList(list.value[key], gray)
    list.value[key] = reordered.map((row, index) => ({ ...row, index }))
    // Without a total in the answer, the earlier one stands.
    if (page.total) totalInfo.value[key] = page.total
    if (pendingNotices && page.rows.length)
      markNotices(key, pendingNotices, page.rows.length, offset)
  }

  /** Loads the next page, unless one is under way. Never rejects. */
  async function fetchData() {
    const key = activeTab()
    if (isListLoading.value[key] || paging[key].noFetch) return
    isListLoading.value[key] = true
    // A reset or a delete replaces the paging, and so makes the answer under way worthless.
    for (let status; status !== paging[key] && !paging[key].noFetch;) {
      // A reset during the request leaves status different from paging[key], so the loop loads
      // again; otherwise one round is enough.
      status = paging[key]
      await loadPage(key, status).catch((error) => console.error('The list failed to load', error))
    }
    isListLoading.value[key] = false
  }

  async function refreshEstimate() {
    const key = activeTab()
    const withEstimate = await fetchEstimates(key, list.value[key])
    // Maps the rows as they are now, so changes made during the request survive.
    list.value[key] = list.value[key].map(withEstimate)
  }

  /** Rows are replaced while a request is under way, so they are known by their product. */
  const isOf = (row: ListRow) => (other: ListRow) =>
    other.tagKey === row.tagKey && other.issue === row.issue

  const without = (rows: ListRow[], row: ListRow) => rows.filter((other) => !isOf(row)(other))

  /** With `rows` of the caller's own, the list is left alone. */
  async function moveTopFromList(index: number, rows?: ListRow[]) {
    const key = activeTab()
    // Both rows are picked before the wait, as the index may point to another row afterwards.
    const { 0: first, [index]: row } = rows ?? dataList.value
    if (!row || !(await moveFundToTop(undefined, row, first, key))) return false
    const now = list.value[key]
    // If the row has left the list meanwhile, the first part is empty and the row isn't brought
    // back.
    if (!rows) list.value[key] = [...now.filter(isOf(row)), ...without(now, row)]
    return true
  }

  async function deleteFromChosenList(index: number) {
    const key = activeTab()
    const row = dataList.value[index]
    if (!row || !(await deleteRows([row], false, key))) return false
    // The server's later rows have moved up.
    const offset = paging[key].offset - (list.value[key].some(isOf(row)) ? 1 : 0)
    // After 20 loaded rows the next request starts at 19, or it would skip a row. Deleting from a
    // stored page before the first answer would give -1, hence the floor of 0. The new object also
    // voids a request under way.
    paging[key] = { ...paging[key], offset: Math.max(0, offset) }
    // The stored pages lose the row too, or showStoredPage would bring it back.
    for (const { value } of [list, sessionFirstPageList, localFirstPageList]) {
      value[key] = without(value[key], row)
    }
    localStorageAlias.setItem(`INIT_${key}_DATA_STORAGE`, list.value[key])
    return true
  }

  function setNotices(key: TabKey, from: number, count: number, showNotice: boolean) {
    // The end is excluded: from 20 with a count of 3 marks places 20, 21 and 22.
    list.value[key] = list.value[key].map((row, place) =>
      place >= from && place < from + count ? { ...row, showNotice } : row,
    )
  }

  /** What doesn't fit the page is left for the next ones. */
  function markNotices(key: TabKey, count: number, pageLength: number, offset: number) {
    if (key === 'HOLD') return
    // A count of 25 on a page of 20 marks 20 rows and leaves 5, which the next page marks from its
    // own offset. A pageLength of 0 means the whole list.
    const marked = Math.min(count, pageLength || list.value[key].length)
    setNotices(key, offset, marked, true)
    pendingNotices = count - marked
  }

  return {
    list,
    dataList,
    sessionFirstPageList,
    localFirstPageList,
    eachDataList,
    isListLoading,
    totalInfo,
    needUpdateEstimate,
    isEstimateDisaster: computed(() => disasters.value[activeTab()]),
    isChosenOver,
    stockTodayEstimateDate,
    stockLastDayEstimateDate,

    setLimit(pageSize: number) {
      limit = pageSize
    },
    fetchData,
    resetDataList() {
      // Clears no rows and loads nothing: the old rows stay until a following fetchData shows
      // others.
      paging[activeTab()] = startPaging()
    },
    refreshEstimate,

    moveTopFromList,
    deleteFromChosenList,
    // These two leave the list to their caller.
    adjustFundList: (front: ListRow | undefined, moved: ListRow, back?: ListRow) =>
      moveFundToTop(front, moved, back, activeTab()),
    deleteBatchFromChosenList: (rows: ListRow[], isAll = false) =>
      deleteRows(rows, isAll, activeTab()),

    setNotice: (index: number, isOn: boolean) => setNotices(activeTab(), index, 1, isOn),
    // Replaces the pending count, so a count of 0 cancels what was left, except on HOLD, where
    // nothing happens.
    setNoticeBatch: (count = 0, pageLength = 0, offset = 0) =>
      markNotices(activeTab(), count, pageLength, offset),
  }
}
