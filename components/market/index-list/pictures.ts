/*
 * Draws the medals for the first three places of a ranked list and the arrows beside a rate. The
 * pictures are made once, when the module loads, and are used by their addresses. A row finds its
 * medal by its place, from 0, and its arrow by the direction of its rate.
 */
import { area, draw, line } from '@/ui/assets/draw'
import { circle } from '@/ui/assets/shapes'
import { FALL, RISE } from '@/ui/theme/palette'

/** A disc with a lighter rim, and its place written in strokes. */
const medal = (light: string, deep: string, rim: string, digit: string) =>
  draw(
    56,
    56,
    28,
    `<linearGradient id="a" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/></linearGradient>` +
      area(rim, circle(14, 14, 14)) +
      area('url(#a)', circle(14, 14, 11.5)) +
      `<g stroke-width="2.2">${line('#fff', digit)}</g>`,
  ).src

/** By place, from 0. */
export const rankMedalImages = [
  medal('#fcc84a', '#ee9612', '#ffe3a1', 'M11.4 10.8l3.3-2v10.4'),
  medal('#b9c4d6', '#8493ad', '#dde4ef', 'M10.8 11.7a3.2 3 0 1 1 5.6 1.9l-5.5 5.4h6.5'),
  medal('#e9ad82', '#c27645', '#f6d6bf', 'M11 9h5.7l-3.3 3.9a3.3 3.2 0 1 1-2.7 4.7'),
]

/**
 * The outline has the colour of the fill, which makes the arrow a little bolder and rounds off
 * nothing else.
 */
const arrow = (colour: string, path: string) =>
  draw(32, 32, 16, `<path fill="${colour}" stroke="${colour}" stroke-width="1" d="${path}"/>`).src

/**
 * The keys are the values of `realTimeIcon`; a flat rate has none and so gets no arrow. The lower
 * path mirrors the upper one about the middle, y = 8: 2.5 becomes 13.5.
 */
export const rateArrowImages = {
  up: arrow(RISE, 'M8 2.5l4.3 5.3h-2.8v5.7h-3v-5.7h-2.8z'),
  down: arrow(FALL, 'M8 13.5l4.3-5.3h-2.8v-5.7h-3v5.7h-2.8z'),
}
