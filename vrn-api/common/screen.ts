import { Native } from '@/renderer'

/** Sizes in the host's pixels, as they are now. */
export function getScreenMetrics() {
  const { screen, window } = Native.Dimensions
  return {
    screenWidth: screen.width,
    screenHeight: screen.height,
    windowWidth: window.width,
    windowHeight: window.height,
    statusBarHeight: window.statusBarHeight,
    onePixel: Native.OnePixel,
    pixelRatio: Native.PixelRatio,
  }
}
