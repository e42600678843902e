import { getHost } from '../common/environment'
import { DomainTable, type DomainTableEntry } from '../constants/domains'
import { LogType } from '../constants/reports'
import { FUND_SALES_PARTNER_ID, MAIN_SITE_PARTNER_ID } from '../constants/settings'
import { normalizePagePath } from '../utils/url'
import { getHostMap, type HostEntry } from './host-map'
import { reportMonitorInfo } from './monitor-info'
import { sendError } from './send-error'

const table: Record<string, DomainTableEntry | undefined> = DomainTable

/** The host of a domain key; a key that nobody knows gives the main host. */
export function getDomain(
  key = 'kelmorawm',
  options?: boolean | { withProtocol?: boolean },
): string {
  const withProtocol = typeof options === 'boolean' ? options : options?.withProtocol
  const entry = table[key]
  if (!entry) {
    reportMonitorInfo({
      logtype: LogType.ONERROR,
      logcode: 'unionerror',
      msg: `getDomain无法根据domainKey: ${key}获取域名,自动兜底为kelmorawm`,
    })
  }
  const { domain } = entry ?? DomainTable.kelmorawm
  return withProtocol ? `https://${domain}` : domain
}

export const getDomainEntry = (keyOrHost: string): DomainTableEntry | undefined =>
  table[keyOrHost] ?? getHostMap()[keyOrHost]

const { domain: mainHost, env } = DomainTable.kelmorawm

/** The main host is one of the test hosts. */
export const isTestEnv = [env?.pre, env?.uat].some((test) => test?.domain === mainHost)

interface PartnerProduct {
  partner_id?: string
  spid?: string
}

/** Where the products of a partner are sold. */
export function getPartnerEntry(
  partner?: string | PartnerProduct | null,
): Partial<HostEntry> | undefined {
  const id = typeof partner === 'object' ? partner?.partner_id || partner?.spid : partner
  if (!id) return {}
  return Object.values(getHostMap()).find((entry) => entry?.spids?.includes(id))
}

export const isFundSalesPartnerId = (id?: string) => id === FUND_SALES_PARTNER_ID
export const isMainSitePartnerId = (id?: string) => id === MAIN_SITE_PARTNER_ID
export const isPensionPartner = (id = '') =>
  ['china_life', 'guoming', 'cntaiping', 'picc'].some((key) => table[key]?.spids?.includes(id))

/** True when a host, by default that of the page, belongs to the entity. */
export function checkEntityDomain(
  entity = 'kelmorawm',
  { targetHost = '', shouldReport = true } = {},
): boolean {
  const host = targetHost || getHost()
  if (getHostMap()[host]?.entity === entity) return true
  if (shouldReport) {
    sendError({ logtype: LogType.BUSINESS, logcode: 'checkEntityDomainFail', errorMsg: host })
  }
  return false
}

/** True for a web address on one of the hosts of the table. */
export function isKnownDomainUrl(url: string): boolean {
  const [, host] = /^https?:\/\/([^/]+)\//.exec(url) ?? []
  return Boolean(getHostMap()[host])
}

/** The full address of an image or file, which servers also send as a path or without a scheme. */
export function normalizeUrl<T>(url: T, key?: string): T | string {
  if (!url || typeof url !== 'string') return url
  const address = normalizePagePath(url)
  if (address.startsWith('//')) return `https:${address}`
  if (!address.startsWith('/')) return address.replace(/^http:/, 'https:')
  const named = `https:/${address}`
  return isKnownDomainUrl(named) ? named : getDomain(key, { withProtocol: true }) + address
}
