/*
 * Starts a sample page in the test host and checks what its app adds: the memory of where people
 * came from, the sharing and the store. Shows are sent as host events, and the results are read
 * from the app's globalData, the host's calls and its requests.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { startSample } from './fixtures/start-sample'

const SHARE_FILE = '/resources/vtools/page_share_config_utf8.json'
const PATH = '/pages/index/newUserIndex'

afterEach(() => vi.restoreAllMocks())

const show = (event = {}) => host.appEvent('onShow', { isAppAction: true, ...event })
const logins = () => host.calls.filter(([name]) => name === 'yg.halfScreenLogin').length
const shareFiles = () => host.requests.filter(({ url }) => url.includes(SHARE_FILE)).length

it('whoever comes from the grid of products is offered the login, once', async () => {
  await startSample()
  const { globalData } = getApp!()
  expect([logins(), globalData!.CURSCENE]).toEqual([0, 1001])
  await show({ scene: 1019 })
  // The first show moved CURSCENE from 1001 to 1019, so this one no longer counts as an arrival
  // from the grid.
  await show({ scene: 1019 })
  expect([logins(), globalData!.CURSTATFROM]).toEqual([1, 'jgg'])
  // A show without a scene is given the last known one, 1019, which the click below reports as
  // well.
  await show()
  expect(globalData!.ONSHOWDATA).toMatchObject({ scene: 1019 })
  await host.tap(host.find('Wages'))
  expect(host.reports.at(-1)).toMatchObject([expect.stringMatching(/^click/), { xcx_scn: 1019 }])
})

it.each([
  ['as operators describe it', undefined, '新人专享，稳稳理财'],
  ['as every page is when they have not', () => ({}), 'Kelmora Varnelo，理财更安心'],
  [
    'the same when nobody answers',
    () => new Response('', { status: 500 }),
    'Kelmora Varnelo，理财更安心',
  ],
])('the page is shared %s', async (_, service, title) => {
  // Without a service of its own, a case keeps the answer that the sample brings.
  await startSample(() => service && (host.server.services[SHARE_FILE] = service))
  await vi.waitFor(() =>
    expect(getApp!().globalData!.shareOptions).toMatchObject({ title, path: PATH }),
  )
})

it('what a page says of itself counts only without a description by operators', async () => {
  await startSample(() => (host.server.services[SHARE_FILE] = () => ({})))
  const app = getApp!()
  await app.initShare({ title: '邀请好友' })
  expect(app.globalData!.shareOptions).toMatchObject({ title: '邀请好友' })
  // Counted before the later calls, to show that none of them asks for the file again.
  const asked = shareFiles()
  await app.initShare()
  expect(app.globalData!.shareOptions).toMatchObject({ title: '邀请好友' })
  // Once sharing is hidden, a new title is no longer taken up.
  app.hideShare()
  await app.initShare({ title: '再来一次' })
  expect(app.globalData!.shareOptions).toMatchObject({ title: '邀请好友' })
  expect(shareFiles()).toBe(asked)
})

it('components have the store, which keeps what it is told', async () => {
  await startSample()
  const { $store } = getApp!()
  $store.updateEnvValue({ SERVER_TIME: 'now' })
  $store.updateValue({ other: 1 })
  // Updating with nothing must leave the state as it is.
  $store.updateValue()
  await $store.fetchServerTime()
  expect($store.$state).toEqual({ ENV: { SERVER_TIME: 'now', SERVER_TIME_STR: '' }, other: 1 })
})
