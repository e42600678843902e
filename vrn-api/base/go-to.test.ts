/*
 * Sends links through `goTo` and `navigate` and checks which calls reach a simulated iOS host.
 * `showPage` sets the page that a link leaves, `follow` sends the link and lets its promises
 * settle, and `callsOf` picks one module's calls out of the host's record. That record grows until
 * `host.reset`, so the counts within a test add up over several links. The clock is fake and moves
 * only when timers are run or advanced.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { applyDomainConfig } from '../app/host-map'
import { goTo, SetGoToBefore } from './go-to'
import { setPageInfo } from './page-info'
import { navigate, onBeforePageLeave, registerMiddleware, type NavigateOptions } from './url'
import type { Route } from './url/route'

const SITE = 'https://www.kelmorawm.example.com'

/**
 * The page is set in two places that must agree: the page info and the global `getCurrentPages`,
 * whose routes have no leading slash.
 */
function showPage(path: string) {
  setPageInfo({ path }, 'load')
  vi.stubGlobal('getCurrentPages', () => [{ route: path.slice(1) }])
}

beforeAll(() => void vi.useFakeTimers())

// Timers left by the test before run out first and `host.reset` comes last, so calls they cause
// aren't counted in the next test.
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

/**
 * `goTo` hands back no promise, so advancing by 0 ms lets the pending steps finish without moving
 * the clock, which the test of the pauses counts on. The result holds all `yg` calls since the
 * last reset, not just this link's.
 */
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
  [{ path: '/a', domainName: 'bravik' }, 'https://www.bravik.example.com/a'],
  [
    { path: 'http://a.com:81/pages/b', domainName: 'picc' },
    'http://www.picc.example.com:81/pages/b',
  ],
  [{ path: 'https://www2.bravik.example.com/a' }, 'https://www2.bravik.example.com/a'],
  [{ path: '/h5/v6/pages/a', type: 'jumpToMini' }, `${SITE}/h5/v6/pages/a`],
  [{ path: '/pages/live/player/index?id=3' }, `${SITE}/h5/v6/pages/live/player/index?id=3`],
])('%j opens %s', async (options, url) => {
  expect(await follow(options)).toEqual(opened(url))
  expect(callsOf('Wardel')).toMatchObject([['Wardel.info', { msg: `url: ${url}` }]])
})

it.each<[NavigateOptions, number]>([
  [{ path: '/pages/a', query: { b: 1 } }, 500],
  [{ path: '/pages/a', type: 'redirect' }, 1500],
  [{ path: 'https://a.example.net/' }, 1500],
  [{ path: 'https://a.example.net/', type: 'jumpToMini' }, 500],
])('opens %j once within %i ms', async (options, pause) => {
  await follow(options)
  await vi.advanceTimersByTimeAsync(pause - 1)
  // With a pause of 500 the link opens at 0 ms, is ignored at 499 and opens at 500, so the ignored
  // try doesn't start the pause anew.
  expect(await follow(options)).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(1)
  expect(await follow(options)).toHaveLength(2)
  // Another query makes it another link, which opens at once as the third. The first then opens as
  // the fourth without a wait, since only the latest link is held back.
  await follow({ ...options, query: { other: 1 } })
  expect(await follow(options)).toHaveLength(4)
})

it.each([{ type: 'back' }, { type: 'app.other', path: '/pages/a' }])(
  'has nothing to do for %j',
  async (options) => {
    await follow(options)
    expect(host.calls).toEqual([])
  },
)

it('reports a domain key that nobody knows and opens the main site', async () => {
  expect(await follow({ path: '/a', domainName: 'nowhere' })).toEqual(opened(`${SITE}/a`))
  expect(callsOf('Wardel')[0]).toMatchObject(['Wardel.info', { logcode: 'unionerror' }])
})

it('takes the steps of the page that is left, of the target and of every way', async () => {
  showPage('/pages/left')
  const log: string[] = []
  const isMarked = ({ query }: Route) => query.mark
  const step = (hook: string, id: string, change = {}) => ({
    hook: hook as 'beforeEnter',
    id,
    condition: isMarked,
    middleware(route: Route) {
      // The count of opened pages in each entry shows whether a step ran before or after the host
      // was called.
      log.push(`${hook} ${id}, ${callsOf('yg').length} opened`)
      return { ...route, ...change }
    },
  })
  registerMiddleware([
    step('afterEach', '*'),
    step('beforeEach', '*'),
    step('beforeEnter', '/pages/new'),
    step('beforeEnter', '/pages/old', { path: 'pages/new?b=2' }),
    step('beforeLeave', '/pages/left'),
  ])
  const calls = await follow({ path: '/pages/old?mark=1' })
  // The new path replaces the old one, while its `b=2` joins the `mark=1` of the link. The steps
  // of `/pages/new` aren't taken after this change, as the log shows.
  expect(calls).toEqual(opened(`${SITE}/h5/v6/pages/new?mark=1&b=2`))
  expect(log.splice(0)).toEqual([
    'beforeLeave /pages/left, 0 opened',
    'beforeEnter /pages/old, 0 opened',
    'beforeEach *, 0 opened',
    'afterEach *, 1 opened',
  ])

  // Without `mark` no step is logged, yet the page opens and raises the count to 2. The last link
  // leads to the page already shown, so no `beforeLeave` is logged.
  await follow({ path: '/pages/old' })
  await follow({ path: '/pages/left?mark=1' })
  expect(log).toEqual(['beforeEach *, 2 opened', 'afterEach *, 3 opened'])
})

it('lets a page refuse its links', async () => {
  // The guard stays set for the tests below, none of which opens this path.
  SetGoToBefore(({ path }) => path !== '/pages/refused')
  expect(await follow({ path: '/pages/refused' })).toEqual([])
  expect(await follow({ path: '/pages/a' })).toHaveLength(1)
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

it.each<NavigateOptions>([
  { path: '/pages/a' },
  { path: 'https://a.example.net/' },
  { type: 'app.openMiniApp', appId: 'a1', path: 'pages/a' },
])('asks visitors to log in instead of following %j', async (options) => {
  showPage('/pages/index/newUserIndex')
  expect(await follow(options)).toEqual([['yg.halfScreenLogin', { msg: '' }]])
})

it('has the host fetch the data of the asset page while that opens', async () => {
  host.answer('yg.prefetch', { retcode: 0 })
  showPage('/pages/index/newUserIndex')
  // Through `goTo` this page would lead to the login, so `navigate` is called directly.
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
  // Still the one call from the first link: after a failing guard `onComplete` isn't called.
  expect(onComplete).toHaveBeenCalledOnce()

  host.reset()
  // A rejection that says `cancel` stops the link too, but isn't reported.
  guard.mockRejectedValue({ errMsg: 'navigateTo:fail cancel' })
  await follow({ path: '/pages/b' })
  expect(host.calls).toEqual([])
})

it('follows a site that has moved', async () => {
  const hosts = ['www2', 'www', 'www3'].map((name) => `${name}.bravik.example.com`)
  // All three listed hosts lead to the first, `www2`, with path and query kept; a host outside the
  // list stays as it is.
  applyDomainConfig({ bravik: { domain: hosts[0], domain_list: hosts.join() } })
  for (const name of hosts) await follow({ path: `https://${name}/a?from=${name}` })
  const urls = callsOf('yg').map(([, { url }]) => url)
  expect(urls).toEqual(hosts.map((name) => `https://${hosts[0]}/a?from=${name}`))

  const unlisted = 'https://pre.bravik.example.com/a'
  expect((await follow({ path: unlisted })).slice(-1)).toEqual(opened(unlisted))
})
