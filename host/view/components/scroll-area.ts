/*
 * Builds a clipped viewport around a content box and lets a scroller move the content along one
 * axis. Gestures drive the returned `follower`, and scripts call `scrollToWithOptions`; both end
 * in the scroller, whose callbacks come back here to be turned into events, a fading indicator and
 * the caller's own hooks. Props are read from the view on each use, except `horizontal`, which is
 * read once at creation.
 */
import type { NativeView } from '../../tree'
import type { Drawn, ViewHost } from '../component'
import { box, paint } from '../paint'
import { createScroller, type Scroller } from '../scroller'
import type { Css } from '../style'

type ScrollAreaOptions = Partial<Parameters<typeof createScroller>[2]> & {
  /** What its scroll events tell beside the position. */
  describe?(): object
}

/** What a scrolling view's style says about its content rather than about its own box. */
const FOR_CONTENT = /^(flex-(direction|wrap)|align-(items|content)|justify-content|padding)/

/** The common ground of all views that scroll. */
export function createScrollArea(
  view: NativeView,
  { css, emit }: ViewHost,
  options: ScrollAreaOptions = {},
): Drawn & { content: HTMLElement; scroller: Scroller } {
  const axis = options.axis ?? (view.props.horizontal ? 'x' : 'y')
  const element = box(`scroll ${axis}`)
  const content = element.appendChild(box())
  const indicator = element.appendChild(document.createElement('i'))

  const position = () => ({
    contentOffset: axis === 'x' ? { x: scroller.offset, y: 0 } : { x: 0, y: scroller.offset },
    contentSize: { width: content.offsetWidth, height: content.offsetHeight },
    ...options.describe?.(),
  })

  let waiting: ReturnType<typeof setTimeout> | undefined
  let reported = 0
  /** At most once in `scrollEventThrottle` ms, and always for the last position. */
  function report() {
    if (waiting) return
    // With the default of 30 ms, a report at 1000 and a scroll at 1012 leave 18 ms to wait. The
    // position is read when the timer fires, so scrolls in between are included.
    const pause = reported + (view.props.scrollEventThrottle ?? 30) - performance.now()
    waiting = setTimeout(
      () => {
        waiting = undefined
        reported = performance.now()
        emit(view, 'scroll', position())
      },
      Math.max(pause, 0),
    )
  }

  const scroller = createScroller(element, content, {
    axis,
    enabled: () => view.props.scrollEnabled !== false,
    bounces: () => view.props.bounces !== false,
    ...options,
    // These handlers stand after the spread so that they win over the caller's, which they call
    // themselves.
    onScroll(offset) {
      options.onScroll?.(offset)
      showIndicator()
      report()
    },
    onDrag(phase) {
      emit(view, phase === 'begin' ? 'scrollbegindrag' : 'scrollenddrag', position())
      options.onDrag?.(phase)
    },
    onMomentum(phase) {
      emit(view, `momentumscroll${phase}`, position())
      options.onMomentum?.(phase)
    },
  })

  function showIndicator() {
    const { showScrollIndicator, showsVerticalScrollIndicator, showsHorizontalScrollIndicator } =
      view.props
    const wanted = axis === 'x' ? showsHorizontalScrollIndicator : showsVerticalScrollIndicator
    if (showScrollIndicator === false || wanted === false || !scroller.last) return
    const size = axis === 'x' ? element.clientWidth : element.clientHeight
    const share = size / (size + scroller.last)
    const inside = Math.min(Math.max(scroller.offset, 0), scroller.last)
    // The indicator scrolls along with the content, so the offset is added back. With a size of
    // 400 and `last` at 1200, the share is 0.25 and the length 100; at the end it starts at 1500,
    // which is 300 into the viewport.
    const start = `${inside + inside * share}px`
    indicator.style.setProperty('--length', `${size * share}px`)
    indicator.style.translate = axis === 'x' ? start : `0 ${start}`
    indicator.getAnimations().forEach((one) => one.cancel())
    indicator.animate({ opacity: [1, 1, 0] }, 900)
  }

  return {
    element,
    content,
    scroller,
    follower: scroller.follower,
    draw({ style }) {
      const inner: Css = {}
      const outer: Css = {}
      // Children live in the content box, so only there can these properties arrange them. Padding
      // there also counts towards the scrollable length.
      for (const [property, value] of Object.entries(css(style))) {
        if (FOR_CONTENT.test(property)) inner[property] = value
        else outer[property] = value
      }
      // As in the app, one that flexes in a scroll view gets the room that is left, not what it holds.
      if (style.flex > 0 && axis === 'y' && view.parent?.name === 'ScrollView')
        outer.contain = 'size'
      paint(content, inner)
      paint(element, { ...outer, overflow: 'hidden' })
    },
    functions: {
      // A missing coordinate counts as 0, and the one across the axis is ignored.
      scrollToWithOptions: ({ x = 0, y = 0, duration = 0 }) =>
        scroller.scrollTo(axis === 'x' ? x : y, duration),
    },
  }
}
