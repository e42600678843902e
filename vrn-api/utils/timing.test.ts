/*
 * Runs throttle on a fake clock and checks the other helpers by their results.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { composeAsync, secondsBetween, throttle } from './timing'

// Starting at 0 makes Date.now() in the runs equal to the ms passed.
beforeEach(() => void vi.useFakeTimers({ now: 0 }))
afterEach(() => void vi.useRealTimers())

/** Calls the wrapped handler at the given times; answers when it ran and which call's turn it was. */
function run(times: number[], ...options: [mode?: 1 | 2, restart?: boolean, leading?: boolean]) {
  const runs: [number, number][] = []
  const wrapped = throttle((call: number) => runs.push([Date.now(), call]), 300, ...options)
  // Each call gets its own time as argument, so [700, 400] means the call made at 400 ran at 700.
  for (const time of times) setTimeout(() => wrapped(time), time)
  vi.runAllTimers()
  return runs
}

// With restart, the timer set at 100 is due at 400 too, but the call at 400 was scheduled earlier,
// runs first and clears it.
it.each([
  [
    'the first of a burst, late',
    [],
    [
      [300, 0],
      [700, 400],
    ],
  ],
  ['the last of a burst, late', [2, true], [[700, 400]]],
  ['at most one in the wait', [1], [[400, 400]]],
  [
    'at most one in the wait, the first at once',
    [1, false, true],
    [
      [0, 0],
      [400, 400],
    ],
  ],
])('throttles: %s', (_, options, expected) => {
  expect(run([0, 100, 400], ...(options as []))).toEqual(expected)
})

it('keeps the receiver', () => {
  const counter = {
    count: 0,
    add: throttle(function (this: any) {
      this.count++
    }, 10),
  }
  counter.add()
  vi.runAllTimers()
  expect(counter.count).toBe(1)
})

it('runs steps in order, each on the answer of the one before', async () => {
  const add = (text: string) => async (value: string) => value + text
  await expect(composeAsync(add('b'), add('c'))('a')).resolves.toBe('abc')
  await expect(composeAsync()()).resolves.toEqual({})
  // A missing step yields undefined instead of passing the value on.
  await expect(composeAsync(undefined)('a')).resolves.toBeUndefined()
})

it('measures stay times', () => {
  expect(secondsBetween(1000, 1500)).toBe(0.5)
  // 3.7 seconds are cut to 3, not rounded to 4.
  expect(secondsBetween(1000, 4700)).toBe(3)
  expect(secondsBetween(2900)).toBe(2)
})
