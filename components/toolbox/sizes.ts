import { upx2px } from '@/compat/uni/units'
import { TOOLS_IN_ROW } from '@/vrn-services/model/toolbox/recent'
import { getScreenMetrics } from '@/vrn-api/common/screen'

/** What follows from the window's width, in the host's pixels. */
export function getSizes() {
  const { windowWidth } = getScreenMetrics()
  return {
    itemWidth: (windowWidth - 2 * upx2px(40)) / TOOLS_IN_ROW,
    sliderHeight: (windowWidth - 40) / 2.86 + 20,
    tabWidth: (count: number) => (count < 4 ? 65 : (windowWidth - 43) / count),
  }
}
