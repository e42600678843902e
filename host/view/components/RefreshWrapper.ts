import type { Component } from '../component'
import { box, paint } from '../paint'
import { createScrollArea } from './scroll-area'

const RETURN = 300

/** A list in a frame that can be pulled down to an item above it. */
export const RefreshWrapper: Component = (view, host) => {
  const area = createScrollArea(view, host, {
    axis: 'y',
    hides: (end) => end === 'start',
    onDrag(phase) {
      if (phase === 'end' && -area.scroller.offset > itemHeight()) refresh()
    },
  })
  const itemHeight = () =>
    host.drawnOf(view.children.find(({ name }) => name === 'RefreshWrapperItemView'))?.element
      .offsetHeight ?? 0

  function refresh() {
    area.scroller.open.start = itemHeight()
    host.emit(view, 'refresh')
  }

  return {
    ...area,
    functions: {
      startRefresh() {
        refresh()
        area.scroller.scrollTo(-itemHeight(), RETURN)
      },
      refreshComplected() {
        area.scroller.open.start = 0
        area.scroller.scrollTo(0, RETURN)
      },
    },
  }
}

export const RefreshWrapperItemView: Component = (_view, { css }) => {
  const element = box()
  return {
    element,
    draw: ({ style }) => paint(element, { ...css(style), position: 'absolute', bottom: '100%' }),
  }
}
