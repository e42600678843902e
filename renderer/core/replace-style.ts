import type { DravoElement } from './element'
import { keepShow } from './show'
import { camelize } from './text'

/** The last style of each element as a text: its record may be changed in place. */
const applied = new WeakMap<DravoElement, string>()

/** Makes what a template gives an element its whole inline style. */
export function replaceStyle(element: DravoElement, given: Record<string, unknown>) {
  const text = JSON.stringify(given)
  if (text === applied.get(element)) return
  applied.set(element, text)
  const styles: Record<string, unknown> = {}
  for (const name in given) {
    const value = given[name]
    if (value !== null && value !== undefined) styles[camelize(name)] = value
  }
  keepShow(element, styles)
  element.removeStyle(true)
  element.setStyles(styles)
}
