import type { HistoryState, Router } from 'vue-router'
import { withCallbacks, type Callbacks } from './callbacks'
import { createEventChannel, type EventChannel } from './event-channel'
import { notImplementedCall } from './not-implemented'

interface RouteOptions extends Callbacks {
  url: string
  /** Of the tab that was tapped, for `switchTab`. */
  detail?: HistoryState
  success?: (result: string) => void
}

interface Animation {
  animationType?: string
  animationDuration?: number
}

interface NavigateOptions extends Callbacks, Animation {
  url: string
  /** Listeners for what the opened page emits. */
  events?: Parameters<typeof createEventChannel>[0]
  success?: (channel: EventChannel, result: string) => void
}

interface BackOptions extends Callbacks, Animation {
  delta?: number
  /** Who asks, for the page that may refuse. */
  from?: string
  success?: (result: string) => void
}

/** Carries marks for the pages. */
type MarkedRouter = Router & { $eventChannel?: EventChannel; _$delta?: number }

function takeRouter() {
  const router = globalThis.getApp!().$router as MarkedRouter
  delete router.$eventChannel
  return router
}

/** The router keeps only `state` of what else a location says, and drops the query of a `path`. */
function locate(router: Router, url: string, state: HistoryState) {
  const { path, query, hash } = router.resolve(url)
  return { path, query, hash, state }
}

const pageStack = () => globalThis.getCurrentPages() ?? []

/** How many pages lie above the one with this address; none when it isn't open. */
function countPagesAbove(url: string) {
  const paths = pageStack().map(({ $page }) => $page?.fullPath)
  return paths.includes(url) ? paths.length - 1 - paths.lastIndexOf(url) : 0
}

export const navigateTo = (options: NavigateOptions) =>
  withCallbacks(options, async () => {
    const { animationDuration, animationType, events, url } = options
    const router = takeRouter()
    const channel = createEventChannel(events)
    router.$eventChannel = channel
    await router.push(locate(router, url, { type: 'navigateTo', animationType, animationDuration }))
    options.success?.(channel, 'navigateTo:ok')
  })

/** Counts as done, too, when the page refuses to go. */
export const navigateBack = ({ delta = 1, success, ...options }: BackOptions = {}) =>
  withCallbacks(options, () => {
    const router = takeRouter()
    const [top] = pageStack().slice(-1)
    const { from = 'navigateBack' } = options
    if (!top?.__call_hook?.('onBackPress', { from })) {
      if (delta > 1) router._$delta = delta
      router.go(-delta)
    }
    success?.('navigateBack:ok')
  })

const replaceAs = (type: string) => (options: RouteOptions) =>
  withCallbacks(options, async () => {
    const router = takeRouter()
    await router.replace(locate(router, options.url, { type, detail: options.detail }))
    options.success?.(`${type}:ok`)
  })

const replace = replaceAs('redirectTo')
export const reLaunch = replaceAs('reLaunch')
export const switchTab = replaceAs('switchTab')

/** With `exists` "back" it returns to the page when that is already open. */
export function redirectTo({ exists, ...options }: RouteOptions & { exists?: 'back' }) {
  const delta = exists === 'back' ? countPagesAbove(options.url) : 0
  return delta ? navigateBack({ ...options, delta }) : replace(options)
}

export const preloadPage = () => notImplementedCall('preloadPage')
