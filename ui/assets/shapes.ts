// Shapes that both the icon font and the pictures draw, as path data on a grid of 24 by 24.

export const circle = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1 ${-2 * r} 0z`

/**
 * Goes clockwise from the end of the upper left corner. `box(4, 4, 16, 16, 3)` starts at `M7 4`,
 * and its straight sides are 16 - 6 = 10 long. Width and height must be at least `2 * r`: below
 * that `across` or `down` turns negative and the side runs backwards.
 */
export function box(x: number, y: number, width: number, height: number, r = 2) {
  const across = width - 2 * r
  const down = height - 2 * r
  const corner = (dx: number, dy: number) => `a${r} ${r} 0 0 1 ${dx} ${dy}`
  return (
    `M${x + r} ${y}h${across}${corner(r, r)}v${down}${corner(-r, r)}` +
    `h${-across}${corner(-r, -r)}v${-down}${corner(r, -r)}z`
  )
}

export const BELL = 'M6 17v-6a6 6 0 0 1 12 0v6l1.3 1.2h-14.6z'
export const CLAPPER = 'M10.2 21a2 2 0 0 0 3.6 0'
export const BIN =
  'M4 6.5h16M9 6.5v-2.7h6v2.7M6 6.5l.9 12.6a1.5 1.5 0 0 0 1.5 1.4h7.2a1.5 1.5 0 0 0 1.5-1.4l.9-12.6' +
  'M10 10.5v6M14 10.5v6'
export const EYE =
  'M2.5 12c2.3-4.3 5.6-6.5 9.5-6.5s7.2 2.2 9.5 6.5c-2.3 4.3-5.6 6.5-9.5 6.5s-7.2-2.2-9.5-6.5z' +
  circle(12, 12, 3)
export const CLOSED_EYE =
  'M3 9.5c2.3 3.2 5.3 4.8 9 4.8s6.7-1.6 9-4.8M12 14.3v3.2M7 13.2l-1.6 2.8M17 13.2l1.6 2.8'
/**
 * The handle starts about 7.35 from the centre, just outside the circle's radius of 7.
 */
export const LENS = circle(11, 11, 7) + 'M16.2 16.2l4.3 4.3'
export const PK = 'M4 18v-12h3.5a3.5 3.5 0 0 1 0 7h-3.5M14 6v12M20.5 6l-6.5 6.5M16.2 10.5l4.3 7.5'
export const SHARE =
  'M14 4h6v6M20 4l-8.5 8.5M19 14v4.5a1.5 1.5 0 0 1-1.5 1.5h-12a1.5 1.5 0 0 1-1.5-1.5v-12' +
  'a1.5 1.5 0 0 1 1.5-1.5h4.5'
export const TO_TOP = 'M5 4h14M12 20.3v-12M6.3 13.8l5.7-5.7l5.7 5.7'
