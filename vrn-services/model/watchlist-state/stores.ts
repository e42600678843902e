// The state of a watchlist screen with a sheet for managing its rows. No bundle has such a screen.
// The watchlist page has a store "chosenList" too, so the two must never meet in one app.
import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import { hasSucceeded } from '@/vrn-api/app/request'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import { showToast } from '@/vrn-api/common/notices'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { queryFavorSceneSwitch, updateFavorSceneSwitch } from '../../request/favourites-more'
import { useChosenBaseStore } from './base-store'
import { useMiniCurves } from './curves'
import { buildItemLabels } from './item-labels'
import { useNarrowing } from './narrowing'
import type { TabKey } from './tab-keys'
import { useChosenTabList } from './tab-list'

const SMART_SORT_ON = '已打开智能排序，不能使用置顶和拖动功能。如需使用，请关闭智能排序。'

/**
 * Holds the managing sheet's tab and the switch for the server's own sorting. A switch changes
 * intelSort only after the server has accepted it.
 */
export const useChosenManageStore = defineStore('chosenManage', () => {
  const manageTabKey = ref<TabKey>('CHOSEN')
  /** The server sorts the favourites by itself. */
  const intelSort = ref(false)
  /** Until the first switch. */
  const switchInit = ref(true)
  // Not returned, so it is no store state. It drops a second call while the first one waits; both
  // would otherwise send the same switch_status, as intelSort changes late.
  let isSwitching = false

  async function checkIntelSortStatus() {
    const answer = await queryFavorSceneSwitch()
    // A refused answer and a status of 0 both leave intelSort as it was.
    if (hasSucceeded(answer) && Number(answer.switch_status) === 1) intelSort.value = true
  }

  async function switchIntelSort(): Promise<void> {
    if (isSwitching) return
    isSwitching = true
    const switch_status = intelSort.value ? 0 : 1
    const isSwitched = await updateFavorSceneSwitch({ switch_status }).then(
      hasSucceeded,
      () => false,
    )
    // Fetched here and not during setup, because the list store's setup calls useChosenManageStore
    // and the two setups would run into each other.
    const lists = useChosenListStore()
    if (isSwitched) {
      // Without the reset, a list that has reached its end would load nothing, and another would
      // append a page in the new order to rows in the old one.
      lists.resetManageDataList()
      await lists.fetchManageData()
    }
    isSwitching = false
    if (!isSwitched) return

    switchInit.value = false
    intelSort.value = switch_status === 1
    lists.resetDataList()
    // Not awaited, so the toast doesn't wait for the rows.
    lists.fetchData().catch(appErrorHandler)
    if (intelSort.value) showToast({ content: SMART_SORT_ON, duration: 2000 })
  }

  return {
    manageTabKey,
    intelSort,
    switchInit,
    setManageTab: (key: TabKey) => (manageTabKey.value = key),
    checkIntelSortStatus,
    switchIntelSort,
  }
})

export const useChosenListStore = defineStore(
  'chosenList',
  () => {
    const base = useChosenBaseStore()
    const manager = useChosenManageStore()
    const currentTab = () => base.currentTabKey
    // Both lists follow this getter: while popManage is set, the main list's actions work on
    // manageTabKey too.
    const activeTab = () => (base.popManage ? manager.manageTabKey : base.currentTabKey)

    const narrowing = useNarrowing(currentTab)
    // The two calls share no rows, paging or loading flags. They differ in the narrowing that they
    // send.
    const main = useChosenTabList({ activeTab, narrowingOf: narrowing.byAll })
    const manage = useChosenTabList({ activeTab, narrowingOf: narrowing.byLabel })

    // The persist option below names keys of this object as strings, so a key must be renamed in
    // both places to stay stored.
    return {
      ...narrowing.shared,
      ...main,
      ...useMiniCurves(main.eachDataList),
      showTags: buildItemLabels(main.eachDataList, currentTab),
      showInfo: computed(() => main.dataList.value.length > 0),
      onClearFilter() {
        // The filter goes first because the load asks for the narrowing as it starts. The reset
        // then makes the new rows replace the filtered ones instead of following them.
        narrowing.shared.resetFilter()
        main.resetDataList()
        return main.fetchData()
      },

      manageDataList: manage.dataList,
      manageTotalInfo: manage.totalInfo,
      manageSessionFirstPageList: manage.sessionFirstPageList,
      manageLocalFirstPageList: manage.localFirstPageList,
      fetchManageData: manage.fetchData,
      resetManageDataList: manage.resetDataList,
      adjustManageFundList: manage.adjustFundList,
      deleteBatchFromManageList: manage.deleteBatchFromChosenList,
      moveTopFromManageList: manage.moveTopFromList,
    }
  },
  {
    persist: [
      {
        paths: [
          'sessionFirstPageList',
          'manageSessionFirstPageList',
          'filterInfo',
          'sortInfo',
          'miniCurveList',
        ],
        storage: sessionStorageAlias,
      },
      {
        paths: ['localFirstPageList', 'manageLocalFirstPageList'],
        storage: localStorageAlias,
        perAccount: true,
      },
    ],
  },
)
