import { draw, line } from '@/ui/assets/draw'

/** Follows a text that leads somewhere; 12 by 20. */
export const drawArrow = (colour: string, opacity = 1) =>
  draw(12, 20, 7.2, `<g opacity="${opacity}">${line(colour, 'M1.4 1.4l4.6 4.6l-4.6 4.6')}</g>`).src

export const GRAY_ARROW = drawArrow('#000', 0.3)

/** Glows behind a diamond member's cards. */
export const HALO = draw(
  750,
  260,
  750,
  '<radialGradient id="a"><stop offset=".6" stop-color="#2f5fd0" stop-opacity=".7"/><stop offset="1" stop-color="#2f5fd0" stop-opacity="0"/></radialGradient><ellipse cx="375" cy="130" rx="440" ry="130" fill="url(#a)"/>',
).src
