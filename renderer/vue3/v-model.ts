import type { ObjectDirective, VNode } from '@vue/runtime-core'
import type { DravoEvent } from '../core/event'
import type { DravoInputElement } from '../core/input-element'
import { protocol } from '../core/protocol'

interface Model {
  assign(value: unknown): void
  /** What the page and the field agree on. */
  value: unknown
}

const models = new WeakMap<DravoInputElement, Model>()

const assignerOf = (vnode: VNode): Model['assign'] => vnode.props!['onUpdate:modelValue']

/** A native input reports each letter as "change" and keeps its text until it is given another. */
export const vModelText: ObjectDirective<DravoInputElement> = {
  created(element, { modifiers, value }, vnode) {
    const model: Model = { assign: assignerOf(vnode), value }
    models.set(element, model)
    element.setAttribute(protocol.modelProp, value ?? '', { textUpdate: true })
    element.addEventListener(modifiers.lazy ? 'endEditing' : 'change', (event: DravoEvent) => {
      const text: string = modifiers.trim ? event.value.trim() : event.value
      const number = modifiers.number ? parseFloat(text) : NaN
      model.value = Number.isNaN(number) ? text : number
      model.assign(model.value)
    })
  },
  beforeUpdate(element, { value }, vnode) {
    const model = models.get(element)!
    model.assign = assignerOf(vnode)
    if (value === model.value) return
    model.value = value
    const text = String(value ?? '')
    element.setAttribute(protocol.modelProp, text, { textUpdate: true })
    // The attribute alone doesn't bring back a text that the field was given before.
    element.setValue(text)
  },
}
