// This host names one view and leaves the rest to the script.
import type { DravoElement } from '../../core/element'
import { EventPhase } from '../../core/event'
import { receiveComponentEvent } from '../../core/event-dispatcher'
import type { DravoNode } from '../../core/node'
import { findNodeById } from '../../core/node-map'

/** Events of a finger. A "layout" that climbed would give every listener its children's sizes. */
const CLIMBING = /^on(Touch\w+|(Long)?Click|Press(In|Out))$/i

/** Several for "touchstart" and "touchStart". */
const namesHeard = (element: DravoElement, nativeName: string) =>
  Object.keys(element.getEventListenerList()).filter(
    (name) => element.getNativeEventName(name) === nativeName,
  )

/**
 * Brings a host event to its target and, for names that climb, to the parents after it. "onClick"
 * goes on up until a listener stops it, while "onLayout" ends at the target. An unknown id or an
 * unmounted view ends the walk.
 */
function deliver(id: number, nativeName: string, params?: Record<string, any>) {
  let climbs = CLIMBING.test(nativeName)
  // Takes effect when the loop moves on, so the remaining names on the same element are still
  // served.
  const stopPropagation = () => void (climbs = false)
  const target = findNodeById(id)
  let node: DravoNode | null | undefined = target
  for (; node?.isElement() && node.isMounted; node = climbs ? node.parentNode : null) {
    const eventPhase = node === target ? EventPhase.AT_TARGET : EventPhase.BUBBLING_PHASE
    // The `id` stays that of the target, while `currentId` changes with each step up.
    const event = { id, currentId: node.nodeId, params, eventPhase, stopPropagation }
    for (const originalName of namesHeard(node, nativeName)) {
      receiveComponentEvent({ ...event, nativeName, originalName }, event)
    }
  }
}

export function receiveNativeGesture(gesture?: { id: number; name: string }) {
  if (!gesture) return
  // Whatever the host sends besides id and name becomes the event's params.
  const { id, name, ...params } = gesture
  deliver(id, name, params)
}

export function receiveUIComponentEvent(args: unknown) {
  // Anything but a list leaves all three undefined, and the check below then drops it.
  const [id, name, params] = Array.isArray(args) ? args : []
  if (typeof id === 'number' && typeof name === 'string') deliver(id, name, params)
}
