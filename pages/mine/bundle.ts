import { BLUE_ABOVE, FRAME_STYLE, NOTICES, type Bundle } from '@/vrn-api/base/bundle'

/** A person's own page: assets, member level and services. */
export const bundle: Bundle = {
  appName: 'mine',
  statusBar: { disabled: true },
  route: { id: 4, name: 'pages-mine-index', pagePath: 'pages/entry/mine/index/index' },
  pageConfig: {
    globalStyle: {
      ...FRAME_STYLE,
      backgroundColor: '#F8F8F8',
      linearGradient: BLUE_ABOVE,
      activeBgColor: 'rgba(0, 0, 0, 0.05)',
    },
    pullDown: { backgroundColor: 'transparent' },
    navBar: { useCustomComponent: 'p-mine-header', isStickyInList: false },
  },
  hasFrame: true,
  overlays: [...NOTICES, 'c-global-feedback'],
}
