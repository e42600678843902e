import { EventBus } from './event-bus'
import { host } from './host'

type Listener = (network: any) => void

const listeners = new Set<Listener>()

const toHostName = (name: string) => (name === 'change' ? 'networkStatusDidChange' : name)

interface Subscription {
  eventName: string
  listener: Listener
  remove(): void
}

/** The host reports on the network only while somebody listens. */
export const NetInfo = {
  fetch: () =>
    host.bridge
      .callNativeWithPromise('NetInfo', 'getCurrentConnectivity')
      .then((answer) => answer.network_info),

  addEventListener(eventName: string, listener: Listener): Subscription {
    const name = toHostName(eventName)
    if (!listeners.size) host.bridge.callNative('NetInfo', 'addListener', name)
    EventBus.$on(name, listener)
    listeners.add(listener)
    let isRemoved = false
    return {
      eventName,
      listener,
      remove() {
        if (!isRemoved) NetInfo.removeEventListener(eventName, listener)
        isRemoved = true
      },
    }
  },

  removeEventListener(eventName: string, listener: Listener | Subscription) {
    if (typeof listener !== 'function') return listener.remove()
    if (!listeners.delete(listener)) return
    const name = toHostName(eventName)
    EventBus.$off(name, listener)
    if (!listeners.size) host.bridge.callNative('NetInfo', 'removeListener', name)
  },
}
