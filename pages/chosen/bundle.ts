/*
 * Describes the watchlist page to the host: its route, the overlays above it, and the two native
 * views its templates may use as elements.
 */
import type { ElementComponent } from '@/renderer'
import { NOTICES, type Bundle } from '@/vrn-api/base/bundle'

/**
 * When a view completes, its data is written onto the handler itself, which is then returned; for
 * other events the handler passes through unchanged.
 */
const passEventData: ElementComponent['processEventData'] = ({ __evt, handler }, { data }) =>
  /^(complete|onComplete)$/.test(__evt) ? Object.assign(handler, { data }) : handler

/** The watchlist. */
export const bundle: Bundle = {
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
}
