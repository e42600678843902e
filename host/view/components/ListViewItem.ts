/*
 * Draws a row as a `View` and marks it with a class while it is to stick.
 */
import type { Component } from '../component'
import { View } from './View'

export const ListViewItem: Component = (view, host) => {
  const row = View(view, host)
  return {
    ...row,
    draw(props) {
      row.draw(props)
      row.element.classList.toggle('sticky', Boolean(props.sticky))
    },
  }
}
