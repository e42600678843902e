import { getDomainEntry } from '../../app/domains'
import { getHostMap } from '../../app/host-map'

/** The host that the remote configuration wants in the place of one that it lists. */
function findMainHost(host: string): string {
  const site = getHostMap()[host]?.domainName
  // A site's main host stands before its other hosts.
  const main = Object.values(getHostMap()).find(
    (entry) => entry?.domainName === site && entry?.domain_list,
  )
  const listed = String(main?.domain_list).split(',')
  return main && listed.some((name) => name.trim() === host) ? main.domain : host
}

/** Moves a web address to the host of a domain key, or else from a spare host to the main one. */
export const replaceDomain = (url: string, domainName = '') =>
  url.replace(
    /^(https?:\/\/)([^/:?#]+)/i,
    (_, scheme: string, host: string) =>
      scheme + (getDomainEntry(domainName)?.domain ?? findMainHost(host)),
  )
