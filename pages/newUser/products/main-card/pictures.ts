import { area, draw } from '@/ui/assets/draw'
import { circle } from '@/ui/assets/shapes'

/** Lies at the top of the card, under the titles and the greeting. */
export const CARD_GROUND = draw(
  670,
  240,
  335,
  '<linearGradient id="a" x2="0" y2="1"><stop stop-color="#dbe9ff"/><stop offset="1" stop-color="#dbe9ff" stop-opacity="0"/></linearGradient>' +
    area('url(#a)', 'M0 0h335v120h-335z') +
    area('#2470eb0d', circle(306, 14, 46)) +
    area('#2470eb0d', circle(20, 62, 26)),
).src
