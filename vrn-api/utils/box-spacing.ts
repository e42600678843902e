const SIDES = ['Top', 'Right', 'Bottom', 'Left']

/**
 * Sets the four sides of a margin or padding from one length or a list as in CSS. Lengths are in
 * design units; when all are 0 the style stays as it is.
 */
export function applyBoxSpacing(
  spacing: number | readonly number[],
  style: Record<string, string | number>,
  property: string,
) {
  const [top = 0, right = top, bottom = top, left = right] = [spacing].flat()
  const lengths = [top, right, bottom, left]
  if (lengths.some(Boolean)) {
    SIDES.forEach((side, index) => (style[property + side] = `${lengths[index]}rpx`))
  }
  return style
}
