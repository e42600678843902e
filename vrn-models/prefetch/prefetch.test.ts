/*
 * Plays the host through a stubbed `uni` and checks on a fake clock how long, and for how many
 * queries, its data answers.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import '@/host/test/ios'
import { getPrefetchData, pullPrefetchData } from './prefetch'

const FETCHED = {
  dp_data: { dp_page: '100000000190', position_list: [] },
  asset_index: { total: 1 },
}

/**
 * The stub calls success at once, so data that is fresh and readable is stored by the time this
 * returns.
 */
function prefetch(age: number, fetchedData = JSON.stringify(FETCHED)) {
  const timeStamp = Date.now() - age
  vi.stubGlobal('uni', {
    getBackgroundFetchData: ({ success }: any) => success({ fetchedData, timeStamp }),
  })
  pullPrefetchData()
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  // This has to come before the real timers return, so that what is still pending on the fake
  // clock runs out.
  vi.advanceTimersByTime(10_000)
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it('answers one query with what the host has fetched, and others as often as they like', () => {
  prefetch(2500)
  const key = 'dp_data-100000000190'
  expect(getPrefetchData(key)).toEqual({ ...FETCHED.dp_data, retcode: 0, result: 0, fetchType: 0 })
  expect(getPrefetchData(key)).toEqual({})
  expect(getPrefetchData('asset_index', false)).toMatchObject({ total: 1, retcode: 0 })
  // Data 2500 ms old has 3500 ms left: it still answers after 3400 and is gone after 3600.
  vi.advanceTimersByTime(3400)
  expect(getPrefetchData('asset_index', false)).toMatchObject({ total: 1 })
  vi.advanceTimersByTime(200)
  expect(getPrefetchData('asset_index')).toEqual({})
})

// An age of 6000 is already too old, as it must lie below the lifetime.
it.each([
  ['old', () => prefetch(6000)],
  ['unreadable', () => prefetch(0, '<html>')],
  ["not the host's to fetch", () => pullPrefetchData()],
])('has nothing when the data is %s', (_, start) => {
  start()
  expect(getPrefetchData('asset_index')).toEqual({})
})
