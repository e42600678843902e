import { useEvent } from '@/compat/layout/use-event'
import { EventBus } from '@/renderer'
import type { Tab } from '@/vrn-services/model/watchlist/tabs'

/** What the parts of the page tell each other. The host's events arrive on the same bus. */
interface PageEvents {
  /** The page hears these four only once its first load has ended. */
  showLoading: [isShown: boolean]
  /** The next show reloads, however recent the last load is. */
  forceUpdate: []
  /** A row has opened its page: coming back reloads nothing. */
  goToFund: []
  goToIndex: []

  resumeStock: []
  /** The bulletin bar has come, and pushed the rest down. */
  noticeLayout: []
  /** The shell hears it, and what asks again at each pull-down. */
  onPullDownRefresh: [event: object]
  pullDownStart: []
  pullDownEnd: [hasFailed: boolean]
  pullUpStart: []
  pullUpEnd: []
  /** How far the values of a tab's table have slid. */
  TableHeaderMove: [event: { tab: Tab; offsetX: number }]
  /** For the exposure observer. */
  'view.onDravoPageScroll': [event: { scrollTop: number }]

  /** Only the host may send these three. */
  stopStock: []
  startStock: []
  iosOnShowReStart: []
}

export function emitPageEvent<Name extends keyof PageEvents>(
  name: Name,
  ...payload: PageEvents[Name]
) {
  EventBus.$emit(name, ...payload)
}

/** In a component's setup; listens for as long as the component lives. */
export function onPageEvent<Name extends keyof PageEvents>(
  name: Name,
  listener: (...payload: PageEvents[Name]) => void,
) {
  useEvent(name, listener as () => void)
}
