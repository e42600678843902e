import { DomainTable } from '../constants/domains'
import { isPlainObject } from '../utils/records'
import { applyDomainConfig } from './host-map'
import { request } from './request'

const DOMAIN_FILE = '/resources/vtools/domain_config_utf8.json'
const TIMEOUT = 3000

/** Learns where the product's sites stand now, if need be from a spare host of the main one. */
export async function fetchDomainConfig() {
  const spares = DomainTable.kelmorawm.env?.backup?.domain ?? []
  for (const origin of ['', ...spares.map((host) => `//${host}`)]) {
    const config = await request(origin + DOMAIN_FILE, {}, { timeout: TIMEOUT }).catch(() => null)
    if (isPlainObject(config)) return applyDomainConfig(config)
  }
}
