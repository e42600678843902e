/*
 * Builds the ground behind the header as one SVG from strings and exports its source. Later shapes
 * cover earlier ones, so the order of the parts matters.
 */
import { area, draw, line } from '@/ui/assets/draw'
import { box, circle } from '@/ui/assets/shapes'

/**
 * The darker disc, 1.4 lower, shows as the coin's edge. The sign is drawn in a square of 24 and
 * scaled by r / 12 to fill the coin: with r = 10 it starts at x - 10 and its stroke of 2 becomes
 * about 1.67.
 */
const coin = (x: number, y: number, r: number) =>
  area('#f2a93b', circle(x, y + 1.4, r)) +
  area('#ffcf6b', circle(x, y, r)) +
  `<g transform="translate(${x - r} ${y - r}) scale(${r / 12})" stroke-width="2">${line('#fff', 'M8.2 7l3.8 4.7l3.8-4.7M12 11.7v6M8.4 12.2h7.2M8.4 15.2h7.2')}</g>`

/** Goes on from the blue of the search bar. Its lower end lies under the page's white card. */
export const GROUND = draw(
  750,
  220,
  375,
  '<linearGradient id="a" x2="0" y2="1"><stop stop-color="#2470eb"/><stop offset="1" stop-color="#5598fb"/></linearGradient>' +
    '<linearGradient id="b" x2="1" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="#bcd7ff"/></linearGradient>' +
    area('url(#a)', 'M0 0h375v110h-375z') +
    area('#ffffff12', circle(306, 52, 78)) +
    area('#ffffff12', circle(306, 52, 50)) +
    area('#ffffff0d', circle(24, 108, 46)) +
    area(
      '#ffffff40',
      box(246, 46, 9, 26, 2.5) + box(259, 34, 9, 38, 2.5) + box(344, 40, 9, 32, 2.5),
    ) +
    area(
      'url(#b)',
      'M306 6l26 8.5v20c0 17-10.5 28.5-26 34.500c-15.500-6-26-17.500-26-34.500v-20z',
    ) +
    `<g stroke-width="4.500">${line('#2470eb', 'M295 36l8 8l15-16.500')}</g>` +
    coin(338, 62, 10) +
    coin(272, 66, 7),
).src
