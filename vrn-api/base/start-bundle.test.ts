/*
 * Starts whole page bundles on a fake host and checks both what the host receives and what page
 * code can read. The helper start lays overrides over the sample bundle, registers the app and
 * then lets the host launch it with its start parameters. Host and console are set up afresh
 * before a test, not within it, so a second start in one test plays the same page being opened
 * again with what was stored before.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineStore } from 'pinia'
import { defineComponent, h, nextTick, ref } from 'vue'
import { host } from '@/host/test/ios'
import { uni } from '@/compat'
import { DRAVO_GLOBAL_STYLE_NAME, parseCSS } from '@/renderer'
import { sampleBundle } from '@/tools/checks/fixtures/sample-bundle'
import { msgBus } from '../common/msg-bus'
import { getPageKey } from '../common/pages'
import { createLocalCacheStore } from '../common/timed-cache'
import { startBundle, type BundleConfig } from './start-bundle'

beforeEach(() => {
  host.reset()
  // Silences the console. startBundle also logs a failed start there instead of throwing, so such
  // a failure shows only in the expectations.
  for (const level of ['log', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
})

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const Funds = { render: () => h('p', 'Funds') }

async function start(config: Partial<BundleConfig> = {}, superProps = {}) {
  startBundle({ ...sampleBundle, page: Funds, ...config })
  await host.start(superProps)
}

// Versions compare part by part: 3.10.0 counts as newer than 3.2.0, though as text it would sort
// before it.
it.each([
  ['3.1.9', 'Demo'],
  ['3.2.0', 'sample'],
  ['3.10.0', 'sample'],
])('is known to a host of version %s as %s', (version, name) => {
  // Must precede startBundle, which picks the name while it creates the app. The host never starts
  // the app here, so registration is the sole call.
  uni.setSystemInfoSync({ systemInfo: { version } })
  startBundle({ ...sampleBundle, page: Funds })
  expect(host.calls).toEqual([['register.regist', name]])
})

it('sends the root in one piece, then the whole page', async () => {
  await start()
  const texts = host.flushes
    .flat()
    .filter(([name]) => name === 'create')
    .map(([, nodes]) => nodes.map(([{ props }]: NativeNode) => props.text).filter(Boolean))
  // The first create call carries no text at all, and the second holds all the texts of the page
  // together.
  expect(texts).toEqual([[], [expect.any(String), 'Funds']])
})

it('tells page code where it is', async () => {
  // With the clock held still, the time at the end of the page key can be foretold.
  vi.useFakeTimers({ toFake: ['Date'], now: 1700000000000 })
  const paths: string[] = []
  const listener = defineComponent({
    // Reads the path while the overlay is being created, which works because startBundle sets the
    // page info before it mounts the app.
    created: () => void paths.push(getApp!().getPath()),
    render: () => null,
  })
  await start({ overlays: ['a-dialog'], components: { 'a-dialog': listener } }, { stat_data: 'a' })

  const path = '/pages/sample/index'
  expect(paths).toEqual([path])
  expect(getCurrentPages()).toEqual([{ route: 'pages/sample/index', $vm: {} }])
  expect(getPageKey()).toBe(`${path}-1700000000000`)
  expect(getApp!().globalData!.DravoInitParams.stat_data).toBe('a')
  expect(getApp!().getOrigin()).toBe('https://www.kelmorawm.example.com')
})

it('runs the hooks of its page when the host says so', async () => {
  const log: string[] = []
  const hooks = ['onLoad', 'onReady', 'onShow', 'onHide', 'onTabItemTap']
  const noted = hooks.map((hook) => [hook, () => void log.push(hook)])
  await start({ page: { ...Funds, ...Object.fromEntries(noted) } })
  expect(log).toEqual(['onLoad', 'onReady'])
  for (const event of ['onShow', 'onDoubleClickTab', 'onHide']) await host.appEvent(event)
  // The first two entries came from the launch. The host's onDoubleClickTab reaches the page as
  // onTabItemTap.
  expect(log.slice(2)).toEqual(['onShow', 'onTabItemTap', 'onHide'])
})

// A colour of 0 is still a colour: the strip is drawn with it, and only disabled leaves it out.
it.each([
  [{ disabled: true }, []],
  [{ backgroundColor: 0 }, [0]],
  [{ backgroundColor: 0xff2470eb }, [0xff2470eb]],
])('shows the strip behind the clock as %o says', async (statusBar, colours) => {
  await start({ statusBar })
  const strips = host.findAll(({ props }) => props.style.height === 44)
  expect(strips.map(({ props }) => props.style.backgroundColor)).toEqual(colours)
})

it('gives stores back what they keep, for as long as they keep it', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const useNotes = defineStore('notes', {
    state: () => ({ kept: { text: '', size: 1 }, draft: '' }),
    persist: [{ paths: ['kept'], storage: createLocalCacheStore(1000) }],
  })
  await start()
  useNotes().$patch({ kept: { text: 'a' }, draft: 'b' })
  // The watcher that writes the store runs after the current tick, so without this wait nothing
  // would be stored yet.
  await nextTick()

  await start()
  // Outside components the store comes from the pinia installed last, so this is a new one. The
  // patch merged into kept, hence size 1 survives, while draft is not among the paths and starts
  // empty.
  expect(useNotes().$state).toEqual({ kept: { text: 'a', size: 1 }, draft: '' })
  // One millisecond past the 1000 that the storage keeps an entry.
  vi.setSystemTime(Date.now() + 1001)
  await start()
  expect(useNotes().kept.text).toBe('')
})

it('keeps a change that follows a patch at once', async () => {
  const useVisits = defineStore('visits', {
    state: () => ({ count: 0 }),
    persist: [{ paths: ['count'], storage: createLocalCacheStore() }],
  })
  const page = {
    ...Funds,
    onLoad() {
      useVisits().$patch({})
      useVisits().count++
    },
  }
  // Each visit restores the count and adds one, 0 to 1, 2 and 3; a single lost write would end
  // below 3.
  for (let visit = 0; visit < 3; visit++) await start({ page })
  expect(useVisits().count).toBe(3)
})

it('shows the app at its launch and when the person comes back to it', async () => {
  const shown = vi.fn()
  msgBus.on('live.showMiniprogram', shown)
  await start()
  expect(getApp!().getPageInfo()).toMatchObject({ fullPath: '/pages/sample/index', scene: 1001 })
  expect(shown).toHaveBeenCalledTimes(1)
  await host.appEvent('onShow')
  expect(shown).toHaveBeenCalledTimes(1)
  // Only a return marked isAppAction counts as coming back to the app; the plain onShow before it
  // left the count at 1.
  await host.appEvent('onShow', { isAppAction: true })
  expect(shown).toHaveBeenCalledTimes(2)
  expect(getApp!().needUpdatePage()).toBe(false)
})

it('reports a page that is missing and leads to the home page', async () => {
  await start()
  getApp!().__call_hook('onPageNotFound', {})
  const url = 'https://www.kelmorawm.example.com/h5/v6/pages/index/index'
  // The host is called some time after the hook returns, so the call is polled for.
  await vi.waitFor(() => expect(host.calls).toContainEqual(['yg.navigateTo', { url }]))
  const report = expect.objectContaining({ logcode: 'onPageNotFound', errorMsg: '{}' })
  expect(host.calls).toContainEqual(['Wardel.reportEvent', report])
})

it('follows the rules of the night when the host starts it by night', async () => {
  const rules = parseCSS('.dark .fund { color: #fff }')
  Object.assign(globalThis, { [DRAVO_GLOBAL_STYLE_NAME]: rules })
  const nightMode = ref(0)
  const updateNightMode = (mode: number) => (nightMode.value = mode)
  const page = { render: () => h('p', { class: 'fund' }, 'Funds') }
  await start({ page, useNightMode: () => ({ nightMode, updateNightMode }) }, { nightMode: 1 })
  // The mode from the start parameters is set before the mount. White arrives as a number with
  // full opacity in its top byte.
  expect(host.find('Funds').props.style.color).toBe(0xffffffff)
})
