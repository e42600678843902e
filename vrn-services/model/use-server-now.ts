import { onUnmounted, shallowRef, watchEffect, type Ref } from 'vue'
import { useEvent } from '@/compat/layout/use-event'
import { getServerNow } from '@/vrn-api/common/server-clock'

/** Nearly all that it serves changes with the servers' seconds. */
const TICK = 1000

/**
 * What follows from the servers' time, such as where a sale stands. The clock is read at each tick
 * and each show: a phone that sleeps stops the ticks, so they can't be counted. While it answers
 * undefined, only a change of what it has read wakes it.
 */
export function useServerNow<Value>(describe: (now: number) => Value, tick = TICK) {
  const value = shallowRef() as Ref<Value>
  let isShown = true
  let timer: unknown

  function read() {
    clearTimeout(timer)
    const now = getServerNow('time')
    const present = describe(now)
    value.value = present
    if (isShown && present !== undefined) timer = setTimeout(read, tick - (now % tick))
  }
  function stop() {
    isShown = false
    clearTimeout(timer)
  }

  watchEffect(read)
  // The page's own show waits for host and servers, and yesterday's figures must not stand so long.
  useEvent('onShow', () => {
    isShown = true
    read()
  })
  useEvent('onHide', stop)
  onUnmounted(stop)
  return value
}
