import { EventBus } from './event-bus'
import { Native } from './native'
import { protocol } from './protocol'

type BackListener = () => unknown

const listeners = new Set<BackListener>()
let isListening = false

const tellHost = (method: string, ...args: unknown[]) =>
  Native.callNative('DeviceEventModule', method, ...args)

const onAndroid = {
  addListener(listener: BackListener) {
    onAndroid.initEventListener()
    tellHost('setListenBackPress', true)
    listeners.add(listener)
    return { remove: () => onAndroid.removeListener(listener) }
  },

  removeListener(listener: BackListener) {
    if (listeners.delete(listener) && !listeners.size) tellHost('setListenBackPress', false)
  },

  /** What the system does with the key by itself: it leaves the page. */
  exitApp() {
    tellHost('invokeDefaultBackPressHandler')
  },

  initEventListener() {
    if (isListening) return
    isListening = true
    EventBus.$on('hardwareBackPress', () => {
      let isTaken = false
      for (const listener of [...listeners].reverse()) {
        if (listener()) isTaken = true
        if (isTaken && protocol.backKeyStopsAtTaker) return
      }
      if (!isTaken) onAndroid.exitApp()
    })
  },
}

const elsewhere: typeof onAndroid = {
  addListener: () => ({ remove() {} }),
  removeListener() {},
  exitApp() {},
  initEventListener() {},
}

/** The back key of Android devices; a listener that answers true keeps the page open. */
export const BackAndroid = Native.isAndroid() ? onAndroid : elsewhere
