/*
 * Lays pages in a row or column and turns them by drags or by calls from the page. After a drag
 * the scroller gets its stopping place from `restAt`, which selects the page; `rest` then records
 * it as the point that later scrolls count from. Places are multiples of `size`, which is 0 until
 * `arrange` has found a box with room and children. `select` and `changeState` emit on a change
 * only.
 */
import type { Component } from '../component'
import { box, paint } from '../paint'
import { createScroller } from '../scroller'

/** Fingers faster than this turn the page, however far they went. */
const FLICK = 0.3
const TURN = 300

/** One page fills it; the others lie beside it, or below. */
export const ViewPager: Component = (view, { css, emit }) => {
  const isVertical = view.props.direction === 'vertical'
  const element = box(isVertical ? 'pager y' : 'pager x')
  const content = element.appendChild(box())
  /** None until the pages are there. */
  let selected: number | undefined
  /** Where the pager last came to rest. */
  let resting = 0
  let size = 0
  let state = 'idle'

  function changeState(next: 'idle' | 'dragging' | 'settling') {
    if (next !== state) emit(view, 'pagescrollstatechanged', { pageScrollState: next })
    state = next
  }

  function select(page: number) {
    if (page !== selected) emit(view, 'pageselected', { position: page })
    selected = page
  }

  function rest() {
    resting = selected ?? 0
    changeState('idle')
  }

  const scroller = createScroller(element, content, {
    axis: isVertical ? 'y' : 'x',
    enabled: () => view.props.scrollEnabled !== false,
    bounces: () => view.props.bounces !== false,
    restAt(velocity) {
      const isFlick = Math.abs(velocity) > FLICK
      const round = isFlick ? (velocity > 0 ? Math.ceil : Math.floor) : Math.round
      // At offset 160 with size 100, a slow drag rounds 1.6 to page 2, while a flick back goes to
      // page 1. The limits keep a pull beyond the ends on the first or last page.
      const page = Math.min(Math.max(round(scroller.offset / size), 0), view.children.length - 1)
      select(page)
      return page * size
    },
    onScroll(scrolled) {
      // Counted from the page of the last rest, with the neighbour it moves to as position: from
      // page 1 with size 100, 130 gives 0.3 and position 2, and 70 gives -0.3 and position 0.
      const offset = scrolled / size - resting
      emit(view, 'pagescroll', { position: resting + Math.sign(offset), offset })
    },
    onDrag: (phase) => changeState(phase === 'begin' ? 'dragging' : 'settling'),
    onRest: rest,
  })

  function turnTo(page: number, duration: number) {
    // Pages answer a swipe by asking for the page that it has led to.
    if (page === selected || page < 0 || page >= view.children.length) return
    select(page)
    if (duration) changeState('settling')
    scroller.scrollTo(page * size, duration)
  }

  return {
    element,
    content,
    follower: scroller.follower,
    draw: ({ style }) => paint(element, { ...css(style), overflow: 'hidden' }),
    arrange() {
      const now = isVertical ? element.clientHeight : element.clientWidth
      const count = view.children.length
      content.style.setProperty('--pages', `${count}`)
      // A selected page survives a change of size; if pages have gone, the last one takes its
      // place.
      const page = Math.min(selected ?? view.props.initialPage ?? 0, count - 1)
      // With size and page unchanged it stops here, so that an arrangement in the middle of a
      // swipe doesn't move the pager.
      if (!now || !count || (now === size && page === selected)) return
      size = now
      // Set before scrolling, since `onScroll` counts from it.
      resting = page
      select(resting)
      scroller.scrollTo(resting * size)
    },
    functions: {
      setPage: (page: number) => turnTo(page, TURN),
      setPageWithoutAnimation: (page: number) => turnTo(page, 0),
    },
  }
}
