import { onUnmounted, shallowRef, watchEffect, type Ref } from 'vue'
import { onHide, onShow } from '@/compat'
import { getServerNow } from '@/vrn-api/common/server-clock'

const TICK = 1000

/**
 * What follows from the servers' time, such as where a sale stands. The clock is read at each tick
 * and each show: a phone that sleeps stops the ticks, so they can't be counted. While it answers
 * undefined, only a change of what it has read wakes it.
 */
export function useServerNow<Value>(describe: (now: number) => Value) {
  const value = shallowRef() as Ref<Value>
  let timer: unknown

  const stop = () => clearTimeout(timer)
  function read() {
    stop()
    const present = describe(getServerNow('time'))
    value.value = present
    if (present !== undefined) timer = setTimeout(read, TICK)
  }

  watchEffect(read)
  onShow(read)
  onHide(stop)
  onUnmounted(stop)
  return value
}
