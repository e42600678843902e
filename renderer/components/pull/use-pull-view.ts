import type { Ref } from 'vue'
import type { DravoElement } from '../../core/element'
import type { DravoEvent } from '../../core/event'
import { Native } from '../../core/native'
import { usePageEvents } from '../page-events'

/** What waits beyond the start or the end of a list until it is pulled out. */
export function usePullView(end: 'header' | 'footer', view: Ref<DravoElement | undefined>) {
  const { hears, tell } = usePageEvents()
  let height = Infinity
  let state = ''

  function tellState(event: DravoEvent) {
    const next = event.contentOffset > height ? 'pulling' : 'idle'
    if (next === state) return
    state = next
    tell(state, event)
  }

  /** The host reports every step of a pull, so it only does for pages that want to know. */
  const listeners = () => ({
    layout: (event: DravoEvent) => (height = event.height),
    ...(hears('released') && {
      [`${end}Released`]: (event: DravoEvent) => tell('released', event),
    }),
    ...((hears('pulling') || hears('idle')) && { [`${end}Pulling`]: tellState }),
  })

  const call = (name: string, ...params: unknown[]) =>
    Native.callUIFunction(view.value, name, params)

  return { listeners, call }
}
