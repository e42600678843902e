import type { Component } from '../component'
import { Image } from './Image'

/** This host has no player: a picture stands for the animation. */
export const LottieView: Component = (view, host) => {
  const image = Image(view, host)
  return {
    ...image,
    draw({ height, width, style, ...props }) {
      image.draw({ ...props, style: { width, height, ...style } })
    },
    functions: { play() {}, stop() {} },
  }
}
