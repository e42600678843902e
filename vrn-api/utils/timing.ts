type Handler = (...args: any[]) => void

/** Whether a moment lies less than `gap` ms back. A clock that was set back meanwhile can't tell: no. */
export function isRecent(moment: number, gap: number) {
  const age = Date.now() - moment
  return age >= 0 && age < gap
}

/**
 * Calls a handler less often. Mode 1: at most once in `wait` ms; the first call only starts the
 * clock unless `leading` is set. Mode 2: `wait` ms after the first call of a burst, with its
 * arguments; with `restart`, `wait` ms after the last one, with the last one's.
 */
export function throttle<T extends Handler>(
  handler: T,
  wait: number,
  mode: 1 | 2 = 2,
  restart = false,
  leading = false,
) {
  return mode === 1 ? limitRate(handler, wait, leading) : delay(handler, wait, restart)
}

function limitRate<T extends Handler>(handler: T, wait: number, leading: boolean) {
  let lastRun = leading ? -Infinity : undefined
  return function (this: unknown, ...args: Parameters<T>) {
    lastRun ??= Date.now()
    if (isRecent(lastRun, wait)) return
    lastRun = Date.now()
    handler.apply(this, args)
  }
}

function delay<T extends Handler>(handler: T, wait: number, restart: boolean) {
  let timer: unknown
  return function (this: unknown, ...args: Parameters<T>) {
    if (timer !== undefined && !restart) return
    clearTimeout(timer)
    timer = setTimeout(() => {
      timer = undefined
      handler.apply(this, args)
    }, wait)
  }
}

type Step = ((value: any) => unknown) | undefined

/** Runs steps from left to right, each waiting for the value of the one before. */
export const composeAsync =
  (...steps: Step[]) =>
  async (value: any = {}): Promise<any> => {
    for (const step of steps) value = await step?.(value)
    return value
  }

/** For stay times: below a second with one decimal, else whole seconds. One number is a duration. */
export function secondsBetween(start: number, end?: number): number {
  const seconds = (end === undefined ? start : end - start) / 1000
  return seconds < 1 ? Math.round(seconds * 10) / 10 : Math.trunc(seconds)
}

export const wait = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time))
