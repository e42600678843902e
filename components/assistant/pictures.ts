/*
 * Builds two versions of the assistant's face and an arrow from shape helpers, and exports the
 * `src` of each drawing. Both faces come from one function, so they differ in nothing but the two
 * gradient colours and the path of the eyes.
 */
import { area, draw, line, PALE } from '@/ui/assets/draw'
import { box, circle } from '@/ui/assets/shapes'

/** The assistant's face on a disc of two colours, whose rim sets it off from the header's blue. */
const avatar = (from: string, to: string, eyes: string) =>
  draw(
    70,
    70,
    35,
    `<linearGradient id="a" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>` +
      area('#dce8fc', circle(17.5, 17.5, 17.5)) +
      area('url(#a)', circle(17.5, 17.5, 16.5)) +
      line('#fff', 'M17.5 11.5v-3') +
      area('#ffd28a', circle(17.5, 7.2, 1.8)) +
      area('#dbe8ff', box(5, 16.5, 25, 6, 2)) +
      area('#fff', box(7.2, 11.3, 20.6, 16.2, 7)) +
      area('#17336e', box(9.8, 14.4, 15.4, 10, 4.8)) +
      line('#8fe3ff', eyes),
  ).src

export const AVATAR = avatar('#6fb1ff', '#3f63f0', 'M14.5 18.2v2.2M20.5 18.2v2.2')
/**
 * Each eye is an arch 3.2 wide, not an upright stroke.
 */
export const SMILING_AVATAR = avatar(
  '#8fb4ff',
  '#8a63f0',
  'M12.9 20.2a1.6 1.8 0 0 1 3.2 0M18.9 20.2a1.6 1.8 0 0 1 3.2 0',
)

export const ARROW = draw(20, 32, 10, line(PALE, 'M3 3l4.8 5l-4.8 5')).src
