/*
 * Checks what clickQvs sends: the full event names, the encoding, and the placement that later
 * clicks are put down to. It also covers a host that fails to describe the device. Modules are
 * loaded afresh and timers are faked for each test, so no placement or device data carries over
 * and waits can be skipped.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'

let clickQvs: typeof import('./clicks').clickQvs

beforeEach(async () => {
  vi.useFakeTimers()
  // app-fields keeps the device data in module variables. Without the reset, a later test would
  // find them filled and never ask the host.
  vi.resetModules()
  host.reset()
  // The route gives short names their prefix: 'pages/vaz/main/index' becomes 'vaz_main_index'.
  // Names that already have three parts stay as they are.
  globalThis.getCurrentPages = () => [{ route: 'pages/vaz/main/index' }]
  clickQvs = (await import('./clicks')).clickQvs
})

afterEach(() => void vi.useRealTimers())

const names = () => host.reports.map(([text]) => text)

it.each([
  ['banner.click', 'vaz_main_index.banner.click'],
  ['x.y.z', 'x.y.z'],
])('reports %s as %s', async (name, fullName) => {
  await clickQvs(name)
  expect(names()).toEqual([`click: ${fullName}`])
})

it('writes names and fields into the address in a form that arrives', async () => {
  await clickQvs('a.b.c&d=1', { title: '稳健 & more' })
  const query = new URL(host.requests[0].url).searchParams
  expect(query.get('url')).toBe('a.b.c&d=1')
  expect(JSON.parse(query.get('r5')!).title).toBe('稳健 & more')
})

it('turns an unknown kind of event into an exposure, and says so', async () => {
  await clickQvs('a.b.c', { evt: 'swipe' })
  // Two reports go out: the diagnostic keeps the unknown kind 'swipe', and the event itself
  // follows as an exposure.
  expect(names()).toEqual(['swipe: develop.check.evt_error', 'exposure: a.b.c'])
})

it('puts what follows down to the placement that was tapped, until another one is', async () => {
  await clickQvs('a.b.first', { tg_id: 'A', tg_ch: '' }, { link: '/pages/fund/index' })
  await clickQvs('a.b.next')
  await clickQvs('a.b.second', { tg_id: 'B', tg_ch: '' }, { link: '/pages/fund/index' })
  // The click after A still carries A's id. Before B is reported, a diagnostic names the click and
  // the id that are being dropped.
  expect(host.reports).toMatchObject([
    ['click: a.b.first', { tg_id: 'A', tg_md: 1 }],
    ['click: a.b.next', { tg_id: 'A' }],
    ['click: develop.check.clear_tgdata', { v1: 7, v2: 'a.b.first', v3: 'A' }],
    ['click: a.b.second', { tg_id: 'B', tg_md: 1 }],
  ])
})

it('forgets a placement whose tap led nowhere', async () => {
  await clickQvs('a.b.first', { tg_id: 'A', tg_ch: '' })
  // No link was given with the tap, so after this second the placement is given up, and the next
  // click has no `tg_id`.
  await vi.advanceTimersByTimeAsync(1000)
  await clickQvs('a.b.next')
  expect(names()).toEqual([
    'click: a.b.first',
    'exposure: develop.check.tg_no_local_link',
    'click: develop.check.clear_tgdata',
    'click: a.b.next',
  ])
  expect(host.reports[3][1]).not.toHaveProperty('tg_id')
})

it('names the answer that brought a placement, whether its id is a text or a number', async () => {
  const { setTraceIds } = await import('./trace-ids')
  // Stored under the text '17' but clicked with the number 17; both must lead to the same trace
  // id.
  setTraceIds('tj', ['17'], 'trace')
  await clickQvs('a.b.c', { tg_id: 17, evt: 'brow' })
  expect(host.reports).toMatchObject([['exposure: a.b.c', { trace_id: 'trace' }]])
})

it.each([
  ['refuses', () => Promise.reject(new Error('busy'))],
  ['never answers', () => new Promise(() => {})],
])('reports also when the host %s to describe the device', async (_, answer) => {
  host.answer('yg.getSystemInfo', answer)
  const reported = clickQvs('a.b.c', null)
  // app-fields waits 5000 ms for the host and then sends without device fields. A refusal is
  // caught there and needs no wait. The null fields must not break the report either.
  await vi.advanceTimersByTimeAsync(5000)
  await reported
  expect(names()).toEqual(['click: a.b.c'])
})
