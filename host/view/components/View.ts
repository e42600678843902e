/*
 * Draws a plain box by its style; a text given to it only causes a warning.
 */
import type { Component } from '../component'
import { box, paint } from '../paint'

export const View: Component = (view, { css, warn }) => {
  const element = box()
  return {
    element,
    draw({ style, text }) {
      if (text) warn(`<${view.tagName}> is no text view and doesn't show "${text}"`)
      paint(element, css(style))
    },
  }
}
