import type { DravoElement } from './element'
import { EventBus } from './event-bus'
import { DravoEvent, DravoLayoutEvent, EventPhase } from './event'
import { TOUCHES, takeTouches } from './elements/event-data'
import { findNodeById } from './node-map'

interface NativeComponentEvent {
  /** The view the event started at, and the one whose listener runs. */
  id: number
  currentId: number
  nativeName: string
  /** The name that page code listened to. */
  originalName: string
  params?: Record<string, any>
  eventPhase: number
}

/** An event of the app as a whole, such as "onShow" or "hardwareBackPress". */
function receiveNativeEvent(args: unknown) {
  if (Array.isArray(args) && args.length >= 2) EventBus.$emit(args[0], args[1])
}

/** The host calls this for each view on the event's path, until it is stopped. */
export function receiveComponentEvent(native?: NativeComponentEvent, hostEvent?: HostEvent) {
  if (!native || !hostEvent) return
  const { eventPhase } = native
  if (eventPhase !== EventPhase.AT_TARGET && eventPhase !== EventPhase.BUBBLING_PHASE) return
  const element = findNodeById(native.currentId)
  const target = findNodeById(native.id)
  if (!element || !target) return
  try {
    element.dispatchEvent(createEvent(native, target), target, hostEvent)
  } catch (error) {
    console.error('receiveComponentEvent error', error)
  }
}

function createEvent(native: NativeComponentEvent, target: DravoElement) {
  const { nativeName, originalName, eventPhase } = native
  const params = native.params ?? {}
  const isLayout = nativeName === 'onLayout'
  const event = new (isLayout ? DravoLayoutEvent : DravoEvent)(originalName)
  event.eventPhase = eventPhase
  event.nativeParams = params
  if (isLayout) {
    const { x, y, width, height } = params.layout
    Object.assign(event, { top: y, left: x, bottom: y + height, right: x + width, width, height })
  } else {
    target.component?.processEventData?.({ __evt: nativeName, handler: event }, params)
    if (TOUCHES.includes(nativeName)) Object.assign(event, takeTouches(params))
  }
  return event
}

export const EventDispatcher = { receiveNativeEvent, receiveComponentEvent }

const { __GLOBAL__: hostGlobal } = globalThis as { __GLOBAL__?: typeof __GLOBAL__ }
if (hostGlobal) (hostGlobal.jsModuleList ??= {}).EventDispatcher = EventDispatcher
