import { EventBus } from '@/renderer'
import { notImplementedCall } from './uni/not-implemented'

type Listener = (payload: any, pageId?: unknown) => void

// Pages are written as if what they draw and what they do ran apart and sent each other messages.
// Here both sides share the app's event bus, and a prefix tells who listens.
const createBridge = (own: string, other: string) => ({
  on: EventBus.$on,
  off: EventBus.$off,
  once: EventBus.$once,
  emit: EventBus.$emit,
  subscribe: (name: string, listener: Listener) => EventBus.$on(own + name, listener),
  unsubscribe: (name: string, listener: Listener) => EventBus.$off(own + name, listener),
  /** To the listeners of this side. */
  subscribeHandler(name: string, payload?: unknown, pageId?: unknown) {
    EventBus.$emit(own + name, payload, pageId)
  },
  /** To the listeners of the other side. */
  publishHandler(name: string, payload?: unknown, pageId?: unknown) {
    EventBus.$emit(other + name, payload, pageId)
  },
})

/** The side that draws. */
export const UniViewJSBridge = createBridge('service.', 'view.')

/** The side of page logic. */
export const UniServiceJSBridge = {
  ...createBridge('view.', 'service.'),
  publish: (name: string, payload?: unknown) => EventBus.$emit('api.' + name, payload),
  invokeCallbackHandler: () => notImplementedCall('invokeCallbackHandler'),
  removeCallbackHandler: () => notImplementedCall('removeCallbackHandler'),
}
