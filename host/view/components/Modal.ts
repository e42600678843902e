import type { Component } from '../component'
import { box, paint } from '../paint'

const FADE = 200

/** Covers the whole screen; in the page it leaves nothing but its place among its siblings. */
export const Modal: Component = (view, { css, emit, overlay }) => {
  const element = document.createElement('i')
  element.hidden = true
  const content = box('modal')
  return {
    element,
    content,
    draw({ style, transparent, animationType }) {
      if (!content.isConnected) {
        overlay.append(content)
        if (animationType === 'fade') content.animate({ opacity: [0, 1] }, FADE)
        setTimeout(() => emit(view, 'show'))
      }
      const { position, ...look } = css(style)
      paint(content, transparent ? look : { 'background-color': '#fff', ...look })
    },
    remove: () => content.remove(),
  }
}
