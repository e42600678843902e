import type { Fetch } from '../http'

// Taken at load: the engine puts its own `fetch`, which comes here, in the place of this one.
const { fetch } = globalThis

/** The sample server behind an address. A script's headers travel in the body: browsers forbid some. */
export const remoteServer =
  (address: string): Fetch =>
  async (request) => {
    const response = await fetch(address, { method: 'POST', body: JSON.stringify(request) })
    return response.json()
  }
