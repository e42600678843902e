import { draw, line } from '@/ui/assets/draw'

/** Follows a text that leads somewhere; 12 by 20. */
export const drawArrow = (colour: string, opacity = 1) =>
  draw(12, 20, 7.2, `<g opacity="${opacity}">${line(colour, 'M1.4 1.4l4.6 4.6l-4.6 4.6')}</g>`).src

export const GRAY_ARROW = drawArrow('#000', 0.3)
