// Grounds are translucent, so that they suit both day and night.
import { area, draw, line } from '@/ui/assets/draw'
import { RISE } from '@/ui/theme/palette'

/**
 * Equal to the 22 of a coin's side in its path, so each coin rests on the one below without a gap.
 */
const COIN_STEP = 22

/** A pile of coins that fills a picture 96 wide. */
function coins(count: number, side: string, edge: string, top: string) {
  const height = 34 + count * COIN_STEP
  const pile = Array.from({ length: count }, (_, index) => {
    // The lowest coin is drawn first and the next covers its top. Three coins make a height of 100
    // with tops at 61, 39 and 17.
    const y = height - 39 - index * COIN_STEP
    return (
      area(side, `M4 ${y}v22a44 16 0 0 0 88 0v-22z`) +
      `<ellipse cx="48" cy="${y}" rx="44" ry="16" fill="${index < count - 1 ? edge : top}"/>` +
      `<g stroke-width="2">${line(edge, `M5 ${y + 2}a43 15 0 0 0 86 0`)}</g>`
    )
  })
  // The sign needs no `count`: the height grows with the pile, so the top coin lies at y 17 for
  // any number.
  const sign = `<g stroke-width="2.6">${line(side, 'M37 9l11 7l11-7M48 16v11M38 17h20M38 22h20')}</g>`
  return draw(96, height, 96, pile.join('') + sign).src
}

export const PILES = {
  reference: coins(3, '#8fb4f2', '#bcd3f9', '#dde9fd'),
  product: coins(5, '#f7a738', '#ffcf7a', '#ffe6ae'),
}

const shadow = (colour: string) =>
  draw(96, 24, 96, `<ellipse cx="48" cy="9" rx="48" ry="9" fill="${colour}"/>`).src

export const SHADOWS = { reference: shadow('#2470eb1f'), product: shadow('#f7a73833') }

const VS = 'M3 5l7 20l7-20M38 8c-3-5-13-4-13 2c0 7 14 3 14 10c0 6-11 7-15 1'

const versus = (x: number, y: number, scale: number) =>
  `<g transform="translate(${x} ${y}) scale(${scale}) skewX(-10)" stroke-width="5">${line('#f86e21', VS)}</g>`

export const VERSUS = draw(82.5, 65.5, 82.5, versus(12, 10, 1.55)).src

/**
 * The slanted edges run in parallel, from 308 to 244 on the left and from 316 to 252 on the right,
 * which leaves a clear strip 8 wide.
 */
export const HALVES = draw(
  614,
  220,
  614,
  area('#2470eb12', 'M12 0h296l-64 220h-232a12 12 0 0 1-12-12v-196a12 12 0 0 1 12-12z') +
    area(`${RISE}17`, 'M316 0h286a12 12 0 0 1 12 12v196a12 12 0 0 1-12 12h-350z') +
    versus(257, 92, 1.2),
).src
