/*
 * Draws the toolbox screen's pictures from shapes in code and exports each as a source for an
 * image. Small helpers wrap markup in a group that sets stroke width, opacity or rotation for what
 * is inside. Later shapes cover earlier ones, so the order of the pieces in a picture is part of
 * the drawing.
 */
import { area, draw, icon, line } from '@/ui/assets/draw'
import { box, circle, SHARE } from '@/ui/assets/shapes'

const BLACK = '#1a1a1a'
const [BLUE, LIGHT_BLUE, DEEP_BLUE, GOLD] = ['#2470eb', '#6ba0f2', '#1857c2', '#ffc155']

const thick = (width: number, markup: string) => `<g stroke-width="${width}">${markup}</g>`
const faint = (markup: string) => `<g opacity=".14">${markup}</g>`
/**
 * `turn` is an angle and the point to turn about: '-10 50 30' tilts by 10 degrees anticlockwise
 * around 50, 30.
 */
const turned = (turn: string, markup: string) => `<g transform="rotate(${turn})">${markup}</g>`

/** The signs of the title bar, which are tinted white at night. */
export const BACK_ARROW = draw(22, 38, 11, line(BLACK, 'M9.5 1.5l-8 8l8 8')).src
export const SHARE_SIGN = icon(42, BLACK, SHARE).src

/** A case with a chart and a coin in it. */
export const SLOGAN = draw(
  240,
  162,
  120,
  faint(area(BLUE, circle(66, 41, 38) + circle(15, 58, 5) + circle(111, 17, 4))) +
    turned(
      '-10 50 30',
      area('#fff', box(34, 9, 34, 40, 4)) +
        area(LIGHT_BLUE, box(40, 25, 5, 14, 1) + box(48.5, 20, 5, 19, 1)) +
        area('#ed5454', box(57, 15, 5, 24, 1)),
    ) +
    area(GOLD, circle(83, 27, 13)) +
    thick(2, line('#fff', 'M79 20.5l4 5l4-5M83 25.5v8M79 26.5h8M79 30h8')) +
    area(DEEP_BLUE, box(29, 40, 74, 36, 7)) +
    area(BLUE, box(26, 36, 80, 21, 6)) +
    area('#fff', box(59, 51, 14, 12, 3)) +
    area(GOLD, circle(66, 57, 2.5)) +
    area(GOLD, 'M20 18l2 5l5 2l-5 2l-2 5l-2-5l-5-2l5-2z'),
).src

/** Two who talk. */
export const FEEDBACK = draw(
  216,
  216,
  108,
  faint(area(BLUE, circle(54, 54, 48))) +
    area(BLUE, box(19, 27, 56, 38, 9) + 'M30 64h13l-13 11z') +
    thick(3.5, line('#fff', 'M31 40h32M31 51h18')) +
    area(GOLD, box(56, 54, 35, 25, 8) + 'M83 78v8l-10-8z') +
    area('#fff', circle(65.5, 66.5, 2.2) + circle(73.5, 66.5, 2.2) + circle(81.5, 66.5, 2.2)),
).src

/**
 * A faint full ring under a white quarter arc. The radius of 14 plus half the stroke, 1.5, stays
 * within the 18 units from centre to edge. The picture itself does not move.
 */
export const SPINNER = draw(
  72,
  72,
  36,
  thick(3, line('#ffffff40', circle(18, 18, 14)) + line('#fff', 'M18 4a14 14 0 0 1 14 14')),
).src
