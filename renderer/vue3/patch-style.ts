import { camelize, normalizeStyle } from '@vue/runtime-core'
import type { DravoElement } from '../core/element'
import { displayOfShow } from './v-show'

type Style = string | Record<string, unknown> | null | undefined

function toStyles(style: Style) {
  const styles: Record<string, unknown> = {}
  const entries = typeof style === 'string' ? normalizeStyle([style]) : style
  for (const [name, value] of Object.entries(entries ?? {})) {
    if (value !== null && value !== undefined) styles[camelize(name)] = value
  }
  return styles
}

export function patchStyle(element: DravoElement, previous: Style, next: Style) {
  if ((!previous && !next) || JSON.stringify(previous) === JSON.stringify(next)) return
  const display = displayOfShow(element)
  const styles = toStyles(next)
  if (display) styles.display = display
  element.removeStyle(true)
  element.setStyles(styles)
}
