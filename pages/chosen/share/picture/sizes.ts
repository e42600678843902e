import { upx2px } from '@/compat/uni/units'
import { getScreenMetrics } from '@/vrn-api/common/screen'

const room = getScreenMetrics().windowWidth - 2 * upx2px(60)

export const cardWidth = Math.floor(room)
/** Without the margins of the table, and its paddings. */
export const canvasWidth = Math.floor(room - upx2px(56 + 32))
