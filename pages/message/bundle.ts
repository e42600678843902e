import { FRAME_STYLE, NOTICES, type Bundle } from '@/vrn-api/base/bundle'

/** The message centre. */
export const bundle: Bundle = {
  appName: 'message',
  statusBar: { disabled: true },
  route: {
    id: 4,
    name: 'pages-message-index',
    pagePath: 'pages/basic-product/message/index/index',
  },
  pageConfig: {
    globalStyle: {
      ...FRAME_STYLE,
      linearGradient: 'linear-gradient(0deg, #f7f7f7 50%, #f7f7f7 100%)',
      activeBgColor: 'rgba(0, 0, 0, 0.05)',
    },
    pullDown: {
      showTime: true,
      backgroundColor: 'transparent',
      titleColor: 'rgba(0, 0, 0, 0.65)',
      img: 'blue',
    },
    navBar: { useCustomComponent: 'p-msg-toolbar', isStickyInList: false },
  },
  hasFrame: true,
  overlays: NOTICES,
}
