/*
 * Shows single components on a page of the sample bundle and checks what reaches the host: views,
 * calls, requests and reports. `show` starts the page with the first props, `change` merges
 * further ones into the same `input`, and taps or events then go through the host. Timers are
 * fake, so waits for reports and requests are advanced by hand. The last test loads its modules
 * anew, because it needs a bundle in which no theme has ever been followed.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { h, ref, type Component } from 'vue'
import { host } from '@/host/test/ios'
import { sampleBundle } from '@/tools/checks/fixtures/sample-bundle'
import { startPage } from '../start-page'
import CDiv from './c-div.vue'
import CEmpty from './c-empty.vue'
import CFooterWrapper from './c-footer-wrapper.vue'
import CheckBox from './check-box.vue'
import LineImage from './line-image.vue'
import Tab from './tab.vue'
import Tag from './tag.vue'

/**
 * Read inside the render functions, so a new value draws the component again without another
 * start.
 */
const input = ref<Record<string, unknown>>({})

beforeEach(() => {
  vi.useFakeTimers()
  host.reset()
})

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** Shows a component around the text "Content", alone on a page. */
async function show(component: Component, props: Record<string, unknown>) {
  input.value = props
  const page = { render: () => h(component, input.value, () => h('p', 'Content')) }
  startPage({ ...sampleBundle, hasFrame: false, page })
  await host.start()
  await host.appEvent('onShow')
}

/**
 * Props that aren't named keep their values. The event stands for nothing; awaiting it lets the
 * new props reach the host before a test looks.
 */
const change = (props: Record<string, unknown>) => {
  input.value = { ...input.value, ...props }
  return host.appEvent('nothing')
}

const calls = (name: string) => host.calls.filter(([call]) => call === name)
const reports = (kind: string) =>
  host.reports.filter(([text]) => text.startsWith(`${kind}: sample`))

it('reports a tap and an appearance of a box once each, with the fields around it', async () => {
  // Fields from around the box, which its own override one by one: `v1` becomes "own", and inside
  // `qvs_data` the `a` of the column stays while `b` goes from 2 to 3.
  const columnReportInfo = { tg_id: '7', v1: 'column', qvs_data: '{"a":1,"b":2}' }
  const column = {
    provide: { columnReportInfo },
    render: () => h(CDiv, { ...input.value }, () => h('p', 'Content')),
  }
  const link = '/pages/fund/index'
  await show(column, { stat: 'list.fund', statConf: 'v1=own&qvs_data={"b":3}', link })

  const box = host.find(({ props }) => props['data-stat'] === 'list.fund')
  await host.layout(box, { x: 0, y: 100, width: 375, height: 50 })
  await vi.advanceTimersByTimeAsync(4000)
  let reportedBefore = 0
  // Counts the click reports at the moment of the jump. The 1 expected below shows that the report
  // goes out before the page is left.
  host.answer('yg.navigateTo', () => (reportedBefore = reports('click').length))
  await host.tap(host.find('Content'))

  const fields = { tg_id: '7', v1: 'own', qvs_data: '{"a":1,"b":3}' }
  expect(reports('exposure')).toMatchObject([['exposure: sample_index.list.fund', fields]])
  expect(reports('click')).toMatchObject([['click: sample_index.list.fund', fields]])
  expect(calls('yg.navigateTo')).toHaveLength(1)
  expect(reportedBefore).toBe(1)
})

// An empty link, as text or object, opens nothing and doesn't call `onJump`. Where `mp` and `h5`
// are both given the mini app wins, and its path gets the leading slash it lacks.
it.each<[object, unknown[]]>([
  [{ link: '' }, []],
  [{ link: {} }, []],
  [
    { link: { h5: '/pages/a' }, linkDomain: 'bravik' },
    [['yg.navigateTo', { url: 'https://www.bravik.example.com/h5/v6/pages/a' }]],
  ],
  [
    { link: { mp: 'pages/a', appId: 'a1', h5: '/pages/b' } },
    [['yg.openMiniApp', { appId: 'a1', pagePath: '/pages/a' }]],
  ],
])('a tap on a box with %j opens %j', async (props, opened) => {
  const onJump = vi.fn()
  const click = vi.fn()
  await show(CDiv, { ...props, onJump, click: () => {} })
  // Replaces the handler given at the start, so the tap has to reach the present one, not the one
  // of the first render.
  await change({ click })
  await host.tap(host.find('Content'))
  await vi.advanceTimersByTimeAsync(0)
  expect(click).toHaveBeenCalledOnce()
  expect(onJump).toHaveBeenCalledTimes(opened.length)
  expect([...calls('yg.navigateTo'), ...calls('yg.openMiniApp')]).toEqual(opened)
})

it('asks for the line of a fund three times, then gives up until there is another fund', async () => {
  // 09:38 in China. The address keeps eleven characters of the server's time, 20251201093, and so
  // stays the same from 09:30 to 09:39.
  vi.setSystemTime(new Date('2025-12-01T01:38:05Z'))
  await show(LineImage, {})
  const pictures = () => host.findAll({ name: 'Image' }).map(({ props }) => props.src)
  const fail = async () => {
    await host.fire(host.find({ name: 'Image' }), 'error', { errMsg: 'no network' })
    await change({})
  }
  const timeRequests = () => host.requests.filter(({ url }) => url.includes('time.shtml')).length
  // The start of the page may ask for the time as well, so requests are counted from here.
  const atStart = timeRequests()
  // Without a code there is neither a picture nor a request for the time.
  await change({ fundCode: '' })
  expect([pictures(), timeRequests()]).toEqual([[], atStart])

  await change({ fundCode: '000001' })
  const asked = []
  // Ends when the component shows no picture any more. The digit caught from each address is the
  // number of failures before it: 0, 1, 2.
  while (pictures().length) {
    asked.push(...pictures())
    await fail()
  }
  const file = /createUpDownLine\/000001_365_150_150_default\.png\?_t=(\d)_20251201093$/
  expect(asked.map((address) => file.exec(address)?.[1])).toEqual(['0', '1', '2'])
  // One for each address, as the time isn't taken from the cache.
  expect(timeRequests()).toBe(atStart + 3)
  // A report for each of the three failures, then the one for giving up.
  expect(calls('Wardel.reportEvent').map(([, { logcode }]) => logcode)).toEqual([
    ...Array(3).fill('public-error-lineretry'),
    'imgerror',
  ])

  // Another fund brings a picture back, and a width of 240 is drawn larger than 50, which asks for
  // size 300 instead of 150. A single failure then takes it away.
  await change({ fundCode: '000002', width: 240 })
  expect(pictures()).toEqual([expect.stringContaining('000002_365_300_300')])
  await fail()
  expect(pictures()).toEqual([])
})

it('says why a list is empty once that is known, and offers to try again', async () => {
  const onBtnClick = vi.fn()
  await show(CEmpty, { text: '页面加载失败', btn: { show: true }, onBtnClick })
  // Before `reqEnd` the list may still fill, so not even the text that is already set may show.
  expect(host.text()).toBe('')
  await change({ reqEnd: true })
  expect(host.findAll({ name: 'Image' })).toHaveLength(1)
  expect(host.text()).toBe('页面加载失败\n重试')
  await host.tap(host.find('重试'))
  expect(onBtnClick).toHaveBeenCalledOnce()
})

it('checks a box on each tap, unless others answer it', async () => {
  const onChange = vi.fn()
  const extra = { code: '000001' }
  await show(CheckBox, { stat: 'list.check', extra, onChange })
  const box = host.find(({ props }) => props['data-stat'] === 'list.check')
  await host.tap(box)
  await host.tap(box)
  // From here a tap is still reported but no longer calls `onChange`, which stays at two calls.
  await change({ ignoreChange: true })
  await host.tap(box)
  expect(onChange.mock.calls).toEqual([
    [true, extra],
    [false, extra],
  ])
  // One for each tap, and one more for each change.
  expect(reports('click')).toHaveLength(5)
})

it('tells which tab was tapped, and where the one of the indices is in any order', async () => {
  const onChange = vi.fn()
  const strip = ref()
  const tabs = ['fund', 'index', 'hold'].map((key) => ({ key, name: key, stat: `tab.${key}` }))
  const keep = (tab: unknown) => (strip.value = tab)
  // Starts with the tab of the indices in first place; the full list then moves it to second. The
  // exposed `index` must still hold the node of that tab and no other.
  await show(Tab, { ref: keep, tabList: tabs.slice(1), currentKey: 'hold', onChange })
  await change({ tabList: tabs })
  const box = host.find({ 'data-stat': 'tab.index' })
  expect(strip.value.index.map(({ nodeId }: { nodeId: number }) => nodeId)).toEqual([box.id])
  expect(box.props.style.minWidth).toBe(72)

  await host.tap(host.find('hold'))
  expect(onChange.mock.calls).toEqual([['hold']])
  expect(reports('click')).toHaveLength(2)
})

it("leaves the tab bar to the host at a tab page's foot", async () => {
  await show(CFooterWrapper, { code: 'mine', stat: 'public.botm_tab.mine', testID: 'foot' })
  await vi.advanceTimersByTimeAsync(1000)
  expect(host.text(host.find({ testID: 'foot' }))).toBe('')
  // Searched as one text, so that a name deep inside the arguments of a call or the address of a
  // request is found too.
  expect(JSON.stringify([host.calls, host.requests])).not.toMatch(/TabBar|botm_tab|furecom|ABTest/)
})

it('recolours a label that is shown when the night comes', async () => {
  // The two grounds expected here are the day and night colours of `TAG_THEMES.blue`.
  await show(Tag, { content: '债券型', theme: 'blue' })
  const ground = () => host.find('债券型').parent!.props.style.backgroundColor
  expect(ground()).toBe(0xffe9f0fd)
  await host.appEvent('onNightModeChanged', { NightMode: 1 })
  expect(ground()).toBe(0xff232e43)
})

it('leaves a label and its page by day in a bundle without a theme', async () => {
  // Anew: the theme of the test before still listens.
  vi.useRealTimers().resetModules()
  // All four are imported again, since those at the head of the file belong to the old modules,
  // and a page can't be built from two copies of Vue and the renderer.
  const { host } = await import('@/host/test/ios')
  const { startPage } = await import('../start-page')
  const { default: Tag } = await import('./tag.vue')
  const { h } = await import('vue')
  const label = () => h(Tag, { content: '债券型', theme: 'blue' })
  const page = { render: () => h('div', { class: 'w-bg-white w-pt-10r' }, label()) }
  startPage({ ...sampleBundle, hasFrame: false, hasTheme: false, page })
  // The host says night from the start and again by events, yet the label and the white ground
  // must keep their colours of the day.
  await host.start({ nightMode: 1 })
  // A theme would take the first of them for a stray one.
  for (const NightMode of [1, 2]) await host.appEvent('onNightModeChanged', { NightMode })

  expect(host.find('债券型').parent!.props.style.backgroundColor).toBe(0xffe9f0fd)
  const ground = host.find(({ props }) => props.style.paddingTop === 6)
  expect(ground.props.style.backgroundColor).toBe(0xffffffff)
})
