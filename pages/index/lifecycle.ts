import { onMounted, provide, ref, watch } from 'vue'
import { onHide, onPullDownRefresh, onShow, onTabItemTap } from '@/compat'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { hideToast } from '@/vrn-api/common/notices'
import { pageLife } from '@/vrn-api/common/page-life'
import { PageSignal } from '@/vrn-services/model/page-signals'
import { useTabsAbt } from '@/vrn-services/model/tabs-abt'
import type { IndexPageServices } from './services'
import { useIndexPageStore } from './stores/page'
import { useIndexToufangStore } from './stores/placements'

/** For so long a pull-down takes no other. */
const REFRESH_DURATION = 1200

/** Nobody waits for these. */
function start(...loads: Promise<unknown>[]) {
  for (const load of loads) load.catch(appErrorHandler)
}

/** When the page loads what. */
export function useIndexPageLifecycle(services: IndexPageServices) {
  const page = useIndexPageStore()
  const placed = useIndexToufangStore()
  const { handleTabsBarItem } = useTabsAbt()
  const shows = ref(0)
  const hides = ref(0)
  const timeStamp = ref(String(Date.now()))
  let isFirstTap = true
  let isRefreshing = false
  const life = pageLife.value

  provide(PageSignal.Shows, shows)
  provide(PageSignal.Hides, hides)
  provide(PageSignal.TabTap, timeStamp)

  /** Every round begins with the assets, which tell the user type. */
  async function load(loadRest: () => void) {
    services.awaitFeed()
    await services.handleIndexAssetInfo()
    // By now another life of the page may have begun, which loads for itself.
    if (life === pageLife.value) loadRest()
  }

  /** What every round ends with. */
  const loadOthers = () =>
    start(
      services.handleIndexNavInfo(),
      services.handleIndexNonCoreInfo(),
      services.handleIndexTrialInfo(),
    )

  function loadForUserType() {
    start(services.handleWindowInfo(), services.handleIndexToufangInfo())
    loadOthers()
  }

  function reloadOnShow() {
    start(services.handleWindowInfo())
    if (placed.isNeedFetchColumnData) start(services.handleIndexToufangInfo())
    loadOthers()
    services.handleIndexRed()
  }

  const refresh = () =>
    load(() => {
      start(services.handleIndexToufangInfo(true))
      loadOthers()
    })

  async function onPullRefresh() {
    if (isRefreshing) return
    isRefreshing = true
    setTimeout(() => (isRefreshing = false), REFRESH_DURATION)
    services.nuvikRefresh()
    clickQvs('index.pulldown_refresh', { evt: 'brow' })
    if (services.checkIsOverLimitTime()) await refresh()
  }

  onMounted(() => start(load(loadForUserType)))

  onShow(() => {
    // Not after the loads: a hide may come between, and the columns would poll a hidden page.
    if (++shows.value === 1) return
    page.showNuvik = false
    if (!services.checkIsOverLimitTime()) return
    if (!services.hasMask()) services.updateIsShowWindow(true)
    start(load(reloadOnShow))
  })

  onHide(() => {
    hides.value++
    hideToast()
    services.endTabGuide()
  })

  onTabItemTap(() => {
    if (!isFirstTap) start(handleTabsBarItem())
    isFirstTap = false
    timeStamp.value = String(Date.now())
  })

  onPullDownRefresh(() => start(onPullRefresh().finally(uni.stopPullDownRefresh)))

  // The stored type was that of whoever used the phone before, and no load has waited for this one.
  watch(
    () => page.indexUserType,
    (type, former) => {
      if (former !== '2' || type !== '1') return
      services.updateIsShowWindow()
      loadForUserType()
    },
  )
  return { retry: () => start(refresh()) }
}
