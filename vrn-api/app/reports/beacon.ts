import { getCurrentApp } from '../../common/current-app'
import { getHost, VRN_HOST } from '../../common/environment'
import { traits } from '../../common/traits'
import { vrnSession } from '../../common/vrn-session'
import { REPORT_TIMEOUT } from '../../constants/reports'
import { ANALYTICS } from '../../constants/settings'
import { safeStringify } from '../../utils/json'
import { DravoBridge } from '../dravo-bridge'

export type Fields = Record<string, any>

const toUrl = (host: string, query: string[]) => `https://${host}/webview/pingd?${query.join('&')}`

const encode = (fields: Fields) => encodeURIComponent(safeStringify({ ...fields, scn: 1 }))

const send = (url: string) => DravoBridge.request(url, { timeout: REPORT_TIMEOUT })

/** Reports about the reporting itself. */
export const isDiagnostic = (name: string) => name.startsWith('develop.')

const PENDING = 'qvsJumpLinkReportCache'

/** Reports a click, an exposure or another event under its full name. */
export async function sendEvent(name: string, fields: Fields, host?: string): SafePromise {
  const url = toUrl(host || VRN_HOST, [
    `dm=${ANALYTICS.clickDomain}`,
    `r2=${ANALYTICS.clickSite}`,
    `url=${encodeURIComponent(name)}`,
    `r5=${encode(fields)}`,
    `_=${Math.floor(Math.random() * 1e8)}`,
  ])
  // A click may lead away before its report is out. The next page finds it in the shared record.
  const isPending = fields.evt === 'click' && !isDiagnostic(name) && !traits.reportsByItself
  if (isPending) vrnSession.setItem(PENDING, { t: Date.now(), url })
  try {
    await send(url)
    if (isPending) vrnSession.removeItem(PENDING)
  } catch (error) {
    console.warn(`${name} was not reported`, error)
  }
}

/** Reports that the current page was shown. */
export async function sendPageView(fields: Fields): SafePromise {
  const host = getHost()
  if (!ANALYTICS.hosts.includes(host)) return
  const url = toUrl(host, [
    `dm=${host}`,
    `r2=${ANALYTICS.pageViewSite}`,
    `url=/app/vrn${getCurrentApp().getPath?.() || 'none'}`,
    `ext=${encode(fields)}`,
  ])
  // The analytics servers know page views in lower case only.
  await send(url.toLowerCase()).catch(() =>
    sendEvent('develop.check.pv_ng_ajax_error', { v1: 0, v3: 'error' }),
  )
}
