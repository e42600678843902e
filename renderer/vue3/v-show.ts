import type { ObjectDirective } from '@vue/runtime-core'
import type { DravoElement } from '../core/element'

/** Elements under `v-show`, with the display that they have while they are shown. */
const shownDisplays = new WeakMap<DravoElement, unknown>()

const show = (element: DravoElement, isShown: unknown) =>
  element.setStyle('display', isShown ? shownDisplays.get(element) : 'none')

export const vShow: ObjectDirective<DravoElement> = {
  beforeMount(element, { value }) {
    const { display } = element.style
    shownDisplays.set(element, display && display !== 'none' ? display : 'flex')
    show(element, value)
  },
  updated(element, { value, oldValue }) {
    if (!value !== !oldValue) show(element, value)
  },
}

/** The display that outlives a change of the element's other styles. */
export const displayOfShow = (element: DravoElement) =>
  shownDisplays.has(element) ? element.style.display : undefined
