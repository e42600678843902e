/*
 * Builds three vector pictures once, when the module loads, and exports just the `src` of each.
 */
import { area, draw, line } from '@/ui/assets/draw'
import { box, circle } from '@/ui/assets/shapes'

/**
 * Later shapes paint over earlier ones, so the upright band stands last, to cross both the box (10
 * to 20.5) and its lid (6.5 to 11.5).
 */
export const GIFT = draw(
  44,
  44,
  22,
  line(
    '#ffb13d',
    'M11 6.5c-1-4.5-6-4.5-5-1.5c.5 1.3 2.5 1.5 5 1.5c2.5 0 4.5-.2 5-1.5c1-3-4-3-5 1.5',
  ) +
    area('#f4553f', box(3.5, 10, 15, 10.5)) +
    area('#ff7a55', box(2, 6.5, 18, 5, 1.5)) +
    area('#ffd28a', 'M9.5 6.5h3v14h-3z'),
).src

export const POINTS = draw(
  30,
  30,
  24,
  area('#ffb13d', circle(12, 12, 11)) +
    line('#ffe3ad', circle(12, 12, 8.3)) +
    area('#fff', 'M12 6.5l1.7 3.8l3.8 1.7l-3.8 1.7l-1.7 3.8l-1.7-3.8l-3.8-1.7l3.8-1.7z'),
).src

/** Translucent, so that it suits both day and night. */
export const TITLE_GROUND = draw(
  670,
  100,
  335,
  '<linearGradient id="a"><stop stop-color="#ff8a4c" stop-opacity=".18"/><stop offset="1" stop-color="#ff8a4c" stop-opacity=".04"/></linearGradient>' +
    area('url(#a)', 'M0 0h335v50h-335z') +
    area('#ff8a4c14', circle(300, 44, 32)) +
    area('#ff8a4c14', circle(258, 4, 17)),
).src
