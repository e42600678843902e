import { watch, type WatchSource } from 'vue'

/** By then what has come up lies still. */
const DELAY = 1000

/** For what comes late in a feed: as long as a page waits, since each element is measured once. */
export const FEED_DELAY = 2000

/** Lets the parts of something that comes and goes be reported as seen. */
export function measureWhenShown(isShown: WatchSource<unknown>, delay = DELAY) {
  watch(isShown, (isShown, _, onCleanup) => {
    if (!isShown) return
    const timer = setTimeout(() => void uni.browObserver.run(), delay)
    onCleanup(() => clearTimeout(timer))
  })
}
