/*
 * Makes a scroll area that can be pulled down to an item above it. Letting go beyond the item's
 * height and `startRefresh` both lead to `refresh`, which holds the start open by that height and
 * emits the event; `refreshComplected` closes it and scrolls back.
 */
import type { Component } from '../component'
import { box, paint } from '../paint'
import { createScrollArea } from './scroll-area'

const BOUNCE = 300

/** A list in a frame that can be pulled down to an item above it. */
export const RefreshWrapper: Component = (view, host) => {
  const area = createScrollArea(view, host, {
    axis: 'y',
    hides: (end) => end === 'start',
    onDrag(phase) {
      // Offsets are negative during a pull: -80 becomes 80, which is enough for an item 60 high.
      if (phase === 'end' && -area.scroller.offset > itemHeight()) refresh()
    },
  })
  area.element.classList.add('frame')
  const bounceTo = (offset: number) =>
    area.scroller.scrollTo(offset, view.props.bounceTime ?? BOUNCE)
  const itemHeight = () =>
    host.drawnOf(view.children.find(({ name }) => name === 'RefreshWrapperItemView'))?.element
      .offsetHeight ?? 0

  function refresh() {
    // While the start is open, another pull or call emits nothing.
    if (area.scroller.open.start) return
    area.scroller.open.start = itemHeight()
    host.emit(view, 'refresh')
  }

  return {
    ...area,
    functions: {
      startRefresh() {
        refresh()
        bounceTo(-itemHeight())
      },
      refreshComplected() {
        area.scroller.open.start = 0
        bounceTo(0)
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
