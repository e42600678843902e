import { onMounted } from 'vue'
import { onPullDownRefresh, onShow } from '@/compat'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { loadOnce } from '@/vrn-api/utils/loads'

/** Each show but the one that belongs to the mount, which has loaded everything. */
export const onReturn = (callback: () => void) =>
  onShow((event) => {
    if (event && !event.isStart) callback()
  })

/**
 * For what the mount loads once and for all: while no load has answered that it got its answer, each
 * show and pull-down begins another, also beside one that hangs. Answers what to call when something
 * else is to be loaded.
 */
export function useLoadUntilAnswered(load: () => Promise<unknown>) {
  let ask = loadOnce(load)
  const start = () => void ask().catch(appErrorHandler)

  onMounted(start)
  onReturn(start)
  onPullDownRefresh(start)
  return () => {
    ask = loadOnce(load)
    start()
  }
}
