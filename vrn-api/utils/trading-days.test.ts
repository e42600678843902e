/*
 * Checks the calendar around closing time, weekends, holidays and both its ends.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { getTday, isTday, tdayAt } from './trading-days'

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

// A Saturday is placed at the next Monday, so offset -1 leads to Friday. After closing on the last
// trading day the place runs past the list, giving -1, while a later date finds no place at all,
// giving 0.
it.each([
  ['2025120514', [], 20251205],
  ['2025120515', [], 20251208],
  ['20251205160000', [0, false], 20251205],
  ['20251205140000', [1], 20251208],
  ['20251206120000', [], 20251208],
  ['20251206120000', [-1], 20251205],
  ['20251201', [], 20251201],
  ['20251201100000', [-1], -1],
  ['20260930160000', [], 20261008],
  ['20281229160000', [], -1],
  ['20290102', [], 0],
  ['', [], -1],
])('counts %j with %j towards %j', (moment, options, expected) => {
  expect(getTday(moment, ...(options as []))).toBe(expected)
})

it('knows the trading days', () => {
  expect(isTday('2025120109')).toBe(true)
  expect(isTday('20251206')).toBe(false)
  expect([isTday(''), isTday(null)]).toEqual([false, false])
  // The exchanges trade on 265 days from December 2025 to the end of 2026.
  expect([tdayAt(0), tdayAt(264), tdayAt(265)]).toEqual([20251201, 20261231, 20270104])
})
