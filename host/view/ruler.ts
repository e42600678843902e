/*
 * Converts browser rectangles and pointer positions into the surface's own pixels, relative to its
 * top left corner.
 */
import type { Place } from './gestures'

export type Ruler = ReturnType<typeof createRuler>

const round = (value: number) => Math.round(value * 100) / 100

/** Measures on the screen in the page's own pixels, however large the phone is shown. */
export function createRuler(surface: HTMLElement) {
  function fromSurface(left: number, top: number) {
    const origin = surface.getBoundingClientRect()
    // `offsetWidth` ignores transforms. A surface 400 wide but shown at 200 gives 0.5, so a point
    // 50 from its left edge is at x 100.
    const scale = origin.width / surface.offsetWidth
    return { x: round((left - origin.left) / scale), y: round((top - origin.top) / scale), scale }
  }

  return {
    frameOf(element: Element) {
      const { left, top, width, height } = element.getBoundingClientRect()
      const { x, y, scale } = fromSurface(left, top)
      return { x, y, width: round(width / scale), height: round(height / scale) }
    },
    placeOf({ clientX, clientY }: MouseEvent): Place {
      const { x, y } = fromSurface(clientX, clientY)
      return { page_x: x, page_y: y }
    },
  }
}
