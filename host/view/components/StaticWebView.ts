import type { Component } from '../component'
import { box, paint } from '../paint'

const TOUCHES = { pointerdown: 'touchstart', pointerup: 'touchend', pointerout: 'touchcancel' }

/** Pages made for phones listen for touches only. */
function touchWithMouse(page: Window) {
  for (const [pointer, touch] of Object.entries(TOUCHES)) {
    page.addEventListener(pointer, (event) => {
      if ((event as PointerEvent).pointerType === 'touch') return
      event.target?.dispatchEvent(new Event(touch, { bubbles: true }))
    })
  }
}

/** Shows a text of HTML. What that page posts to `staticHandler` is the event "complete". */
export const StaticWebView: Component = (view, { css, emit, platform }) => {
  const element = box()
  const frame = element.appendChild(document.createElement('iframe'))
  let html = ''

  function connect(page: Window) {
    const channel = {
      staticHandler: { postMessage: (data: string) => void emit(view, 'complete', { data }) },
    }
    Object.assign(page, platform === 'ios' ? { webkit: { messageHandlers: channel } } : channel)
    touchWithMouse(page)
  }
  Object.assign(frame, { connect })

  return {
    element,
    draw({ style, htmlStr = '' }) {
      paint(element, css(style))
      if (htmlStr === html) return
      html = htmlStr
      // The channel is there before the page's first script runs.
      frame.srcdoc = `<script>frameElement.connect(window)</script>${html}`
    },
  }
}
