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

/** The device as the page sees it: on Android the window begins below the status bar. */
export function deviceState(platform: Platform, device: Device, night: boolean): DeviceState {
  const { width, height, statusBarHeight } = device
  const hidden = platform === 'android' ? statusBarHeight : 0
  return {
    platform,
    night,
    window: { width, height: height - hidden, statusBarHeight },
    screen: { width, height, scale: 3, statusBarHeight },
  }
}
