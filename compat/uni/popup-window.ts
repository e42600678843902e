/*
 * Turns the options of a popup into one request for the host and resolves to the code of the tap.
 * Both openers of `popupWindow` go through `send`, which has `createRequest` check the options and
 * build the request around a picture's or an animation's material, and then calls the host. The
 * two callbacks are module state shared by all popups: one of each kind, kept until it is replaced
 * or cleared.
 */
import { Native } from '@/renderer'
import { roundToHundredths } from './units'

/** In fractions of the screen; what is missing or 0 counts as a half. */
interface Place {
  centerX?: number
  centerY?: number
  width?: number
  height?: number
}

export interface PopupWindowOptions {
  /** "#AARRGGBB": the host reads the opacity first. */
  bgColor?: string
  isClickInMask?: boolean
  size?: Place
  hotId: number
  hotSize?: Place
  /** The whole picture can be tapped. */
  isHotSizeFollowSize?: boolean
  isShowCloseBtn?: boolean
  closeIcon?: string
  closeSize?: Place
}

interface ImageOptions extends PopupWindowOptions {
  image: string
  /** The host knows the picture's proportions. */
  isImageAutoHeight?: boolean
}

interface AnimationOptions extends PopupWindowOptions {
  /** A vector animation with its width and height, or its JSON text. */
  json: { w: number; h: number; [part: string]: unknown } | string
  isLoop?: boolean
}

interface Material {
  type: 0 | 1
  info: string
  position: Place
  loopMode?: number
}

type PopupWindowRequest = ReturnType<typeof createRequest>

/** Addresses of the image servers name the format anywhere, in their query too. */
const IMAGE = /png|jpg|jpeg|gif/
const WEBP = /\.webp$/
const HALF = 0.5

let onError: ((message: string) => void) | undefined
let onShow: ((request: PopupWindowRequest) => void) | undefined

/**
 * Builds a new object, so that a material can drop or overwrite a field without changing the
 * caller's options: { width: 0.8 } gives 0.5, 0.5, 0.8 and 0.5.
 */
const placeOf = ({ centerX, centerY, width, height }: Place = {}) => ({
  centerX: centerX || HALF,
  centerY: centerY || HALF,
  width: width || HALF,
  height: height || HALF,
})

function imageMaterial({ image, size, isImageAutoHeight }: ImageOptions): Material {
  if (!image) throw new Error('image is undefined')
  // `IMAGE` alone would let gift.webp through, since it contains "gif".
  if (!IMAGE.test(image) || WEBP.test(image)) throw new Error('format of image is wrong')
  // With an automatic height the key is left out altogether, not sent as a half.
  const { height, ...place } = placeOf(size)
  return { type: 0, info: image, position: isImageAutoHeight ? place : { ...place, height } }
}

function readAnimation(json: AnimationOptions['json']) {
  try {
    const animation = typeof json === 'string' ? JSON.parse(json) : json
    // `typeof` calls null and arrays objects, too, so they are ruled out here and end in the same
    // error as broken text.
    if (typeof animation === 'object' && animation && !Array.isArray(animation)) return animation
  } catch {
    // Told below
  }
  throw new Error('json is not json format')
}

function animationMaterial({ json, size, isLoop }: AnimationOptions): Material {
  const animation = readAnimation(json)
  const position = placeOf(size)
  if (!size?.height) {
    const { width, height } = Native.Dimensions.screen
    // Pixel width over this ratio is the pixel height, which is then taken as a share of the
    // screen: on 400 by 800, a square animation of width 0.5 is 200 pixels high, so 0.25.
    const ratio = roundToHundredths(animation.w / animation.h)
    position.height = roundToHundredths((width * position.width) / (height * ratio))
  }
  return { type: 1, info: JSON.stringify(animation), position, ...(isLoop && { loopMode: 1 }) }
}

function createRequest<Options extends PopupWindowOptions>(
  options: Options,
  materialOf: (options: Options) => Material,
) {
  const { bgColor = '#00000080', isClickInMask = true, hotId, hotSize } = options
  const { isHotSizeFollowSize, isShowCloseBtn = true, closeIcon, closeSize } = options
  // The first fault wins: the colour, then the material, then `hotId`.
  if (bgColor.includes('rgba')) throw new Error('bgColor can not has rgba')
  const material = materialOf(options)
  if (typeof hotId !== 'number') throw new Error('hotId must be number')
  return {
    mask: { color: bgColor, interactionEnabled: isClickInMask ? 1 : 0 },
    material,
    hotspots: [{ id: hotId, ...(!isHotSizeFollowSize && { position: placeOf(hotSize) }) }],
    closeButton: {
      show: isShowCloseBtn ? 1 : 0,
      ...(closeIcon && { img: closeIcon }),
      ...(closeSize && { position: closeSize }),
    },
  }
}

/** Answers the code of what the user tapped, "0" for closing. */
async function send<Options extends PopupWindowOptions>(
  options: Options,
  materialOf: (options: Options) => Material,
): Promise<string> {
  let answer
  try {
    // Built inside the `try`, so that refused options reach `onError` just as a failing call does.
    const request = createRequest(options, materialOf)
    onShow?.(request)
    answer = await Native.callNativeWithPromise('yg', 'showPopupWindow', request)
  } catch (error) {
    onError?.((error as Error).message)
    throw error
  }
  // A negative code rejects with the host's bare message, not an `Error`. This is past the
  // `catch`, so `onError` hears nothing of it.
  if (answer?.retcode < 0) throw answer.retmsg
  return String(answer?.data || 0)
}

/** A picture over the whole screen, drawn by the host, with one place to tap. */
export const popupWindow = {
  popup: (options: ImageOptions) => send(options, imageMaterial),
  lottiePopup: (options: AnimationOptions) => send(options, animationMaterial),
  onPopupWindowError(callback: typeof onError) {
    if (typeof callback === 'function') onError = callback
  },
  onPopupWindowShowSuccess(callback: typeof onShow) {
    if (typeof callback === 'function') onShow = callback
  },
  // The setters ignore whatever isn't a function, so a callback can be removed only here.
  clearPopupWindowHook() {
    onError = onShow = undefined
  },
}
