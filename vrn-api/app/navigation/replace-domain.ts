import { getDomainEntry } from '../domains'
import { getHostMap } from '../host-map'

/** Where the site of a spare host stands now. */
function findMainHost(host: string): string {
  const site = getHostMap()[host]?.domainName
  // Only main hosts have an `env`. Of a site that has moved, the new one comes last.
  const [main] = Object.values(getHostMap())
    .filter((entry) => entry?.domainName === site && entry?.env)
    .slice(-1)
  return main?.env?.backup?.domain.includes(host) ? main.domain : host
}

/** Moves a web address to the host of a domain key, and from a spare host to the main one. */
export const replaceDomain = (url: string, domainName = '') =>
  url.replace(
    /^(https?:\/\/)([^/?#]+)/i,
    (_, scheme: string, host: string) =>
      scheme + findMainHost(getDomainEntry(domainName)?.domain ?? host),
  )
