// What happens on the way to or from certain pages.
import { prefetch } from '../../app/host-calls/navigation'
import { VRN_HOST } from '../../common/environment'
import type { Query } from '../../utils/query'
import { H5_BASE_PATH, type Route } from './route'

/** The app's bundles and web views, the messenger's mini program and web pages in it, the web. */
type Platform = 'app' | 'app-webview' | 'mp-yaxle' | 'mp-webview' | 'h5'

export interface RouteRule {
  platforms: Platform[]
  /** By default a rule acts when the pages are entered. */
  hook?: 'beforeLeave'
  paths: string[]
  condition?(route: Route): boolean
  /** Takes the place of what the route says; its query is added to the route's. */
  redirect?: { path?: string; type?: string; query?: Query }
  /** What is done on the way; the navigation doesn't wait for it. */
  effect?(route: Route): void
}

const ORIGIN = `https://${VRN_HOST}`
export const LIVE_PLAYER = '/pages/live/player/index'
const HALVEK = `${H5_BASE_PATH}/pages/halvek/index/index`

/** The host fetches the data of the asset page while that opens. */
function prefetchAssetPages() {
  prefetch({
    url: `${ORIGIN}/fcgi/vrn_qry_hlk_asset.fcgi`,
    params: { show_all: 1, g_tk: 'default' },
    expire: 7000,
  })
  prefetch({
    url: `${ORIGIN}/app/v2.0/vrn_life_future_repay_detail.cgi`,
    params: { source: 3, g_tk: 'default' },
    expire: 7600,
    method: 'POST',
  })
}

export const navigationRules: RouteRule[] = [
  {
    platforms: ['app', 'app-webview'],
    paths: [LIVE_PLAYER],
    condition: ({ query }) => query.jump === 'h5',
    redirect: {
      path: H5_BASE_PATH + LIVE_PLAYER,
      type: 'redirectWebview',
      query: { app_navigationBarStyle: 'fullscreen', enablePullDownRefresh: 0, liveRoom: 1 },
    },
  },
  {
    platforms: ['app', 'app-webview'],
    paths: [HALVEK, ORIGIN + HALVEK],
    condition: ({ from }) => from === '/pages/index/newUserIndex',
    effect: prefetchAssetPages,
  },
]
