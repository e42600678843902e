import type { Component } from '../component'
import { box, paint } from '../paint'
import type { Css } from '../style'

/** Stays above the page, whatever scrolls below it; in the page it leaves nothing but its place. */
export const FixedView: Component = (_view, { css, overlay }) => {
  const element = document.createElement('i')
  element.hidden = true
  const content = box()
  overlay.before(content)
  return {
    element,
    content,
    draw({ style: { mid, ...style }, setBottom }) {
      const edge: Css = setBottom ? { bottom: '0' } : { top: '0' }
      const isShown = style.position === 'absolute'
      paint(content, { ...edge, ...css(style), ...(!isShown && { display: 'none' }) })
    },
    functions: { removeSelf: () => content.remove() },
    remove: () => content.remove(),
  }
}
