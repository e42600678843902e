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

/** The product's sites by the number that the host app gives them. */
const SITES: Record<string, string | undefined> = {
  0: DomainTable.kelmorawm.domain,
  1: DomainTable.bravik.domain,
  2: DomainTable.Zuzararer.domain,
}

/** Where relative addresses lead. */
export function getOrigin(): string {
  const site = SITES[getInitParams().domain_type]
  if (site) return `https://${site}`
  return getCurrentApp().getOrigin?.() || `https://${getHost()}`
}
