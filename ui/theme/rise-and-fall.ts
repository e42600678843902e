// Rises and falls where the classes "f-red" and "f-green" can't colour them: in inline styles,
// pictures and charts. All of it is made of the palette's red and green, and changes with them.
import { TEXT, type Shade } from './palette'

/** The colour over a gray `ground`, of which it covers a `share`, and `more` red, green and blue. */
/* @__NO_SIDE_EFFECTS__ */
function blend([day]: Shade, more = [0, 0, 0], share = 1, ground = 255) {
  const channels = [16, 8, 0].map((shift, index) => {
    const value = ground + share * (((day >>> shift) & 255) - ground) + more[index]
    return Math.round(Math.min(value, 255)).toString(16).padStart(2, '0')
  })
  return `#${channels.join('').toUpperCase()}`
}

const { green, red } = TEXT

/** With an opacity they are pale grounds, as in `${RISE}1a`. */
export const RISE = blend(red)
export const FALL = blend(green)

export const BRIGHT_RISE = blend(red, [13, 23, 21])
export const PALE_RISE = blend(red, [0, 0, -2], 0.117)

/** Bars of a chart, and what fills the space between them and its edge by day and at night. */
export const CHART = {
  rise: {
    bar: blend(red, [4, 30, 28]),
    base: [blend(red, [0, 1, 0], 0.08), blend(red, [1, 3, 3], 0.1, 23)],
  },
  fall: {
    bar: FALL,
    base: [blend(green, undefined, 0.105), blend(green, undefined, 0.1, 23)],
  },
}
