import type { PageEntry, PageModelApp } from '../globals'
import { notImplementedCall } from '../uni/not-implemented'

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

const callHook = (target: PageEntry | undefined, hook: string, argument?: unknown) =>
  (target?.$vm ?? target)?.__call_hook?.(hook, argument)

const findPage = ({ getCurrentPages }: Pages, id: unknown) =>
  getCurrentPages().find(({ $page }) => $page?.id === id)

/** For an embedding that brings the events of the app to its hooks by itself. */
export function initGlobalOn(register: Register, pages: Pages) {
  const callApp = (hook: string, argument?: unknown) => callHook(pages.getApp(), hook, argument)
  const topPage = () => pages.getCurrentPages().slice(-1)[0]

  register('onError', (error) => callApp('onError', error))
  register('onPageNotFound', (payload) => callApp('onPageNotFound', payload))
  register('onAppEnterBackground', () => {
    callApp('onHide')
    callHook(topPage(), 'onHide')
  })
  register('onAppEnterForeground', () => {
    const page = topPage()
    if (!page) return
    callApp('onShow', { path: page.route, query: page.options })
    callHook(page, 'onShow')
  })
  register('onResize', (payload, id) => callHook(findPage(pages, id), 'onResize', payload))
  register('onPullDownRefresh', (page, id) =>
    callHook(page ?? findPage(pages, id), 'onPullDownRefresh'),
  )
  for (const hook of TOP_PAGE_HOOKS) {
    register(hook, (payload) => callHook(topPage(), hook, payload))
  }
  register('onWebInvokeAppService', () => notImplementedCall('onWebInvokeAppService'))
}

/** The same for what the drawing side reports of a page. */
export function initGlobalSubscribe(register: Register, pages: Pages) {
  for (const hook of ['onPageReady', 'onPageScroll', 'onReachBottom']) {
    register(hook, (page, payload, id) =>
      callHook(
        page ?? findPage(pages, Number(id)),
        hook.replace('onPageReady', 'onReady'),
        payload,
      ),
    )
  }
}
