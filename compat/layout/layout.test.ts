/*
 * Checks the page frame and the page model's components in a started page, by reading the view
 * tree and the calls that reach the host. `startPage` mounts a page with its options and config
 * and hands back the host, the `uni` API and the event buses. The tests then fire native events or
 * call `uni`, move the clock where a delay matters, and look at texts, styles and recorded calls.
 * Most of the frame tests install fake timers only after the page has started.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { h, resolveComponent } from 'vue'
import { startPage } from '@/tools/checks/fixtures/framed-page'

// Several tests fake the clock; left in place, it would stand still in the next test.
afterEach(() => void vi.useRealTimers())

/** A page that holds one of the page model's components. */
const holding = (tag: string, props: object = {}, content?: () => unknown) => ({
  // Vue resolves registered names only while it renders or sets up, so the lookup has to stay
  // inside `render`.
  render: () => h(resolveComponent(tag), props, content),
})

describe('the page frame', () => {
  it('refreshes when it is pulled down, and closes the header with the time', async () => {
    const onPullDownRefresh = vi.fn()
    const config = { pullDown: { showTime: true } }
    const { host, called, uni } = await startPage({ onPullDownRefresh }, { config })
    const header = host.find({ name: 'PullHeaderView' })
    expect(host.text(header)).toBe('慢慢变富')

    // Month 4 is May, as months count from 0. The header later prints this moment as 9:05, the
    // hour without a leading zero.
    vi.useFakeTimers({ now: new Date(2024, 4, 6, 9, 5) })
    await host.fire(header, 'headerreleased', { contentOffset: 60 })
    expect(onPullDownRefresh).toHaveBeenCalledTimes(1)
    expect(called('yg.vibrateShort')).toEqual([[{ type: 'light' }]])

    uni.stopPullDownRefresh()
    // The collapse comes 800 ms after the stop, not at 799, and carries the `close` value 700 that
    // goes with `showTime`. The 900 ms further down cover the `slogan` value 800.
    await vi.advanceTimersByTimeAsync(799)
    expect(called('ui.collapsePullHeaderWithOptions')).toEqual([])
    await vi.advanceTimersByTimeAsync(1)
    expect(called('ui.collapsePullHeaderWithOptions')).toEqual([[header.id, [{ time: 700 }]]])
    expect(host.text(header)).toBe('数据更新至 9:05')
    await vi.advanceTimersByTimeAsync(900)
    expect(host.text(header)).toBe('聚沙成塔')
  })

  it('goes round the slogans, one a refresh, however many say that it is done', async () => {
    const { host, uni } = await startPage({})
    vi.useFakeTimers()
    const slogans = []
    // Each round stops twice but may move on by one slogan only: steps of two would give 4
    // different texts out of 8. The eighth step comes back to the slogan shown at the start.
    // Without the time, a round needs 800 + 600 ms.
    while (slogans.length < 8) {
      uni.stopPullDownRefresh()
      uni.stopPullDownRefresh()
      await vi.advanceTimersByTimeAsync(800 + 600)
      slogans.push(host.text(host.find({ name: 'PullHeaderView' })))
    }
    expect(slogans.slice(-2)).toEqual(['步履不停', '慢慢变富'])
    expect(new Set(slogans).size).toBe(8)
  })

  // On Android opening the header also brings the refresh; on iOS the count stays 0. The test
  // fires no `headerreleased` in either case.
  it.each([
    { platform: 'android', refreshes: 1 },
    { platform: 'ios', refreshes: 0 },
  ] as const)(
    'goes up on a double tap on the tab, then opens its header on $platform',
    async ({ platform, refreshes }) => {
      const onPullDownRefresh = vi.fn()
      const { host, scrollTo, called } = await startPage({ onPullDownRefresh }, { platform })
      await scrollTo(300)
      await host.appEvent('onDoubleClickTab')
      expect(called('ui.scrollToContentOffset')).toEqual([[expect.any(Number), [0, 0, true]]])
      expect(called('ui.expandPullHeader')).toHaveLength(0)
      await host.appEvent('onDoubleClickTab')
      expect(called('ui.expandPullHeader')).toHaveLength(1)
      expect(onPullDownRefresh).toHaveBeenCalledTimes(refreshes)
    },
  )

  it('tells the page how far it is scrolled, and stands still when it is told to', async () => {
    const onPageScroll = vi.fn()
    const { list, scrollTo, UniViewJSBridge } = await startPage({ onPageScroll })
    await scrollTo(-12.3456)
    // Rounded to two decimals: -12.3456 becomes -12.35. Offsets above the top stay negative.
    expect(onPageScroll.mock.calls).toEqual([[{ scrollTop: -12.35 }]])
    // Sent as `view.setScroll`, which the service side's `subscribe` listens to. Timers are real
    // here, hence the polling.
    UniViewJSBridge.publishHandler('setScroll', { result: false })
    await vi.waitFor(() => expect(list.props.scrollEnabled).toBe(false))
  })

  it.each([true, false])('has its head in the list: %s', async (isStickyInList) => {
    const navBar = { useCustomComponent: 'sample-head', isStickyInList }
    const { host, list } = await startPage({}, { config: { navBar } })
    expect(host.findAll('Head')).toHaveLength(1)
    expect(host.text(list).includes('Head')).toBe(isStickyInList)
  })

  it('takes its looks from the page', async () => {
    const config = { navBar: { useCustomComponent: 'sample-head' } }
    const { called, EventBus, host, list, uni } = await startPage({}, { config })
    vi.useFakeTimers()
    uni.hidePageHeader()
    EventBus.$emit('changeAppLinerGradient', 'linear-gradient(0deg, #000 50%, #fff 50%)')
    await host.appEvent('setPullDownRefreshStyle', { titleColor: '#f00', iconImg: 'blue' })
    expect(host.findAll('Head')).toEqual([])
    expect(list.parent!.props.style.linearGradient.colorStopList).toHaveLength(2)
    // Colours reach the host as numbers with alpha first, so `#f00` becomes 0xffff0000.
    expect(host.find('慢慢变富').props.style.color).toBe(0xffff0000)
    expect(called('ImageLoaderModule.prefetch').join()).toMatch(/white.*blue/)

    EventBus.$emit('SetRefreshIcon', { isShowIcon: false })
    await vi.advanceTimersByTimeAsync(100)
    expect(host.text()).toBe('Funds')
  })
})

describe('the pager', () => {
  async function play(platform: 'ios' | 'android', current: number, ticks: number) {
    // Installed before the start, so that an interval set while mounting is already a fake one.
    // Only `setInterval` is faked; the other timers that the start may need go on running.
    vi.useFakeTimers({ toFake: ['setInterval'] })
    const shown: number[] = []
    const onChange = ({ detail }: { detail: number }) => shown.push(detail)
    const slides = () => [0, 1, 2].map(() => h(resolveComponent('dravo-swiper-item')))
    const page = holding('dravo-swiper', { autoplay: true, current, onChange }, slides)
    const { called, host } = await startPage(page, { platform })
    const pager = host.find({ name: 'ViewPager' })
    while (ticks--) {
      // Emptied before each tick, so that the first `ui.setPage` found belongs to this tick. The
      // event is fired by hand, as the native pager would do it. Without such a call `position` is
      // undefined, the comparison is false and nothing is fired.
      host.calls.length = 0
      await vi.advanceTimersByTimeAsync(3000)
      const position = called('ui.setPage')[0]?.[1][0]
      if (position < pager.children.length) await host.fire(pager, 'pageselected', { position })
    }
    return shown
  }

  // Five ticks yield four reports on Android, so a tick can pass without one; after page 2 comes
  // page 0.
  it.each([
    ['android', 0, [1, 2, 0, 1]],
    ['android', 1, [2, 0, 1, 2]],
    ['ios', 0, []],
  ] as const)('plays on %s from page %i: %j', async (platform, current, shown) => {
    expect(await play(platform, current, 5)).toEqual(shown)
  })
})

it('scrolls a cover view by design units, and gives its text the classes', async () => {
  const props = { scrollEnabled: true, scrollTop: '40rpx', textClassName: 'f-24' }
  const { called, host } = await startPage(holding('dravo-cover-view', props, () => 'Terms'))
  // Design units are halved here: 40rpx scrolls to 20, and the class `f-24` gives a font size of
  // 12.
  expect(called('ui.scrollToWithOptions')[0][1]).toMatchObject([{ y: 20 }])
  expect(host.find('Terms').props.style.fontSize).toBe(12)
})

it('fits a cover image as it is told to, and tells when it is there', async () => {
  const onLoad = vi.fn()
  const props = { src: 'https://cdn/a.png', resizeMode: 'repeat', onLoad }
  const { host } = await startPage(holding('dravo-cover-image', props))
  const image = host.findAll({ name: 'Image' }).at(-1)!
  expect(image.props.style.resizeMode).toBe('repeat')
  await host.fire(image, 'load')
  expect(onLoad).toHaveBeenCalledTimes(1)
})

it('shows the name of a component that only other platforms have', async () => {
  // Mocked to catch the message and to keep it out of the test output.
  const log = vi.spyOn(console, 'error').mockReturnValue()
  const { host } = await startPage(holding('dravo-map'))
  expect(host.text()).toContain('DravoMap')
  expect(log).toHaveBeenCalledWith('uni Component DravoMap is not yet implemented into uni2dravo')
})
