/*
 * Starts a sample bundle on a simulated iOS host and checks which reports and host calls follow
 * from shows, taps, scrolling and failures. `start` loads the modules anew, starts the bundle and
 * shows the page; after that a test sends host events or taps and moves the fake clock with
 * `pass`. Statistics are read from `host.reports` and requests to the host from `host.calls`.
 * Indexes and seen elements depend on earlier shows, so the order of events and the time between
 * them matter.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { host } from '@/host/test/ios'
import type { Bundle } from './bundle'

const onTap = vi.fn()

async function start(differences: Partial<Bundle> = {}, superProps = {}) {
  vi.useFakeTimers()
  // The modules keep state, so they are dropped here and imported again below. An import at the
  // top would give a test the old copies.
  vi.resetModules()
  host.reset()
  const { startBundle } = await import('./start-bundle')
  const { sampleBundle } = await import('@/tools/checks/fixtures/sample-bundle')
  const { default: offer } = await import('./fixtures/c-offer.vue')
  const page = { name: 'sample', render: () => h(offer, { onTap }) }
  startBundle({ ...sampleBundle, ...differences, page })
  await host.start(superProps)
  await host.appEvent('onShow')
}

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  // `onTap` outlives the reset of the modules, so its behaviour and calls have to be cleared here.
  onTap.mockReset()
})

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

/** The reports of a kind, such as "click", without those about the reporting itself. */
const reports = (kind: string) =>
  host.reports.filter(([text]) => text.startsWith(`${kind}: `) && !text.includes(' develop.'))

const calls = (name: string) => host.calls.filter(([call]) => call === name)

it.each([true, false])(
  'reports one page view a show, but none for a second one right after the first (frame: %s)',
  async (hasFrame) => {
    await start({ hasFrame })
    await pass(300)
    // At 300 ms the second show falls within the 800 ms of SAME_SHOW and is ignored. The one at
    // 900 ms counts, and so does the one 10 ms later, because the check applies only while there
    // has been a single show.
    await host.appEvent('onShow')
    expect(reports('page view')).toHaveLength(1)
    await pass(600)
    await host.appEvent('onShow')
    await pass(10)
    await host.appEvent('onShow')
    const views = reports('page view').map(([, fields]) => fields)
    expect(views.map(({ fidx }) => fidx)).toEqual([10001, 10002, 10003])
    expect(new Set(views.map(({ page_key }) => page_key)).size).toBe(3)
  },
)

it('says in lower case who views a page, where and with what', async () => {
  // `stat_data` has 20 characters here and is cut to 17 in `fch_i`.
  await start({}, { vrnsessionkey: 'Visit', vrnfrom: 'Push', stat_data: 'I1234567890123456789' })
  const { url } = host.requests.find(({ url }) => url.includes('&ext='))!
  expect(url).toBe(url.toLowerCase())
  expect(reports('page view')).toMatchObject([
    [
      'page view: /app/vrn/pages/sample/index',
      {
        fsskey: 'visit',
        fidx: 10002,
        ffrom: 'push',
        fch_i: 'i1234567890123456',
        fuin: expect.stringContaining('@'),
        ftime: expect.stringMatching(/^\d{17}$/),
        app_v: expect.stringMatching(/^\d+\.\d+/),
        fos: 'ios',
        fpt: 'app',
        fpgv: 1,
      },
    ],
  ])
  const path = [{ index: 10001 }, { index: 10002 }]
  // The session keeps the key as it was passed in; the report has it in lower case.
  expect(getApp!().getCurrentPages?.()).toMatchObject([
    { BIUserPathReportSession: { key: 'Visit', path }, accountInfo: {} },
  ])
})

it('counts clicks anew with every page view', async () => {
  await start()
  await host.tap(host.find('Open'))
  await host.tap(host.find('Open'))
  // Longer than SAME_SHOW, so the next show is a view of its own and the clicks start again at
  // 10001.
  await pass(1000)
  await host.appEvent('onShow')
  await host.tap(host.find('Open'))
  expect(reports('click').map(([, { fidx }]) => fidx)).toEqual([
    '10001.10001',
    '10001.10002',
    '10002.10001',
  ])
})

it('reports a tap, lets the element handle it, then follows the link', async () => {
  await start()
  const count = () => ({ reports: reports('click').length, jumps: calls('yg.navigateTo').length })
  onTap.mockImplementation(count)
  await host.tap(host.find('Open'))
  expect(onTap).toHaveReturnedWith({ reports: 1, jumps: 0 })
  expect(count()).toEqual({ reports: 1, jumps: 1 })
  expect(reports('click')).toMatchObject([
    [
      'click: sample_index.offer.open',
      { comp_name: 'c-offer', comp_fname: 'sample', v1: '7', evt: 'click' },
    ],
  ])
})

it('follows a link that has no statistics', async () => {
  await start()
  await host.tap(host.find('Help'))
  expect(onTap).toHaveBeenLastCalledWith('click')
  expect(calls('yg.navigateTo')).toMatchObject([
    ['yg.navigateTo', { url: 'https://www.example.com/help?a=1' }],
  ])
  expect(reports('click')).toEqual([])
})

it('stays on the page when the element fails to handle a tap', async () => {
  await start()
  vi.spyOn(console, 'warn').mockReturnValue()
  await host.tap(host.find('Fail'))
  expect(reports('click')).toHaveLength(1)
  expect(calls('yg.navigateTo')).toHaveLength(0)
  expect(calls('Wardel.reportEvent')).toMatchObject([
    [
      'Wardel.reportEvent',
      { logcode: 'proxyEventHandler', desc: expect.stringMatching('no such fund') },
    ],
  ])
})

it('reports what comes into view once, and how long people stayed', async () => {
  await start()
  const place = (text: string, y: number) =>
    host.layout(host.find(text), { x: 0, y, width: 375, height: 50 })
  await place('Near', 100)
  await place('Far', 1500)
  // Measuring starts 2000 ms after the show: nothing at 1900, both elements at 2100. Hidden at
  // 5100 ms, the page reports 5 s, and the 5000 ms after that add nothing.
  await pass(1900)
  expect(calls('ui.measureInWindow')).toHaveLength(0)
  await pass(200)
  expect(calls('ui.measureInWindow')).toHaveLength(2)
  await pass(3000)
  await host.appEvent('onHide')
  await pass(5000)
  expect(reports('exposure').map(([text]) => text)).toEqual(['exposure: sample.offer.near'])
  expect(reports('stay time')).toMatchObject([['stay time: vrn.page.staytime', { fst: 5 }]])
})

it.each([
  ['pages/sample/index', 2],
  ['pages/finance-tools/my-chosen/app/index', 1],
])('back on %s, what is in view has been reported %i times', async (pagePath, times) => {
  await start({ route: { id: 4, name: 'sample', pagePath } })
  await host.layout(host.find('Near'), { x: 0, y: 100, width: 375, height: 50 })
  await pass(4000)
  // Hiding an ordinary page makes `qvsBrow` start over, so `Near` is reported again; on the
  // watchlist it is only paused.
  await host.appEvent('onHide')
  await host.appEvent('onShow')
  await pass(4000)
  expect(reports('exposure')).toHaveLength(times)
})

it('passes scrolling on to the components, once in 200 ms', async () => {
  await start()
  const onScroll = vi.fn()
  // Taken after `start`, since an earlier import would give a different bus from the one the page
  // uses.
  const { msgBus } = await import('../common/msg-bus')
  msgBus.on('view.pageScroll', onScroll)
  // All three come at the same moment, so the first goes through and the others are dropped, with
  // none made up for later.
  for (const scrollTop of [10, 20, 30]) await host.appEvent('view.onPageScroll', { scrollTop })
  await pass(1000)
  expect(onScroll.mock.calls).toEqual([[10]])
})

it.each([
  [false, []],
  [true, ['error: reportfrontendmonitor', 'error: reporttime']],
])('errors go to the own servers only if the bundle says so: %s', async (hasErrorCgi, sent) => {
  await start({ hasErrorCgi })
  vi.spyOn(console, 'warn').mockReturnValue()
  await host.tap(host.find('Fail'))
  expect(reports('error').map(([text]) => text)).toEqual(sent)
  expect(calls('Wardel.reportEvent')).toHaveLength(1)
})

it.each([
  ['no such fund', ['onerrorvue']],
  ['Network Error', []],
  ['timeout of 35000ms exceeded', []],
])('reports that a component failed, unless the network did: %s', async (message, codes) => {
  await start()
  vi.spyOn(console, 'error').mockReturnValue()
  onTap.mockRejectedValue(new Error(message))
  await host.tap(host.find('Open'))
  // Both network messages match `isNetworkError`, which ignores case, so `appErrorHandler` stops
  // after writing to the console.
  expect(calls('Wardel.reportEvent').map(([, { logcode }]) => logcode)).toEqual(codes)
  expect(calls('Wardel.error')).toHaveLength(codes.length)
})

it('says once that a page view could not be reported', async () => {
  await start()
  vi.spyOn(console, 'warn').mockReturnValue()
  host.server.services['/webview/pingd'] = () => Promise.reject(new Error('network error'))
  await pass(1000)
  host.reports.length = 0
  await host.appEvent('onShow')
  await pass(5000)
  // Read straight from the host, because `reports` leaves out texts with ` develop.` in them. The
  // view appears once, so the failure isn't followed by another try.
  expect(host.reports.map(([text]) => text)).toEqual([
    'click: develop.check.clear_tgdata_error',
    'page view: /app/vrn/pages/sample/index',
    'event: develop.check.pv_ng_ajax_error',
  ])
})
