/*
 * Gathers what page code may ask of the host in one object: module calls, measuring, network state
 * and facts about the device. Plain fields such as `Device` and `OnePixel` are worked out once,
 * when this module loads, while the getters look at `device` or `protocol` on each access. The
 * platform's name decides which facts are filled in; those that don't apply are null.
 */
import { host } from './host'
import { callUIFunction, getBoundingClientRect, measureWith } from './measure'
import { NetInfo } from './net-info'
import { protocol } from './protocol'
import { parseColor } from './style/parse-color'
import { getElemCss } from './style/selector-index'

/**
 * `device` is the host's own object and not a copy, so later changes to its window or screen show
 * up in the getters below.
 */
const { bridge, device } = host
const isAndroid = () => device.platform.OS === 'android'
const isIOS = () => device.platform.OS === 'ios'

type SystemFacts = Partial<typeof __DRAVONATIVEGLOBAL__>

/**
 * Hosts that don't define these globals get an empty record and the ordinary console, so the
 * lookups below fall back to their defaults.
 */
const { __DRAVONATIVEGLOBAL__: system = {} as SystemFacts, ConsoleModule = console } =
  globalThis as { __DRAVONATIVEGLOBAL__?: SystemFacts; ConsoleModule?: Console }

function deviceName() {
  if (isIOS()) return system.Device ?? 'iPhone'
  return isAndroid() ? 'Android device' : 'Unknown device'
}

/**
 * Throws at once, before the host is called. `getAll` is no async function, so there too the
 * caller gets an exception and not a rejected promise.
 */
function requireUrl(url: string, method: string) {
  if (!url) throw new TypeError(`Native.Cookie.${method}() must have url argument`)
}

/** The one way to the host: module calls, views, device, network. */
export const Native = {
  Localization: device.platform.Localization ?? {},
  dravoNativeDocument: host.document,
  dravoNativeRegister: host.register,
  Platform: device.platform.OS,
  PixelRatio: device.screen.scale,
  ConsoleModule,
  callNative: bridge.callNative,
  callNativeWithPromise: bridge.callNativeWithPromise,
  callNativeWithCallbackId: bridge.callNativeWithCallbackId,
  AsyncStorage: host.asyncStorage,
  callUIFunction,

  Clipboard: {
    getString: (): Promise<string> => bridge.callNativeWithPromise('ClipboardModule', 'getString'),
    setString: (text: string) => bridge.callNative('ClipboardModule', 'setString', text),
  },

  Cookie: {
    getAll(url: string) {
      requireUrl(url, 'getAll')
      return bridge.callNativeWithPromise('network', 'getCookie', url)
    },
    set(url: string, cookie: string, expires?: Date) {
      requireUrl(url, 'set')
      // Without a date the host gets an empty string as the last argument; a date goes over as UTC
      // text.
      bridge.callNative('network', 'setCookie', url, cookie, expires?.toUTCString() ?? '')
    },
  },

  ImageLoader: {
    getSize: (url: string) => bridge.callNativeWithPromise('ImageLoaderModule', 'getSize', url),
    prefetch: (url: string) => bridge.callNative('ImageLoaderModule', 'prefetch', url),
  },

  /** Read anew each time: the window changes when the device is turned. */
  get Dimensions() {
    // The protocol sets the divisor: a height of 48 with a scale of 2 is given as 24.
    const statusBarHeight = device.screen.statusBarHeight / protocol.statusBarScale
    // Spread into a new object, so that the converted height doesn't overwrite the raw one and get
    // divided again on the next read.
    return { window: device.window, screen: { ...device.screen, statusBarHeight } }
  },

  get screenIsVertical() {
    // A square window counts as not vertical.
    return device.window.width < device.window.height
  },

  isAndroid,
  isIOS,
  measureInWindow: measureWith('measureInWindow'),
  measureInAppWindow: measureWith(isIOS() ? 'measureInAppWindow' : 'measureInWindow'),
  getBoundingClientRect,
  NetInfo,

  Device: deviceName(),
  isIPhoneX: isIOS() && device.screen.statusBarHeight !== 20,
  /** The thinnest line that the screen shows. */
  OnePixel: (Math.round(0.4 * device.screen.scale) || 1) / device.screen.scale,
  APILevel: (isAndroid() && system.Platform?.APILevel) || null,
  OSVersion: (isIOS() && system.OSVersion) || null,
  SDKVersion: (isIOS() && system.SDKVersion) || null,

  parseColor,
  getElemCss,
  get version() {
    return protocol.version
  },
}

/** For hosts that learn the size of their screen late. */
export function setScreenSize({ width, height }: { width?: number; height?: number }) {
  // Both sides must be given and not 0, or the old size stays as a whole. Writing into the
  // existing object is what lets `Dimensions` see the new size, and it leaves the scale and the
  // status bar as they were.
  if (width && height) Object.assign(device.screen, { width, height })
}
