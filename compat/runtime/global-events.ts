/*
 * Binds events of an embedding to hooks of the app and its pages, and answers of the drawing side
 * to the callbacks that wait for them. The app and the pages are looked up when an event arrives,
 * not when it is registered, so both functions may be called before a page exists. An event that
 * fits no page is dropped by `callPageHook`.
 */
import type { PageEntry, PageModelApp } from '../globals'
import { notImplementedCall } from '../uni/not-implemented'
import { callAppHook, callPageHook } from './call-hook'
import { createCallbacks } from './waiting-callbacks'

type Register = (name: string, handler: (...args: any[]) => void) => void

interface Pages {
  getApp(): PageModelApp
  getCurrentPages(): PageEntry[]
}

const TOP_PAGE_HOOKS = [
  'onTabItemTap',
  'onNavigationBarButtonTap',
  'onNavigationBarSearchInputChanged',
  'onNavigationBarSearchInputConfirmed',
  'onNavigationBarSearchInputClicked',
  'onNavigationBarSearchInputFocusChanged',
]

/** By message of the drawing side. */
const VIEW_HOOKS = {
  onPageReady: 'onReady',
  onPageScroll: 'onPageScroll',
  onReachBottom: 'onReachBottom',
}
const OBSERVERS = {
  onRequestComponentObserver: 'requestComponentObserver',
  onRequestMediaQueryObserver: 'requestMediaQueryObserver',
}

/**
 * The comparison is strict: the text "1" does not find a page whose id is the number 1.
 */
const findPage = ({ getCurrentPages }: Pages, id: unknown) =>
  getCurrentPages().find(({ $page }) => $page && $page.id === id)

/** For an embedding that brings the events of the app to its hooks by itself. */
export function initGlobalOn(register: Register, pages: Pages) {
  const callApp = (hook: string, argument?: unknown) => callAppHook(pages.getApp(), hook, argument)
  const topPage = () => pages.getCurrentPages().slice(-1)[0]

  register('onError', (error) => callApp('onError', error))
  register('onPageNotFound', (payload) => callApp('onPageNotFound', payload))
  register('onAppEnterBackground', () => {
    callApp('onHide')
    callPageHook(topPage(), 'onHide')
  })
  register('onAppEnterForeground', () => {
    const page = topPage()
    // Without a page the app does not hear of it either, as its argument comes from the page.
    if (!page) return
    callApp('onShow', { path: page.route, query: page.options })
    callPageHook(page, 'onShow')
  })
  register('onResize', (payload, id) => callPageHook(findPage(pages, id), 'onResize', payload))
  register('onPullDownRefresh', (page, id) =>
    callPageHook(page ?? findPage(pages, id), 'onPullDownRefresh'),
  )
  for (const hook of TOP_PAGE_HOOKS) {
    register(hook, (payload) => callPageHook(topPage(), hook, payload))
  }
  register('onWebInvokeAppService', () => notImplementedCall('onWebInvokeAppService'))
}

/** The same for what the drawing side reports of a page, and for its answers. */
export function initGlobalSubscribe(register: Register, pages: Pages) {
  for (const [message, hook] of Object.entries(VIEW_HOOKS)) {
    // The id may come as text: "1" becomes 1, as `findPage` needs.
    register(message, (page, payload, id) =>
      callPageHook(page ?? findPage(pages, parseInt(id)), hook, payload),
    )
  }
  // `pop` takes the callback out, so a second answer to the same request finds none.
  register('onRequestComponentInfo', ({ reqId, res }) =>
    createCallbacks('requestComponentInfo').pop(reqId)?.(res),
  )
  for (const [message, kind] of Object.entries(OBSERVERS)) {
    const observers = createCallbacks(kind)
    // An observer may answer many times, so its callback stays until `reqEnd`; a `res` sent along
    // with that end is not passed on.
    register(message, ({ reqId, reqEnd, res }) =>
      reqEnd ? observers.pop(reqId) : observers.get(reqId)?.(res),
    )
  }
}
