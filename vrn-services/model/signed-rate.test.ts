import { expect, it } from 'vitest'
import { signedRate } from './signed-rate'

it.each([
  ['1.5', {}, '+1.5%', 'rise'],
  ['+1.5', {}, '+1.5%', 'rise'],
  [-0.3, { decimals: 2 }, '-0.30%', 'fall'],
  [-0.004, { decimals: 2 }, '0.00%', 'flat'],
  [0, { decimals: 2, unit: '' }, '0.00', 'flat'],
  ['', {}, '--', 'flat'],
  [null, { placeholder: '' }, '', 'flat'],
  ['1.5%', {}, '--', 'flat'],
])('%j with %j reads %j', (value, form, text, trend) => {
  expect(signedRate(value, form)).toEqual({ text, trend })
})
