import type { Css } from './style'

const painted = new WeakMap<HTMLElement, Css>()

/** Gives an element this CSS in place of what it was painted with before. */
export function paint(element: HTMLElement, css: Css) {
  const before = painted.get(element) ?? {}
  for (const property in before) {
    if (!(property in css)) element.style.removeProperty(property)
  }
  for (const property in css) {
    if (css[property] !== before[property]) element.style.setProperty(property, css[property])
  }
  element.classList.toggle('row', Boolean(css['flex-direction']?.startsWith('row')))
  painted.set(element, css)
}

/** An element that lays itself out as a native view does. */
export function box(kind = ''): HTMLElement {
  const element = document.createElement('div')
  element.className = `view ${kind}`.trim()
  return element
}
