import type { Circumstances } from '../circumstances'
import type { Fetch, HttpRequest } from '../http'

// Taken at load: the engine puts its own `fetch`, which comes here, in the place of this one.
const { fetch } = globalThis

/** What makes an occasion on the other side. */
export interface Asker {
  circumstances: Circumstances
  /** When the servers' clock was set, by the machine's. */
  chosenAt: number
}

export type Posted = HttpRequest & Asker

/** The sample server behind an address. A script's headers travel in the body: browsers forbid some. */
export const remoteServer =
  (address: string, asker: Asker): Fetch =>
  async (request) => {
    const body = JSON.stringify({ ...request, ...asker } satisfies Posted)
    return (await fetch(address, { method: 'POST', body })).json()
  }
