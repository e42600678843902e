import { expect, it } from 'vitest'
import { applyBoxSpacing } from './box-spacing'

it.each([
  [1, '1 1 1 1'],
  [[1, 2], '1 2 1 2'],
  [[1, 2, 3], '1 2 3 2'],
  [[1, 0, 3, 4], '1 0 3 4'],
])('spreads the spacing %j over four sides', (spacing, expected) => {
  const style = applyBoxSpacing(spacing, {}, 'padding')
  const { paddingTop, paddingRight, paddingBottom, paddingLeft } = style
  const sides = [paddingTop, paddingRight, paddingBottom, paddingLeft]
  expect(sides.map((side) => parseInt(String(side))).join(' ')).toBe(expected)
  expect(applyBoxSpacing([0, 0], {}, 'padding')).toEqual({})
})
