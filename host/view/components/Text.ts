import type { Component } from '../component'
import { box, paint } from '../paint'
import type { Css } from '../style'

function limitLines(lines: number): Css {
  if (!lines) return {}
  if (lines === 1) return { 'white-space': 'pre', overflow: 'hidden', 'text-overflow': 'ellipsis' }
  return { display: '-webkit-box', '-webkit-line-clamp': `${lines}`, overflow: 'hidden' }
}

/** Text views inside it are parts of its text, with a look of their own. */
export const Text: Component = (_view, { css }) => {
  const element = box('text')
  const own = element.appendChild(document.createTextNode(''))
  return {
    element,
    draw({ style, text, numberOfLines }) {
      paint(element, { ...css(style, true), ...limitLines(Number(numberOfLines)) })
      own.data = text ?? ''
    },
  }
}
