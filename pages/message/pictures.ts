import { draw, icon, line } from '@/ui/assets/draw'
import { circle } from '@/ui/assets/shapes'

const BLACK = '#1a1a1a'

const BROOM = 'M12 2v7M7.5 9h9v3.5h-9zM7.5 12.5l-2 8.5h13l-2-8.5M10 21v-3.5M14 21v-3.5'
const NUT = 'M12 3l7.8 4.5v9l-7.8 4.5l-7.8-4.5v-9z' + circle(12, 12, 3)

/** The signs of the toolbar, which are tinted white at night. */
export const BACK = draw(17, 35, 8.5, line(BLACK, 'M7.5 2.5l-6 6.25l6 6.25')).src
export const SETTINGS = icon(40, BLACK, NUT).src
export const SWEEP = draw(
  40,
  40,
  24,
  `<g transform="rotate(15 12 12)">${line(BLACK, BROOM)}</g>`,
).src
