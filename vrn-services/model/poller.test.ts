/*
 * Runs the poller on fake timers and counts its rounds, to show that an interrupted chain stays
 * dead and that a spent budget ends one.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import '@/host/test/ios'
import { createPoller } from './poller'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const taking = <T>(ms: number, value: T) =>
  vi.fn(() => new Promise<T>((resolve) => setTimeout(() => resolve(value), ms)))

it.each([
  ['while it asks whether it is open', 50, 0],
  ['while it waits', 3000, 0],
  ['during a round', 5150, 1],
])('a stop or a second start %s ends the chain', async (_, at, rounds) => {
  for (const interrupt of ['stop', 'start'] as const) {
    const poll = taking(100, 0)
    const poller = createPoller({ poll, isOpen: taking(100, true) })
    poller.start()
    await vi.advanceTimersByTimeAsync(at)
    poller[interrupt]()
    await vi.advanceTimersByTimeAsync(11000)
    // A second start at 50 asks until 150 and polls at 5150, then again at 10350, so two rounds
    // fit into the 11000 ms.
    expect(poll).toHaveBeenCalledTimes(rounds + (interrupt === 'start' ? 2 : 0))
    poller.stop()
  }
})

it('ends when the budget is spent, and each start brings a new one', async () => {
  const poll = taking(1, 0)
  const poller = createPoller({ poll, interval: 10, budget: 30 })
  for (const rounds of [3, 6]) {
    poller.start()
    await vi.advanceTimersByTimeAsync(1000)
    // A budget of 30 pays for three waits of 10; the 1 ms of a round isn't charged.
    expect(poll).toHaveBeenCalledTimes(rounds)
  }
})
