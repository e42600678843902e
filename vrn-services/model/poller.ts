import { appErrorHandler } from '@/vrn-api/base/error-handler'

interface Polling {
  /** One round. The next one is timed from its end; one that throws is the last. */
  poll(): Promise<unknown>
  /** Asked before each wait; a no ends the polling. */
  isOpen?(): boolean | Promise<boolean>
  /** In ms. */
  interval?: number
  /** How long the waits after one start may last together, in ms. */
  budget?: number
}

/** There is never more than one chain of rounds: a start takes the place of the one that runs. */
export function createPoller({ poll, isOpen, interval = 5000, budget = Infinity }: Polling) {
  let chain = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  /** A round that is under way ends, but none follows it. */
  function stop() {
    chain++
    if (timer !== undefined) clearTimeout(timer)
    timer = undefined
  }

  async function run(own: number) {
    for (let left = budget; left >= interval && own === chain; left -= interval) {
      if (isOpen && !(await isOpen())) return
      if (own !== chain) return
      await new Promise<void>((resolve) => (timer = setTimeout(resolve, interval)))
      await poll()
    }
  }

  function start() {
    stop()
    run(chain).catch(appErrorHandler)
  }

  return { start, stop }
}
