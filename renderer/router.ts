import {
  createMemoryHistory,
  createRouter,
  type RouterHistory,
  type RouterOptions,
} from 'vue-router'
import { BackAndroid } from './core/back-android'

export * from 'vue-router'

interface DravoHistory extends RouterHistory {
  /** Place of the current entry; 0 is the first. */
  readonly position: number
}

/** A native page has no address bar, so its history lives in memory. */
export function createDravoHistory(base?: string) {
  const history = createMemoryHistory(base) as DravoHistory
  const { push, replace } = history
  // Each entry knows its place, as it does in a browser.
  Object.defineProperty(history, 'position', { get: () => history.state.position ?? 0 })
  history.push = (to, state) => push(to, { ...state, position: history.position + 1 })
  history.replace = (to, state) => replace(to, { ...state, position: history.position })
  return history
}

interface DravoRouterOptions extends Omit<RouterOptions, 'history'> {
  history?: DravoHistory
  /** Leaves the back key of Android devices to others. */
  noInjectAndroidHardwareBackPress?: boolean
}

/** On Android the back key goes back in the page while there is an earlier entry. */
export function createDravoRouter({
  history = createDravoHistory(),
  noInjectAndroidHardwareBackPress,
  ...options
}: DravoRouterOptions) {
  const router = createRouter({ ...options, history })
  const listen = () =>
    BackAndroid.addListener(() => {
      if (!history.position) return false
      router.back()
      return true
    })
  // A first navigation that failed is reported where it was asked for.
  if (!noInjectAndroidHardwareBackPress) router.isReady().then(listen, listen)
  return router
}
