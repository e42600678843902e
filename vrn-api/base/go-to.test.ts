import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { applyDomainConfig } from '../app/host-map'
import { goTo } from './go-to'
import { setPageInfo } from './page-info'
import { installUrlNavigator, navigate, onBeforePageLeave, type NavigateOptions } from './url'

const SITE = 'https://www.kelmorawm.example.com'
const DOUBLE_TAP = 500

function showPage(path: string) {
  setPageInfo({ path }, 'load')
  vi.stubGlobal('getCurrentPages', () => [{ route: path.slice(1) }])
}

beforeAll(() => {
  vi.useFakeTimers()
  installUrlNavigator({ config: { globalProperties: {} } } as never)
})

beforeEach(async () => {
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  showPage('/pages/index/index')
  await vi.runAllTimersAsync()
  host.reset()
})

afterAll(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const callsOf = (module: string) =>
  host.calls.filter(([name]) => name.startsWith(`${module}.`) && !name.endsWith('Sync'))

async function follow(options?: NavigateOptions) {
  goTo(options)
  await vi.advanceTimersByTimeAsync(0)
  return callsOf('yg')
}

const opened = (url: string) => [['yg.navigateTo', { url }]]

it.each<[NavigateOptions, string]>([
  [
    { path: ' pages/fund/index?code=1 ', query: { code: 2, from: 'card' } },
    `${SITE}/h5/v6/pages/fund/index?code=1&from=card`,
  ],
  [
    { path: '/pages/webview/index?url=https://www.a.com.cn/b.shtml?c=1' },
    `${SITE}/h5/v6/pages/webview/index?url=https://www.a.com.cn/b.shtml?c=1`,
  ],
  [{ path: '/mb/v4/a.shtml', query: { b: '基' } }, `${SITE}/mb/v4/a.shtml?b=%E5%9F%BA`],
  [{ path: '/h5/v6/pages/vip/index' }, `${SITE}/h5/v6/pages/vip/index`],
  [{ path: '/pages/a', domainName: 'bravik' }, 'https://www.bravik.example.com/h5/v6/pages/a'],
  [{ path: 'https://www.a.com.cn/b/pages/?12#c' }, 'https://www.a.com.cn/b/pages/?12#c'],
  [{ path: '//www.a.com.cn/b', query: { c: 1 } }, 'https://www.a.com.cn/b?c=1'],
  [{ path: 'vrn://webview?path=/pages/a', domainName: 'bravik' }, 'vrn://webview?path=/pages/a'],
  [
    { path: '/pages/live/player/index?jump=h5&liveRoom=0' },
    `${SITE}/h5/v6/pages/live/player/index?jump=h5&liveRoom=1&app_navigationBarStyle=fullscreen&enablePullDownRefresh=0`,
  ],
  [{ path: '/pages/live/player/index?id=3' }, `${SITE}/h5/v6/pages/live/player/index?id=3`],
])('%j opens %s', async (options, url) => {
  expect(await follow(options)).toEqual(opened(url))
  expect(callsOf('Wardel')).toMatchObject([['Wardel.info', { msg: `url: ${url}` }]])
})

it('opens a page once on a double tap', async () => {
  await follow({ path: '/pages/a' })
  await vi.advanceTimersByTimeAsync(DOUBLE_TAP - 1)
  expect(await follow({ path: '/pages/a' })).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(1)
  expect(await follow({ path: '/pages/a' })).toHaveLength(2)
  await follow({ path: '/pages/b' })
  expect(await follow({ path: '/pages/a' })).toHaveLength(4)
})

it.each<[NavigateOptions, object[]]>([
  [{ appId: 'a1', path: 'pages/a?b=1' }, [{ appId: 'a1', pagePath: '/pages/a?b=1' }]],
  [{ appId: 'a1', extraData: { c: 1 } }, [{ appId: 'a1', extraData: { c: 1 } }]],
  [{ appId: 'a1' }, []],
  [{ path: 'pages/a' }, []],
])('hands the mini program %j to the host', async (options, programs) => {
  const calls = await follow({ ...options, type: 'app.openMiniApp' })
  expect(calls).toEqual(programs.map((program) => ['yg.openMiniApp', program]))
})

it('reports a link without a path and opens nothing', async () => {
  expect(await follow()).toEqual([])
  const errorMsg = 'Invalid router options: uni, push, 当前 path 为空，请检查 path 是否正确'
  expect(callsOf('Wardel')).toMatchObject([['Wardel.reportEvent', { logcode: 'router', errorMsg }]])
})

it('reports an address with a gap in it, and opens it all the same', async () => {
  expect(await follow({ path: '/pages/a', query: { id: undefined } })).toHaveLength(1)
  expect(callsOf('Wardel')).toContainEqual([
    'Wardel.reportEvent',
    expect.objectContaining({ logcode: 'router' }),
  ])
})

it('asks visitors to log in, wherever the link leads', async () => {
  showPage('/pages/index/newUserIndex')
  expect(await follow({ path: '/pages/a' })).toEqual([['yg.halfScreenLogin', { msg: '' }]])
})

it('has the host fetch the data of the asset page while that opens', async () => {
  host.answer('yg.prefetch', { retcode: 0 })
  showPage('/pages/index/newUserIndex')
  await navigate({ path: '/h5/v6/pages/halvek/index/index' })
  expect(callsOf('yg')).toMatchObject([
    ['yg.prefetch', { url: `${SITE}/fcgi/vrn_qry_hlk_asset.fcgi`, expire: 7000 }],
    ['yg.prefetch', { expire: 7600, method: 'POST' }],
    ['yg.navigateTo', { url: `${SITE}/h5/v6/pages/halvek/index/index` }],
  ])
})

it('goes on in spite of a host that refuses, but not past a failing guard', async () => {
  showPage('/pages/guarded')
  const guard = vi.fn((route) => route)
  onBeforePageLeave(guard)
  host.lack('yg.navigateTo')
  const onComplete = vi.fn()
  await navigate({ path: '/pages/a', onComplete })
  expect(guard).toHaveBeenCalledOnce()
  expect(onComplete).toHaveBeenCalledOnce()

  host.reset()
  guard.mockImplementation(() => {
    throw new Error('not yet')
  })
  expect(await follow({ path: '/pages/b', onComplete })).toEqual([])
  expect(callsOf('Wardel')).toMatchObject([['Wardel.reportEvent', { errorMsg: 'not yet' }]])
  expect(onComplete).toHaveBeenCalledOnce()
})

it('follows a site that has moved', async () => {
  const hosts = ['www2', 'www', 'www3'].map((name) => `${name}.bravik.example.com`)
  applyDomainConfig({ bravik: { domain: hosts[0], domain_list: hosts.join() } })
  for (const name of hosts) await follow({ path: `https://${name}/a?from=${name}` })
  const urls = callsOf('yg').map(([, { url }]) => url)
  expect(urls).toEqual(hosts.map((name) => `https://${hosts[0]}/a?from=${name}`))
})
