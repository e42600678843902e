import { NOTICES, type Bundle } from '@/vrn-api/base/bundle'

/** The toolbox. */
export const bundle: Bundle = {
  appName: 'vaz',
  statusBar: { backgroundColor: 0 },
  route: { id: 4, name: 'pages-vaz-main-index', pagePath: 'pages/vaz/main/index' },
  pageConfig: {},
  hasFrame: false,
  overlays: NOTICES,
}
