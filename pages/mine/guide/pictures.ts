/*
 * Builds the guide's pictures once, on import: a white thread that fades downwards, and sparkles
 * that share one path.
 */
import { area, draw } from '@/ui/assets/draw'

const LIGHT = '#afbcff'

/** Leads from the member card down to the text. */
export const THREAD = draw(
  4,
  274,
  4,
  `<linearGradient id="a" x2="0" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity=".15"/></linearGradient><rect width="4" height="274" rx="2" fill="url(#a)"/>`,
).src

/**
 * Four curves bend towards the centre. With (9, 9, 9) they run from 9,0 over 18,9 and 9,18 to 0,9
 * and back, just filling the 18 by 18 picture.
 */
const sparkle = (x: number, y: number, r: number) =>
  area(
    LIGHT,
    `M${x} ${y - r}q0 ${r} ${r} ${r}q-${r} 0-${r} ${r}q0-${r}-${r}-${r}q${r} 0 ${r}-${r}z`,
  )

export const SPARKLES = draw(34, 30, 34, sparkle(21, 17, 13) + sparkle(6, 6, 6)).src
export const SPARKLE = draw(18, 18, 18, sparkle(9, 9, 9)).src
