// Code that pages carry along was written for browsers, too, and looks for these when it loads.
import { DomainTable } from '../constants/domains'

const host = DomainTable.vrn_main.domain

const globals = {
  getPlatform: 'native',
  /** Until the bundle starts. */
  uni: {},
  XMLHttpRequest: {},
  location: {
    host,
    hostname: host,
    origin: `https://${host}`,
    protocol: 'https:',
    hash: '#',
    href: '',
    pathname: '',
    port: '',
    search: '',
    assign() {},
    reload() {},
    replace() {},
  },
  history: { back() {}, forward() {}, go() {} },
  /** Until the app stands: a new record each time, so that nobody relies on it. */
  getApp: () => ({ globalData: {}, getProtocol() {}, getUrlParam: () => 'mockurl' }),
}

for (const [name, value] of Object.entries(globals)) {
  // Some engines have a read-only value of that name.
  Object.defineProperty(globalThis, name, { value, configurable: true, writable: true })
}
