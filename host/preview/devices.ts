import type { DeviceState } from '../protocol'

type Platform = DeviceState['platform']

export interface Device {
  width: number
  height: number
  statusBarHeight: number
  /** Of the screen's corners. */
  radius: number
  /** What the camera leaves of the screen. */
  cutout: 'notch' | 'island' | 'hole'
}

export const devices: Record<Platform, Record<string, Device>> = {
  ios: {
    375: { width: 375, height: 812, statusBarHeight: 44, radius: 40, cutout: 'notch' },
    430: { width: 430, height: 932, statusBarHeight: 59, radius: 55, cutout: 'island' },
  },
  android: {
    375: { width: 375, height: 812, statusBarHeight: 32, radius: 28, cutout: 'hole' },
    430: { width: 430, height: 932, statusBarHeight: 36, radius: 32, cutout: 'hole' },
  },
}

/** Before this version an Android host draws the status bar of these tabs itself. */
const OWN_BAR = { before: '3.2.6', bundles: ['index', 'mine', 'newUser'] }

export const startsBelowBar = (platform: Platform, hostVersion: string, bundle: string) =>
  platform === 'android' &&
  OWN_BAR.bundles.includes(bundle) &&
  hostVersion.localeCompare(OWN_BAR.before, 'en', { numeric: true }) < 0

/** The device as the page sees it, which has the whole screen unless it starts below the bar. */
export function deviceState(
  { width, height, statusBarHeight }: Device,
  state: Pick<DeviceState, 'platform' | 'night' | 'isOffline'>,
  isBelowBar = false,
): DeviceState {
  const size = { width, height, statusBarHeight }
  const window = { ...size, height: isBelowBar ? height - statusBarHeight : height }
  return { ...state, window, screen: { ...size, scale: 3 } }
}
