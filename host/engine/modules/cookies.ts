/*
 * Keeps cookies in memory by host and port, whatever the path of the address.
 */
import type { HostModulePart } from './module'

export const cookies: HostModulePart = () => {
  const byHost = new Map<string, Map<string, string>>()

  function cookiesOf(url: string): Map<string, string> {
    const { host } = new URL(url)
    const found = byHost.get(host) ?? new Map()
    byHost.set(host, found)
    return found
  }

  return {
    async: {
      getCookie: (url: string) => [...cookiesOf(url)].map((pair) => pair.join('=')).join('; '),
      setCookie(url: string, cookie: string) {
        // `a=b=c; Path=/` gives the name `a` and the value `b=c`; the attributes are dropped.
        const [name, ...value] = cookie.split(';')[0].split('=')
        cookiesOf(url).set(name.trim(), value.join('='))
      },
    },
  }
}
