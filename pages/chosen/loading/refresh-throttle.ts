import { wait } from '@/vrn-api/utils/timing'

/** So long a refused gesture seems to load, in ms. */
const MOCK_DELAY = 1000

/** Lets a refresh run once in `diffTime` ms. The clock starts now, as if one had just run. */
export function createRefreshThrottle({ diffTime = 0, isMockDelay = false }) {
  let lastUpdateTime = Date.now()

  return async function refresh(run: () => Promise<unknown>, isForced = false) {
    if (isForced || Date.now() - lastUpdateTime > diffTime) {
      lastUpdateTime = Date.now()
      await run()
    } else if (isMockDelay) await wait(MOCK_DELAY)
  }
}
