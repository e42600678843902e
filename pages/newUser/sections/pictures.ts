/*
 * Builds SVG markup from strings while the module loads and exports the src of each finished
 * drawing. brand and tile hold the layouts that several pictures share; their callers add only
 * sizes, colours and further shapes. Shapes are placed in units of the plain width, whereas draw
 * is given twice that as the picture's size. The gradient id "a" recurs because each drawing has
 * its own markup; within a single drawing it must stay unique.
 */
import { area, draw, line } from '@/ui/assets/draw'
import { box, circle } from '@/ui/assets/shapes'

/** The product's sign and name on the middle of a ground. */
function brand(width: number, height: number, colour: string, around = '') {
  // The sign is taken to be 100 wide and 18 high. At 156 by 43 it starts at 28 and 12.5. On the
  // strip, 255 wide, it starts at 77.5 and so fits between the rules, which cover 8 to 60 and,
  // mirrored, 195 to 247.
  const [left, top] = [(width - 100) / 2, height / 2 - 9]
  const sign =
    area(colour, box(0, 0, 18, 18, 5)) +
    `<g stroke-width="2.3">${line('#fff', 'M4.7 7l3.8 6.200l5.200-8.500')}</g>` +
    `<text x="24" y="16" font-family="sans-serif" font-size="19" font-weight="700" fill="${colour}">Varnelo</text>`
  const markup = `<g transform="translate(${left} ${top})">${sign}</g>${around}`
  return draw(2 * width, 2 * height, width, markup).src
}

export const LOGO = brand(156, 43, '#c4cad4')
export const SMALL_LOGO = brand(156, 20, '#c4cad4')

/** Between two rules that fade outwards. */
export const STRIP = brand(
  255,
  22,
  '#2470eb',
  '<linearGradient id="a"><stop stop-color="#2470eb" stop-opacity="0"/><stop offset="1" stop-color="#2470eb"/></linearGradient>' +
    area('url(#a)', 'M8 10.500h52v1h-52z') +
    `<g transform="matrix(-1 0 0 1 255 0)">${area('url(#a)', 'M8 10.500h52v1h-52z')}</g>`,
)

/**
 * Spans 29 to 121 across and 14 to 134 down, so its middle, 75, is that of the 150 units it is
 * drawn in.
 */
const SHIELD = 'M75 14l46 16v36c0 33-19 55-46 68c-27-13-46-35-46-68v-36z'

export const SAFETY = draw(
  300,
  300,
  150,
  '<linearGradient id="a" x2="0" y2="1"><stop stop-color="#dbe8fd"/><stop offset="1" stop-color="#f4f8ff"/></linearGradient>' +
    area('url(#a)', SHIELD) +
    `<g stroke-width="9">${line('#fff', 'M54 72l15 15l28-30')}</g>`,
).src

/**
 * An object is drawn from its own origin and then moved to 84, 42. That leaves it 56 by 51 units
 * before the edges of the 140 by 93 ground, so larger shapes would run out of the tile.
 */
const tile = (from: string, to: string, object: string) =>
  draw(
    280,
    186,
    140,
    `<linearGradient id="a" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>` +
      area('url(#a)', 'M0 0h140v93h-140z') +
      area('#ffffff59', circle(112, 70, 38)) +
      `<g transform="translate(84 42)">${object}</g>`,
  ).src

/** Of the life services, by kind. */
export const TILES: Record<string, string | undefined> = {
  wage: tile(
    '#e3edff',
    '#c3d8ff',
    area('#ffc95c', circle(29, 10, 8)) +
      area('#5a91f0', box(4, 12, 42, 29, 6)) +
      area('#2f6fe0', box(4, 20, 42, 21, 6)) +
      area('#dbe8ff', 'M34 26h12v9h-12a4.500 4.500 0 0 1 0-9z'),
  ),
  credit: tile(
    '#f0eaff',
    '#d9ccfb',
    `<g transform="rotate(-10 25 26)">${
      area('#b9a2f5', box(8, 5, 40, 26, 5)) +
      area('#8765dd', box(3, 13, 42, 27, 5)) +
      area('#6b49c4', 'M3 19h42v5.500h-42z') +
      area('#fff', box(8, 31, 12, 3, 1.5))
    }</g>`,
  ),
  phone: tile(
    '#e0f3f8',
    '#bfe2ee',
    area('#3f94b8', box(13, 1, 25, 42, 5)) +
      area('#eaf8fc', box(16, 6, 19, 30, 2)) +
      `<g stroke-width="2.600">${line('#3f94b8', 'M28 11l-6.500 10.500h8l-5 9')}</g>`,
  ),
  dream: tile(
    '#e2ecff',
    '#bcd3ff',
    area('#8fb5f8', 'M2 42l15-22l9 12l6-8l14 18z') +
      line('#234f96', 'M17 20v-17') +
      area('#ff8f5c', 'M17.500 3l13 4.500l-13 4.500z') +
      area('#ffc95c', circle(41, 10, 5)),
  ),
}
