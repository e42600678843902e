import { onUnmounted, ref, shallowRef } from 'vue'
import { rpx2px } from '@/compat/uni/units'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { getScreenMetrics } from '@/vrn-api/common/screen'
import { checkExposureLimit } from '@/vrn-services/model/toufang/exposure-limits'
import { reportLimitedExposure } from '@/vrn-services/model/toufang/placement-actions'
import { parseActInfo, placementStat } from '@/vrn-services/model/toufang/placement-stat'
import type { PlacementData, StatFields } from '@/vrn-services/model/toufang/records'
import { fetchLottieJson, isAnimationFile, NO_ANIMATION } from './animation-file'
import type { AnimationFile } from './animation-file'
import { reportWindowTime } from './timing'

export type WindowData = Partial<PlacementData>

/** All windows report under one name. */
export const WINDOW_STAT = 'window-pop.windowpop'

export type Size = { width: number; height: number }

export interface AnimationSource {
  url: string
  /** The file's content, where the placement brings it along. */
  data?: unknown
  /** A file that tells no size is played all the same, in a box of the usual size. */
  mayLackSize?: boolean
}

export function windowStat(data: WindowData): StatFields {
  const actInfo = data.contentBaseData?.actInfo
  return placementStat(data, data.qvsColumnData, actInfo && { act_id: parseActInfo(actInfo).actId })
}

/** Animations are designed for a window that is 750 wide. */
function sizeOf({ w, h }: AnimationFile) {
  const scale = (getScreenMetrics().windowWidth || 375) / 750
  return { width: w * scale, height: h * scale }
}

/** What every window does. It reads its record once, and once hidden it stays hidden. */
export function useWindowPop(data: WindowData, stat = windowStat(data)) {
  const isShowWindowPop = ref(false)
  /** For the animation view, once the file has been read. */
  const appLottieConf = shallowRef<Size & { src: string; style: Size }>()

  function hide() {
    isShowWindowPop.value = false
  }
  // A start that is still under way then reports no exposure.
  onUnmounted(hide)

  return {
    isShowWindowPop,
    appLottieConf,
    stat,
    hide,

    /** Unless its limit for today is reached; answers whether it shows. */
    showWindowPop() {
      const placement = { ...data.planExtraInfo, planId: data.dpId, positionId: data.opId }
      return (isShowWindowPop.value = checkExposureLimit(placement))
    },

    exposeWindowPop() {
      if (!isShowWindowPop.value || !reportLimitedExposure(data)) return
      const fields = placementStat(data, data.qvsColumnData, { v1: 7 })
      clickQvs('develop.check.window-pop-submit', { evt: 'brow', ...fields })
    },

    async initLottie({ url, data: file, mayLackSize }: AnimationSource) {
      if (!file) {
        const start = Date.now()
        file = await fetchLottieJson(url)
        reportWindowTime('lottie-json加载耗时', Date.now() - start)
      }
      if (!isAnimationFile(file) && !(url && mayLackSize)) throw new Error(NO_ANIMATION)
      const size = isAnimationFile(file)
        ? sizeOf(file)
        : { width: rpx2px(750), height: rpx2px(790) }
      appLottieConf.value = { src: url, ...size, style: size }
    },

    closeWindowPop() {
      clickQvs(WINDOW_STAT, { evt: 'close', ...stat })
      hide()
    },
  }
}
