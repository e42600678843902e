import type { App, ComponentPublicInstance } from 'vue'
import { isPage, onHide, onLoad, onReady, onShow, onUnload } from '@/compat'
import { browObserver } from '@/compat/uni/exposure-observer'
import { EventBus } from '@/renderer'
import { clickQvs } from '../app/reports/clicks'
import { qvsBrow } from '../app/reports/exposures'
import { initRenderTime, sendPageStayTime, sendPgv } from '../app/reports/page-view'
import { wardel } from '../app/wardel'
import { getCurrentApp } from '../common/current-app'
import { msgBus } from '../common/msg-bus'
import { markPageKey } from '../common/pages'
import { isRecent, throttle } from '../utils/timing'
import { appErrorHandler } from './error-handler'
import { setPageInfo } from './page-info'
import { describeComponent, proxyEventHandler } from './taps'

/** A page that has just shown itself may be shown by the host once more. */
const SAME_SHOW = 800
/** By then the content of a page has settled. */
const MEASURE_DELAY = 2000
const SCROLL_INTERVAL = 200

/** Remembers what was seen of it when it is left. */
const WATCHLIST = 'pages/finance-tools/my-chosen/app/index'

/** What every component has, in its template too. */
const properties = {
  $qvs: { clickQvs, sendPgv, sendPageStayTime, initRenderTime },
  $qvsBrow: qvsBrow,
  wardel,
  proxyEventHandler,
  statConfigDefault: '',
}

type Properties = typeof properties

declare module 'vue' {
  interface ComponentCustomProperties extends Properties {}
  interface ComponentCustomOptions {
    /** For a page whose first show may come before it can hear of it: its mount counts instead. */
    isShownAtMount?: boolean
  }
}

/** Reports the life of the page; called while the page component is created. */
function followPage(page: ComponentPublicInstance) {
  let shows = 0
  let lastShow = 0
  let isShown = false
  let measureTimer: unknown

  function locate() {
    const { route, fullPath, options } = page.$page!
    return { path: route, fullPath, query: options }
  }

  /** A page that ends after a hide has told its stay time. */
  function leave() {
    clearTimeout(measureTimer)
    if (isShown) sendPageStayTime()
    isShown = false
  }

  getCurrentApp().setCurrentPages?.(page)

  onLoad(() => {
    setPageInfo(locate(), 'load')
    // The previous generation makes the new page before it takes the old one away.
    qvsBrow.destroy()
    qvsBrow.init()
  })

  function show() {
    if (shows === 1 && isShown && isRecent(lastShow, SAME_SHOW)) return
    shows++
    isShown = true
    lastShow = Date.now()
    setPageInfo(locate(), 'show')
    // The first one was made when the app started.
    if (shows > 1) markPageKey()
    sendPgv().catch(appErrorHandler)
    qvsBrow.init()
    getCurrentApp().initShare?.()
    initRenderTime()
    clearTimeout(measureTimer)
    measureTimer = setTimeout(() => void browObserver.run(), MEASURE_DELAY)
  }

  onReady(() => {
    if (page.$options.isShownAtMount) show()
  })

  onShow((event) => {
    if (!(event?.isStart && isShown)) show()
  })

  onHide(() => {
    leave()
    if (locate().path === WATCHLIST) qvsBrow.pause()
    else qvsBrow.reInit()
  })

  onUnload(() => {
    leave()
    if (getCurrentApp().getCurrentPages?.()?.[0] === page) qvsBrow.destroy()
  })
}

/** Gives components what their templates need for statistics, and reports the life of the page. */
export function installPageMixin(app: App) {
  Object.assign(app.config.globalProperties, properties)
  app.mixin({
    beforeCreate() {
      if (isPage(this)) followPage(this)
      else this.statConfigDefault = describeComponent(this)
    },
  })

  const relayScroll = ({ scrollTop }: { scrollTop: number }) =>
    msgBus.emit('view.pageScroll', scrollTop)
  EventBus.$on('view.onPageScroll', throttle(relayScroll, SCROLL_INTERVAL))
}
