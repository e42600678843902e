/*
 * Joins a scroll area with the handling of its header and footer to make a list. A scroll first
 * goes to the pull handling, then to the check for rows that have left the sight, then to the
 * check for the end. `seen` and `wasAtEnd` keep the outcome of the previous check, so that events
 * mark a change and don't repeat at every scroll.
 */
import type { NativeView } from '../../tree'
import type { ViewHost } from '../component'
import { pulls } from './PullView'
import { createScrollArea } from './scroll-area'

const DEFAULT_DURATION = 300

/**
 * An index from a page counts rows alone, so header and footer must not shift it.
 */
export const rowsOf = (list: NativeView) =>
  list.children.filter(({ name }) => !name.startsWith('Pull'))

/** Rows that scroll, with what can be pulled out above and below them. */
export function ListView(view: NativeView, host: ViewHost, describe?: () => object) {
  let wasAtEnd = false
  let isReady = false
  let seen: NativeView[] = []
  // `area` is declared below and itself needs `pull`, so it is reached through a function; reading
  // it right here would throw.
  const pull = pulls(view, host, () => area.scroller)
  const area = createScrollArea(view, host, {
    ...pull,
    describe,
    onScroll(offset) {
      pull.onScroll()
      tellOfRows()
      // A short list that comes back from a pull at its start hasn't reached its end.
      const isAtEnd = offset > 0 && offset >= area.scroller.last - 1
      if (isAtEnd && !wasAtEnd) host.emit(view, 'endreached')
      wasAtEnd = isAtEnd
    },
  })

  function isInSight(row: NativeView) {
    const { offsetLeft, offsetTop, offsetWidth, offsetHeight } = host.drawnOf(row)!.element
    const { clientWidth, clientHeight } = area.element
    const [start, size, room] = view.props.horizontal
      ? [offsetLeft, offsetWidth, clientWidth]
      : [offsetTop, offsetHeight, clientHeight]
    const { offset } = area.scroller
    // A row that only touches an edge is out of sight: at offset 100, one that starts at 50 with
    // size 50 ends at 100, which isn't beyond 100.
    return start + size > offset && start < offset + room
  }

  function tellOfRows() {
    const before = seen
    // Only rows with a listener are measured. One that was in sight and is no longer a child
    // counts as gone, too.
    seen = view.children.filter((row) => row.events.has('disappear') && isInSight(row))
    for (const row of before) if (!seen.includes(row)) host.emit(row, 'disappear')
  }

  const scrollTo = (x: number, y: number, animated: boolean, duration = DEFAULT_DURATION) =>
    area.scroller.scrollTo(view.props.horizontal ? x : y, animated ? duration : 0)

  return {
    ...area,
    isInSight,
    draw(props: NativeView['props']) {
      area.draw(props)
      area.element.classList.toggle('sticky-rows', Boolean(props.rowShouldSticky))
    },
    arrange() {
      tellOfRows()
      // An empty list isn't ready: the event waits for the first arrangement with children and
      // comes once.
      if (isReady || !view.children.length) return
      isReady = true
      host.emit(view, 'initiallistready')
    },
    functions: {
      ...area.functions,
      scrollToContentOffset: scrollTo,
      scrollToIndex(x: number, y: number, animated: boolean) {
        const row = host.drawnOf(rowsOf(view)[view.props.horizontal ? x : y])?.element
        if (row) scrollTo(row.offsetLeft, row.offsetTop, animated)
      },
    },
  }
}
