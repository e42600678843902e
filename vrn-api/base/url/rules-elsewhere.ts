// The rules of mini programs and web views that show the same pages. None of them acts in the app,
// so its bundles don't carry them.
import { sessionStorageAlias } from '../../common/session-storage'
import { DomainTable } from '../../constants/domains'
import { H5_BASE_PATH } from './route'
import { LIVE_PLAYER, type RouteRule } from './rules'

const VEZIVIR_HOME_URL = `https://${DomainTable.zar_main.domain}${H5_BASE_PATH}/pages/vezivir/index/index`
/** The mini-site of the securities service. */
const SECURITIES = '/mp/v2/index.html'

const alsoOnWeb = (path: string) => [path, H5_BASE_PATH + path]

/** On the way from these pages to those targets the mini program opens another web view. */
const leaveByWebView = (paths: string[], ...targets: string[]): RouteRule => ({
  platforms: ['mp-webview'],
  hook: 'beforeLeave',
  paths,
  condition: ({ path }) => targets.some((target) => path.includes(target)),
  redirect: { type: 'redirectWebview' },
})

const MARKET_PAGES = [...alsoOnWeb('/pages/hangqing/index/index'), '/pages/hangqing/list/list']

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

export const rulesElsewhere: RouteRule[] = [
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
    paths: [VEZIVIR_HOME_URL],
    condition: () => sessionStorageAlias.getItem('miniprogram_currentpage_index') > 1,
    redirect: { type: 'back' },
  },
  leaveByWebView(MARKET_PAGES, SECURITIES),
  leaveByWebView(
    ['/pages/discussion/main/detail/index'],
    '/mb/v4/funddetailv5',
    '/appfund/v1/funddetail',
    SECURITIES,
  ),
  leaveByWebView(
    ['total', 'steady', 'advanced', 'current'].map((list) => `/pages/hold/list/${list}/index`),
    '/mb/v4/fundassetv5',
  ),
  {
    platforms: ['h5'],
    paths: MARKET_PAGES,
    effect: () => sessionStorageAlias.removeItem('hangqing_scroll_value'),
  },
  {
    platforms: ['h5', 'mp-webview'],
    paths: alsoOnWeb('/pages/vip/privilege/index'),
    effect: ({ query }) => sessionStorageAlias.setItem('vipPrivilegeType', query.privilege_type),
  },
]
