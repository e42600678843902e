import { Native, type Declaration } from '@/renderer'

/** Screens are designed on a canvas of this width. */
const DESIGN_WIDTH = 750
const PHONE_WIDTH = 375
const TABLET_WIDTH = 600

let scale: { width: number; onePixel: number } | undefined
const remCache = new Map<number, number>()

function readScale() {
  const { width } = Native.Dimensions.window
  const isTablet = Native.isIOS() && width > TABLET_WIDTH
  return { width: isTablet || !width ? PHONE_WIDTH : width, onePixel: Native.OnePixel }
}

function convert(size: number) {
  const { width, onePixel } = (scale ??= readScale())
  const pixels = Math.floor((Math.abs(size) / DESIGN_WIDTH) * width + 0.0001)
  // What has a size at all is at least as thick as the thinnest line.
  return Math.sign(size) * Math.max(Math.round(pixels / onePixel), 1) * onePixel
}

/** For a page that is as large on every screen. Call it before anything is drawn. */
export function fixUnits() {
  scale = { width: PHONE_WIDTH, onePixel: Native.OnePixel }
  remCache.clear()
}

/** From design units to the host's pixels. */
export function upx2px(value: number | string) {
  const size = typeof value === 'number' ? value : parseFloat(value)
  if (!size) return size
  let pixels = remCache.get(size)
  if (pixels === undefined) remCache.set(size, (pixels = convert(size)))
  return pixels
}

export const rpx2px = upx2px

export const roundToHundredths = (value: number) => Math.round(value * 100) / 100

const DESIGN_SIZE = /^\s*[+-]?\d*\.?\d+(rpx|upx|rem)\b/
const BACKGROUND_SIZE = ['background-size', 'backgroundSize']
const BACKGROUND_IMAGE = /url|(linear|radial)-gradient/

/** Brings a declaration into the form that the renderer takes; for the renderer's style hook. */
export function uniStyleTransform(declaration: Declaration) {
  const { property, value } = declaration
  if (property === 'background') {
    declaration.property = BACKGROUND_IMAGE.test(value) ? 'backgroundImage' : 'backgroundColor'
  } else if (BACKGROUND_SIZE.includes(property) && value !== 'contain') {
    declaration.value = 'cover'
  } else if (typeof value === 'string' && DESIGN_SIZE.test(value)) {
    declaration.value = upx2px(value)
  }
  return declaration
}
