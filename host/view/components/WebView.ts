/*
 * Shows a web address in an iframe and reports loadstart, load and loadend to scripts; drawing
 * again without a new address restyles the box but does not reload.
 */
import type { Component } from '../component'
import { box, paint } from '../paint'

export const WebView: Component = (view, { css, emit }) => {
  const element = box()
  const frame = element.appendChild(document.createElement('iframe'))
  let url = ''
  frame.onload = () => {
    // An empty frame can load a blank page, which must not be reported.
    if (!url) return
    emit(view, 'load', { url })
    emit(view, 'loadend', { url, success: true })
  }
  return {
    element,
    draw({ style, source }) {
      paint(element, css(style))
      if (!source?.uri || source.uri === url) return
      url = source.uri
      frame.src = url
      // A new view has its listeners only after it is drawn.
      queueMicrotask(() => emit(view, 'loadstart', { url }))
    },
  }
}
