/*
 * Checks the amount helpers against tables of inputs and expected results, with a separate test
 * for decimal arithmetic.
 */
import { expect, it } from 'vitest'
import {
  accDiv,
  accMul,
  accSub,
  formatAmountUnit,
  formatAmountWithUnit,
  formatCents,
  formatThousands,
  fromCents,
  fromMillionths,
  fromTenThousandths,
} from './amounts'

// The helpers run while this table is built. "12.5" fails the whole-number pattern and gives
// "0.00", whereas `fromCents` cuts "12.9" to 12 and gives "0.1200".
it.each([
  [formatCents('12345'), '123.45'],
  [formatCents(100), '1.00'],
  [formatCents('-150'), '-1.50'],
  [formatCents('12345', 1), '123.45'],
  [formatCents('12345', 2, 10000), '1.2345'],
  [formatCents('12.5'), '0.00'],
  [formatCents(null), '0.00'],
  [fromCents('12345'), '123.4500'],
  [fromCents('12.9'), '0.1200'],
  [fromTenThousandths(12345, 2), '1.23'],
  [fromMillionths('25000'), '0.0250'],
  [fromMillionths(undefined), '0.0000'],
])('cents and finer units: %j is %j', (actual, expected) => {
  expect(actual).toBe(expected)
})

// Falsy values come back as they are, so 0 stays a number. Text after the digits doesn't disturb
// the grouping.
it.each([
  [1234567.891, '1,234,567.891'],
  ['1234.5678', '1,234.5678'],
  ['-1234', '-1,234'],
  ['123', '123'],
  ['12345元', '12,345元'],
  ['1,234', '1,234'],
  [0, 0],
  [undefined, undefined],
])('groups the digits of %j', (value, expected) => {
  expect(formatThousands(value)).toBe(expected)
})

it('calculates without binary noise', () => {
  expect(accSub(0.3, 0.1)).toBe(0.2)
  expect(accSub('1', '0.9')).toBe(0.1)
  expect(accMul(0.1, 0.2)).toBe(0.02)
  // Computed as 1005 * 100 / 1000; plain multiplication gives 100.49999999999999.
  expect(accMul('1.005', 100)).toBe(100.5)
  expect(accDiv(0.3, 0.1)).toBe(3)
  expect(accDiv(0.3, 1)).toBe(0.3)
})

// The unit is chosen before rounding: 99999999 / 10000 is 9999.9999, which rounds to 10000 and
// keeps 万. Zero digits fall back to two, and from 1e16 on number and unit are both empty.
it.each([
  [999, [], '999'],
  [999, [2, false, '', true], '999.00'],
  [-5000, [], '-5000'],
  [5000, [], '0.5万'],
  [12345, [1], '1.2万'],
  [12345, [0], '1.23万'],
  [12345678, [2, true], '1,234.57万'],
  [99999999, [], '10000万'],
  [100000000, [], '1亿'],
  ['123456789', [], '1.23亿'],
  [1e16, [], ''],
  [12345, [2, false, 'unitSplit'], ['1.23', '万', '']],
])('shortens %j with %j to %j', (amount, options, expected) => {
  expect(formatAmountUnit(amount, ...(options as []))).toEqual(expected)
})

// Negative numbers skip the branch below the threshold, so -500 loses 元 but keeps 人.
it.each([
  [0, undefined, '0元'],
  ['x', '人', '0人'],
  [9999, undefined, '9,999元'],
  [12345, undefined, '1.2万'],
  [12345, '人', '1.2万人'],
  [-500, undefined, '-500'],
  [-500, '人', '-500人'],
])('counts %j in %j as %j', (amount, unit, expected) => {
  expect(formatAmountWithUnit(amount, unit)).toBe(expected)
})
