// What happens on the way to or from certain pages. Mini programs and web views that carry the same
// pages have rules of their own; the app passes them over.
import { VRN_HOST } from '../../common/environment'
import type { Query } from '../../utils/query'
import { H5_BASE_PATH, type Route } from './route'

/** The app's page bundles, its web views, the messenger's mini program and the web pages in that. */
type Platform = 'app' | 'app-webview' | 'mp-yaxle' | 'mp-webview'

export interface RouteRule {
  platforms: Platform[]
  /** By default a rule acts when the pages are entered. */
  hook?: 'beforeLeave'
  paths: string[]
  condition?(route: Route): boolean
  /** Takes the place of what the route says; its query is added to the route's. */
  redirect?: { path?: string; type?: string; query?: Query }
  /** Data that the host fetches while the page opens. */
  prefetch?: { url: string; params: Query; expire: number; method?: string }[]
}

const ORIGIN = `https://${VRN_HOST}`
const LIVE_PLAYER = '/pages/live/player/index'
const HALVEK = `${H5_BASE_PATH}/pages/halvek/index/index`

/** Pages that the mini program has itself, though links name their web address. */
const MINI_PROGRAM_PAGES = [
  '/pages/person/mine/index',
  '/pages/entry/search/index',
  '/pages/entry/list/bank/index',
  '/pages/live/square/index',
  '/pages/slm/simple/account/index',
  '/pages/slm/simple/account_v2/index',
  '/pages/slm/simple/index/index',
  '/pages/slm/simple/asset/index',
  '/pages/slm/simple/current-fund/index',
  '/pages/slm/simple/period/index/index',
  '/pages/slm/simple/period/category/index',
  '/pages/slm/simple/draw/index/index',
  '/pages/slm/simple/draw/draw-ok/index',
]

export const routeRules: RouteRule[] = [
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
    prefetch: [
      {
        url: `${ORIGIN}/fcgi/vrn_qry_hlk_asset.fcgi`,
        params: { show_all: 1, g_tk: 'default' },
        expire: 7000,
      },
      {
        url: `${ORIGIN}/app/v2.0/vrn_life_future_repay_detail.cgi`,
        params: { source: 3, g_tk: 'default' },
        expire: 7600,
        method: 'POST',
      },
    ],
  },

  {
    platforms: ['app-webview'],
    hook: 'beforeLeave',
    paths: [LIVE_PLAYER],
    condition: ({ type }) => type !== 'back',
    redirect: { type: 'redirectWebview' },
  },
  ...MINI_PROGRAM_PAGES.flatMap((path): RouteRule[] => [
    { platforms: ['mp-yaxle'], paths: [H5_BASE_PATH + path], redirect: { path } },
    {
      platforms: ['mp-webview'],
      paths: [H5_BASE_PATH + path],
      // Whoever looks for a fund to convert to finds it on the web.
      condition: ({ from }) =>
        !path.includes('entry/search') || !from.includes('charge/convert-select/index'),
      redirect: { path, type: 'yg.miniProgram.navigateTo' },
    },
  ]),
  {
    platforms: ['mp-webview'],
    hook: 'beforeLeave',
    paths: ['total', 'steady', 'advanced', 'current'].map(
      (list) => `/pages/hold/list/${list}/index`,
    ),
    condition: ({ path }) => path.includes('/mb/v4/fundassetv5'),
    redirect: { type: 'redirectWebview' },
  },
  {
    platforms: ['mp-webview'],
    hook: 'beforeLeave',
    paths: ['/pages/discussion/main/detail/index'],
    condition: ({ path }) => /\/mb\/v4\/funddetailv5|\/appfund\/v1\/funddetail/.test(path),
    redirect: { type: 'redirectWebview' },
  },
]
