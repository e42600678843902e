/*
 * Wraps a native input or textarea and passes its DOM events on to the page. The element itself
 * holds the text; `given` remembers what the page last supplied, so that a redraw can tell a new
 * text from an old one. One line or several is settled when the view is made, since that picks the
 * element.
 */
import type { Component } from '../component'
import { paint } from '../paint'
import { colour } from '../style'

const INPUT_MODES: Record<string, string> = {
  numeric: 'numeric',
  'phone-pad': 'tel',
  email: 'email',
  'web-search': 'search',
}

export const TextInput: Component = (view, { css, emit }) => {
  const element = document.createElement(view.props.multiline ? 'textarea' : 'input')
  element.className = 'view text input'
  let given: string | undefined

  element.oninput = () => {
    emit(view, 'changetext', { text: element.value })
    const { scrollWidth: width, scrollHeight: height } = element
    emit(view, 'contentsizechange', { contentSize: { width, height } })
  }
  element.onfocus = () => emit(view, 'focus', { focus: true })
  element.onblur = () => {
    emit(view, 'blur', { focus: false })
    emit(view, 'endediting', { text: element.value })
  }
  element.onkeydown = ({ key }) => {
    // Leaving the field ends the editing of a single line, as `onblur` emits both events for that.
    // In a textarea, Enter starts a new line.
    if (key === 'Enter' && !view.props.multiline) element.blur()
  }
  element.addEventListener('selectionchange', () => {
    const { selectionStart: start, selectionEnd: end } = element
    emit(view, 'selectionchange', { selection: { start, end } })
  })

  return {
    element,
    draw({ style, placeholderTextColor, ...props }) {
      paint(element, {
        ...css(style, true),
        'caret-color': colour(props['caret-color']) ?? '',
        '--placeholder': colour(placeholderTextColor) ?? '',
      })
      element.placeholder = props.placeholder ?? ''
      element.readOnly = props.editable === false
      // The limit of an earlier draw would stay on the element, so it is taken off when there is
      // none or it is 0.
      if (props.maxLength) element.maxLength = props.maxLength
      else element.removeAttribute('maxlength')
      element.inputMode = INPUT_MODES[props.keyboardType] ?? 'text'
      if (element instanceof HTMLTextAreaElement) element.rows = props.numberOfLines
      else element.type = props.keyboardType === 'password' ? 'password' : 'text'
      // What the person has typed stays until the page gives another text.
      const next = props.text ?? props.defaultValue
      // If the page gave "a" and the person made it "ab", drawing "a" again keeps "ab". Going from
      // a text to none empties the field.
      if (next !== given) element.value = next ?? ''
      given = next
    },
    functions: {
      getValue: () => ({ text: element.value }),
      // `given` stays as it is, so a later draw with an unchanged text keeps the value set here.
      setValue: (text: string) => {
        element.value = text
      },
      clear: () => {
        element.value = ''
      },
      focusTextInput: () => element.focus(),
      blurTextInput: () => element.blur(),
      isFocused: () => ({ value: document.activeElement === element }),
    },
  }
}
