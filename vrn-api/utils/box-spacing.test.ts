/*
 * Pins how one to four spacing values become four padding sides, in the order of the CSS shorthand
 * and at half their number.
 */
import { expect, it } from 'vitest'
import '@/host/test/ios'
import { applyBoxSpacing } from './box-spacing'

it.each([
  [2, '1px 1px 1px 1px'],
  [[2, '4'], '1px 2px 1px 2px'],
  [[2, 4, 6], '1px 2px 3px 2px'],
  [[2, 0, 6, 8], '1px 0px 3px 4px'],
])('spreads the spacing %j over four sides', (spacing, expected) => {
  const style = applyBoxSpacing(spacing, {}, 'padding')
  const { paddingTop, paddingRight, paddingBottom, paddingLeft } = style
  expect([paddingTop, paddingRight, paddingBottom, paddingLeft].join(' ')).toBe(expected)
})

// Zeros alone, an empty list and five values add no key at all.
it.each([[[0, '0']], [[]], [[2, 2, 2, 2, 2]]])('leaves the style alone for %j', (spacing) => {
  expect(applyBoxSpacing(spacing, {}, 'padding')).toEqual({})
})
