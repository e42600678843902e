/*
 * Holds the fixed settings that main.ts spreads into startPage; in globalStyle the keys after
 * FRAME_STYLE override it, so that order matters.
 */
import { FRAME_STYLE, type Bundle } from '@/vrn-api/base/bundle'

const BRAND_BLUE = 0xff2470eb

/** Shows operators a placement before people see it. */
export const bundle: Bundle = {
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
  hasNewIndustryPage: true,
}
