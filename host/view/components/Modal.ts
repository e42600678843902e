import type { Component } from '../component'
import { box, paint } from '../paint'

const FADE = 200

/** Covers the whole screen; in the page it leaves nothing but its place among its siblings. */
export const Modal: Component = (view, { css, emit, overlay }) => {
  const element = document.createElement('i')
  element.hidden = true
  const content = box('modal')
  const fade = (from: number, to: number) =>
    content.animate({ opacity: [from, to] }, view.props.animationType === 'fade' ? FADE : 0)
  return {
    element,
    content,
    draw({ style, transparent }) {
      if (!content.isConnected) {
        overlay.append(content)
        fade(0, 1)
        setTimeout(() => emit(view, 'show'))
      }
      const { position, ...look } = css(style)
      paint(content, transparent ? look : { 'background-color': '#fff', ...look })
    },
    remove() {
      content.inert = true
      fade(1, 0).onfinish = () => content.remove()
    },
  }
}
