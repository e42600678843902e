import { _setBeforeRenderToNative, type DravoElement } from '@/renderer'
import './atomic-rules'
import { switchTheme } from './night-colours'

/** Plain, not reactive: elements are drawn inside the renders of components. */
export const theme = { isNight: false }

const clamped = new WeakSet<DravoElement>()

/** Styles limit the lines of a text; native views take that as an attribute. */
function clampLines(element: DravoElement, style: Record<string, any>) {
  if (style.lineClamp) {
    element.setAttribute('numberOfLines', style.lineClamp, { notToNative: true })
    clamped.add(element)
    delete style.lineClamp
  } else if (clamped.delete(element)) {
    element.removeAttribute('numberOfLines')
  }
}

// Rules and elements keep the colours of the day. The night is laid over a finished style on its way
// to the host, so nothing has to be put back.
_setBeforeRenderToNative((element: DravoElement, style: Record<string, any>) => {
  clampLines(element, style)
  if (theme.isNight) switchTheme(style)
}, 1)
