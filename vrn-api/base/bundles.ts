// The page bundles: what differs between them when they start.
import type { PageConfig } from '@/compat'
import type { DravoAppOptions, ElementComponent } from '@/renderer'

export interface Bundle {
  /** The host starts the bundle by this name. */
  appName: string
  /** The strip behind the clock on iOS. */
  statusBar: NonNullable<DravoAppOptions['iPhone']>['statusBar']
  route: {
    id: number
    name: string
    pagePath: string
    isQuit?: boolean
    isEntry?: boolean
  }
  pageConfig: PageConfig
  /** Whether the page scrolls and refreshes in the page frame; otherwise it does so by itself. */
  hasFrame: boolean
  /** Tags of registered components that lie over the page. */
  overlays: string[]
  /** False hands styles to the renderer as they are written, design units unconverted. */
  hasStyleHook?: boolean
  /** Whether errors also go to the product's own servers. */
  hasErrorCgi?: boolean
  /** Native views that only this page uses, by tag. */
  elements?: Record<string, ElementComponent>
}

const BRAND_BLUE = 0xff2470eb

const NOTICES = ['u-modal', 'u-toast', 'u-sheet']

const FRAME_STYLE = {
  navigationBarTextStyle: 'black',
  navigationBarBackgroundColor: '#F8F8F8',
  navigationStyle: 'custom',
  commonBgColor: 'transparent',
}

/** What shows above the page when it is pulled down is blue. */
const BLUE_ABOVE = 'linear-gradient(0deg, #f7f7f7 50%, #2470EB 50%)'

const passEventData: ElementComponent['processEventData'] = ({ __evt, handler }, { data }) =>
  /^(complete|onComplete)$/.test(__evt) ? Object.assign(handler, { data }) : handler

export const bundles = {
  /** The toolbox. */
  vaz: {
    appName: 'vaz',
    statusBar: { backgroundColor: 0 },
    route: { id: 4, name: 'pages-vaz-main-index', pagePath: 'pages/vaz/main/index' },
    pageConfig: {},
    hasFrame: false,
    overlays: NOTICES,
  },

  /** The watchlist. */
  chosen: {
    appName: 'chosen',
    statusBar: { disabled: true },
    route: {
      id: 4,
      name: 'pages-chosen-main-index',
      pagePath: 'pages/finance-tools/my-chosen/app/index',
    },
    pageConfig: {},
    hasFrame: false,
    overlays: [...NOTICES, 'c-global-feedback'],
    elements: {
      'vrn-static-webview': { name: 'StaticWebView', processEventData: passEventData },
      'f2-chart': { name: 'F2ChartView' },
    },
  },

  /** The home page. */
  index: {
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
  },

  message: {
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
  },

  mine: {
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
  },

  /** Shows operators a placement before people see it. */
  preLook: {
    appName: 'preLook',
    statusBar: { backgroundColor: BRAND_BLUE },
    route: { id: 4, name: 'pages-preLook-index', pagePath: 'pages/pre-look/index' },
    pageConfig: {
      globalStyle: {
        ...FRAME_STYLE,
        backgroundColor: '#F8F8F8',
        linearGradient: 'linear-gradient(0deg, #f7f7f7 50%, #f7f7f7 50%)',
        activeBgColor: '#f2f2f2',
      },
    },
    hasFrame: true,
    overlays: [],
  },
} satisfies Record<string, Bundle>
