import type { Fetch } from '../http'
import { isCall, readRequest } from './read-request'

const reply =
  (body: object | undefined, status = 200): Fetch =>
  async () => ({ status, headers: {}, body: JSON.stringify(body) ?? '' })

const expiry = reply({ retcode: '61610099', retmsg: '登录已过期' })
const refusal = { retcode: '123', retmsg: '操作太频繁' }
const link = { errorcode_link_name: '查看原因', errorcode_link_url: '/h5/v6/pages/help/index' }

/** What can go wrong: each makes a faulty server of a sound one. */
const FAULTS = {
  /** Refuses the login that it sees first, until the page comes with another one. */
  expired(server) {
    let expired: unknown
    return (request) => {
      const { g_tk } = readRequest(request).params
      expired ??= g_tk
      return (g_tk === expired ? expiry : server)(request)
    }
  },
  refused: () => reply(refusal),
  'refused-with-link': () => reply({ ...refusal, ...link }),
  'error-500': () => reply(undefined, 500),
  /** The right data, written as older servers do: a bare name, and a comma too many. */
  broken: (server) => async (request) => {
    const response = await server(request)
    return { ...response, body: response.body.replace(/^\{"(\w+)"(.*)\}$/s, '{$1$2,}') }
  },
  silent: () => () => new Promise(() => {}),
} satisfies Record<string, (server: Fetch) => Fetch>

export type Fault = keyof typeof FAULTS

/**
 * Lets a server fail on demand: every call after `setFault('silent')`, until `setFault()`, and a
 * call of "/sample/silent.cgi" always. Files and reports are left alone.
 */
export function withFaults(server: Fetch) {
  const samples = new Map(
    Object.entries(FAULTS).map(([name, spoil]) => [`/sample/${name}.cgi`, spoil(server)]),
  )
  let calls = server

  const answer: Fetch = (request) => {
    const { path } = readRequest(request)
    return (samples.get(path) ?? (isCall(path) ? calls : server))(request)
  }
  function setFault(fault?: Fault) {
    calls = fault ? FAULTS[fault](server) : server
  }
  return { answer, setFault }
}
