/*
 * Runs a named hook on the app or on a page and returns its answer. For a page that loads or
 * shows, the query is stored and the bridge is told first, so the hook finds this done.
 */
import { UniServiceJSBridge } from '../bridges'
import type { PageEntry, PageModelApp } from '../globals'

const callHook = (target: PageEntry, hook: string, argument: unknown) =>
  (target.$vm ?? target).__call_hook?.(hook, argument)

export function callAppHook(app: PageModelApp, hook: string, argument?: unknown) {
  if (hook !== 'onError') {
    const told = argument ? ` ${JSON.stringify(argument)}` : ''
    console.debug(`App：${hook} have been invoked${told}`)
  }
  return callHook(app, hook, argument)
}

/** A page that `switchTab` has led to hears of the tap once it shows. */
function tellTabTap({ $page, $router }: PageEntry) {
  const detail = $page?.meta.isTabBar && $router?.options.history.state.detail
  // The timeout lets the page's own `onShow` run before the tap is told; the detail is read at
  // once, not when the timer fires.
  if (detail) setTimeout(() => UniServiceJSBridge.emit('onTabItemTap', detail), 0)
}

/** Does nothing without a page. */
export function callPageHook(page: PageEntry | undefined, hook: string, argument?: unknown) {
  if (!page) return
  if (hook === 'onLoad') {
    if (page.$mp) page.$mp.query = argument
    UniServiceJSBridge.publishHandler('onPageLoad', page, page.$page?.id)
  } else if (hook === 'onShow') {
    tellTabTap(page)
    UniServiceJSBridge.publishHandler('onPageShow', page, page.$page?.id)
  }
  return callHook(page, hook, argument)
}
