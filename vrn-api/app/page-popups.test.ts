/*
 * Checks how popup records move between the host's store and the servers. The simulated host
 * counts requests by address, which shows when a record is read locally, sent, or sent again.
 * Handlers put in with host.serve stand for servers that fail, refuse or answer too much.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { LOGIN_INFO_KEY } from '../constants/storage-keys'
import { getPagePopInfo, setPagePopInfo } from './page-popups'

const QUERY = 'vrn_comm_get_page_pop_info.cgi'
const WRITE = 'vrn_comm_set_page_pop_info.cgi'

beforeEach(() => {
  host.reset()
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
})

/**
 * Counts failed calls too, since it looks at what was asked and not at the answers.
 */
const asked = (method: string) => host.requests.filter(({ url }) => url.includes(method)).length
const fail = () => new Response('', { status: 500 })

it('a record outlives the device, and is read there without the servers', async () => {
  await setPagePopInfo('guide', { times: 2, latest_time: 0 })
  // `latest_time` is gone because toFields drops falsy fields, 0 among them.
  expect(await getPagePopInfo('guide')).toEqual({
    guide: { page_key: 'guide', times: 2 },
    retcode: 0,
    retmsg: 'OK',
  })
  expect([asked(QUERY), asked(WRITE)]).toEqual([0, 1])

  host.store.remove('guide')
  expect(await getPagePopInfo('guide,other', false)).toEqual({ retcode: 0, retmsg: 'OK' })
  // With the local record removed, both keys go to the servers. Their copy has `times` as text and
  // is stored again on the device.
  expect(await getPagePopInfo('guide,other')).toMatchObject({ retcode: 0, guide: { times: '2' } })
  expect(host.store.get('guide')).toMatchObject({ times: '2' })
})

it.each([
  [true, { page_key: 'guide', other: 1 }],
  ['seen', { page_key: 'guide', other: 'seen' }],
  [7, { page_key: 'guide' }],
  [0, undefined],
  ['', undefined],
])('what a page says as %j may stay on the device', async (value, stored) => {
  // With `toServer` false not even the server time is fetched, so no request at all may show up
  // below.
  await setPagePopInfo('guide', value, false)
  expect(host.store.get('guide')).toEqual(stored)
  expect(host.requests).toEqual([])
})

it('what the servers did not take is sent again at the next read, and not overwritten', async () => {
  await setPagePopInfo('guide', 'old')
  // host.serve hands back the handler it replaces, which is put back further down.
  const write = host.serve(WRITE, fail)
  await setPagePopInfo('guide', 'new')
  expect(await getPagePopInfo('guide,other')).toMatchObject({ guide: { other: 'new' } })
  // Three writes: 'old', the failed 'new', and the resend at the read, which fails as well.
  expect(asked(WRITE)).toBe(3)
  host.serve(WRITE, write)
  await getPagePopInfo('guide')
  await getPagePopInfo('guide')
  // The first read after recovery sends 'new' as the fourth write and notes it as taken, so the
  // second read sends nothing.
  expect(asked(WRITE)).toBe(4)
  host.store.remove('guide')
  expect(await getPagePopInfo('guide')).toMatchObject({ guide: { other: 'new' } })
})

it('an answer fills only the keys that were asked for', async () => {
  const login = host.store.get(LOGIN_INFO_KEY)
  // Besides 'guide' the answer brings a null and a record under the login's key, which must not
  // overwrite the login.
  const pop_info = [{ page_key: LOGIN_INFO_KEY, other: 'x' }, null, { page_key: 'guide', other: 1 }]
  host.serve(QUERY, () => ({ retcode: '0', pop_info }))
  expect(await getPagePopInfo('guide')).toEqual({ guide: { other: 1 }, retcode: 0, retmsg: 'OK' })
  expect(host.store.get(LOGIN_INFO_KEY)).toBe(login)
})

it('a refusal is answered as it came, and silence as its error', async () => {
  host.serve(QUERY, () => ({ retcode: '123' }))
  expect(await getPagePopInfo('guide')).toMatchObject({ retcode: '123' })
  host.serve(QUERY, fail)
  expect(await getPagePopInfo('guide')).toBeInstanceOf(Error)
})
