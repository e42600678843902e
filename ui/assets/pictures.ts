import { area, draw, icon, line, PALE, SLATE, type Picture } from './draw'
import { box, circle } from './shapes'

/** What stands in place of an empty list: an object over its shadow. */
const scene = (object: string) =>
  draw(
    208,
    168,
    104,
    `<ellipse cx="52" cy="76" rx="28" ry="3" fill="${PALE}" fill-opacity=".2"/>${object}`,
  )

const solid = (path: string) =>
  `<path fill="${PALE}" fill-opacity=".22" stroke="${PALE}" d="${path}"/>`

const SHEET = solid(box(32, 12, 40, 54, 4)) + line(PALE, 'M40 26h16M40 35h24M40 44h24M40 53h12')

const BUBBLE = '<path fill="#fff" stroke="#0000001a" stroke-width=".5" d="'

/** A box with a ribbon, in colours. */
const GIFT = draw(
  48,
  48,
  24,
  area('#ed5454', 'M4.5 12h15v7.5a1.5 1.5 0 0 1-1.5 1.5h-12a1.5 1.5 0 0 1-1.5-1.5z') +
    area('#f47c6c', box(3, 7.5, 18, 4.5, 1)) +
    area('#ffd28a', 'M10.8 7.5h2.4v13.5h-2.4z') +
    line(
      '#f5b54a',
      'M12 7.3c-1.5-3.8-5.5-4.6-5.5-2.3c0 1.7 2.5 2.3 5.5 2.3c3 0 5.5-.6 5.5-2.3c0-2.3-4-1.5-5.5 2.3z',
    ),
)

const sign = (path: string) => line('#fff', circle(12, 12, 9.5) + path)

/** What `u-icon` shows in place of a glyph. */
export const ICON_IMAGES: Record<string, Picture | undefined> = {
  gift: GIFT,
  'feedback-success': draw(72, 72, 24, sign('M7.8 12.3l2.9 2.8l5.5-6')),
  'feedback-warning': draw(72, 72, 24, sign('M12 7v6M12 16.5v.1')),
  close: icon(48, PALE, 'M6 6l12 12M18 6l-12 12'),
  'arrow-right': icon(32, PALE, 'M9 5l7 7l-7 7'),
  yes: icon(48, '#2470eb', 'M4.5 12.5l5 5l10-11'),
}

/** The other pictures of the kit. */
export const PICTURES = {
  gift: GIFT,
  /** For an image that doesn't load. */
  'no-image': draw(
    96,
    96,
    48,
    `<g opacity=".45">${line(PALE, box(12, 14, 24, 20, 2.5) + circle(18.5, 20.5, 1.8) + 'M12.5 31l6.5-5.5l4.5 3.8l5.5-5.8l6.5 6')}</g>`,
  ),

  'no-product': scene(SHEET),
  'no-search': scene(
    SHEET + `<g stroke-width="3">${line(SLATE, circle(66, 52, 9) + 'M73 59l6.5 6.5')}</g>`,
  ),
  'no-focus': scene(
    solid(
      'M52 12l8.2 16.8l18.5 2.6l-13.4 13l3.2 18.4l-16.5-8.7l-16.5 8.7l3.2-18.4l-13.4-13l18.5-2.6z',
    ),
  ),
  'no-coupon': scene(
    solid('M22 24h60v11a7 7 0 0 0 0 14v11h-60v-11a7 7 0 0 0 0-14z') +
      line(PALE, 'M64 30v3M64 37v3M64 44v3M64 51v3M31 36h22M31 45h14'),
  ),

  /** Behind the label of a rising and of a falling chart, and the rule of each step. */
  'rise-label': draw(
    126,
    92,
    63,
    BUBBLE +
      'M6 1h51a5 5 0 0 1 5 5v28a5 5 0 0 1-5 5h-21l-4.5 5l-4.5-5h-21a5 5 0 0 1-5-5v-28a5 5 0 0 1 5-5z"/>',
  ),
  'fall-label': draw(
    126,
    92,
    63,
    BUBBLE +
      'M6 45h51a5 5 0 0 0 5-5v-28a5 5 0 0 0-5-5h-21l-4.5-5l-4.5 5h-21a5 5 0 0 0-5 5v28a5 5 0 0 0 5 5z"/>',
  ),
  rule: draw(
    614,
    4,
    307,
    `<path d="M0 1h307" stroke="${PALE}" stroke-opacity=".5" stroke-dasharray="3 3" stroke-linecap="butt"/>`,
  ),
} satisfies Record<string, Picture>
