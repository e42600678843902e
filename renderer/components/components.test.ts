/*
 * Checks how the native components translate between a page and the host's views: methods and
 * props go down as host calls, native events come up as the page's own. `show` mounts one
 * component by name and hands back its reactive props and its methods. Mounting may itself call
 * the host, so tests that compare calls empty `host.calls` first.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { createApp } from '@/renderer'
import { h, nextTick, reactive, ref, resolveComponent } from 'vue'

beforeEach(host.reset)

type Props = Record<string, unknown>
type Methods = Record<string, (...args: unknown[]) => void>

/** Shows one of the native components; its props may change afterwards. */
async function show(name: string, given: Props = {}) {
  const props = reactive(given)
  const component = ref<Methods>()
  const app = createApp({
    render: () =>
      h(resolveComponent(name), { ref: component, ...props }, () => h('span', 'inside')),
  })
  app.$start(() => app.mount('#root'))
  await host.start()
  return { props, methods: component.value! }
}

/**
 * Keeps the function's name and its parameters; the second entry of each call is dropped.
 */
const uiCalls = () => host.calls.map(([name, , params]) => [name.replace('ui.', ''), params])

describe('methods call functions of the native view', () => {
  // Options change the function that a header calls, while a footer ignores them. `scrollToIndex`
  // fills an empty object up to 0, 0, true, and `scrollToContentOffset` with `yOffset: 200` gives
  // 0, 200, true. `refreshComplected` is the name the host is called by, so its spelling has to
  // stay.
  it.each<[component: string, method: string, args: unknown[], called: string, params: unknown]>([
    ['pull-header', 'expandPullHeader', [], 'expandPullHeader', []],
    ['pull-header', 'collapsePullHeader', [], 'collapsePullHeader', []],
    [
      'pull-header',
      'collapsePullHeader',
      [{ time: 700 }],
      'collapsePullHeaderWithOptions',
      [{ time: 700 }],
    ],
    ['pull-footer', 'collapsePullFooter', [{ time: 700 }], 'collapsePullFooter', []],
    ['Waterfall', 'startRefreshWithType', ['top'], 'startRefreshWithType', ['top']],
    ['Waterfall', 'scrollToIndex', [{}], 'scrollToIndex', [0, 0, true]],
    [
      'Waterfall',
      'scrollToContentOffset',
      [{ yOffset: 200 }],
      'scrollToContentOffset',
      [0, 200, true],
    ],
    ['UlRefreshWrapper', 'refreshCompleted', [], 'refreshComplected', null],
  ])('%s.%s(%j)', async (component, method, args, called, params) => {
    const { methods } = await show(component)
    host.calls.length = 0
    methods[method](...args)
    expect(uiCalls()).toEqual([[called, params]])
  })
})

describe('pager', () => {
  // Leaving `needAnimation` out counts as true.
  it.each([
    [undefined, 'setPage'],
    [false, 'setPageWithoutAnimation'],
  ])('turns to its current page (needAnimation %s)', async (needAnimation, called) => {
    const { props } = await show('Swiper', { current: 1, needAnimation })
    expect(host.find({ name: 'ViewPager' }).props.initialPage).toBe(1)
    host.calls.length = 0
    props.current = 2
    await nextTick()
    expect(uiCalls()).toEqual([[called, [2]]])
    // `initialPage` keeps the 1 it was mounted with; the turn to 2 goes through the call alone.
    expect(host.find({ name: 'ViewPager' }).props.initialPage).toBe(1)
  })

  it('reports under its own names, unless the page listens to the native one', async () => {
    const [onDropped, onDragging, onPageScroll] = [vi.fn(), vi.fn(), vi.fn()]
    await show('Swiper', { onDropped, onDragging, onPageScroll })
    const pager = host.find({ name: 'ViewPager' })
    await host.fire(pager, 'pageselected', { position: 2 })
    await host.fire(pager, 'pagescroll', { position: 1, offset: 0.5 })
    expect(onDropped.mock.calls).toEqual([[expect.objectContaining({ currentSlide: 2 })]])
    expect(onPageScroll.mock.calls).toEqual([
      [expect.objectContaining({ nextSlide: 1, offset: 0.5 })],
    ])
    // The page listens to both names for a scroll, and the native `onPageScroll` wins.
    expect(onDragging).not.toHaveBeenCalled()
  })
})

describe('pull header', () => {
  it('reports when a pull goes beyond its height and when it comes back', async () => {
    const heard: string[] = []
    await show('pull-header', {
      onPulling: () => heard.push('pulling'),
      onIdle: () => heard.push('idle'),
      onReleased: ({ contentOffset }: Props) => heard.push(`released at ${contentOffset}`),
    })
    const header = host.find({ name: 'PullHeaderView' })
    const pull = (contentOffset: number) => host.fire(header, 'headerpulling', { contentOffset })
    // The header's height is not known yet, so even 90 counts as idle. Once it is 60, the ten
    // offsets from 61 to 70 give one `pulling`, and 60 itself is not beyond the height, which
    // gives `idle` again.
    await pull(90)
    await host.layout(header, { x: 0, y: 0, width: 375, height: 60 })
    for (let offset = 61; offset <= 70; offset++) await pull(offset)
    await pull(60)
    await host.fire(header, 'headerreleased', { contentOffset: 60 })
    expect(heard).toEqual(['idle', 'pulling', 'idle', 'released at 60'])
  })

  it('hears nothing of pulls that the page does not ask for', async () => {
    await show('pull-header')
    // `layout` is the one event heard without being asked for; it brings the height.
    expect([...host.find({ name: 'PullHeaderView' }).events]).toEqual(['layout'])
  })
})
