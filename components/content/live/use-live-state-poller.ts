import { watch } from 'vue'
import { onHide, onShow, onUnload } from '@/compat/runtime/lifecycle'
import { onBeforePageLeave } from '@/vrn-api/base/url/middlewares'
import { createPoller } from '@/vrn-services/model/poller'
import { checkLiveState } from '@/vrn-services/request/live'
import { isWorthPolling, type LiveState } from './states'

const INTERVAL = 10000
const THREE_HOURS = 10800000

/**
 * Follows the state of every broadcast that takes the place of the first one, while the page is
 * shown. What has ended the polling, a failure too, counts until the next show.
 */
export function useLiveStatePoller(getLiveId: () => string, onState: (state: LiveState) => void) {
  let followed: { live_id: string; hasState?: boolean } | undefined
  let isHidden = false

  async function poll() {
    const asked = followed!
    const { retcode, state } = await checkLiveState({ live_id: asked.live_id })
    if (asked !== followed) return
    if (retcode !== 0 || !isWorthPolling(state)) stop()
    // The service leaves out a state of 0. As a first answer that says nothing.
    if (retcode !== 0 || !(Number(state) || asked.hasState)) return
    asked.hasState = true
    onState(state ?? 0)
  }

  const { start, stop } = createPoller({ poll, interval: INTERVAL, budget: THREE_HOURS })
  const update = () => (followed && !isHidden ? start() : stop())

  watch(getLiveId, (live_id) => {
    followed = live_id ? { live_id } : undefined
    update()
  })
  onShow(() => {
    isHidden = false
    update()
  })
  onHide(() => {
    isHidden = true
    stop()
  })
  const forgetLeave = onBeforePageLeave((route) => {
    stop()
    return route
  })
  onUnload(() => {
    stop()
    forgetLeave()
  })
}
