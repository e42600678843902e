import { EventBus } from './event-bus'
import { host } from './host'

type Listener = (network: any) => void

const listeners = new Set<Listener>()

const toHostName = (name: string) => (name === 'change' ? 'networkStatusDidChange' : name)

class NetInfoRevoker {
  private isRemoved = false

  constructor(
    readonly eventName: string,
    readonly listener: Listener,
  ) {}

  remove() {
    if (!this.isRemoved) NetInfo.removeEventListener(this.eventName, this.listener)
    this.isRemoved = true
  }
}

/** The host reports on the network only while somebody listens. */
export const NetInfo = {
  NetInfoRevoker,

  fetch: () =>
    host.bridge
      .callNativeWithPromise('NetInfo', 'getCurrentConnectivity')
      .then((answer) => answer.network_info),

  addEventListener(eventName: string, listener: Listener) {
    const name = toHostName(eventName)
    if (!listeners.size) host.bridge.callNative('NetInfo', 'addListener', name)
    EventBus.$on(name, listener)
    listeners.add(listener)
    return new NetInfoRevoker(eventName, listener)
  },

  removeEventListener(eventName: string, listener: Listener | NetInfoRevoker) {
    if (typeof listener !== 'function') return listener.remove()
    if (!listeners.delete(listener)) return
    const name = toHostName(eventName)
    EventBus.$off(name, listener)
    if (!listeners.size) host.bridge.callNative('NetInfo', 'removeListener', name)
  },
}
