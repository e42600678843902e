import { DravoDocument } from './document'
import type { DravoElement } from './element'
import { Native } from './native'

export interface StatusBarOptions {
  disabled?: boolean
  /** ARGB integer */
  backgroundColor?: number
  backgroundImage?: string
}

const DEFAULT_COLOUR = 0xff40b883

/** The strip behind the system's clock on iOS; pages of other systems start below it by themselves. */
export function addStatusBar(root: DravoElement, options: StatusBarOptions = {}) {
  const { backgroundColor, backgroundImage, disabled } = options
  if (!Native.isIOS() || disabled) return
  const { width, statusBarHeight } = Native.Dimensions.screen
  const height = () => (Native.screenIsVertical ? statusBarHeight : 0)

  const strip = DravoDocument.createElement('div')
  strip.setStyles({
    height: height(),
    backgroundColor: Number.isInteger(backgroundColor) ? backgroundColor : DEFAULT_COLOUR,
  })
  if (typeof backgroundImage === 'string') {
    const image = DravoDocument.createElement('img')
    image.setStyles({ width, height: statusBarHeight })
    image.setAttribute('src', backgroundImage)
    strip.appendChild(image)
  }
  strip.addEventListener('layout', () => strip.setStyle('height', height()))
  root.insertBefore(strip, root.firstChild)
}
