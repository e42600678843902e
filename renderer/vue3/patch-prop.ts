import type { RendererOptions } from '@vue/runtime-core'
import type { DravoElement } from '../core/element'
import type { DravoNode } from '../core/node'
import { remember } from '../core/remember'
import { patchEvent } from './patch-event'
import { patchStyle } from './patch-style'

/** Named like events, but they tell a native view whom touches belong to. */
const NO_EVENTS = ['onInterceptTouchEvent', 'onInterceptPullUpEvent']

const isEvent = remember((key: string) => /^on[^a-z]/.test(key) && !NO_EVENTS.includes(key))

export const patchProp: RendererOptions<DravoNode, DravoElement>['patchProp'] = (
  element,
  key,
  previous,
  next,
  _namespace,
  instance,
) => {
  if (key === 'class') element.setClasses(next ?? '')
  else if (key === 'style') patchStyle(element, previous, next)
  else if (isEvent(key)) patchEvent(element, key, next, instance)
  else if (previous !== next) element.setAttribute(key, next)
}
