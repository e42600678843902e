// The built-in icons of the product categories: a shape in colour, with a white mark on it.
import { area, draw, line } from '@/ui/assets/draw'
import { box, circle } from '@/ui/assets/shapes'

/**
 * Colours shared by the icons below; a change here recolours each icon that uses the name.
 */
const BLUE = '#3d82f2'
const PALE_BLUE = '#9cc1fb'
const ORANGE = '#ff8a3d'
const GOLD = '#f5b03e'
const RED = '#f2645f'

/**
 * Shapes are laid out on a square of 28 units, half the 56 given as size, so its centre is at 14,
 * 14.
 */
const icon = (markup: string) => draw(56, 56, 28, `<g stroke-width="1.8">${markup}</g>`).src
/**
 * SVG paints in the order of the markup: `behind` comes first and is partly covered by the shape,
 * and the white mark comes last. In another order the mark would vanish under the shape.
 */
const marked = (colour: string, shape: string, mark: string, behind = '') =>
  icon(behind + area(colour, shape) + line('#fff', mark))

/**
 * The disc reaches from 14 - 12 = 2 to 26 and the tile from 2.5 to 25.5, which leaves a margin
 * inside the 28 units.
 */
const DISC = circle(14, 14, 12)
const TILE = box(2.5, 2.5, 23, 23, 6)
const SHIELD = 'M14 2l10.5 3.5v8c0 6-4.3 10.3-10.5 12.5c-6.2-2.2-10.5-6.5-10.5-12.5v-8z'
/**
 * Runs from 10 to 18 across and from 8.5 to 20 down, around the middle, so it fits the disc and
 * the shield alike.
 */
const YUAN = 'M10.5 8.5l3.5 4.5l3.5-4.5M14 13v7M10 13.5h8M10 17h8'

/**
 * The type admits undefined, so callers must handle a name that has no icon.
 */
export const ICONS: Record<string, string | undefined> = {
  'icon-halvek': marked(ORANGE, DISC, YUAN),
  'icon-huobi': marked(BLUE, DISC, YUAN),
  'icon-wenjianlicai': marked(BLUE, SHIELD, 'M9.5 13.7l3.3 3.3l6-6.5'),
  'icon-baoxian': marked(ORANGE, SHIELD, 'M14 9.5v8M10 13.5h8'),
  'icon-chuxubaoxian': marked(GOLD, SHIELD, YUAN),
  'icon-jinjielicai': marked(RED, TILE, 'M7.5 18l4.5-5l3 3l5.5-6M17 9.8h3.7v3.7'),
  'icon-gupiao': marked(BLUE, TILE, 'M9 15v5M14 11.5v8.5M19 8v12'),
  'icon-zhaiji': marked(BLUE, box(4.5, 2.5, 19, 23, 4), 'M9.5 9.5h9M9.5 14h9M9.5 18.5h5'),
  'icon-yinhangcundan': marked(BLUE, 'M14 2.5l11.5 7v15.5h-23v-15.5z', 'M9 13v8M14 13v8M19 13v8'),
  'icon-huangjin': marked(
    GOLD,
    'M6.5 13h15a2 2 0 0 1 1.9 1.4l2.3 7.5a2 2 0 0 1-1.9 2.6h-19.6a2 2 0 0 1-1.9-2.6l2.3-7.5a2 2 0 0 1 1.9-1.4z',
    'M9 17l-1 3.5',
    area('#fad28c', 'M10.5 4h7a2 2 0 0 1 1.9 1.4l1.9 6.1h-14.6l1.9-6.1a2 2 0 0 1 1.9-1.4z'),
  ),
  'icon-gongzilicai': marked(
    BLUE,
    box(2.5, 8, 23, 17, 4),
    'M17.5 16.5h4',
    area(PALE_BLUE, box(5.5, 3.5, 17, 9, 2.5)),
  ),
  'icon-zixuan': icon(
    `<path fill="${ORANGE}" stroke="${ORANGE}" stroke-width="3" d="M14 4l3.2 6.6l7.2 1l-5.2 5.1l1.2 7.2l-6.4-3.4l-6.4 3.4l1.2-7.2l-5.2-5.1l7.2-1z"/>` +
      line('#fff', 'M14 11.8v6M11 14.8h6'),
  ),
  'icon-more': icon(
    area(BLUE, box(3, 3, 10, 10, 3) + box(3, 15, 10, 10, 3) + box(15, 15, 10, 10, 3)) +
      area(PALE_BLUE, circle(20, 8, 5)),
  ),
}
