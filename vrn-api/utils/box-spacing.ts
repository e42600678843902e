import { upx2px } from '@/compat/uni/units'

const SIDES = ['Top', 'Right', 'Bottom', 'Left']

type Length = number | string

/**
 * Sets the four sides of a margin or padding from one length or a list as in CSS. Lengths are in
 * design units; when all are 0 the style stays as it is.
 */
export function applyBoxSpacing(
  spacing: Length | readonly Length[],
  style: Record<string, string | number>,
  property: string,
) {
  const given = [spacing].flat()
  const [top = 0, right = top, bottom = top, left = right] = given.length > 4 ? [] : given
  const pixels = [top, right, bottom, left].map((length) => upx2px(length) || 0)
  if (pixels.some(Boolean)) {
    SIDES.forEach((side, index) => (style[property + side] = `${pixels[index]}px`))
  }
  return style
}
