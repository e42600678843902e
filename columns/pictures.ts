import { area, draw, line, PALE } from '@/ui/assets/draw'
import { circle } from '@/ui/assets/shapes'

const STAR = 'M12 2l3.1 6.5l7.1 1l-5.2 5l1.3 7.1l-6.3-3.4l-6.3 3.4l1.3-7.1l-5.2-5l7.1-1z'

const small = (markup: string) => draw(24, 24, 24, markup).src

/** A white sign on a coloured disc. */
const badge = (colour: string, sign: string) =>
  small(`${area(colour, circle(12, 12, 11))}<g stroke-width="2.4">${line('#fff', sign)}</g>`)

export const STARS = { lit: small(area('#ffa726', STAR)), unlit: small(area(`${PALE}55`, STAR)) }

export const SALE_ICONS = {
  'i-begin': badge('#2470eb', 'M12 6.5v6l4 2.3'),
  'i-subscribe-1': badge('#f86e21', 'M7 12.3l3.5 3.4l6.5-7'),
  'i-end': badge(PALE, 'M7 12h10'),
}

/** The stroke of a marker under a caps label. */
export const CAPS_GROUND = draw(
  136,
  48,
  68,
  area('#ff8a4c55', 'M3 15.5c18-1.6 42-2 64-1.2l-2.2 6.7c-21-.7-44-.4-63.8 1z'),
).src

const pointer = (path: string) => draw(28, 14, 28, area('#2470eb', path)).src

/** The tip of the guide's bubble. */
export const POINTERS = { up: pointer('M0 14l14-14l14 14z'), down: pointer('M0 0l14 14l14-14z') }
