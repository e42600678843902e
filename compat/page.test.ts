/*
 * Runs a whole page in a simulated host and checks what can be noticed from outside: calls to the
 * host, texts on the screen and hooks that run. Each test starts its own page with `startPage`,
 * fires host events at it, and reads the calls that the host has recorded. Tests that depend on
 * delays turn on fake timers only after the page has started.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { h, type Component } from 'vue'
import type { PageConfig } from '.'

const HOSTS = {
  android: () => import('@/host/test/android'),
  ios: () => import('@/host/test/ios'),
}

/** A host that has just started a bundle with one page in the page frame. */
async function startPage(
  platform: keyof typeof HOSTS,
  page: Component,
  { config = {} as PageConfig, appHooks = {} } = {},
) {
  // Modules such as the lifecycle one keep callbacks at module level; without this, a test would
  // meet those of the test before. The imports must therefore follow it.
  vi.resetModules()
  const { host } = await HOSTS[platform]()
  host.reset()
  const { createApp, createDravoRouter } = await import('@/renderer')
  const { resolveComponent } = await import('vue')
  const { lifecyclePlugin, Page, uni, UniApp, uniStyleTransform } = await import('.')

  // `page: true` marks the component as the page; the test's own options come last, so it may
  // replace `render`.
  const content = { page: true, render: () => h('p', 'Funds'), ...page }
  const router = createDravoRouter({
    routes: [
      {
        path: '/',
        component: { render: () => h(Page, null, { page: () => h(content) }) },
        meta: { id: 1, pagePath: 'pages/sample/index' },
      },
    ],
  })
  const app = createApp(
    { mpType: 'app', ...appHooks, render: () => h(resolveComponent('dravo-app')) },
    { styleOptions: { beforeLoadStyle: uniStyleTransform } },
  )
  globalThis.__uniConfig = config
  app.use(router).use(lifecyclePlugin)
  new UniApp(app, router)
  // `getApp` yields this root only once `mount` has returned, so hooks that run during the mount
  // cannot rely on it.
  app.$start(() => {
    router.push('/')
    const root = app.mount('#root')
    globalThis.getApp = () => root
  })
  await host.start()

  const list = host.find({ name: 'ListView' })
  const scrollTo = (y: number) => host.fire(list, 'scroll', { contentOffset: { x: 0, y } })
  const called = (name: string) =>
    host.calls.filter(([call]) => call === name).map(([, ...args]) => args)
  return { app, host, uni, scrollTo, called }
}

afterEach(() => void vi.useRealTimers())

it('refreshes when it is pulled down, and closes the header with the time', async () => {
  const onPullDownRefresh = vi.fn()
  const { host, called, uni } = await startPage(
    'ios',
    { onPullDownRefresh },
    { config: { pullDown: { showTime: true } } },
  )
  const header = host.find({ name: 'PullHeaderView' })
  expect(host.text(header)).toBe('慢慢变富')

  // Minutes get two digits and hours do not, as the text "9:05" below shows.
  vi.useFakeTimers({ now: new Date(2024, 4, 6, 9, 5) })
  await host.fire(header, 'headerreleased', { contentOffset: 60 })
  expect(onPullDownRefresh).toHaveBeenCalledTimes(1)
  expect(called('yg.vibrateShort')).toEqual([[{ type: 'light' }]])

  // The header closes 800 ms after the stop: 799 must show no call yet, and one more brings it.
  // Another 900 ms later the next slogan stands in the header.
  uni.stopPullDownRefresh()
  await vi.advanceTimersByTimeAsync(799)
  expect(called('ui.collapsePullHeaderWithOptions')).toEqual([])
  await vi.advanceTimersByTimeAsync(1)
  expect(called('ui.collapsePullHeaderWithOptions')).toEqual([[header.id, [{ time: 700 }]]])
  expect(host.text(header)).toBe('数据更新至 9:05')
  await vi.advanceTimersByTimeAsync(900)
  expect(host.text(header)).toBe('聚沙成塔')
})

it.each([
  { platform: 'android', refreshes: 1 },
  { platform: 'ios', refreshes: 0 },
] as const)(
  'goes up on a double tap on the tab, then opens its header on $platform',
  async ({ platform, refreshes }) => {
    const onPullDownRefresh = vi.fn()
    const { host, scrollTo, called } = await startPage(platform, { onPullDownRefresh })
    await scrollTo(300)
    await host.appEvent('onDoubleClickTab')
    expect(called('ui.scrollToContentOffset')).toEqual([[expect.any(Number), [0, 0, true]]])
    expect(called('ui.expandPullHeader')).toHaveLength(0)
    // The first tap found the page at 300 and only sent it up; this one opens the header, which on
    // Android also starts a refresh.
    await host.appEvent('onDoubleClickTab')
    expect(called('ui.expandPullHeader')).toHaveLength(1)
    expect(onPullDownRefresh).toHaveBeenCalledTimes(refreshes)
  },
)

it('reports what comes into view, once each time the page is shown', async () => {
  const { host, uni, scrollTo } = await startPage('android', {
    render(this: any) {
      const card = (stat: string) =>
        h('div', { 'data-stat': stat, onLayout: (event: unknown) => this.proxyBrowHandler(event) })
      return h('div', [card('near'), card('far'), card('far')])
    },
  })
  const [near, far, sameAsFar] = host.findAll(({ props }) => 'data-stat' in props)
  const size = { x: 0, width: 375, height: 100 }
  await host.layout(near, { ...size, y: 700 })
  await host.layout(far, { ...size, y: 1500 })
  await host.layout(sameAsFar, { ...size, y: 1600 })

  vi.useFakeTimers()
  const seen: string[] = []
  uni.browObserver.watch(({ statData }) => seen.push(statData))
  await uni.browObserver.run()
  await vi.advanceTimersByTimeAsync(1000)
  expect(seen).toEqual(['near'])
  // Positions count from the scroll offset: at 500 the first "far" card lies at 1500 - 500 = 1000
  // and is out of view, at 800 it lies at 700, where "near" was when it was seen. Its twin has the
  // same `data-stat`, so it adds no second report.
  await scrollTo(500)
  expect(seen).toEqual(['near'])
  await scrollTo(800)
  await scrollTo(810)
  expect(seen).toEqual(['near', 'far'])

  uni.browObserver.reset()
  await scrollTo(820)
  expect(seen).toHaveLength(2)
  // After the reset nothing is reported until this call. Then "far" counts anew, while "near", at
  // 700 - 830 = -130 and 100 high, is above the view.
  uni.browObserver.resume()
  await scrollTo(830)
  expect(seen).toEqual(['near', 'far', 'far'])
})

it('runs the hooks of the app, the page and what lies in it', async () => {
  const log: string[] = []
  const note = (text: string) => () => void log.push(text)
  const { app, host } = await startPage(
    'android',
    {
      mixins: [{ onShow: note('mixin shown') } as Component],
      onLoad(this: any) {
        log.push(`loaded ${this.$mp.page.route}`)
      },
      onReady: note('ready'),
      onShow: ({ path }: { path: string }) => void log.push(`shown ${path}`),
      onUnload: () => {
        log.push('unloaded')
        throw new Error('broken page')
      },
    },
    { appHooks: { onShow: note('app shown') } },
  )
  const since = () => log.splice(0)
  // No show is logged: the mount counts as one only for the home page.
  expect(since()).toEqual(['loaded pages/sample/index', 'ready'])
  await host.appEvent('onShow')
  expect(since()).toEqual(['mixin shown', 'shown pages/sample/index'])
  await host.appEvent('onShow', { isAppAction: true })
  expect(since()).toEqual(['app shown', 'mixin shown', 'shown pages/sample/index'])

  app.config.errorHandler = () => {}
  app.unmount()
  await host.appEvent('onShow', { isAppAction: true })
  expect(since()).toEqual(['unloaded'])
})
