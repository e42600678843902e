/*
 * Starts the natives page through `startPage`, with no frame, no overlays and an empty page
 * config.
 */
import { startPage } from '@/ui/start-page'
import NativesPage from './natives-page.vue'

startPage({
  appName: 'natives',
  statusBar: { disabled: true },
  route: { id: 1, name: 'pages-natives-index', pagePath: 'pages/natives/index' },
  pageConfig: {},
  hasFrame: false,
  overlays: [],
  page: NativesPage,
})
