/*
 * Gives holders of a text field the functions of its native view. Text is set as an attribute or
 * by a direct call, and questions go through one helper that turns the view's answer into a
 * promise.
 */
import { DravoElement, type SetOptions } from './element'
import { Native } from './native'

export class DravoInputElement extends DravoElement {
  setText(text: string, options?: SetOptions) {
    this.setAttribute(this.tagName === 'textarea' ? 'value' : 'text', text, options)
  }

  getValue() {
    return this.ask<string>('getValue', 'text')
  }

  setValue(value: string) {
    Native.callUIFunction(this, 'setValue', [value])
  }

  focus() {
    Native.callUIFunction(this, 'focusTextInput', [])
  }

  blur() {
    Native.callUIFunction(this, 'blurTextInput', [])
  }

  clear() {
    Native.callUIFunction(this, 'clear', [])
  }

  isFocused() {
    return this.ask<boolean>('isFocused', 'value')
  }

  /**
   * Each call answers under its own field; an answer without that field resolves to undefined.
   */
  private ask<T>(name: string, field: string) {
    return new Promise<T>((resolve) =>
      Native.callUIFunction(this, name, (answer) => resolve(answer?.[field])),
    )
  }
}
