import { DomainTable } from '../constants/domains'
import { LogType } from '../constants/reports'
import { isPlainObject } from '../utils/records'
import { messageOf } from './dravo-bridge'
import { applyDomainConfig } from './host-map'
import { request } from './request'
import { isFailure, readReturn } from './request/return-codes'
import { sendError } from './send-error'

const DOMAIN_FILE = '/resources/vtools/domain_config_utf8.json'
/** Visitors need it, too. */
const OPTIONS = { withCredentials: false, timeout: 3000 }

/** A file of the product's site, if need be from a spare host; null when none of them has it. */
async function fetchWithSpareHosts(path: string) {
  const spares = DomainTable.kelmorawm.env?.backup?.domain ?? []
  for (const origin of ['', ...spares.map((host) => `//${host}`)]) {
    const answer = await request(origin + path, {}, OPTIONS).catch(() => null)
    if (isPlainObject(answer) && !isFailure(readReturn(answer).retcode)) return answer
  }
  return null
}

/** Learns where the product's sites stand now. */
export async function fetchDomainConfig(): SafePromise {
  const config = await fetchWithSpareHosts(DOMAIN_FILE)
  try {
    if (config) applyDomainConfig(config)
  } catch (error) {
    console.error('Failed to fetch remote domain settings:', error)
    const errorMsg = messageOf(error)
    sendError({ logtype: LogType.BUSINESS, logcode: 'domain-fetch-error', errorMsg })
  }
}
