/*
 * Event objects that the dispatcher builds from a host report and hands to the listeners, with the
 * numbers of the phases. The fields start out neutral; the dispatcher then sets the phase and the
 * native data, and copies values such as `touches` or `offsetY` in beside them.
 */
import type { DravoElement } from './element'

export const EventPhase = { NONE: 0, CAPTURING_PHASE: 1, AT_TARGET: 2, BUBBLING_PHASE: 3 } as const

/** Beside the fields below an event carries what its native view reported, such as `offsetY` or `value`. */
export class DravoEvent {
  bubbles = true
  cancelable = true
  eventPhase = 0
  timeStamp = Date.now()
  target: DravoElement | null = null
  currentTarget: DravoElement | null = null
  originalTarget: DravoElement | null = null
  nativeParams: Record<string, any> = {}
  private isCanceled = false;
  [field: string]: any

  constructor(public type: string) {}

  get canceled() {
    return this.isCanceled
  }

  stopPropagation() {
    // Only marks the event. `emitEvent` doesn't look at the mark, so the other listeners of the
    // same view still run.
    this.bubbles = false
  }

  preventDefault() {
    if (this.cancelable) this.isCanceled = true
  }
}

export class DravoTouchEvent extends DravoEvent {}
export class DravoLayoutEvent extends DravoEvent {}
export class DravoLoadResourceEvent extends DravoEvent {}
export class DravoKeyboardEvent extends DravoEvent {}
export class ContentSizeEvent extends DravoEvent {}
export class FocusEvent extends DravoEvent {}
export class ViewPagerEvent extends DravoEvent {}
export class ExposureEvent extends DravoEvent {}
export class ListViewEvent extends DravoEvent {}

/**
 * Goes by the value and not by the class: an empty string counts, a number doesn't.
 */
export const eventIsKeyboardEvent = (event: DravoEvent) => typeof event.value === 'string'
