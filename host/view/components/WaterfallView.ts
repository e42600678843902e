/*
 * Places the rows of a list in columns by absolute position and leaves scrolling and pulling to
 * `ListView`. `arrange` must place the rows before it calls the list's own, which judges by their
 * places what is in sight. `describe` measures the rows in sight, for the list as well as for
 * exposure reports.
 */
import type { NativeView } from '../../tree'
import type { Component } from '../component'
import { ListView, rowsOf } from './ListView'

/** A list whose items each go to the column that ends highest. What is no item is a banner. */
export const WaterfallView: Component = (view, host) => {
  // `describe` can be passed before its declaration, but it reads `list` and so must not be called
  // until `ListView` has returned.
  const list = ListView(view, host, describe)
  const elementOf = (row: NativeView) => host.drawnOf(row)!.element
  const isWide = ({ name, props }: NativeView) => name !== 'WaterfallItem' || props.fullSpan

  function describe() {
    const rows = rowsOf(view)
    const seen = rows.filter(list.isInSight)
    // With no row in sight both indices are -1 and there are no frames.
    return {
      startEdgePos: list.scroller.offset,
      endEdgePos: list.scroller.offset + list.element.clientHeight,
      firstVisibleRowIndex: rows.indexOf(seen[0]),
      lastVisibleRowIndex: rows.indexOf(seen[seen.length - 1]),
      visibleRowFrames: seen.map(elementOf).map((element) => ({
        x: element.offsetLeft,
        y: element.offsetTop,
        width: element.offsetWidth,
        height: element.offsetHeight,
      })),
    }
  }

  function placeRows() {
    const { numberOfColumns = 2, columnSpacing = 0, interItemSpacing = 0 } = view.props
    const { top = 0, right = 0, bottom = 0, left = 0 } = view.props.contentInset ?? {}
    const width = list.content.offsetWidth - left - right
    // Gaps lie between columns only: a width of 370 with two columns and a spacing of 10 gives
    // (370 - 10) / 2 = 180 for each.
    const column = (width - columnSpacing * (numberOfColumns - 1)) / numberOfColumns
    const ends: number[] = Array(numberOfColumns).fill(top)
    const rows = rowsOf(view)

    // All widths before any height, so that the browser lays them out once.
    for (const row of rows) {
      const rowWidth = `${isWide(row) ? width : column}px`
      Object.assign(elementOf(row).style, { position: 'absolute', width: rowWidth })
    }
    const heights = rows.map((row) => elementOf(row).offsetHeight)

    rows.forEach((row, index) => {
      // An item goes to the shortest column, the first one on a tie; a banner starts below the
      // longest. With ends of 100 and 140 and a spacing of 10, an item 50 high starts at 100 and
      // makes them 160 and 140. A banner 30 high then starts at 160 and leaves both at 200.
      const start = isWide(row) ? Math.max(...ends) : Math.min(...ends)
      const at = isWide(row) ? 0 : ends.indexOf(start)
      const { style } = elementOf(row)
      style.left = `${left + at * (column + columnSpacing)}px`
      style.top = `${start}px`
      // Without an upper bound `fill` runs to the last column, so a banner evens out all ends.
      ends.fill(start + heights[index] + interItemSpacing, at, isWide(row) ? undefined : at + 1)
    })
    // Absolutely placed rows give their parent no height, so it is set here, without the spacing
    // that was added after the last row.
    list.content.style.minHeight = `${Math.max(...ends) - interItemSpacing + bottom}px`
  }

  function startRefresh() {
    const header = view.children.find(({ name }) => name === 'PullHeaderView')
    host.drawnOf(header)?.functions?.expandPullHeader()
    host.emit(view, 'headerreleased')
  }

  return {
    ...list,
    arrange() {
      placeRows()
      list.arrange()
    },
    functions: {
      ...list.functions,
      startRefresh,
      startRefreshWithType: startRefresh,
      startLoadMore: () => host.emit(view, 'endreached'),
      callExposureReport: () => host.emit(view, 'exposurereport', { exposureInfo: describe() }),
    },
  }
}
