import type { Component } from '../component'
import { ListView } from './ListView'

/** A list whose items each go to the column that ends highest. */
export const WaterfallView: Component = (view, host) => {
  const list = ListView(view, host)

  function arrange() {
    list.arrange?.()
    const {
      numberOfColumns = 2,
      columnSpacing = 0,
      interItemSpacing = 0,
      contentInset,
    } = view.props
    const { top = 0, right = 0, bottom = 0, left = 0 } = contentInset ?? {}
    const content = list.content!
    const width = content.offsetWidth - left - right
    const column = (width - columnSpacing * (numberOfColumns - 1)) / numberOfColumns
    const ends: number[] = Array(numberOfColumns).fill(top)

    for (const item of view.children.filter(({ name }) => name === 'WaterfallItem')) {
      const { element } = host.drawnOf(item)!
      const { fullSpan } = item.props
      const start = fullSpan ? Math.max(...ends) : Math.min(...ends)
      const index = fullSpan ? 0 : ends.indexOf(start)
      element.style.position = 'absolute'
      element.style.width = `${fullSpan ? width : column}px`
      element.style.left = `${left + index * (column + columnSpacing)}px`
      element.style.top = `${start}px`
      const end = start + element.offsetHeight + interItemSpacing
      if (fullSpan) ends.fill(end)
      else ends[index] = end
    }
    content.style.minHeight = `${Math.max(...ends) - interItemSpacing + bottom}px`
  }

  return { ...list, arrange }
}
