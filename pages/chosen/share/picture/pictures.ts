/*
 * Composes two vector pictures as strings when the module loads: the card's backdrop, painted in
 * layers from the gradient up to the small dot, and the white wordmark beside a ticked tile.
 */
import { area, draw, line } from '@/ui/assets/draw'
import { box, circle } from '@/ui/assets/shapes'

/**
 * Ends at 284 36, the centre of the dot that BACKGROUND paints last, so the two move together.
 */
const RISE = 'M222 62C232 62 236 48 246 48S254 54 261 54S274 38 284 36'
/**
 * All three stand on y 138, as in 88 + 50 or 56 + 82.
 */
const BARS = [box(238, 88, 12, 50), box(258, 74, 12, 64), box(278, 56, 12, 82)].join('')

/** Fades into the card's own blue, which goes on below it. */
export const BACKGROUND = draw(
  945,
  1235,
  315,
  '<linearGradient id="a" x2="0" y2="1"><stop stop-color="#5aa2ff"/><stop offset=".6" stop-color="#2470eb"/></linearGradient>' +
    area('url(#a)', 'M0 0h315v412H0z') +
    area('#ffffff14', circle(290, 24, 96)) +
    area('#ffffff14', circle(290, 24, 56)) +
    area('#ffffff0d', circle(0, 150, 70)) +
    area('#ffffff2e', BARS) +
    line('#ffffff66', RISE) +
    area('#ffffffcc', circle(284, 36, 3)),
)

export const LOGO = draw(
  202,
  38,
  101,
  area('#fff', box(0, 0, 19, 19, 5)) +
    '<path stroke="#2470eb" stroke-width="2.4" d="M5 7.5l4 6.5l5.5-9"/>' +
    '<text x="24" y="15.5" font-family="sans-serif" font-size="17" font-weight="700" fill="#fff">Varnelo</text>',
)
