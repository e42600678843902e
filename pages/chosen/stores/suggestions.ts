// What the stores of the fund tab and the index tab hold beside their lists.
import { computed, ref, shallowRef } from 'vue'
import { createLoad } from '@/vrn-api/utils/loads'
import {
  fetchChosenDefaultData,
  type RecommendedFunds,
} from '@/vrn-services/model/toufang/watchlist-placements'
import { mayPop, reportPopup } from '@/vrn-services/request/popups'
import { platform } from '../platform'
import {
  fetchMyRelatedIndex,
  type RelatedIndexQuery,
  type RelatedIndexRow,
} from '../suggestions/related-indices'
import { createList } from './create-list'

const NO_FUNDS: RecommendedFunds = { title: '', list: [] }

export function createFundList() {
  /** Recommended while the list is empty. They go by themselves when rows come. */
  const columnData = shallowRef(NO_FUNDS)
  const recommended = createLoad(fetchChosenDefaultData)

  const funds = createList('chosen', {
    afterSetList() {
      if (funds.list.value.length) columnData.value = NO_FUNDS
    },
  })

  /** Loads the recommended funds. Never rejects. */
  async function getTfColumn() {
    columnData.value = (await recommended.load()) ?? columnData.value
  }

  return { ...funds, columnData, getTfColumn }
}

const POPUP_SCENE = { scene_key: 'user_favorite_recom_index', unique_key: 'v2' }

export function createIndexList() {
  const { isLimited, cardLength } = platform.relatedIndices

  const myRelatedIndex = ref<RelatedIndexRow[]>([])
  /** Where suggestions are limited. The servers switch it on once for a person; all else, off. */
  const isShowComponent = ref(false)
  const related = createLoad(fetchMyRelatedIndex)

  const indices = createList('index', {
    afterSetList: updateShowComponentByListLength,
    afterResetAll: () => myRelatedIndex.value.forEach((row) => (row.isActive = false)),
  })

  /** The top list gives way to the first index of one's own, related ones to the second. */
  function updateShowComponentByListLength() {
    const [first] = myRelatedIndex.value
    if (first && indices.list.value.length > (first.isTopn ? 0 : 1)) isShowComponent.value = false
  }

  async function checkLimitFrequency() {
    if (!isLimited) return
    isShowComponent.value = (await mayPop(POPUP_SCENE)) ?? true
    // The list may have come first.
    updateShowComponentByListLength()
  }

  /** Loads the related indices, and counts their showing. Never rejects. */
  async function refreshRelatedIndex(query: RelatedIndexQuery = {}) {
    const rows = await related.load(query)
    if (!rows) return
    rows.forEach((row, place) => (row.isActive = row.isTopn || place < cardLength))
    myRelatedIndex.value = rows
    updateShowComponentByListLength()
    if (isShowComponent.value && rows.length) await reportPopup(POPUP_SCENE)
  }

  function setSelectMyRelatedIndex(indexCode: string) {
    const row = myRelatedIndex.value.find((each) => each.indexCode === indexCode)
    if (row) row.isActive = !row.isActive
  }

  /** A card that has nothing left to offer goes. */
  function markChosen(indexCodes: string[]) {
    const rows = myRelatedIndex.value
    related.noteChange()
    for (const row of rows) row.isChosen ||= indexCodes.includes(row.indexCode)
    if (rows.slice(0, cardLength).every((row) => row.isChosen)) isShowComponent.value = false
  }

  return {
    ...indices,
    myRelatedIndex,
    maySuggest: computed(() => !isLimited || isShowComponent.value),
    checkLimitFrequency,
    refreshRelatedIndex,
    setSelectMyRelatedIndex,
    markChosen,
  }
}
