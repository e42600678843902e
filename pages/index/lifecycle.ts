import { onMounted, provide, ref, watch } from 'vue'
import { onHide, onPullDownRefresh, onShow, onTabItemTap } from '@/compat'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { currentAccount } from '@/vrn-api/common/account'
import { hideToast } from '@/vrn-api/common/notices'
import { PageSignal } from '@/vrn-services/model/page-signals'
import { useTabsAbt } from '@/vrn-services/model/tabs-abt'
import type { IndexPageServices } from './services'
import { useIndexPageStore } from './stores/page'
import { useIndexToufangStore } from './stores/placements'

/** After its loads have left, a pull-down takes no other for so long. */
const REFRESH_DURATION = 1200

/** Nobody waits for these. */
function start(...loads: Promise<unknown>[]) {
  for (const load of loads) load.catch(appErrorHandler)
}

/** When the page loads what. Every round begins with the assets, which tell the user type. */
export function useIndexPageLifecycle(services: IndexPageServices) {
  const page = useIndexPageStore()
  const placed = useIndexToufangStore()
  const { handleTabsBarItem } = useTabsAbt()
  const shows = ref(0)
  const hides = ref(0)
  const timeStamp = ref(String(Date.now()))
  let isFirstTap = true
  let showRefresh = false

  provide(PageSignal.Shows, shows)
  provide(PageSignal.Hides, hides)
  provide(PageSignal.TabTap, timeStamp)

  /** What every round ends with. */
  const loadRest = () =>
    start(
      services.handleIndexNavInfo(),
      services.handleIndexNonCoreInfo(),
      services.handleIndexTrialInfo(),
    )

  function loadForUserType() {
    start(services.handleWindowInfo(), services.handleIndexToufangInfo())
    loadRest()
  }

  async function loadAll() {
    services.handleAppTourist()
    await services.handleIndexAssetInfo()
    loadForUserType()
  }

  async function reloadOnShow() {
    if (!services.hasMask()) services.updateIsShowWindow(true)
    await services.handleIndexAssetInfo()
    start(services.handleWindowInfo())
    if (placed.isNeedFetchColumnData) start(services.handleIndexToufangInfo())
    loadRest()
    services.handleIndexRed()
  }

  async function onPullRefresh() {
    if (showRefresh) return
    showRefresh = true
    services.nuvikRefresh()
    if (services.checkIsOverLimitTime()) {
      await services.handleIndexAssetInfo()
      start(services.handleIndexToufangInfo(true))
      loadRest()
    }
    setTimeout(() => (showRefresh = false), REFRESH_DURATION)
    clickQvs('index.pulldown_refresh', { evt: 'brow' })
  }

  onMounted(() => start(loadAll()))

  onShow(() => {
    // Not after the loads: a hide may come between, and the columns would poll a hidden page.
    if (++shows.value === 1) return
    page.showNuvik = false
    if (services.checkIsOverLimitTime()) start(reloadOnShow())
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

  // Somebody else is here now, and the stores are empty; or a visitor has logged in.
  watch(currentAccount, (_, former) => {
    if (!former) return void (page.isAppTourist = false)
    page.indexUserType = ''
    page.showNuvik = false
    start(loadAll())
  })

  // The stored type was that of whoever used the phone before, and no load has waited for this one.
  watch(
    () => page.indexUserType,
    (type, former) => {
      if (former !== '2' || type !== '1') return
      services.updateIsShowWindow()
      loadForUserType()
    },
  )
}
