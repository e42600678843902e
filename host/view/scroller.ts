import { easing } from './easing'

export type Axis = 'x' | 'y'

/** What follows a finger: gestures give it the drags along its axis. */
export interface Draggable {
  axis: Axis
  enabled(): boolean
  /** Whether a finger that moves by `delta` would uncover anything. */
  uncovers(delta: number): boolean
  begin(): void
  drag(delta: number): void
  /** `velocity` of the finger, in pixels a millisecond. */
  end(velocity: number): void
  /** Stops on the spot what still moves by itself, and tells whether anything did. */
  halt(): boolean
  /** Lets go of what was stopped: it comes to rest without having been dragged. */
  release(): void
  /** Follows a mouse wheel. */
  roll(delta: number): void
}

interface ScrollerOptions {
  axis: Axis
  enabled(): boolean
  /** Whether the content gives way beyond its ends and springs back. */
  bounces(): boolean
  /** Whether there is something to pull out before the start, or after the end. */
  hides?(end: 'start' | 'end'): boolean
  onScroll?(offset: number): void
  onDrag?(phase: 'begin' | 'end'): void
  /** Movement that a drag left behind; never that of `scrollTo`. */
  onMomentum?(phase: 'begin' | 'end'): void
  /** Whatever moved the content by itself has run out. */
  onRest?(): void
  /** Where a released drag comes to rest; by itself it runs out. */
  restAt?(velocity: number): number
}

export type Scroller = ReturnType<typeof createScroller>

const SLOWEST = 0.02
const SPRING_BACK = 300
const glide = easing('ease-out')

/**
 * Moves `content` inside `viewport` along one axis. Between the ends that is the browser's own
 * scroll offset, so that rows can stick; beyond them the content is shifted.
 */
export function createScroller(
  viewport: HTMLElement,
  content: HTMLElement,
  options: ScrollerOptions,
) {
  const vertical = options.axis === 'y'
  const scrollOffset = vertical ? 'scrollTop' : 'scrollLeft'
  let offset = 0
  /** The browser's scroll offset as it was last set here. */
  let shown = 0
  let frame = 0
  /** How far the content rests beyond its ends, because a header or footer stands open there. */
  const open = { start: 0, end: 0 }

  const last = () =>
    vertical
      ? Math.max(content.offsetHeight - viewport.clientHeight, 0)
      : Math.max(content.offsetWidth - viewport.clientWidth, 0)
  const within = (value: number, start: number, end: number) =>
    Math.min(Math.max(value, start), end)
  const rest = (value: number) => within(value, -open.start, last() + open.end)

  /** Whether the content can be moved there, if only to spring back. */
  const gives = (to: number) =>
    options.bounces() || to === rest(to) || options.hides?.(to < 0 ? 'start' : 'end')

  function moveTo(next: number) {
    if (next === offset) return
    offset = next
    shown = within(next, 0, last())
    const shift = shown - next
    viewport[scrollOffset] = shown
    content.style.translate = shift ? (vertical ? `0 ${shift}px` : `${shift}px`) : ''
    options.onScroll?.(offset)
  }

  /** Calls `step` with the milliseconds since the last frame until it answers false. */
  function animate(step: (ms: number) => boolean, done: () => void) {
    let before = performance.now()
    const tick = (now: number) => {
      frame = requestAnimationFrame(tick)
      const goesOn = step(within(now - before, 0, 50))
      before = now
      if (goesOn) return
      halt()
      done()
    }
    frame = requestAnimationFrame(tick)
  }

  function halt() {
    const moving = frame > 0
    cancelAnimationFrame(frame)
    frame = 0
    return moving
  }

  function scrollTo(target: number, duration = 0, done = () => {}) {
    halt()
    const start = offset
    const goal = rest(target)
    let elapsed = 0
    const step = (ms: number) => {
      elapsed += ms
      const goesOn = elapsed < duration && start !== goal
      moveTo(goesOn ? start + (goal - start) * glide(elapsed / duration) : goal)
      return goesOn
    }
    const arrive = () => {
      done()
      options.onRest?.()
    }
    if (step(0)) animate(step, arrive)
    else arrive()
  }

  /** Lets the content run out, beyond an end only briefly, and brings it back from there. */
  function coast(velocity: number, done: () => void) {
    const step = (ms: number) => {
      const next = offset + velocity * ms
      velocity *= (next === rest(next) ? 0.998 : 0.97) ** ms
      moveTo(gives(next) ? next : rest(next))
      return Math.abs(velocity) > SLOWEST && Boolean(gives(next))
    }
    animate(step, () => scrollTo(offset, SPRING_BACK, done))
  }

  const follower: Draggable = {
    axis: options.axis,
    enabled: options.enabled,
    uncovers: (delta) =>
      options.hides?.(delta > 0 ? 'start' : 'end') || rest(offset - Math.sign(delta)) !== offset,
    begin() {
      halt()
      options.onDrag?.('begin')
    },
    drag(delta) {
      const next = offset - delta
      // Beyond an end the content follows at half the finger's pace.
      if (next !== rest(next) && gives(next)) moveTo(offset - delta / 2)
      else moveTo(rest(next))
    },
    end(velocity) {
      options.onDrag?.('end')
      if (offset === rest(offset) && Math.abs(velocity) < SLOWEST && !options.restAt) return
      options.onMomentum?.('begin')
      const done = () => options.onMomentum?.('end')
      if (options.restAt) scrollTo(options.restAt(-velocity), SPRING_BACK, done)
      else coast(-velocity, done)
    },
    halt,
    release: () => scrollTo(options.restAt?.(0) ?? offset, SPRING_BACK),
    roll(delta) {
      // What rests only in certain places would be left between them.
      if (options.restAt) return
      halt()
      moveTo(rest(offset + delta))
    },
  }

  // The browser scrolls by itself too: to a focused input, or back when the content shrinks.
  viewport.addEventListener('scroll', () => {
    const now = viewport[scrollOffset]
    if (Math.abs(now - shown) > 1) moveTo(now)
  })

  return {
    follower,
    scrollTo,
    open,
    get offset() {
      return offset
    },
    get last() {
      return last()
    },
  }
}
