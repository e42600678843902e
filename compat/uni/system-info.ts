import { Native } from '@/renderer'
import { withCallbacks, type Callbacks } from './callbacks'
import { getTurboFunction } from './turbo'

function ofRenderer() {
  const { window, screen } = Native.Dimensions
  return {
    windowTop: '',
    windowBottom: '',
    windowWidth: window.width,
    windowHeight: window.height,
    pixelRatio: Native.PixelRatio,
    screenWidth: screen.width,
    screenHeight: screen.height,
    language: Native.Localization.language,
    statusBarHeight: window.statusBarHeight,
    system: '',
    platform: Native.Platform,
    model: '',
    safeArea: '',
    safeAreaInsets: {},
  }
}

/** What the renderer knows of the device, under what the host says, such as its own version. */
interface UniSystemInfo extends ReturnType<typeof ofRenderer> {
  latestVersion?: string
  [fact: string]: any
}

let known: UniSystemInfo | undefined

function remember(hostInfo: Record<string, any>) {
  hostInfo.latestVersion ||= 'none'
  known = { ...ofRenderer(), ...hostInfo }
}

const parseIfText = (value: unknown) => (typeof value === 'string' ? JSON.parse(value) : value)

interface Options extends Callbacks {
  success?: (hostInfo: Record<string, any>) => void
}

export const getSystemInfo = (options: Options = {}) =>
  withCallbacks(options, async () => {
    const { data } = await Native.callNativeWithPromise('yg', 'getSystemInfo', {})
    options.success?.(parseIfText(data))
  })

export function getSystemInfoSync(): UniSystemInfo {
  if (known) return known
  try {
    const hostInfo = getTurboFunction('getSystemInfoSync')(Native.isAndroid() ? new Map() : {})
    if (hostInfo) remember(parseIfText(hostInfo))
  } catch {
    // What the renderer knows will do, until the host answers better.
  }
  return known ?? ofRenderer()
}

/** Takes the properties with which the host starts the app. */
export function setSystemInfoSync({ systemInfo }: { systemInfo?: Record<string, any> | string }) {
  try {
    if (systemInfo) remember(parseIfText(systemInfo))
  } catch {
    // Whoever needs it asks the host.
  }
}

/** Compares three-part versions number by number: 3.10.0 is later than 3.2.0. */
export function isAppVersionAtLeast(wanted: string): boolean {
  const parts = (version: string) => version.split('.', 3).map(Number)
  const [major, minor, patch] = parts(String(getSystemInfoSync().version ?? '0.0.0'))
  const [wantedMajor, wantedMinor, wantedPatch] = parts(wanted)
  if (major !== wantedMajor) return major > wantedMajor
  if (minor !== wantedMinor) return minor > wantedMinor
  return patch >= wantedPatch
}
