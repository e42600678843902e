import type { ObjectDirective, VNode } from '@vue/runtime-core'
import type { DravoElement } from '../core/element'
import type { DravoEvent } from '../core/event'

type Assign = (value: string | number) => void

const assigners = new WeakMap<DravoElement, Assign>()

const assignerOf = (vnode: VNode): Assign => vnode.props!['onUpdate:modelValue']

/** A native input reports each letter as "change" and keeps its text until `value` is set anew. */
export const vModelText: ObjectDirective<DravoElement> = {
  created(element, { modifiers, value }, vnode) {
    assigners.set(element, assignerOf(vnode))
    element.setAttribute('value', value ?? '', { textUpdate: true })
    element.addEventListener(modifiers.lazy ? 'endEditing' : 'change', (event: DravoEvent) => {
      const text: string = modifiers.trim ? event.value.trim() : event.value
      const number = modifiers.number ? parseFloat(text) : NaN
      assigners.get(element)!(Number.isNaN(number) ? text : number)
    })
  },
  beforeUpdate(element, { value }, vnode) {
    assigners.set(element, assignerOf(vnode))
    const text = String(value ?? '')
    if (text === element.value) return
    element.value = text
    element.setAttribute('value', text, { textUpdate: true })
  },
}
