/*
 * Starts the sample bundle with its route, bar colours, frame and page component; `fund-risks` is
 * given as an import function, so its code is loaded only when that function is called.
 */
import { startBundle } from '@/vrn-api/base/start-bundle'
import SamplePage from './SamplePage.vue'

startBundle({
  appName: 'sample',
  statusBar: { backgroundColor: 0xff2470eb },
  route: { id: 1, name: 'pages-sample-index', pagePath: 'pages/sample/index' },
  pageConfig: {
    globalStyle: { linearGradient: 'linear-gradient(0deg, #f4f6fa 50%, #2470eb 50%)' },
    pullDown: { backgroundColor: 'transparent', showTime: true },
  },
  hasFrame: true,
  overlays: [],
  page: SamplePage,
  lateComponents: { 'fund-risks': () => import('./FundRisks.vue') },
})
