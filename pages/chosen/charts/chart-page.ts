import { IS_APP_IOS } from '@/vrn-api/common/flags'
import { getScreenMetrics } from '@/vrn-api/common/screen'
import { CHART_DEFAULTS, type ChartOptions } from './chart-options'
import type { PageSettings } from './page-protocol'
import script from './web/page.ts?web-script'

/** Labels come from the servers, and none may end the element that this text stands in. */
const toEmbeddedJson = (value: unknown) =>
  JSON.stringify(value).replace(
    /[<\u2028\u2029]/g,
    (mark) => `\\u${mark.charCodeAt(0).toString(16).padStart(4, '0')}`,
  )

/** A web page that draws one chart, and needs nothing from the network. */
export function generateHtmlStr(options: ChartOptions) {
  const { contextId, height, usePngInAndroid = false, width, ...given } = options
  const { pixelRatio } = getScreenMetrics()
  const params = { ...CHART_DEFAULTS, pixelRatio, ...given, errorReload: true, enableScroll: false }
  const settings: PageSettings = {
    params,
    isIos: IS_APP_IOS,
    usesImage: usePngInAndroid && !IS_APP_IOS,
  }
  return `<!DOCTYPE html>
<html>
<head>
<meta charset="UTF-8">
<meta name="viewport" content="width=device-width, initial-scale=1.0, maximum-scale=1.0, user-scalable=0">
<title>chart图</title>
<style>
.charts { width: ${width}px; height: ${height}px }
.charts, .img-position { position: absolute; top: 0; left: 0 }
</style>
</head>
<body>
<div><canvas id="${contextId}" class="charts"></canvas><img id="myImage" class="charts img-position"></div>
<script id="settings" type="application/json">${toEmbeddedJson(settings)}</script>
<script>${script}</script>
</body>
</html>`
}
