import { EventBus } from '@/renderer'

/** Leaves the refresh header time to be read. */
const REFRESH_END_DELAY = 800

/** After a failure the header closes without the time of an update. */
export function stopPullDownRefresh({ hasFailed = false } = {}) {
  setTimeout(() => EventBus.$emit('onDravoPullRefreshEnd', { hasFailed }), REFRESH_END_DELAY)
  return {}
}

export const hidePageHeader = () => void EventBus.$emit('hideHeader')

/** Draws nothing: it tells whoever listens. */
export const showToast = (options: unknown) => void EventBus.$emit('showToast', options)
