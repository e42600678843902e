import { computed, ref, shallowRef, toRaw } from 'vue'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { currentAccount, followOwner } from '@/vrn-api/common/account'
import { createLoad } from '@/vrn-api/utils/loads'
import { isRecent } from '@/vrn-api/utils/timing'
import { deleteItem, moveFirst } from '@/vrn-services/model/watchlist/changes'
import {
  fetchListPage,
  NO_FACTS,
  PAGE_SIZE,
  type ListPage,
} from '@/vrn-services/model/watchlist/list-page'
import { fetchMarketDates } from '@/vrn-services/model/watchlist/market-times'
import type { ChosenRow } from '@/vrn-services/model/watchlist/rows'
import {
  nextSortOrder,
  SORT_ORDER,
  type SortOrder,
} from '@/vrn-services/model/watchlist/sort-order'
import { TABS, type Tab } from '@/vrn-services/model/watchlist/tabs'
import type { FavorListQuery } from '@/vrn-services/request/favourites'
import { addCurves, keepCurves, runCurveRound } from './curves'
import { useToolStore } from './tool'

/** For what a store adds to its list. */
interface Hooks {
  afterSetList?(): void
  afterResetAll?(): void
}

const UNSORTED = {
  sortParams: { sortOptions: 0, sortOrder: SORT_ORDER.NONE as SortOrder },
  /** The key of the sorted column. */
  columnHighLight: '',
}

/** The filter's keys of product types, and of holding states. */
const UNFILTERED = { selectList: [] as number[], positionList: [] as number[] }

/** How a list is sorted and filtered. */
const PLAIN = { ...UNSORTED, ...UNFILTERED }
type Order = typeof PLAIN

const UNMARKED = { rowClass: '', selected: false } as const

const isFiltered = ({ selectList, positionList }: Order) =>
  selectList.length + positionList.length > 0
const isPlain = (order: Order) => !isFiltered(order) && !order.sortParams.sortOptions

const factsOf = ({ list: _, isError: __, ...facts }: ListPage) => ({ ...NO_FACTS, ...facts })
const isGood = (page: ListPage) => !page.isError

/** The state and actions of one tab's store. */
export function createList(tab: Tab, hooks: Hooks = {}) {
  const bubble = useToolStore()
  const owner = followOwner()

  const list = ref<ChosenRow[]>([])
  /** Whether an answer has told what the list holds. */
  const isInitLoaded = ref(false)
  /** Nothing stands, and the last load has failed. */
  const isNetWorkError = ref(false)
  /** The next page is asked for from `offset`. */
  const meta = ref({ offset: 0, ...NO_FACTS })
  /** While the cells flash after a pull-down. */
  const isCellHighLight = ref(false)

  // Sorting and filtering

  /** That of the rows, and of the pages that follow them. */
  const ownOrder = shallowRef(PLAIN)
  /** What the person wants instead, until it has come or failed. */
  const wanted = shallowRef<Order>()
  /** What the heading shows. */
  const order = computed(() => wanted.value ?? ownOrder.value)

  function want(change: Partial<Order>) {
    wanted.value = { ...order.value, ...change }
  }

  const resetSort = () => want(UNSORTED)

  function setOrder(sortType: number, columnKey: string) {
    const { sortOptions, sortOrder: former } = order.value.sortParams
    const sortOrder = nextSortOrder(former, sortOptions === sortType)
    if (sortOrder === SORT_ORDER.NONE) return resetSort()
    want({ sortParams: { sortOptions: sortType, sortOrder }, columnHighLight: columnKey })
  }

  function resetAll() {
    want(PLAIN)
    hooks.afterResetAll?.()
  }

  // Loading

  /** Counts the answers that have replaced all rows: what was asked for the former ones is void. */
  let turn = 0
  let reloads = 0
  let answeredAt = -Infinity
  /** Of the first page. Those that follow are read by them, too: they stand under the same headings. */
  let dates: ReturnType<typeof fetchMarketDates> | undefined
  /** The turn whose next page is being loaded. */
  let growing = -1
  /** Fulfilled when the latest delete is over, however it went. */
  let deletion: Promise<unknown> | undefined

  function fetchPage({ selectList, positionList, sortParams }: Order, offset: number) {
    if (offset === 0) dates = fetchMarketDates()
    const { sortOptions, sortOrder } = sortParams
    const query: FavorListQuery = {
      offset,
      limit: PAGE_SIZE,
      filter_condition: {
        product_type: [...selectList],
        ...(TABS[tab].positionFilter && { position_type: [...positionList] }),
      },
      type: TABS[tab].type,
      ...(sortOptions > 0 && { sort_info: { sort_option: sortOptions, sort_order: sortOrder } }),
    }
    return fetchListPage(tab, query, dates)
  }

  // A page that has crossed a move or delete is asked for again: it could bring a deleted row back
  // or skip a product.
  const firstPage = createLoad((asked: Order) => fetchPage(asked, 0), isGood)
  const nextPage = createLoad(async () => {
    const page = await fetchPage(ownOrder.value, meta.value.offset)
    await deletion
    return page
  }, isGood)

  function noteChange() {
    firstPage.noteChange()
    nextPage.noteChange()
  }

  /** The offset of a stored page is 0: nothing is appended to it. */
  function setList(page: ListPage, offset = page.list.length ? PAGE_SIZE : 0) {
    turn++
    list.value = [...page.list]
    isInitLoaded.value = true
    meta.value = { offset, ...factsOf(page) }
    // The bubble knows its row by its place.
    bubble.reset()
    hooks.afterSetList?.()
  }

  /** Rows don't wait for their curves. Never rejects. */
  const loadCurves = async (rows = list.value) => {
    if (TABS[tab].hasCurves) await addCurves(rows)
  }

  /**
   * Loads and shows the first page. After a failure the rows stay, and the heading tells of them
   * again. Answers nothing when a newer load has overtaken this one. Never rejects.
   */
  async function reload() {
    const asked = order.value
    reloads++
    const page = await firstPage.load(asked)
    reloads--
    if (!page) return undefined
    isNetWorkError.value = page.isError && !list.value.length
    if (wanted.value === asked) wanted.value = undefined
    // Where no rows stand, the retry is for what was wanted.
    if (!page.isError || isNetWorkError.value) ownOrder.value = asked
    if (page.isError) return page
    answeredAt = Date.now()
    if (page.todayEstimateDate === meta.value.todayEstimateDate) keepCurves(page.list, list.value)
    setList(page)
    return page
  }

  /** Those of the last visit. */
  const areRowsStored = () => meta.value.offset === 0 && list.value.length > 0

  const canLoadMore = () => !(meta.value.isEnd || areRowsStored() || reloads || growing === turn)

  /** Never rejects; a failed page changes nothing. */
  async function loadMore() {
    if (!canLoadMore()) return
    const own = (growing = turn)
    const page = await nextPage.load()
    if (turn !== own) return
    growing = -1
    if (!page?.list.length) return
    const { length } = list.value
    list.value.push(...page.list)
    meta.value = { offset: meta.value.offset + (page.isEnd ? 0 : PAGE_SIZE), ...factsOf(page) }
    loadCurves(list.value.slice(length)).catch(appErrorHandler)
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
    noteChange()
    const moved = takeOut(row)
    if (moved) list.value.unshift(moved)
    return true
  }

  /** Likewise. */
  function deleteRow(row: ChosenRow) {
    const deleting = deleteItem(tab, row).then((isDone) => {
      if (!isDone) return false
      noteChange()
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
    isNetWorkError,
    meta,
    selectList: computed(() => order.value.selectList),
    positionList: computed(() => order.value.positionList),
    sortParams: computed(() => order.value.sortParams),
    columnHighLight: computed(() => order.value.columnHighLight),
    isCellHighLight,
    hasFilter: computed(() => isFiltered(order.value)),
    /** Also while another filter, or none, is on its way. */
    areRowsFiltered: computed(() => isFiltered(ownOrder.value)),
    shareList: computed(() => list.value.filter((row) => row.selected)),

    setList,
    reload,
    /** Whether the last good answer is less than so many ms old. */
    isFresh: (age: number) => isRecent(answeredAt, age),
    canLoadMore,
    loadMore,
    loadCurves,
    /** One round of fresh levels and curves. Never rejects. */
    updateRealtimeCurve: (goesOn?: () => boolean) => runCurveRound(list.value, goesOn),
    /** What the owner's next visit shows at once. It starts without sort and filter. */
    getFirstPage(): ListPage | undefined {
      if (owner.value !== currentAccount.value) return undefined
      if (!isInitLoaded.value || !isPlain(ownOrder.value)) return undefined
      const { offset: _, ...facts } = meta.value
      const rows = toRaw(list.value)
      const first = rows.slice(0, PAGE_SIZE).map((row) => ({ ...row, ...UNMARKED }))
      const isEnd = facts.isEnd && first.length === rows.length
      return { ...facts, isEnd, list: first, isError: false }
    },

    select: (selectList: number[]) => want({ selectList }),
    selectPosition: (positionList: number[]) => want({ positionList }),
    setOrder,
    resetSort,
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
