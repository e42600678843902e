import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineStore } from 'pinia'
import { h } from 'vue'
import { host } from '@/host/test/ios'
import { sampleBundle } from '@/tools/checks/fixtures/sample-bundle'
import { startBundle } from '../base/start-bundle'
import { currentAccount } from '../common/account'
import { createLocalCacheStore } from '../common/timed-cache'
import { LOGIN_INFO_KEY } from '../constants/storage-keys'
import { formatDate } from '../utils/dates'

const MINUTE = 60_000
const HOUR = 60 * MINUTE

const useNotes = defineStore('notes', {
  state: () => ({ draft: 'draft', kept: '' }),
  persist: [{ paths: ['kept'], storage: createLocalCacheStore(), perAccount: true }],
})

let log: string[] = []

const page = {
  render: () => h('p', `${useNotes().draft} ${useNotes().kept}`.trim()),
  onLoad: () => void log.push('load'),
  onShow: ({ isStart }: { isStart: boolean }) => void log.push(isStart ? 'first show' : 'show'),
  onHide: () => void log.push('hide'),
  onUnload: () => void log.push('unload'),
}

const logIn = (vruin: string) =>
  host.store.set(LOGIN_INFO_KEY, JSON.stringify({ vrskey: `key of ${vruin}`, vruin }))
const logOut = () => host.store.remove(LOGIN_INFO_KEY)

const pass = (time: number) => vi.advanceTimersByTimeAsync(time)

/** The person is away for so long. */
async function leave(time: number) {
  await host.appEvent('onHide')
  vi.setSystemTime(Date.now() + time)
  log = []
}

async function comeBack() {
  await host.appEvent('onShow')
  await pass(0)
  return log
}

beforeEach(async () => {
  host.reset()
  for (const level of ['log', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  vi.useFakeTimers({ now: new Date(2026, 11, 25, 10, 30) })
  host.server.services['/static/inc/time.shtml'] = () => formatDate(new Date(), '%Y%MM%dd%hh%mm%ss')
  logIn('first')
  startBundle({ ...sampleBundle, hasFrame: false, page })
  await host.start()
  await comeBack()
  useNotes().$patch({ draft: 'unfinished', kept: 'of the first' })
  await pass(0)
})

afterEach(async () => {
  // The page goes on to follow the account, and would begin anew in the place of the next test's.
  await host.appEvent('onHide')
  getApp!().$.appContext.app.unmount()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it.each([
  ['minutes', 5 * MINUTE, ['show'], 'unfinished'],
  ['five hours', 5 * HOUR, ['unload', 'load', 'first show'], 'draft'],
  ['a night', 24 * HOUR, ['unload', 'load', 'first show'], 'draft'],
  ['a time that the clock denies', -HOUR, ['unload', 'load', 'first show'], 'draft'],
])('begins anew where it must, in one arrival: after %s', async (_, time, visits, draft) => {
  await leave(time)
  expect(await comeBack()).toEqual(visits)
  expect(host.text()).toBe(`${draft} of the first`)
})

it('begins anew on another day, however short the absence', async () => {
  vi.setSystemTime(new Date(2026, 11, 25, 23, 58))
  await leave(5 * MINUTE)
  expect(await comeBack()).toEqual(['unload', 'load', 'first show'])
})

it('stays as it is after a night without a network, and begins anew once there is one', async () => {
  const told = host.server.services['/static/inc/time.shtml']
  host.server.services['/static/inc/time.shtml'] = () => new Promise(() => {})
  await leave(24 * HOUR)
  expect(await comeBack()).toEqual([])
  await pass(2000)
  expect([log, host.text()]).toEqual([['show'], 'unfinished of the first'])

  host.server.services['/static/inc/time.shtml'] = told
  await leave(MINUTE)
  expect(await comeBack()).toEqual(['unload', 'load', 'first show'])
})

it('is not shown to whoever has left again before it could be', async () => {
  host.server.services['/static/inc/time.shtml'] = () => new Promise(() => {})
  await leave(24 * HOUR)
  await comeBack()
  await leave(0)
  await pass(5000)
  expect(log).toEqual([])
})

it.each([
  ['another account', () => logIn('second'), 'second', 'draft'],
  ['a logout', logOut, '', 'draft'],
  [
    'silence',
    () => host.answer('yg.getStorage', () => new Promise(() => {})),
    'first',
    'unfinished of the first',
  ],
])('finds %s at the next show', async (_, change, account, text) => {
  await leave(MINUTE)
  change()
  await comeBack()
  await pass(1000)
  expect([currentAccount.value, host.text()]).toEqual([account, text])
})
