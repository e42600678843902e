import { BLUE_ABOVE, FRAME_STYLE, NOTICES, type Bundle } from '@/vrn-api/base/bundle'

/** The home page. */
export const bundle: Bundle = {
  appName: 'index',
  statusBar: { disabled: true },
  route: {
    id: 1,
    name: 'pages-index-index',
    pagePath: 'pages/index/index',
    isQuit: true,
    isEntry: true,
  },
  pageConfig: {
    globalStyle: {
      ...FRAME_STYLE,
      backgroundColor: '#F8F8F8',
      linearGradient: BLUE_ABOVE,
      activeBgColor: '#f2f2f2',
    },
    pullDown: { backgroundColor: 'transparent' },
    navBar: { useCustomComponent: 'header-app', isStickyInList: false },
  },
  hasFrame: true,
  overlays: NOTICES,
}
