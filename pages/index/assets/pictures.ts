/*
 * Turns white line shapes into picture sources for the two eyes and an arrow, once at module load.
 */
import { draw, line } from '@/ui/assets/draw'
import { CLOSED_EYE, EYE } from '@/ui/assets/shapes'

const eye = (path: string) =>
  draw(34, 28, 22, `<g transform="translate(-1 -3)" opacity=".8">${line('#fff', path)}</g>`).src

export const OPEN = eye(EYE)
export const CLOSED = eye(CLOSED_EYE)
export const ARROW = draw(20, 36, 10, `<g opacity=".6">${line('#fff', 'M2 3l6 6l-6 6')}</g>`).src
