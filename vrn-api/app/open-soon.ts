import { wait } from '../utils/timing'
import { reLogins } from './login'
import { countHides } from './request/login-gate'

/** A login that the tap has brought up is no waiting: what was asked goes on after it. */
async function losePatience(time: number) {
  let known = reLogins.last
  await wait(time)
  while (reLogins.last !== known) {
    known = reLogins.last
    await known!.catch(() => {})
    await wait(time)
  }
}

/**
 * For taps that open something once a service has answered. What was prepared in `patience` ms goes
 * along, else it opens without. Nothing opens over a page that has been left meanwhile, and a
 * second tap does nothing while the first is under way.
 */
export function createOpener(patience: number) {
  let isOpening = false

  return async function openSoon<Prepared>(
    prepare: () => Promise<Prepared>,
    open: (prepared?: Prepared) => void,
  ) {
    if (isOpening) return
    isOpening = true
    const before = countHides()
    try {
      const prepared = await Promise.race([prepare().catch(console.error), losePatience(patience)])
      if (countHides() === before) open(prepared as Prepared | undefined)
    } finally {
      isOpening = false
    }
  }
}
