import { onBeforeUnmount } from 'vue'
import { EventBus } from '@/renderer'

/** Listens to an event of the app as long as the component lives. */
export function useEvent(name: string, listener: (payload: any) => void) {
  EventBus.$on(name, listener)
  onBeforeUnmount(() => EventBus.$off(name, listener))
}
