import type { Component } from '../component'
import { pulls } from './PullView'
import { createScrollArea } from './scroll-area'

const DEFAULT_DURATION = 300

/** Rows that scroll, with what can be pulled out above and below them. */
export const ListView: Component = (view, host) => {
  let wasAtEnd = false
  let isReady = false
  const pull = pulls(view, host, () => area.scroller)
  const area = createScrollArea(view, host, {
    ...pull,
    onScroll(offset) {
      pull.onScroll()
      const isAtEnd = offset >= area.scroller.last - 1
      if (isAtEnd && !wasAtEnd) host.emit(view, 'endreached')
      wasAtEnd = isAtEnd
    },
  })
  const scrollTo = (x: number, y: number, animated: boolean, duration = DEFAULT_DURATION) =>
    area.scroller.scrollTo(view.props.horizontal ? x : y, animated ? duration : 0)

  return {
    ...area,
    draw(props) {
      area.draw(props)
      area.element.classList.toggle('sticky-rows', Boolean(props.rowShouldSticky))
    },
    arrange() {
      if (isReady || !view.children.length) return
      isReady = true
      host.emit(view, 'initiallistready')
      host.emit(view, 'listready')
    },
    functions: {
      ...area.functions,
      scrollToContentOffset: scrollTo,
      scrollToIndex(x: number, y: number, animated: boolean) {
        const rows = view.children.filter(({ name }) => !name.startsWith('Pull'))
        const row = host.drawnOf(rows[view.props.horizontal ? x : y])?.element
        if (row) scrollTo(row.offsetLeft, row.offsetTop, animated)
      },
    },
  }
}
