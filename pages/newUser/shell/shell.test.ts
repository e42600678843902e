/*
 * Starts the real bundle with a small sample page on the simulated host and checks reports, login
 * offers, sharing and the store from outside. startSample has to run first in each test: it throws
 * away loaded modules, so an import made after it yields the same instances that the running page
 * uses. Tests then send taps or show events, or call what getApp offers, and read the host's
 * recorded calls, requests and reports. The helpers only count or filter these records.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { host } from '@/host/test/ios'
import type { BundleConfig } from '@/vrn-api/base/start-bundle'

const MAIN_HOST = 'https://www.kelmorawm.example.com'
const SHARE_FILE = '/resources/vtools/page_share_config_utf8.json'
const PATH = '/pages/index/newUserIndex'

/** Starts a page of two rows with two tiles each, with all that this bundle has of its own. */
async function startSample(prepare = () => {}) {
  // Module state, such as the flag in share.ts that remembers an arrival, would otherwise survive
  // from one test into the next.
  vi.resetModules()
  host.reset()
  vi.spyOn(console, 'error').mockReturnValue()
  // Runs after the reset, which comes first, and before the bundle starts, so stored values and
  // services set here are in place for the first requests.
  prepare()
  const { startBundle } = await import('@/vrn-api/base/start-bundle')
  const { bundle } = await import('../bundle')
  const { appOptions: app } = await import('./app-options')
  const { attachStore } = await import('./store')
  const { default: tile } = await import('./fixtures/c-tile.vue')
  // A function, because each row needs vnodes of its own; Vue can't mount the same vnode in two
  // places.
  const tiles = () => ['Wages', 'Dreams'].map((text) => h(tile, { text }))
  const row = { name: 'c-row', render: () => h('div', tiles()) }
  const page = { name: 'sample', render: () => h('div', [h(row), h(row)]) }
  const components = { 'header-app': { render: () => null } }
  // The sample's app, components, page and plugins come after the spread and so replace those of
  // the bundle.
  startBundle({ ...bundle, app, components, page, plugins: [attachStore] } satisfies BundleConfig)
  await host.start()
  await host.appEvent('onShow')
  // Drops the reports of the start itself, so a test sees only what its own steps cause. The array
  // is emptied in place, not replaced.
  host.reports.length = 0
}

afterEach(() => vi.restoreAllMocks())

const fieldsOf = (kind: string) =>
  host.reports.filter(([text]) => text.startsWith(`${kind}: `)).map(([, fields]) => fields)

it('a tap says on which page and at which place of it, and what the host knows of the person', async () => {
  await startSample(() => host.store.set('VRN_USER_TYPE', 'is_new_user'))
  // The four tiles come in page order, two to a row, so the third is the first tile of the second
  // row: its path ends in .2.1 and its index is 1.
  const [, , third, last] = host.findAll(({ props }) => props['data-stat'] === 'a.tile.tap')
  await host.tap(third)
  host.store.set('VRN_USER_TYPE', 'is_vrn_user')
  await host.tap(last)
  const fpath = '/h5/v6/pages/index/newuserindex'
  const names = { comp_name: 'c-tile', comp_fname: 'c-row' }
  expect(fieldsOf('click')).toMatchObject([
    { ...names, fpath, fuser_type: '1', comp_idx: 1, comp_path: expect.stringMatching(/\.2\.1$/) },
    { ...names, fpath, fuser_type: '2', comp_idx: 2, comp_path: expect.stringMatching(/\.2\.2$/) },
  ])
})

it.each([
  [{ id: 7 }, { e3: 'cgi', e4: '123' }],
  [
    { id: 7, cmdname: 'getprize' },
    { e3: 'cmdcgi', e4: 'getprize' },
  ],
])(
  'a refused call with %j reaches the own servers alone, without the token',
  async (params, kind) => {
    await startSample()
    const { request } = await import('@/vrn-api/app/request')
    host.server.services['/fcgi/buy.fcgi'] = () => ({ retcode: 123, retmsg: 'closed' })
    await request('/fcgi/buy.fcgi?a=1', params, { method: 'post' })
    const [error] = fieldsOf('error')
    // A call with a cmdname is filed under that name; without one the retcode 123 becomes the
    // code, as text.
    expect(error).toMatchObject(kind)
    expect(JSON.parse(error.p2)).toMatchObject({
      url: `${MAIN_HOST}/fcgi/buy.fcgi?a=1`,
      desc: '123:closed',
      params: JSON.stringify(params),
    })
    expect(JSON.stringify(host.reports)).not.toContain('g_tk')
    // Wardel calls are the monitoring's, and a refusal with a retcode must not cause one.
    expect(host.calls.filter(([name]) => name.startsWith('Wardel.'))).toEqual([])
  },
)

it.each([
  ['/sample/error-500.cgi', '500'],
  ['/sample/silent.cgi', 'timeout'],
])('%s is reported once, even when the reports get no answer either', async (path, e4) => {
  await startSample()
  const { request } = await import('@/vrn-api/app/request')
  vi.spyOn(console, 'warn').mockReturnValue()
  // The service that receives the reports fails too, so that reporting a failure could itself lead
  // to further reports.
  host.server.services['/fund_act_fcg/report_acc_fcgi.fcgi'] = () => Promise.reject(new Error('x'))
  // The short limit keeps the silent case quick; the other path fails with its status instead.
  await expect(request(path, {}, { timeout: 20 })).rejects.toThrow()
  const [error, ...others] = fieldsOf('error')
  expect(error).toMatchObject({ e3: 'ajax', e4 })
  expect(JSON.parse(error.p2)).toMatchObject({ desc: `${e4}${MAIN_HOST}${path}` })
  // Exactly one further error is expected beside the first, so the failing report service doesn't
  // start an endless chain.
  expect(others).toHaveLength(1)
})

it('the monitoring gets diagnostics as events by their names', async () => {
  await startSample()
  const { jumpUrl } = await import('@/vrn-api/app/host-calls/navigation')
  await jumpUrl('https://example.com/a b')
  const told = host.calls.filter(([name]) => name.startsWith('Wardel.'))
  const event = { name: 'dravo-jump-url', ext3: 'url: https://example.com/a%20b' }
  // Comparing the whole list also proves that nothing else went to the monitoring. The space in
  // the address arrives as %20.
  expect(told).toEqual([['Wardel.reportEvent', event]])
})

/**
 * Fields given by a test are added to the default ones; without a scene the event carries none.
 */
const show = (event = {}) => host.appEvent('onShow', { isAppAction: true, ...event })
const logins = () => host.calls.filter(([name]) => name === 'yg.halfScreenLogin').length
const shareFiles = () => host.requests.filter(({ url }) => url.includes(SHARE_FILE)).length

it('whoever comes from the grid of products is offered the login, once', async () => {
  await startSample()
  const { globalData } = getApp!()
  expect([logins(), globalData!.CURSCENE]).toEqual([0, 1001])
  await show({ scene: 1019 })
  // The second show with the same scene must not raise the count of logins checked below.
  await show({ scene: 1019 })
  expect([logins(), globalData!.CURSTATFROM]).toEqual([1, 'jgg'])
  await show()
  // A show without a scene leaves the last known one in place, and the click reported next still
  // carries 1019.
  expect(globalData!.ONSHOWDATA).toMatchObject({ scene: 1019 })
  await host.tap(host.find('Wages'))
  expect(host.reports.at(-1)).toMatchObject([expect.stringMatching(/^click/), { xcx_scn: 1019 }])
})

// An undefined service keeps the file that the host serves by itself. The other two give no
// page_share_config list, so initShare finds no description and falls back to its default title.
it.each([
  ['as operators describe it', undefined, '新人专享，稳稳理财'],
  ['as every page is when they have not', () => ({}), 'Kelmora Varnelo，理财更安心'],
  [
    'the same when nobody answers',
    () => new Response('', { status: 500 }),
    'Kelmora Varnelo，理财更安心',
  ],
])('the page is shared %s', async (_, service, title) => {
  await startSample(() => service && (host.server.services[SHARE_FILE] = service))
  // The share options are filled only after the file has been asked for, which may end later than
  // the start.
  await vi.waitFor(() =>
    expect(getApp!().globalData!.shareOptions).toMatchObject({ title, path: PATH }),
  )
})

it('what a page says of itself counts only without a description by operators', async () => {
  await startSample(() => (host.server.services[SHARE_FILE] = () => ({})))
  const app = getApp!()
  // The start found no description and so stored nothing for this path. Now the file again has
  // none, and the title given here is chosen and remembered.
  await app.initShare({ title: '邀请好友' })
  expect(app.globalData!.shareOptions).toMatchObject({ title: '邀请好友' })
  const asked = shareFiles()
  // The path is known by now, so initShare skips the file and reuses the remembered description.
  await app.initShare()
  expect(app.globalData!.shareOptions).toMatchObject({ title: '邀请好友' })
  app.hideShare()
  // A title given here would win over the remembered one, but hideShare has put the path on the
  // disabled list, and initShare returns before it changes anything.
  await app.initShare({ title: '再来一次' })
  expect(app.globalData!.shareOptions).toMatchObject({ title: '邀请好友' })
  expect(shareFiles()).toBe(asked)
})

it("the page's own answer to a share leads to the page that greets people, and is reported", async () => {
  await startSample()
  const { onShareAppMessage } = await import('./share')
  expect(onShareAppMessage()).toMatchObject({
    path: '/pages/webview/index?from=xcx_vrn_share',
    imageUrl: expect.stringMatching(/^https:\/\/img\..*\.jpg$/),
  })
  // The report goes out later than the answer. Joining turns the fields into [object Object], so
  // the name has to be in a report's text.
  await vi.waitFor(() => expect(host.reports.join()).toContain('public.xcx.share_all'))
})

it('components have the store, which keeps what it is told', async () => {
  await startSample()
  const { $store } = getApp!()
  $store.updateEnvValue({ SERVER_TIME: 'now' })
  $store.updateValue({ other: 1 })
  // Object.assign ignores undefined, so a call without entries changes nothing.
  $store.updateValue()
  await $store.fetchServerTime()
  // SERVER_TIME_STR is still there because updateEnvValue merges into ENV instead of replacing it,
  // and fetchServerTime leaves the told time alone.
  expect($store.$state).toEqual({ ENV: { SERVER_TIME: 'now', SERVER_TIME_STR: '' }, other: 1 })
})
