/*
 * Loads the page on mount, on a show and on a pull-down, and renews the tabs on repeated taps. The
 * mount calls the load directly; shows and pull-downs share one throttle, so either can use up the
 * other's turn.
 */
import { onMounted } from 'vue'
import { onPullDownRefresh, onShow, onTabItemTap } from '@/compat'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { msgBus } from '@/vrn-api/common/msg-bus'
import { throttle } from '@/vrn-api/utils/timing'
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
  const load = () => void loadMinePage().catch(appErrorHandler)
  const reload = throttle(load, LEAST_GAP, 1, false, true)
  let tabTaps = 0

  onMounted(load)

  onShow((event) => {
    msgBus.emit(MinePageEvent.SHOW)
    msgBus.emit(MinePageEvent.TODAY_ANIMATION)
    // The mount already loads for this show, though the two events above must still go out.
    if (event?.isStart) return
    setTimeout(() => void uni.browObserver.run(), MEASURE_DELAY)
    reload()
  })

  onPullDownRefresh(() => {
    reload()
    // Stands outside the throttle: the header closes even when the reload is swallowed.
    uni.stopPullDownRefresh()
  })

  onTabItemTap(() => {
    if (platform.renewsTabsOnTap && ++tabTaps > 1) handleTabsBarItem().catch(appErrorHandler)
  })
}
