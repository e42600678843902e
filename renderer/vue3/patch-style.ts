import { camelize, normalizeStyle } from '@vue/runtime-core'
import type { DravoElement } from '../core/element'
import { keepShow } from '../core/show'

type Style = string | Record<string, unknown> | null | undefined

function toStyles(style: Style) {
  const styles: Record<string, unknown> = {}
  const entries = typeof style === 'string' ? normalizeStyle([style]) : style
  for (const [name, value] of Object.entries(entries ?? {})) {
    if (value !== null && value !== undefined) styles[camelize(name)] = value
  }
  return styles
}

/** The last style of each element as a text: its record may be changed in place. */
const applied = new WeakMap<DravoElement, string>()

export function patchStyle(element: DravoElement, previous: Style, next: Style) {
  if (!previous && !next) return
  const text = JSON.stringify(next ?? '')
  if (text === applied.get(element)) return
  applied.set(element, text)
  const styles = toStyles(next)
  keepShow(element, styles)
  element.removeStyle(true)
  element.setStyles(styles)
}
