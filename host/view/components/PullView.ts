/*
 * Handles what is pulled out beyond the ends of a list, from two sides. `pulls` serves the list:
 * it turns offsets beyond an end into events and holds that end open by the height of its view.
 * `pullView` makes the header and the footer, whose functions let a page open and close the same
 * ends. Both sides meet in the scroller's `open`, which has a height for each end, 0 for a closed
 * one.
 */
import type { NativeView } from '../../tree'
import type { Component, ViewHost } from '../component'
import { box, paint } from '../paint'
import type { Scroller } from '../scroller'

type End = 'start' | 'end'

/** What waits beyond each end of a list. */
const KINDS = {
  start: { name: 'PullHeaderView', event: 'header', title: 'PullHeader', beside: 'bottom' },
  end: { name: 'PullFooterView', event: 'footer', title: 'PullFooter', beside: 'top' },
}
const DEFAULT_TIME = 300

/** The list's share: tells its header and footer how far they are pulled and leaves them open. */
export function pulls(list: NativeView, host: ViewHost, scrollerOf: () => Scroller) {
  let isDragged = false

  const viewAt = (end: End) => list.children.find(({ name }) => name === KINDS[end].name)

  // An offset of -60 gives 60 at the start; 900 with a last offset of 850 gives 50 at the end.
  // Between the ends the distance is zero or negative, as 300 - 850 = -550, which both callers
  // take for no pull.
  function pulled(): [End, number] {
    const { offset, last } = scrollerOf()
    return offset < 0 ? ['start', -offset] : ['end', offset - last]
  }

  function tell(what: 'pulling' | 'released') {
    const [end, contentOffset] = pulled()
    const view = viewAt(end)
    if (!view || contentOffset <= 0) return
    // A page may listen at the list, too, as those of waterfalls do.
    for (const one of [view, list]) host.emit(one, KINDS[end].event + what, { contentOffset })
  }

  function release() {
    const { open } = scrollerOf()
    const [end, distance] = pulled()
    const height = host.drawnOf(viewAt(end))?.element.offsetHeight
    // A pull must reach the full height of the view: one 50 high stays shut at 49 and opens at 50.
    // An end that is already open isn't released again.
    if (!height || open[end] || distance < height) return
    // Set before the event, so that a listener that closes the end in reply isn't overruled
    // afterwards.
    open[end] = height
    tell('released')
  }

  return {
    hides: (end: End) => Boolean(viewAt(end)),
    onScroll() {
      // Without a drag, offsets beyond an end come from movements of the list itself and are no
      // pulls.
      if (isDragged) tell('pulling')
    },
    onDrag(phase: 'begin' | 'end') {
      isDragged = phase === 'begin'
      if (!isDragged) release()
    },
  }
}

const pullView =
  (end: End): Component =>
  (view, { css, drawnOf, emit, platform }) => {
    const element = box()
    const { title, beside } = KINDS[end]

    const moveList = (height: number, time: number) => {
      const scroller = drawnOf(view.parent)?.scroller
      if (!scroller) return
      // Closing moves the list only if it stands beyond this end; elsewhere it stays where the
      // person has scrolled.
      const wasOpen = end === 'start' ? scroller.offset < 0 : scroller.offset > scroller.last
      scroller.open[end] = height
      if (height) scroller.scrollTo(end === 'start' ? -height : scroller.last + height, time)
      else if (wasOpen) scroller.scrollTo(scroller.offset, time)
    }
    function expand() {
      const contentOffset = element.offsetHeight
      moveList(contentOffset, DEFAULT_TIME)
      // To a page on iOS this is a pull like any other.
      if (platform !== 'ios') return
      // Waits as long as the movement takes, so that the event comes when the view is out.
      setTimeout(() => emit(view, `${KINDS[end].event}released`, { contentOffset }), DEFAULT_TIME)
    }
    const collapse = ({ time = DEFAULT_TIME } = {}) => moveList(0, time)

    return {
      element,
      draw: ({ style }) =>
        paint(element, {
          ...css(style),
          position: 'absolute',
          left: '0',
          right: '0',
          [beside]: '100%',
        }),
      functions: {
        [`expand${title}`]: expand,
        [`collapse${title}`]: collapse,
        [`collapse${title}WithOptions`]: collapse,
      },
    }
  }

export const PullHeaderView = pullView('start')
export const PullFooterView = pullView('end')
