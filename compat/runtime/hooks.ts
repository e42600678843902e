/** Options that mixins and a component may each give; all of them run, the mixins' first. */
export const MERGED_HOOKS = [
  'onLaunch',
  'onShow',
  'onHide',
  'onUniNViewMessage',
  'onPageNotFound',
  'onThemeChange',
  'onError',
  'onUnhandledRejection',
  'onInit',
  'onLoad',
  'onReady',
  'onUnload',
  'onPullDownRefresh',
  'onReachBottom',
  'onTabItemTap',
  'onAddToFavorites',
  'onShareTimeline',
  'onShareAppMessage',
  'onResize',
  'onPageScroll',
  'onNavigationBarButtonTap',
  'onBackPress',
  'onNavigationBarSearchInputChanged',
  'onNavigationBarSearchInputConfirmed',
  'onNavigationBarSearchInputClicked',
  'onNavigationBarSearchInputFocusChanged',
  'onPageShow',
  'onPageHide',
  'onPageResize',
  'onServiceCreated',
  'onServiceAttached',
]

type Hook = (...args: any[]) => unknown

/** Joins what several sources have for one hook: nothing, a function or a list. */
export const mergeHooks = (...sources: unknown[]) =>
  sources.flatMap((hooks) => (hooks ?? []) as Hook | Hook[])
