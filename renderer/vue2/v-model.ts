import { toNumber } from 'vue2/src/shared/util'
import { DravoEvent } from '../core/event'
import type { DravoInputElement } from '../core/input-element'
import { protocol } from '../core/protocol'

interface Binding {
  value: unknown
  oldValue?: unknown
  modifiers: { lazy?: boolean; number?: boolean; trim?: boolean }
}

/** The last text that the page gave each field, whatever was typed since. */
const given = new WeakMap<DravoInputElement, string>()

const QUIETLY = { textUpdate: true, notToNative: true }

/** What the page makes of a field's text. */
function read(text = '', { number, trim }: Binding['modifiers']) {
  if (trim) text = text.trim()
  return number ? toNumber(text) : text
}

/** The compiled template listens to "input"; a native field reports each letter as "change". */
export const vModel = {
  bind(element: DravoInputElement, { modifiers, value }: Binding) {
    element.value = String(value ?? '')
    element.setAttribute('defaultValue', element.value, QUIETLY)
    given.set(element, element.value)
    if (modifiers.lazy) return
    element.addEventListener('change', ({ value }) =>
      element.dispatchEvent(Object.assign(new DravoEvent('input'), { value })),
    )
  },

  update(element: DravoInputElement, { modifiers, oldValue, value }: Binding) {
    if (value === oldValue) return
    // A typed "1.0" stays, though the page has the number 1.
    const text = value === read(element.value, modifiers) ? element.value! : String(value ?? '')
    element.setAttribute('defaultValue', text, QUIETLY)
    element.setAttribute(protocol.modelProp, text, QUIETLY)
    // Sent back, what was typed would arrive after the next letter and wipe that out.
    if (text === element.value) return
    element.value = text
    element.updateNativeNode()
    // The prop alone doesn't bring back a text that the field was given before.
    if (text === given.get(element)) element.setValue(text)
    given.set(element, text)
  },
}
