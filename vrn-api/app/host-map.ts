import { DomainTable, type DomainTableEntry } from '../constants/domains'
import { localStorageAlias } from '../common/local-storage'
import { traits } from '../common/traits'
import { deepMerge, isPlainObject } from '../utils/records'

type Domains = Record<string, DomainTableEntry>

/** The entry of a host, with its domain key and the marks of that host. */
export interface HostEntry extends DomainTableEntry {
  domainName: string
  isTest?: boolean
}

/** The sites that the remote configuration lists spare hosts for. */
const SITES = ['kelmorawm', 'bravik', 'Zuzararer']

/** Main, spare and test hosts by name, and where a host has moved, the old one too. */
function buildHostMap(domains: Domains) {
  const hosts: Record<string, HostEntry | undefined> = {}
  for (const [domainName, original] of Object.entries(DomainTable)) {
    // What the configuration has spoiled stays where it was.
    const entry = domains[domainName]?.domain ? domains[domainName] : original
    hosts[original.domain] = { ...original, domainName }
    hosts[entry.domain] = { ...entry, domainName }

    const { env = {}, ...shared } = entry
    for (const variant of Object.values(env)) {
      for (const domain of [variant.domain].flat()) {
        hosts[domain] ??= { ...shared, ...variant, domain, domainName }
      }
    }
  }
  return hosts
}

/** By domain key the `domain` in force and `domain_list`, all hosts of a site joined by ",". */
type DomainConfig = Record<string, { domain?: string; domain_list?: string }>

function mergeDomainTable(config: DomainConfig) {
  const domains: Domains = deepMerge(DomainTable, config)
  for (const site of SITES.filter((site) => isPlainObject(config[site]))) {
    const { domain, env } = domains[site]
    const hosts = String(config[site].domain_list ?? '').split(',')
    const spares = hosts.map((host) => host.trim()).filter((host) => host && host !== domain)
    domains[site] = { ...domains[site], env: { ...env, backup: { domain: spares } } }
  }
  return domains
}

let hostMap: ReturnType<typeof buildHostMap> | undefined

function readKeptConfig(): DomainConfig | undefined {
  const key = traits.domainConfigKey
  return (key && localStorageAlias.getItem(key)) || undefined
}

export function getHostMap() {
  if (hostMap) return hostMap
  const kept = readKeptConfig()
  return (hostMap = buildHostMap(kept ? mergeDomainTable(kept) : DomainTable))
}

/** Raises for a configuration that can't be used, and then keeps nothing of it. */
export function applyDomainConfig(config: DomainConfig) {
  hostMap = buildHostMap(mergeDomainTable(config))
  if (traits.domainConfigKey) localStorageAlias.setItem(traits.domainConfigKey, config)
}
