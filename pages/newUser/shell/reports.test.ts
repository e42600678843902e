/*
 * Drives the simulated host through taps and failing calls, then reads back what landed in
 * host.reports. Each test first starts the sample page; the two about failed calls then replace a
 * service on the host's server and send a request through the library. The tests look at the
 * fields of the recorded reports rather than at the modules that build them.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { startSample } from './fixtures/start-sample'

const MAIN_HOST = 'https://www.kelmorawm.example.com'

afterEach(() => vi.restoreAllMocks())

/**
 * Reports are pairs of a text and its fields; the text begins with the kind and a colon, and the
 * order of sending is kept.
 */
const fieldsOf = (kind: string) =>
  host.reports.filter(([text]) => text.startsWith(`${kind}: `)).map(([, fields]) => fields)

it('a tap says on which page and at which place of it, and what the host knows of the person', async () => {
  await startSample(() => host.store.set('VRN_USER_TYPE', 'is_new_user'))
  const [, , third, last] = host.findAll(({ props }) => props['data-stat'] === 'a.tile.tap')
  await host.tap(third)
  // Changing the stored type between the taps shows that it is looked up for each report: the
  // first click carries '1', the second '2'.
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
    expect(error).toMatchObject(kind)
    // p2 travels as JSON text, so it must be parsed before its fields can be compared.
    expect(JSON.parse(error.p2)).toMatchObject({
      url: `${MAIN_HOST}/fcgi/buy.fcgi?a=1`,
      desc: '123:closed',
      params: JSON.stringify(params),
    })
    expect(JSON.stringify(host.reports)).not.toContain('g_tk')
    expect(host.calls.filter(([name]) => name.startsWith('Wardel.'))).toEqual([])
  },
)

it('a call without an answer is reported once, even when the reports get none either', async () => {
  await startSample()
  const { request } = await import('@/vrn-api/app/request')
  vi.spyOn(console, 'warn').mockReturnValue()
  host.server.services['/fund_act_fcg/report_acc_fcgi.fcgi'] = () => Promise.reject(new Error('x'))
  await expect(request('/sample/error-500.cgi')).rejects.toThrow()
  // One entry beyond the refused request is tolerated; reports that kept reporting their own
  // failures would make the list longer.
  expect(fieldsOf('error')).toHaveLength(2)
})
