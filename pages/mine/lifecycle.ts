import { onMounted } from 'vue'
import { onPullDownRefresh, onShow, onTabItemTap } from '@/compat'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { onAnotherAccount } from '@/vrn-api/common/account'
import { msgBus } from '@/vrn-api/common/msg-bus'
import { useTabsAbt } from '@/vrn-services/model/tabs-abt'
import type { MinePageServices } from './page-services'
import { platform } from './platform'
import { MinePageEvent } from './facts/constants'

/** Between two loads that a show or a pull-down starts. */
const LEAST_GAP = 4000
/** From a show until the exposures are measured. */
const MEASURE_DELAY = 300

/** When the page loads. */
export function useMineLifecycle({ loadMinePage }: MinePageServices) {
  const { handleTabsBarItem } = useTabsAbt()
  // The first show comes with the mount, which has its own load.
  let isLoading = true
  let lastReload = -Infinity
  let tabTaps = 0

  function load() {
    isLoading = true
    loadMinePage()
      .catch(appErrorHandler)
      .finally(() => (isLoading = false))
  }

  function reload() {
    if (Date.now() - lastReload <= LEAST_GAP) return
    lastReload = Date.now()
    load()
  }

  onMounted(load)
  onAnotherAccount(load)

  onShow(() => {
    msgBus.emit(MinePageEvent.SHOW)
    if (isLoading) return
    msgBus.emit(MinePageEvent.TODAY_ANIMATION)
    setTimeout(() => void uni.browObserver.run(), MEASURE_DELAY)
    reload()
  })

  onPullDownRefresh(() => {
    reload()
    uni.stopPullDownRefresh()
  })

  onTabItemTap(() => {
    if (platform.renewsTabsOnTap && ++tabTaps > 1) handleTabsBarItem().catch(appErrorHandler)
  })
}
