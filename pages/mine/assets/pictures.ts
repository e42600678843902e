/*
 * Builds three icon sources once, on import; both eyes share one wrapper of 0.45 opacity.
 */
import { draw, icon, line } from '@/ui/assets/draw'
import { CLOSED_EYE, EYE } from '@/ui/assets/shapes'

const eye = (path: string) => draw(32, 32, 24, `<g opacity=".45">${line('#000', path)}</g>`).src

export const OPEN = eye(EYE)
export const CLOSED = eye(CLOSED_EYE)
export const PLUS = icon(32, '#2470eb', 'M12 5v14M5 12h14').src
