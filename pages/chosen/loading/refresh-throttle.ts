import { isRecent, wait } from '@/vrn-api/utils/timing'

/** So long a refused gesture seems to load, in ms. */
const MOCK_DELAY = 1000

/** Lets a gesture load once in `gap` ms. The clock starts now, as if one had just done so. */
export function createRefreshThrottle(gap: number) {
  let last = Date.now()

  return async function refresh<Result>(run: () => Promise<Result>) {
    if (!isRecent(last, gap)) {
      last = Date.now()
      return run()
    }
    await wait(MOCK_DELAY)
    return undefined
  }
}
