/*
 * Checks the pure function that computes an animation's value at a given time, without a clock or
 * frames.
 */
import { expect, test } from 'vitest'
import { valueAt } from './animation'

test('steps play one after the other, each after its delay', () => {
  const steps = [
    { startValue: 0, toValue: 10, duration: 100 },
    { startValue: 10, toValue: 30, delay: 50, duration: 100, valueType: 'deg' },
  ]
  // The second step waits from 100 to 150 and ends at 250, so 120 still shows its start and 999
  // stays at its end.
  const values = [0, 50, 120, 200, 999].map((time) => valueAt(steps, time))
  expect(values).toEqual([0, 5, '10deg', '20deg', '30deg'])
})

test('colours mix byte by byte, and ranges map the value', () => {
  const colour = { startValue: 0xff000000, toValue: 0xffff8000, duration: 100, valueType: 'color' }
  // Halfway, red 127.5 rounds to 0x80 and green reaches 0x40.
  expect(valueAt([colour], 50)).toBe(0xff804000)
  const ranges = { toValue: 1, duration: 100, inputRange: [0, 0.5, 1], outputRange: [0, 10, 0] }
  expect([25, 50, 75].map((time) => valueAt([ranges], time))).toEqual([5, 10, 5])
})
