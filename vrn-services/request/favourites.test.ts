/*
 * Checks how the favourites calls treat an answer that arrives after a long gap on the clock. The
 * test host moves the time one hour ahead while a request is under way, then answers with success.
 * Calls marked `isEdit` must still deliver that answer, whereas a list query must reject.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import * as calls from './favourites'
import { updateFavorSceneSwitch } from './favourites-more'

const { addFavorFund, cancelFavorFund, importPositionFavors, queryFavorList } = calls
const { updateFavorFund, updatePosition } = calls

const FUND = { fund_code: '1', spid: '2' }
const HOUR = 3_600_000

beforeEach(() => {
  host.reset()
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  // Fakes `Date` alone, so real timers keep running while the clock is moved by hand.
  vi.useFakeTimers({ toFake: ['Date'] })
})

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('an edit counts though the phone has slept over its answer, an old list does not', async () => {
  const sleepOver = (method: string) =>
    host.serve(method, () => {
      vi.setSystemTime(Date.now() + HOUR)
      return { retcode: '0' }
    })
  // The keys double as the server's method names for `sleepOver`, so they must match the names
  // passed to `callFavourites`.
  const edits = {
    addFavorFund: () => addFavorFund({ favor_item_list: [FUND] }),
    cancelFavorFund: () => cancelFavorFund({ delete_all: 1, type: 0 }),
    updateFavorFund: () => updateFavorFund({ favor_change: FUND, favor_back: FUND }),
    updatePosition: () => updatePosition({ favor_change: FUND, favor_back: FUND }),
    importPositionFavors: () => importPositionFavors({ type: 2 }),
    updateFavorSceneSwitch: () => updateFavorSceneSwitch({ switch_status: 1 }),
  }
  for (const [method, edit] of Object.entries(edits)) {
    sleepOver(method)
    // The code stays the text '0', since these calls hand on the server's answer unconverted.
    // Pairing it with the method shows which edit failed.
    expect([method, (await edit()).retcode]).toEqual([method, '0'])
  }
  sleepOver('queryFavorList')
  await expect(queryFavorList({ offset: 0, limit: 1 })).rejects.toThrow('timeout')
})
