import { watch, type WatchSource } from 'vue'

/** By then what has come up lies still. */
const DELAY = 1000

/** Lets the parts of something that comes and goes be reported as seen. */
export function measureWhenShown(isShown: WatchSource<boolean>) {
  watch(isShown, (isShown, _, onCleanup) => {
    if (!isShown) return
    const timer = setTimeout(() => void uni.browObserver.run(), DELAY)
    onCleanup(() => clearTimeout(timer))
  })
}
