import type { Component } from '../component'
import { box, paint } from '../paint'

/** The pager gives it its place, whatever its own style says about that. */
export const ViewPagerItem: Component = (_view, { css }) => {
  const element = box()
  return {
    element,
    draw({ style }) {
      const { position, top, right, bottom, left, width, height, ...look } = css(style)
      paint(element, { ...look, flex: '1 1 0' })
    },
  }
}
