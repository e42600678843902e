import { area, draw, line } from '@/ui/assets/draw'
import { circle } from '@/ui/assets/shapes'

/** What `url(#fade)` paints: from top to bottom, or along `way`. */
const fade = (stops: string[], way = 'x2="0" y2="1"') =>
  `<linearGradient id="fade" ${way}>` +
  stops
    .map((colour, index) => `<stop offset="${index / (stops.length - 1)}" stop-color="${colour}"/>`)
    .join('') +
  '</linearGradient>'

/** A member's emblem, with the brand's letter cut out. */
export const drawLogo = (path: string, top: string, bottom: string) =>
  draw(
    40,
    40,
    24,
    fade([top, bottom]) +
      `<path fill="url(#fade)" fill-rule="evenodd" d="${path}M7.4 9h2.6l2 4.4l2-4.4h2.6l-3.6 7.6h-2z"/>`,
  ).src

export const drawPerson = (colour: string) =>
  draw(
    20,
    20,
    14,
    line(colour, circle(7, 4.2, 2.9) + 'M1.5 13c.5-2.6 2.6-3.8 5.5-3.8s5 1.2 5.5 3.8z'),
  ).src

export const DIAMOND_TITLE = draw(
  128,
  30,
  128,
  fade(['#f2f6ff', '#afbcff']) +
    '<text y="26" font-size="30" font-weight="700" font-family="sans-serif" textLength="128" fill="url(#fade)">钻石会员</text>',
).src

/** A glow from above, which has died away where the page begins. */
export const DIAMOND_SKY = draw(
  750,
  210,
  750,
  '<radialGradient id="glow"><stop stop-color="#1d4aa8" stop-opacity=".6"/><stop offset="1" stop-color="#1d4aa8" stop-opacity="0"/></radialGradient>' +
    '<ellipse cx="560" rx="420" ry="170" fill="url(#glow)"/>',
).src

/** A slanted beam. */
export const LIGHT = draw(
  112,
  108,
  112,
  fade(['#ffffff00', '#ffffff99', '#ffffff00'], 'x1=".15" y1=".3" x2=".85" y2=".7"') +
    area('url(#fade)', 'M0 0h112v108h-112z'),
).src
