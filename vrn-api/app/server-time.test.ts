/*
 * Runs the server's time against a fake clock and a fake server. The pending request and the note
 * that one was made live in module variables, so each test loads the modules afresh.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'

const TIME_FILE = '/static/inc/time.shtml'

let time: typeof import('./server-time')
let clock: typeof import('../common/server-clock')

beforeEach(async () => {
  host.reset()
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  vi.useFakeTimers({ now: Date.UTC(2025, 11, 1, 1, 30) })
  vi.resetModules()
  time = await import('./server-time')
  // Imported after the reset too, or it would be another instance than the one that server-time
  // sets.
  clock = await import('../common/server-clock')
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.unstubAllEnvs()
})

it('asks the server once and keeps pace', async () => {
  host.server.services[TIME_FILE] = () => ' 20251201093005\n'
  const app = { setServerTime: vi.fn() }
  vi.stubGlobal('getApp', () => app)
  // The second call finds the first one's request pending and shares it.
  const [first] = await Promise.all([time.fetchServerTime(), time.loadServerTime()])
  expect(first.SERVER_TIME_FORMAT).toBe('2025-12-01 09:30:05')
  expect(app.setServerTime).toHaveBeenCalledWith(first)

  vi.setSystemTime(Date.now() + 2500)
  // 2.5 s after 09:30:05; the 14 digits drop the half second.
  expect((await time.loadServerTime()).SERVER_TIME_STR).toBe('20251201093007')
  expect(clock.getServerNow('full')).toBe('20251201093007500')
  expect(host.requests).toHaveLength(1)

  host.server.services[TIME_FILE] = () => '20251201120000'
  expect((await time.loadServerTime(false)).SERVER_TIME_STR).toBe('20251201120000')
  // A failed request counts as empty text, which isn't 14 digits, so the clock stays as it was
  // set.
  host.server.services[TIME_FILE] = () => new Response('', { status: 500 })
  expect((await time.loadServerTime(false)).SERVER_TIME_STR).toBe('20251201120000')
})

it.each([
  ['says nothing', () => new Promise(() => {})],
  ['answers a page of errors', () => '<html>busy</html>'],
])('takes the device for Beijing when the server %s', async (_, service) => {
  host.server.services[TIME_FILE] = service
  const loaded = time.loadServerTime()
  await vi.advanceTimersByTimeAsync(2000)
  // Silence ends with the timeout of 2000 ms, at 09:30:02; a page of errors is turned down without
  // that wait.
  expect((await loaded).SERVER_TIME_FORMAT).toMatch(/^2025-12-01 09:30:0[02]$/)
})

// In UTC the server's 09:30:05 lies eight hours from the device's 01:30, and less than one is
// needed to keep it. In Shanghai it is five seconds.
it.each([
  ['Asia/Shanghai', '20251201093005'],
  ['UTC', undefined],
])('on a device in %s keeps %s for the session', async (zone, kept) => {
  vi.stubEnv('TZ', zone)
  host.server.services[TIME_FILE] = () => '20251201093005'
  await time.loadServerTime()
  const { sessionStorageAlias } = await import('../common/session-storage')
  expect(sessionStorageAlias.getItem('kel_server_time').SERVER_TIME_STR).toBe(kept)
})
