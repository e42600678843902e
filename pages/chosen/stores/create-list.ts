import { computed, ref, toRaw } from 'vue'
import { deleteItem, moveFirst } from '@/vrn-services/model/watchlist/changes'
import {
  fetchListPage,
  NO_FACTS,
  PAGE_SIZE,
  type ListPage,
} from '@/vrn-services/model/watchlist/list-page'
import type { ChosenRow } from '@/vrn-services/model/watchlist/rows'
import {
  nextSortOrder,
  SORT_ORDER,
  type SortOrder,
} from '@/vrn-services/model/watchlist/sort-order'
import { TABS, type Tab } from '@/vrn-services/model/watchlist/tabs'
import type { FavorListQuery } from '@/vrn-services/request/favourites'
import { addCurves, runCurveRound } from './curves'
import { useToolStore } from './tool'

/** For what a store adds to its list. */
interface Hooks {
  afterSetList?(): void
  afterResetAll?(): void
}

const UNSORTED = { sortOptions: 0, sortOrder: SORT_ORDER.NONE as SortOrder }

const factsOf = ({ list: _, isError: __, ...facts }: ListPage) => ({ ...NO_FACTS, ...facts })

/** The state and actions of one tab's store. */
export function createList(tab: Tab, hooks: Hooks = {}) {
  const bubble = useToolStore()

  const list = ref<ChosenRow[]>([])
  const isInitLoaded = ref(false)
  /** The next page is asked for from `offset`. */
  const meta = ref({ offset: 0, ...NO_FACTS })

  /** The filter's keys of product types, and of holding states. */
  const selectList = ref<number[]>([])
  const positionList = ref<number[]>([])
  const sortParams = ref({ ...UNSORTED })
  /** The key of the sorted column. */
  const columnHighLight = ref('')
  /** While the cells flash after a pull-down. */
  const isCellHighLight = ref(false)

  // Loading

  /** An answer counts only while no reload or reset has come after its question. */
  let turn = 0
  let isReloading = false
  let isLoadingMore = false
  /** How many moves and deletes the server has agreed to. */
  let changes = 0
  /** Fulfilled when the latest delete is over, however it went. */
  let deletion: Promise<unknown> | undefined

  function startTurn() {
    isReloading = isLoadingMore = false
    turn++
  }

  function buildListQuery(offset: number): FavorListQuery {
    const { sortOptions, sortOrder } = sortParams.value
    return {
      offset,
      limit: PAGE_SIZE,
      filter_condition: {
        product_type: [...selectList.value],
        ...(TABS[tab].positionFilter && { position_type: [...positionList.value] }),
      },
      type: TABS[tab].type,
      ...(sortOptions > 0 && { sort_info: { sort_option: sortOptions, sort_order: sortOrder } }),
    }
  }

  /**
   * A page that has crossed a move or delete is asked for again. Nothing tells which of the two the
   * server took first, so it could bring a deleted row back or skip a product.
   */
  async function fetchInTurn(which: 'first' | 'next'): Promise<ListPage | undefined> {
    const [ownTurn, knownChanges] = [turn, changes]
    const page = await fetchListPage(tab, buildListQuery(which === 'next' ? meta.value.offset : 0))
    if (TABS[tab].hasCurves && turn === ownTurn) await addCurves(page.list)
    if (which === 'next') await deletion
    if (turn !== ownTurn) return undefined
    return changes === knownChanges ? page : fetchInTurn(which)
  }

  /** The offset of a stored page is 0: nothing is appended to it. */
  function setList(page: ListPage, offset = page.list.length ? PAGE_SIZE : 0) {
    list.value = [...page.list]
    // A failure does not tell that the list is empty.
    isInitLoaded.value = !page.isError
    meta.value = { offset, ...factsOf(page) }
    // The bubble knows its row by its place.
    bubble.reset()
    hooks.afterSetList?.()
  }

  function appendList(page: ListPage) {
    if (!page.list.length) return
    list.value.push(...page.list)
    meta.value = { offset: meta.value.offset + (page.isEnd ? 0 : PAGE_SIZE), ...factsOf(page) }
  }

  /**
   * Loads and shows the first page. A page that `isError` leaves rows and paging as they were.
   * Answers nothing when a newer reload has overtaken it. Never rejects.
   */
  async function reload() {
    startTurn()
    isReloading = true
    const page = await fetchInTurn('first')
    if (!page) return undefined
    isReloading = false
    if (!page.isError) setList(page)
    return page
  }

  function canLoadMore() {
    const isStoredPage = meta.value.offset === 0 && list.value.length > 0
    return !(meta.value.isEnd || isStoredPage || isReloading || isLoadingMore)
  }

  /** Never rejects; a failed page changes nothing. */
  async function loadMore() {
    if (!canLoadMore()) return
    isLoadingMore = true
    const page = await fetchInTurn('next')
    if (!page) return
    isLoadingMore = false
    appendList(page)
  }

  // Sorting and filtering

  /** For a new sort or filter: the rows that stand get no further page until a reload succeeds. */
  function resetMeta() {
    startTurn()
    meta.value = { offset: 0, ...NO_FACTS, todayEstimateDate: meta.value.todayEstimateDate }
  }

  function resetSort() {
    sortParams.value = { ...UNSORTED }
    columnHighLight.value = ''
  }

  function setOrder(sortType: number, columnKey: string) {
    const { sortOptions, sortOrder: former } = sortParams.value
    const sortOrder = nextSortOrder(former, sortOptions === sortType)
    if (sortOrder === SORT_ORDER.NONE) return resetSort()
    sortParams.value = { sortOptions: sortType, sortOrder }
    columnHighLight.value = columnKey
  }

  function resetFilter() {
    selectList.value = []
    positionList.value = []
  }

  function resetAll() {
    resetMeta()
    resetSort()
    resetFilter()
    hooks.afterResetAll?.()
  }

  // Moving and deleting

  /** Takes a row out, wherever it stands by now. After a reload it is its product's new row. */
  function takeOut(row: ChosenRow): ChosenRow | undefined {
    const rows = toRaw(list.value)
    let place = rows.findIndex((other) => toRaw(other) === toRaw(row))
    if (place < 0) {
      place = rows.findIndex(({ tagKey, issue }) => tagKey === row.tagKey && issue === row.issue)
    }
    if (place < 0) return undefined
    bubble.reset()
    return list.value.splice(place, 1)[0]
  }

  /** Asks the server first: false when it refuses, and rejects without its answer. */
  async function moveToFront(row: ChosenRow) {
    if (!(await moveFirst(tab, row, list.value[0]))) return false
    changes++
    const moved = takeOut(row)
    if (moved) list.value.unshift(moved)
    return true
  }

  /** Likewise. */
  function deleteRow(row: ChosenRow) {
    const deleting = deleteItem(tab, row).then((isDone) => {
      if (!isDone) return false
      changes++
      // The server's later rows have moved up.
      if (takeOut(row)) meta.value.offset = Math.max(0, meta.value.offset - 1)
      return true
    })
    deletion = deleting.catch(() => false)
    return deleting
  }

  // Marks

  /** Links name a row by fund code and spid, in either order. */
  function setRowHighLight(a: string, b: string) {
    const row = list.value.find(
      ({ fundCode, spid }) => (fundCode === a && spid === b) || (fundCode === b && spid === a),
    )
    if (row) row.rowClass = 'high-light'
  }

  const setShareData = (places: number[]) =>
    list.value.forEach((row, place) => (row.selected = places.includes(place)))

  return {
    list,
    isInitLoaded,
    meta,
    selectList,
    positionList,
    sortParams,
    columnHighLight,
    isCellHighLight,
    hasFilter: computed(() => selectList.value.length + positionList.value.length > 0),
    shareList: computed(() => list.value.filter((row) => row.selected)),

    setList,
    reload,
    canLoadMore,
    loadMore,
    /** One round of fresh levels and curves. Never rejects. */
    updateRealtimeCurve: (goesOn?: () => boolean) => runCurveRound(() => list.value, goesOn),

    select(keys: number[]) {
      selectList.value = keys
    },
    selectPosition(keys: number[]) {
      positionList.value = keys
    },
    setOrder,
    resetMeta,
    resetSort,
    resetFilter,
    resetAll,

    moveToFront,
    deleteRow,

    setShareData,
    setRowHighLight,
    resetRowHighLight: () => list.value.forEach((row) => (row.rowClass = '')),
    setCellHighLight(isOn: boolean) {
      isCellHighLight.value = isOn
    },
  }
}
