/*
 * Keeps a filter and a column sort for each tab, plus one label sort, and turns them into the
 * fields of a list request. The actions in `shared` write to the current tab, while `byAll` reads
 * the tab it is given. The three are tied together when a request is built: a column sort or a
 * filter then ends the label sort.
 */
import { computed, ref } from 'vue'
import type { Figure } from '../../request/favourites'
import { nextSortOrder, SORT_ORDER, type SortOrder } from '../watchlist/sort-order'
import { factsOf, perTab, type TabKey } from './tab-keys'
import type { Narrowing } from './tab-list'

const BY_LABEL = { sort_order: SORT_ORDER.DOWN, sort_type: 3 }

/**
 * Whether `positionType` exists depends on the tab, and `setPositionType` relies on that. Each
 * call makes new arrays, so tabs never share them.
 */
const noFilter = (key: TabKey): { productType: number[]; positionType?: number[] } => ({
  productType: [],
  ...(factsOf(key).positionFilter && { positionType: [] }),
})

/**
 * A function, since `setSortInfo` changes the object in place and each tab needs its own.
 */
const noSort = () => ({
  sortByKey: '',
  sortOrder: SORT_ORDER.NONE as SortOrder,
  sortClass: '',
  sortType: '' as Figure,
})

/** Each tab's filter and sort. `shared` is what the store shows of them, for the current tab. */
export function useNarrowing(currentTab: () => TabKey) {
  const filterInfo = ref(perTab(noFilter))
  const sortInfo = ref(perTab(noSort))
  const sortLabelId = ref<Figure>('')
  const sortLabelType = ref(0)

  const filter = computed(() => filterInfo.value[currentTab()])
  const sort = computed(() => sortInfo.value[currentTab()])
  const positionType = computed(() => filter.value.positionType ?? [])
  const hasFilter = computed(() => filter.value.productType.length + positionType.value.length > 0)

  function resetSortInfo(key = currentTab()) {
    sortInfo.value[key] = noSort()
  }

  function setSortInfo(sortByKey: string, sortType: Figure) {
    const sortOrder = nextSortOrder(sort.value.sortOrder, sort.value.sortByKey === sortByKey)
    // When the order comes round to none, the column is forgotten too, so the next tap starts from
    // the beginning.
    if (sortOrder === SORT_ORDER.NONE) resetSortInfo()
    else Object.assign(sort.value, { sortByKey, sortOrder, sortType })
  }

  function setSortLableId(id: Figure, type = 0) {
    sortLabelId.value = id
    sortLabelType.value = type
  }

  /** Only funds are sorted by a label, and a column's sort or a filter ends that. */
  function byLabel(key: TabKey): Narrowing {
    // Building a request changes state here: the label is cleared for good and doesn't return when
    // the filter is lifted. The test looks at the current tab, whatever `key` is.
    if (sort.value.sortOrder || hasFilter.value) setSortLableId('')
    if (!sortLabelId.value || key !== 'CHOSEN') return {}
    // Type 0 means that none was given, and the field is left out.
    const type = sortLabelType.value ? { sort_label_type: sortLabelType.value } : {}
    return { sort_info: { ...BY_LABEL, sort_label_id: sortLabelId.value, ...type } }
  }

  function byAll(key: TabKey): Narrowing {
    const { sortType: sort_option, sortOrder: sort_order } = sortInfo.value[key]
    const { productType: product_type, positionType: position_type = [] } = filterInfo.value[key]
    const isFiltered = product_type.length + position_type.length > 0
    // The column's `sort_info` comes after the label's and replaces it whole.
    return {
      ...byLabel(key),
      ...(sort_option && sort_order ? { sort_info: { sort_option, sort_order } } : {}),
      ...(isFiltered && { filter_condition: { product_type, position_type } }),
    }
  }

  const shared = {
    filterInfo,
    productType: computed(() => filter.value.productType),
    positionType,
    hasFilter,
    checkIfNoFilter: computed(() => !hasFilter.value),
    setProductType: (keys: number[]) => (filter.value.productType = keys),
    setPositionType(keys: number[]) {
      // On a tab without this filter the call does nothing, so no position condition can slip into
      // its requests.
      if (filter.value.positionType) filter.value.positionType = keys
    },
    resetFilter: () => (filterInfo.value[currentTab()] = noFilter(currentTab())),

    sortInfo,
    sortByKey: computed(() => sort.value.sortByKey),
    sortOrder: computed(() => sort.value.sortOrder),
    sortType: computed(() => sort.value.sortType),
    setSortInfo,
    resetSortInfo,
    setSortOrder: (order: SortOrder) => (sort.value.sortOrder = order),
    setSortType: (type: Figure) => (sort.value.sortType = type),
    sortLabelId,
    sortLabelType,
    setSortLableId,
  }

  return { shared, byLabel, byAll }
}
