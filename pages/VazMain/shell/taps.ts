/*
 * Runs the element's own handler first and then follows its link, if it has one: the click is
 * reported when statistics are given, and the router opens the address. Neither is awaited, and
 * the handler's result is returned.
 */
import type { DravoEvent } from '@/renderer'
import { getDomain } from '@/vrn-api/app/domains'
import { asRecord } from '@/vrn-api/utils/records'
import { parseJSON } from '@/vrn-api/utils/json'
import { handleError } from './errors'
import { clickQvs } from './reports'
import { router } from './router'

const withScheme = (address: string) =>
  /^https?:\/\//.test(address) ? address : `https://${address}`

function toAddress(link: string, host?: string) {
  if (host) return withScheme(host) + link
  return /^https?:\/\//.test(link) ? link : getDomain('kelmorawm', true) + link
}

/** Takes the taps on elements with statistics or a link. The page reports its own taps itself. */
export function proxyEventHandler(
  event: DravoEvent,
  handler?: (event: DravoEvent) => unknown,
): unknown {
  const read = (name: string) => event.currentTarget?.getAttribute(`data-${name}`)
  const answer = handler?.(event)
  const link = read('link')
  if (link) {
    if (read('stat')) clickQvs(read('stat'), asRecord(parseJSON(read('stat_conf'))))
    router.navigateTo(toAddress(link, read('link-domain'))).catch(handleError)
  }
  return answer
}
