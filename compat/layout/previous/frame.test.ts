/*
 * Runs the page frame of the previous generation as a real bundle and checks what it draws and
 * sends. The vendor script and one page bundle are built once into a temporary folder; `open` then
 * runs them afresh for each test in an iOS host, under fake timers, and starts a sample page. Its
 * helpers work in both directions: some read the views and the messages sent to the host, others
 * send native and app events back through the engine. Those that send also let pending work
 * finish, so a test may look at the result right after awaiting them.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import { afterAll, afterEach, describe, expect, it, vi } from 'vitest'
import { createOccasion } from '@/host/circumstances'
import type { NativeView } from '@/host/tree'
import { pageConfig, scriptConfig } from '@/tools/build/bundles'
import { root } from '@/tools/build/vite'
import { runBundle } from '@/tools/checks/run-bundle'

const dist = mkdtempSync(join(tmpdir(), 'frame-'))
afterAll(() => rmSync(dist, { recursive: true }))
afterEach(() => void vi.useRealTimers())

const generation = 'previous'
const entry = `${root}tools/checks/fixtures/any-bundle.ts`
// Awaited at the top level, so no test runs before both scripts are written. Both builds and
// `runBundle` take the same `generation`, since the page bundle runs on top of this vendor script.
await Promise.all([
  build(scriptConfig('tools/build/vendor.ts', 'vendor.js', dist, generation)),
  build(pageConfig({ name: 'any', entry, generation }, dist)),
])

/**
 * Even with 0 ms this runs the timers that are due and lets promise callbacks settle, among them
 * Vue's pending render.
 */
const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms)

interface Options {
  globalStyle?: object
  page?: object
  components?: object
  tabs?: object[]
  hostVersion?: string
}

async function open({ components, globalStyle, hostVersion = '3.2.0', page, tabs }: Options = {}) {
  // Faked before the bundle runs, so that the timers it sets obey `pass`. `Date` is not in the
  // list and stays real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] })
  const scripts = ['vendor.js', 'any.ios.js']
  const run = runBundle(dist, 'ios', { scripts, generation }, { circumstances: { hostVersion } })
  const { context, engine, messages, views } = run
  // Has to be there before the page starts, as the tab bar is mounted with the app. Without `tabs`
  // the list is undefined.
  context.__tabbar = { list: tabs }
  context.startSample({
    components,
    page: { template: '<p>Funds</p>', ...page },
    pageConfig: { globalStyle },
  })
  await pass()

  // Takes the first view whose name or text matches, from the tree as it is now. Despite the `!`
  // it gives undefined when nothing matches, which tests use to see that something has gone.
  const find = (wanted: string) =>
    views().find(({ name, props }) => [name, props.text].includes(wanted))!
  // Walks down the instances by `$children`, which Vue 2 has and Vue 3 lacks.
  const within = (vm: any): any[] => [vm, ...vm.$children.flatMap(within)]
  return {
    ...run,
    find,
    uni: context.uni,
    fire(view: NativeView, name: string) {
      engine.receive({ type: 'event', id: view.id, name, params: {} })
      return pass()
    },
    tell(name: string) {
      engine.receive({ type: 'app-event', name, params: {} })
      return pass()
    },
    component: (name: string) =>
      within(context.getApp()).find(({ $options }) => $options.__name === name),
    /** The arguments of each host call of this name. */
    called: (name: string) =>
      messages.flatMap((sent) =>
        sent.type === 'trace' && sent.text === name ? [sent.detail] : [],
      ),
    /** What the side of page logic hears of these events from now on. */
    listen(...names: string[]) {
      // Handed out while still empty and filled as events arrive, so the caller keeps the array
      // and reads it later. `on` adds no prefix: the names are those of the plain event bus.
      const heard: unknown[][] = []
      for (const name of names) {
        context.UniServiceJSBridge.on(name, (...args: unknown[]) => heard.push([name, ...args]))
      }
      return heard
    },
  }
}

it('has a body that scrolls, and is white until the page asks for its own gradient', async () => {
  const onShow = vi.fn()
  const globalStyle = { linearGradient: 'linear-gradient(0deg, #000 50%, #fff 50%)' }
  const { context, find, tell } = await open({ globalStyle, page: { onShow } })
  const stops = () => find('ScrollView').props.style.linearGradient.colorStopList
  expect(stops()).toEqual([{ color: 0xffffffff, ratio: 1 }])
  // The red sent here only gives the signal: what appears is black and white from `globalStyle`.
  context.getApp().emit('changeAppLinerGradient', 'linear-gradient(0deg, red 100%)')
  await tell('onShow')
  expect(stops()).toMatchObject([{ color: 0xff000000 }, { color: 0xffffffff }])
  expect(onShow).toHaveBeenCalledTimes(1)
})

// Versions on both sides of the 2.8.0 from which a refresh vibrates.
it.each([
  ['2.7.9', []],
  ['2.8.0', [[{ type: 'light' }]]],
])('refreshes with a turning icon and closes at once, on host %s', async (hostVersion, buzzes) => {
  const onPullDownRefresh = vi.fn()
  const globalStyle = { refreshBackgroundColor: '#f00', enablePullDownRefresh: true }
  const { called, find, fire, messages, uni, views } = await open({
    globalStyle,
    hostVersion,
    page: { onPullDownRefresh },
  })
  const header = find('PullHeaderView')
  const sent = (action: string) =>
    messages.filter((each) => 'action' in each && each.action === action)
  const turns = () => sent('start')
  const spins = () => views().some(({ props }) => props.style.transformOrigin)
  expect(header.props.style.backgroundColor).toBe(0xffff0000)
  expect([turns().length, spins()]).toEqual([0, false])

  await fire(header, 'headerreleased')
  expect(onPullDownRefresh).toHaveBeenCalledTimes(1)
  expect(called('yg.vibrateShort')).toEqual(buzzes)
  // The id in the icon's transform ties the `start` message to this very icon.
  const [{ rotateZ }] = header.children[0].props.style.transform
  expect(turns()).toMatchObject([{ id: rotateZ.animationId }])
  expect(spins()).toBe(true)

  uni.stopPullDownRefresh()
  // As on the current generation, 800 ms pass before the collapse, but its `time` is 0.
  await pass(800)
  expect(messages.filter(({ type }) => type === 'ui').at(-1)).toMatchObject({
    name: 'collapsePullHeaderWithOptions',
    params: [{ time: 0 }],
  })
  // Apart from the action, the pause must equal the start, so that it stops the same animation.
  expect(sent('pause')).toEqual([{ ...turns()[0], action: 'pause' }])
  // The slogan changes 500 ms after the collapse: not at 499, but with the next one.
  await pass(499)
  expect(find('慢慢变富')).toBeDefined()
  await pass(1)
  expect(find('聚沙成塔')).toBeDefined()
  await fire(header, 'headerreleased')
  expect(turns()).toHaveLength(2)
})

// Each row holds the style given, a part of the resulting bar and the refresh offset. The offset
// is 44 for the types `default` and `float` and 0 for `none`; a given 20 comes out as 10. With
// `transparentTitle: 'always'` the bar is `none`, unless `titleNView` holds options, which makes
// it `float`.
it.each<[object, object, number]>([
  [{}, { type: 'default', backButton: true, textColor: '#fff', titlePenetrate: false }, 44],
  [{ navigationStyle: 'custom', isQuit: true }, { type: 'none', backButton: false }, 0],
  [{ transparentTitle: 'auto', pullToRefresh: { offset: 20 } }, { type: 'transparent' }, 10],
  [
    { transparentTitle: 'always', titlePenetrate: 'maybe' },
    { type: 'none', titlePenetrate: undefined },
    0,
  ],
  [
    { titleNView: 'false', navigationBarTextStyle: 'black' },
    { type: 'none', textColor: '#000' },
    0,
  ],
  [
    {
      transparentTitle: 'always',
      titleNView: { titleColor: 'red', searchInput: { align: 'left' } },
    },
    { type: 'float', textColor: 'red', searchInput: { align: 'left', autoFocus: false } },
    44,
  ],
])('works out its options from %j, which the host never sees', async (globalStyle, bar, offset) => {
  const { component, views } = await open({ globalStyle })
  expect(component('Page').navigationBar).toMatchObject(bar)
  expect(component('Page').refreshOptions).toMatchObject({ offset, height: 35, range: 75 })
  const frame = views().find(({ props }) => props['data-page'])!
  // Compares the full list of keys, so an option that slipped through to the native view as an
  // attribute would fail here.
  expect(Object.keys(frame.props)).toEqual(['data-page', 'style'])
})

describe('the mask', () => {
  async function openDialog(options: object) {
    const page = await open({ components: { 'c-offer': { template: '<p>Offer</p>' } } })
    page.uni.nativeModal.show({ componentName: 'c-offer', ...options })
    await pass()
    // The mask lies three levels above the text's view; a change to the nesting in between has to
    // be followed here.
    return { ...page, mask: page.find('Offer').parent!.parent!.parent! }
  }

  it('gives each dialog its data once, and holds the page still meanwhile', async () => {
    const maskStyle = { backgroundColor: 'red' }
    const { called, find, fire, mask, uni } = await openDialog({
      data: { n: 1 },
      maskStyle,
      tabBarNotShowMask: false,
    })
    // The host gets the mask's style as the page wrote it, while the view gets `red` as a number.
    expect(called('yg.showMaskSync')).toEqual([[{ hideByClick: 0, ...maskStyle, extra: {} }]])
    expect(mask.props.style).toMatchObject({ backgroundColor: 0xffff0000, zIndex: 1300 })
    const { hide, listen, notice, show } = uni.nativeModal
    const heard: unknown[] = []
    listen(({ data }: { data: unknown }) => heard.push(data))
    // The second `notice` must add nothing: `heard` ends up with one entry for each dialog. The
    // listener outlives `hide` and serves the next dialog too.
    notice()
    notice()
    await fire(mask, 'click')
    expect(find('Offer')).toBeDefined()
    expect(find('ListView').props.scrollEnabled).toBe(false)

    hide()
    await pass()
    expect(find('Offer')).toBeUndefined()
    expect(find('ListView').props.scrollEnabled).toBe(true)
    // No `pass` in between: the data of the new dialog can be had as soon as `show` returns.
    show({ componentName: 'c-offer', data: { n: 2 } })
    notice()
    expect(heard).toEqual([{ n: 1 }, { n: 2 }])
  })

  it('closes on a tap beside the dialog if it may, or leaves that to the dialog', async () => {
    const { find, fire, mask, tell, uni } = await openDialog({ isCloseByMask: true })
    // A tap on the dialog itself must not count as one on the mask around it.
    await fire(find('Offer'), 'click')
    expect(find('Offer')).toBeDefined()
    await fire(mask, 'click')
    expect(find('Offer')).toBeUndefined()

    const action = vi.fn()
    uni.nativeModal.show({ componentName: 'c-offer', isCloseByMask: true })
    // With an action set, the host's `onHideMask` calls it and the dialog stays open, although
    // `isCloseByMask` is true.
    uni.nativeModal.extendMaskCloseAction(action)
    await tell('onHideMask')
    expect(action).toHaveBeenCalledTimes(1)
    expect(find('Offer')).toBeDefined()
  })
})

it('draws a tab bar that leads to the pages of its tabs', async () => {
  // The paths come with and without a leading slash. `Mine` has no selected icon, so it keeps `b`
  // when chosen and only its colour changes.
  const tabs = [
    { pagePath: 'pages/sample/index', text: 'Home', iconPath: 'a', selectedIconPath: 'A' },
    { pagePath: '/pages/mine/index', text: 'Mine', iconPath: 'b' },
  ]
  const { called, component, find, fire, listen } = await open({ tabs })
  const look = (text: string) => [
    find(text).parent!.children[0].props.src,
    find(text).props.style.color,
  ]
  expect(look('Home')).toEqual(['A', 0xff2f78ec])
  await fire(find('Mine'), 'click')
  await pass(300)
  expect([look('Home'), look('Mine')]).toEqual([
    ['a', 0xff353535],
    ['b', 0xff2f78ec],
  ])
  expect(JSON.stringify(called('yg.navigateTo'))).toContain('/pages/mine/index')

  const heard = listen('onTabItemTap')
  // Called directly, without a tap. The event carries the path as the tab gives it and leaves out
  // the icons.
  component('TabBar')._switchTab(tabs[0], 0)
  expect(heard).toEqual([['onTabItemTap', { index: 0, text: 'Home', pagePath: tabs[0].pagePath }]])
})

it('relays once what the host and the router say, also when the page has begun anew', async () => {
  const { context, engine, listen, tell } = await open()
  // Another user makes the page begin anew. A relay left over from the first start would show as a
  // second entry in `heard`, which is set up only after the restart.
  engine.setCircumstances(createOccasion({ user: 'second' }).circumstances)
  await tell('onHide')
  await tell('onShow')
  const heard = listen(
    'onWebInvokeAppService',
    'onAppEnterForeground',
    'onAppEnterBackground',
    'onHidePopup',
  )
  const { emit } = context.Dravo
  // Data without the expected type must not be relayed.
  emit('message', { data: 'other' })
  emit('message', { data: { type: 'WEB_INVOKE_APPSERVICE', data: 'hello', pageId: 4 } })
  for (const visibilityState of ['hidden', 'visible'])
    emit('visibilitychange', { data: { visibilityState } })
  // Changing only the query is enough for the router to bring `onHidePopup`.
  await context.getApp().$router.push('/?tab=2')
  await pass()
  expect(heard).toEqual([
    ['onWebInvokeAppService', 'hello', 4],
    ['onAppEnterBackground'],
    ['onAppEnterForeground'],
    ['onHidePopup'],
  ])
})

it('shows a toast for a while, and styles the element that is named "button"', async () => {
  const { find, uni } = await open({ page: { template: '<p id="button">Buy</p>' } })
  expect(find('Buy').props.style).toMatchObject({ lineHeight: 28, borderRadius: 5 })
  uni.showToast({ title: 'Saved' })
  // With no duration given, the toast is still there at 1499 ms and gone at 1500.
  await pass(1499)
  expect(find('Saved')).toBeDefined()
  await pass(1)
  expect(find('Saved')).toBeUndefined()
})
