import { afterEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { host } from '@/host/test/ios'

const MAIN_HOST = 'https://www.kelmorawm.example.com'

/** Starts a small page with the record of this bundle. */
async function start(prepare = () => {}) {
  vi.resetModules()
  host.reset()
  vi.spyOn(console, 'error').mockReturnValue()
  prepare()
  const { startBundle } = await import('@/vrn-api/base/start-bundle')
  const { bundle } = await import('../bundle')
  const { default: tile } = await import('./fixtures/c-tile.vue')
  const row = {
    name: 'c-row',
    render: () =>
      h(
        'div',
        ['Wages', 'Dreams'].map((text) => h(tile, { text })),
      ),
  }
  const page = { name: 'sample', render: () => h('div', [h(row), h(row)]) }
  startBundle({ ...bundle, page, components: { 'header-app': { render: () => null } } })
  await host.start()
  await host.appEvent('onShow')
  host.reports.length = 0
  return import('@/vrn-api/app/request')
}

afterEach(() => vi.restoreAllMocks())

const fieldsOf = (kind: string) =>
  host.reports.filter(([text]) => text.startsWith(`${kind}: `)).map(([, fields]) => fields)

it('a tap says on which page and at which place of it, and what the host knows of the person', async () => {
  await start(() => host.store.set('VRN_USER_TYPE', 'is_new_user'))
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
    const { request } = await start()
    host.server.services['/fcgi/buy.fcgi'] = () => ({ retcode: 123, retmsg: 'closed' })
    await request('/fcgi/buy.fcgi?a=1', params, { method: 'post' })
    const [error] = fieldsOf('error')
    expect(error).toMatchObject(kind)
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
  const { request } = await start()
  vi.spyOn(console, 'warn').mockReturnValue()
  host.server.services['/fund_act_fcg/report_acc_fcgi.fcgi'] = () => Promise.reject(new Error('x'))
  await expect(request('/sample/error-500.cgi')).rejects.toThrow()
  expect(fieldsOf('error')).toHaveLength(2)
})
