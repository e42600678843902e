import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { host } from '@/host/test/ios'

const onTap = vi.fn()

beforeEach(async () => {
  vi.useFakeTimers()
  vi.resetModules()
  host.reset()
  const { startBundle } = await import('./start-bundle')
  const { bundles } = await import('./bundles')
  const { default: offer } = await import('./fixtures/c-offer.vue')
  startBundle({ ...bundles.preLook, page: { render: () => h(offer, { onTap }) } })
  await host.start()
  await host.appEvent('onShow')
})

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

/** The reports of a kind, such as "click", without those about the reporting itself. */
const reports = (kind: string) =>
  host.reports.filter(([text]) => text.startsWith(`${kind}: `) && !text.includes(' develop.'))

const calls = (name: string) => host.calls.filter(([call]) => call === name)

it('reports one page view for each show, but for a second one right after the first', async () => {
  await pass(300)
  await host.appEvent('onShow')
  expect(reports('page view')).toHaveLength(1)
  await host.appEvent('onShow')
  await pass(1000)
  await host.appEvent('onShow')
  await host.appEvent('onShow')
  expect(reports('page view')).toHaveLength(3)
})

it('counts clicks anew with every page view', async () => {
  await host.tap(host.find('Open'))
  await host.tap(host.find('Open'))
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
  const order: string[] = []
  onTap.mockImplementation(() => void order.push(`handled after ${calls('yg.navigateTo').length}`))
  await host.tap(host.find('Open'))
  expect(reports('click')).toMatchObject([
    ['click: pre-look_index.offer.open', { comp_name: 'c-offer', v1: '7', evt: 'click' }],
  ])
  expect(order).toEqual(['handled after 0'])
  expect(calls('yg.navigateTo')).toHaveLength(1)
})

it('follows a link that has no statistics', async () => {
  await host.tap(host.find('Help'))
  expect(onTap).toHaveBeenLastCalledWith('click')
  expect(calls('yg.navigateTo')).toMatchObject([
    ['yg.navigateTo', { url: 'https://www.example.com/help?a=1' }],
  ])
  expect(reports('click')).toEqual([])
})

it('stays on the page when the element fails to handle a tap', async () => {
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
  const place = (text: string, y: number) =>
    host.layout(host.find(text), { x: 0, y, width: 375, height: 50 })
  await place('Near', 100)
  await place('Far', 1500)
  await pass(5100)
  await host.appEvent('onHide')
  await pass(5000)
  expect(reports('exposure').map(([text]) => text)).toEqual(['exposure: sample.offer.near'])
  expect(reports('stay time')).toMatchObject([['stay time: vrn.page.staytime', { fst: 5 }]])
})

it.each([
  ['no such fund', ['onerrorvue']],
  ['timeout of 35000ms exceeded', []],
])('reports that a component failed, unless the network did: %s', async (message, codes) => {
  vi.spyOn(console, 'error').mockReturnValue()
  onTap.mockImplementation(() => {
    throw new Error(message)
  })
  await host.tap(host.find('Open'))
  expect(calls('Wardel.reportEvent').map(([, { logcode }]) => logcode)).toEqual(codes)
})

it('says once that a page view could not be reported', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  host.server.services['/webview/pingd'] = () => Promise.reject(new Error('network error'))
  await pass(1000)
  host.reports.length = 0
  await host.appEvent('onShow')
  await pass(5000)
  expect(host.reports.map(([text]) => text)).toEqual([
    'click: develop.check.clear_tgdata_error',
    'page view: /app/vrn/pages/pre-look/index',
    'event: develop.check.pv_ng_ajax_error',
  ])
})
