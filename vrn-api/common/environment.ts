import { DomainTable } from '../constants/domains'
import { INIT_PARAMS_KEY } from '../constants/storage-keys'
import { getCurrentApp } from './current-app'
import { sessionStorageAlias } from './session-storage'

/** The properties with which the host started the page. */
export const getInitParams = (): Record<string, any> =>
  sessionStorageAlias.getItem(INIT_PARAMS_KEY) || {}

export const VRN_HOST = DomainTable.kelmorawm.domain

/** The host that the page stands on. */
export const getHost = () => getCurrentApp().getHost?.() || VRN_HOST

/** The page's path with its query. */
export const getUrl = () => getCurrentApp().getUrl?.() ?? ''

/**
 * The product's sites by the number that the host app gives them. Links name one, too, so it is a map:
 * a record would also know "constructor".
 */
const SITES = new Map([
  ['0', DomainTable.kelmorawm.domain],
  ['1', DomainTable.bravik.domain],
  ['2', DomainTable.Zuzararer.domain],
])

/** Where relative addresses lead. */
export function getOrigin(): string {
  const site = SITES.get(String(getInitParams().domain_type))
  if (site) return `https://${site}`
  return getCurrentApp().getOrigin?.() || `https://${getHost()}`
}

/** How fast the device is. Only mini programs can tell. */
export const getDeviceBenchmark = async () => ({ benchmarkLevel: -1, modelLevel: 0 })

export const warnNotImplemented = (name: string) =>
  console.warn(`API ${name} is not yet implemented into app`)
