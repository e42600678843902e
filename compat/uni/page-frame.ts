import { EventBus } from '@/renderer'

/** Leaves the refresh header time to be read. */
const REFRESH_END_DELAY = 800

export function stopPullDownRefresh() {
  setTimeout(() => EventBus.$emit('onDravoPullRefreshEnd', {}), REFRESH_END_DELAY)
  return {}
}

export const hidePageHeader = () => void EventBus.$emit('hideHeader')

/** Draws nothing: it tells whoever listens. */
export const showToast = (options: unknown) => void EventBus.$emit('showToast', options)
