import type { Axis, Draggable } from './scroller'

/** The place of a pointer on the screen, as touch events tell it. */
export interface Place {
  page_x: number
  page_y: number
}

/** What gestures need to know of the views. */
interface Touchable<View> {
  viewAt(target: EventTarget | null): View | undefined
  /** What follows drags at the view, innermost first. */
  draggables(view: View): Draggable[]
  placeOf(event: MouseEvent): Place
  /** Tells whether anyone listens. */
  emit(view: View, name: string, params: Place): boolean
}

interface Touch<View> {
  view: View
  /** Where the finger was last, when, and how fast it went along the axis of a drag. */
  place: Place
  time: number
  velocity: number
  /** What moved by itself when the finger came down. */
  stopped: Draggable[]
  /** What follows the finger, once it has moved far enough. */
  follower?: Draggable
  /** Whether letting go still counts as a click. */
  clicks: boolean
  longPress: ReturnType<typeof setTimeout>
}

const SLOP = 8
const LONG_PRESS = 500
/** A finger that rests this long before it lifts throws nothing. */
const HELD = 60

/** Turns a pointer, finger or mouse alike, into the touches, clicks and drags of native views. */
export function listenToGestures<View>(surface: HTMLElement, touchable: Touchable<View>) {
  const { viewAt, draggables, placeOf, emit } = touchable
  let touch: Touch<View> | undefined

  const along = (view: View, axis: Axis, delta: number) => {
    const candidates = draggables(view).filter((one) => one.axis === axis && one.enabled())
    return candidates.find((one) => one.uncovers(delta)) ?? candidates[0]
  }

  function down(event: PointerEvent) {
    const view = viewAt(event.target)
    if (!view || touch || event.button !== 0) return
    const place = placeOf(event)
    // A finger that stops what still moves does nothing else.
    const stopped = draggables(view).filter((one) => one.halt())
    const longPress = setTimeout(() => {
      if (touch?.clicks) touch.clicks = !emit(view, 'longclick', place)
    }, LONG_PRESS)
    const clicks = !stopped.length
    touch = { view, place, time: event.timeStamp, velocity: 0, stopped, clicks, longPress }
    // A finger may leave the screen before it lifts.
    surface.setPointerCapture(event.pointerId)
    emit(view, 'touchstart', place)
    emit(view, 'pressin', place)
  }

  function move(event: PointerEvent) {
    if (!touch || !event.isPrimary) return
    const place = placeOf(event)
    const dx = place.page_x - touch.place.page_x
    const dy = place.page_y - touch.place.page_y
    if (touch.follower) {
      const delta = touch.follower.axis === 'x' ? dx : dy
      const speed = delta / Math.max(event.timeStamp - touch.time, 1)
      touch.velocity = 0.3 * touch.velocity + 0.7 * speed
      Object.assign(touch, { place, time: event.timeStamp })
      return touch.follower.drag(delta)
    }
    emit(touch.view, 'touchmove', place)
    if (Math.hypot(dx, dy) > SLOP) beginDrag(touch, place, dx, dy)
  }

  function beginDrag(from: Touch<View>, place: Place, dx: number, dy: number) {
    const axis = Math.abs(dx) > Math.abs(dy) ? 'x' : 'y'
    const delta = axis === 'x' ? dx : dy
    from.clicks = false
    from.follower = along(from.view, axis, delta)
    if (!from.follower) return
    emit(from.view, 'touchcancel', place)
    emit(from.view, 'pressout', place)
    from.place = place
    from.follower.begin()
    from.follower.drag(delta - Math.sign(delta) * SLOP)
  }

  function up(event: PointerEvent) {
    if (!touch || !event.isPrimary) return
    const { view, stopped, follower, clicks, velocity, time, longPress } = touch
    const place = placeOf(event)
    clearTimeout(longPress)
    touch = undefined
    for (const one of stopped) if (one !== follower) one.release()
    if (follower) return follower.end(event.timeStamp - time > HELD ? 0 : velocity)
    const cancelled = event.type === 'pointercancel'
    emit(view, cancelled ? 'touchcancel' : 'touchend', place)
    emit(view, 'pressout', place)
    if (clicks && !cancelled) emit(view, 'click', place)
  }

  function wheel(event: WheelEvent) {
    const view = viewAt(event.target)
    if (!view) return
    event.preventDefault()
    const axis = Math.abs(event.deltaX) > Math.abs(event.deltaY) ? 'x' : 'y'
    const delta = axis === 'x' ? event.deltaX : event.deltaY
    along(view, axis, -delta)?.roll(delta)
  }

  surface.addEventListener('pointerdown', down)
  surface.addEventListener('pointermove', move)
  surface.addEventListener('pointerup', up)
  surface.addEventListener('pointercancel', up)
  surface.addEventListener('wheel', wheel, { passive: false })
}
