import { afterEach, expect, it, vi } from 'vitest'
import { getKeyframes, loadAnimation, startAnimation } from './animation'

afterEach(() => void vi.useRealTimers())

it('starts an animation after 200 ms, unless it has gone by then', () => {
  vi.useFakeTimers()
  const start = vi.fn()
  const component: { $refs: Record<string, object | null> } = {
    $refs: { card: { start }, gone: { start } },
  }
  for (const name of ['card', 'gone', 'unknown']) startAnimation(component, name)
  component.$refs.gone = null
  vi.advanceTimersByTime(199)
  expect(start).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(start).toHaveBeenCalledOnce()
})

it('has nothing to play for an unknown name, and a player that does nothing', () => {
  expect(getKeyframes('unknown')).toEqual({})
  expect(loadAnimation().addEventListener('complete', expect.fail)).toBeUndefined()
})
