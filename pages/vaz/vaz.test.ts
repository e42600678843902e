// The page as the host sees it. Real drags, and how it looks: tools/checks/browser/vaz/.
import { describe, expect, it } from 'vitest'
import type { Service } from '@/host/server/service'
import {
  BANNER,
  calls,
  CATALOGUE,
  catalogueOf,
  comeBack,
  fail,
  hold,
  host,
  list,
  never,
  pass,
  recentTools,
  placeNothing,
  refuse,
  reports,
  revisit,
  rows,
  serve,
  slides,
  tabs,
  tap,
  visit,
} from '@/tools/checks/fixtures/toolbox'

/**
 * The two lists differ in order and in one label, 览资讯 here against 算一算 below, so the tabs alone
 * tell which catalogue is shown.
 */
const BUILT_IN = ['看行情', '览资讯', '选基金', '管资产', '享生活']
const SERVED = ['选基金', '看行情', '算一算', '管资产', '享生活']

const pager = () => host.find({ name: 'ViewPager' })
/**
 * With neither method answering, what the page shows can come only from storage or from the
 * built-in catalogue.
 */
const silence = () => [CATALOGUE, BANNER].forEach((method) => serve(method, never))
const tapLabel = (accessibilityLabel: string) => host.tap(host.find({ accessibilityLabel }))

describe('the catalogue', () => {
  it("is the built-in one at first, then the server's, and that from the next start on", async () => {
    let release = async () => {}
    await visit({ prepare: () => (release = hold(CATALOGUE)) })
    expect(tabs()).toEqual(BUILT_IN)
    const icons = host.findAll(({ props }) => /\/tool-/.test(props.src))
    expect(new Set(icons.map(({ props }) => props.src)).size).toBe(33)
    await release()
    expect(tabs()).toEqual(SERVED)
    // The servers are silent here, so the served tabs must come from what the first visit stored.
    await revisit({ prepare: silence })
    expect(tabs()).toEqual(SERVED)
  })

  // The refused answer carries a whole catalogue and differs in its `retcode`, so looking at the
  // list alone would take it for a good one. The empty one is the reverse: `retcode` '0' and no
  // tools.
  it.each<[string, Service]>([
    ['empty', () => ({ retcode: '0', open_tool_first_list: [] })],
    ['refused', (...call) => ({ ...(catalogueOf()(...call) as object), retcode: '7' })],
    ['failed', fail],
  ])('stays, and stays stored, when the answer is %s', async (_, service) => {
    await visit()
    await revisit({ prepare: () => serve(CATALOGUE, service) })
    expect(tabs()).toEqual(SERVED)
    // A second, silent start shows that the bad answer did not overwrite the stored catalogue
    // either.
    await revisit({ prepare: silence })
    expect(tabs()).toEqual(SERVED)
  })

  it('stands with holes in it', async () => {
    await visit({ prepare: () => serve(CATALOGUE, catalogueOf(null, {}, { tool_name: '甲' })) })
    expect(host.text(rows().cards)).toBe('甲')
  })
})

// Each value is put under all three keys at once: broken JSON, JSON of the wrong shape, a list
// holding null, a bare number.
it.each(['[{', 'null', '{}', '[null]', 7])('the caches %j are no caches', async (stored) => {
  const keys = ['key_of_data_cache', 'key_toufang_data_cache', 'LatestUseMiniPrograms']
  await visit({
    prepare() {
      silence()
      for (const key of keys) host.store.set(key, stored)
    },
  })
  expect([tabs(), slides(), recentTools()]).toEqual([BUILT_IN, [], []])
})

it('takes no taps for 800 ms', async () => {
  await visit()
  // Looked up anew at each call, because the cover leaves the tree when its time is over.
  const cover = () => list().parent!.children.find(({ props }) => props.style.zIndex === 100)
  await pass(799)
  // A click listener with no children is what swallows the taps; 799 + 1 ms pins the end to 800.
  expect([cover()?.events.has('click'), cover()?.children]).toEqual([true, []])
  await pass(1)
  expect(cover()).toBeUndefined()
})

describe('the banner', () => {
  const turns = () => calls('ui.setPage').map(([, [page]]) => page)
  const litDot = () =>
    pager().parent!.children[1].children.findIndex(
      ({ props }) => props.style.backgroundColor === 0xff2470eb,
    )

  it('moves on every 5 s from the slide that is shown', async () => {
    await visit()
    // Three turns of 5 s from slide 0 give 1, 2 and, with three slides, 0 again.
    await pass(15_000)
    expect([turns(), litDot()]).toEqual([[1, 2, 0], 0])
    await host.fire(pager(), 'pageselected', { position: 1 })
    expect(litDot()).toBe(1)
    await pass(5000)
    expect([turns().at(-1), litDot()]).toEqual([2, 2])
    // The host reports slide 1 a second time, after the timer had moved on to 2. The next turn
    // must count from 1 and light dot 2; counting from 2 would light dot 0.
    await host.fire(pager(), 'pageselected', { position: 1 })
    await pass(5000)
    expect(litDot()).toBe(2)
  })

  it('opens mini programs and web pages, which become recent tools', async () => {
    await visit()
    for (const slide of slides().slice(0, 2)) await host.tap(slide)
    expect(calls('yg.openMiniApp')).toEqual([
      [
        {
          appId: 'yg0000000000000103',
          pagePath: 'pages/index/index?vrnScene=main_app&from=banner',
        },
      ],
    ])
    expect(calls('yg.navigateTo')).toEqual([[{ url: expect.stringMatching(/compound\/index$/) }]])
    await comeBack()
    expect(recentTools()).toEqual(['复利计算', '指数图谱'])
    await pass(3000)
    expect(reports('click: app_native.tools_box.banner_module')).toContainEqual(
      expect.objectContaining({ v1: 1, v2: '复利计算' }),
    )
  })

  it('stands before its answer at the next start, and goes only when none is placed any more', async () => {
    await visit()
    // The silent start after the refusal proves that the refusal left the stored banner alone.
    for (const prepare of [silence, () => serve(BANNER, refuse), silence]) {
      await revisit({ prepare: () => void prepare() })
      expect(slides()).toHaveLength(3)
    }
    await revisit({
      prepare: () => serve(BANNER, placeNothing),
    })
    expect(slides()).toEqual([])
    // An answer that places nothing is stored too, so the old slides don't return when the servers
    // are silent.
    await revisit({ prepare: silence })
    expect(slides()).toEqual([])
  })
})

describe('sharing', () => {
  // The rows sit on both sides of a change: iOS from 2.9.0 to 2.9.1, Android from 2.9.4 to 2.9.5
  // and again by 3.1.0. An `undefined` flag also matches when the panel gets no third entry at
  // all.
  it.each([
    ['ios', '2.9.0', undefined, true],
    ['ios', '2.9.1', false, true],
    ['android', '2.9.4', undefined, false],
    ['android', '2.9.5', true, false],
    ['android', '3.1.0', false, true],
  ] as const)(
    '%s %s: the host acts by itself %s, the sheet opens %s',
    async (platform, hostVersion, acts, opens) => {
      await visit({ platform, hostVersion })
      await tapLabel('分享')
      const [[{ hasMask, info }]] = calls('yg.showSharePanel')
      expect([hasMask, info[0].scene, info[1].scene]).toEqual([true, 'appMessage', 'timeline'])
      expect(info[2]?.config.useDefaultAction).toBe(acts)
      await host.appEvent('addShortcutDidClick')
      expect(host.text().includes('将更多功能钉至桌面')).toBe(opens)
    },
  )

  it.each(['ios', 'android'] as const)('leads to the desktop on %s', async (platform) => {
    await visit({ platform })
    await tapLabel('分享')
    const { callback, link } = calls('yg.showSharePanel')[0][0].info[2].config
    const isIos = platform === 'ios'
    // On iOS the link is a web address that carries the page's own in its `schema` parameter; on
    // Android it is that address itself.
    expect(isIos ? new URL(link).searchParams.get('schema') : link).toBe(
      'vrn://dravo?business=vaz&vendor=iosVendorV2.ios&app_navigationBarStyle=fullscreen',
    )
    await host.appEvent(callback)
    await tap('添加到桌面')
    await pass(1000)
    expect(calls('yg.requestAppWidget')).toEqual(isIos ? [] : [[{ type: 'func_finance' }]])
    expect(JSON.stringify(calls('yg.navigateTo')).includes('app-guide')).toBe(isIos)
  })
})

it('the title bar leads back, and the feedback button to the discussion', async () => {
  await visit()
  await tapLabel('返回')
  await tap('去体验反馈')
  expect(calls('yg.navigateBack')).toHaveLength(1)
  expect(calls('yg.navigateTo')[0][0].url).toMatch(/topic_id=topic202307031941420062279959$/)
})

it('taps are reported with what was tapped', async () => {
  await visit({ prepare: () => host.store.set('LatestUseMiniPrograms', [{ tool_name: '甲' }]) })
  await tapLabel('分享')
  for (const text of ['甲', '算一算', '去体验反馈']) await tap(text)
  await pass(3000)
  // Those that name a component come from the views' own `data-stat`.
  const ofPage = (name: string) =>
    reports(`click: app_native.tools_box.${name}`).filter(({ comp_name }) => !comp_name)
  const names = ['share_button', 'recently_module', 'types_module', 'discuss_button']
  // `toMatchObject` compares list lengths, so each name must have exactly one report of the page's
  // own; `{}` leaves its fields open.
  expect(names.map(ofPage)).toMatchObject([[{}], [{ v1: '甲' }], [{ v1: '算一算' }], [{}]])
})

// The host may not announce the first showing, do so at once, or come late; none of these may add
// a second page view. Coming back adds one.
it.each([undefined, 0, 1500])(
  'the arrival is one page view when the host shows it after %s ms',
  async (delay) => {
    const pageViews = () => host.reports.filter(([text]) => text.startsWith('page view'))
    await visit()
    if (delay !== undefined) await pass(delay).then(() => host.appEvent('onShow'))
    await pass(5000)
    expect(pageViews()).toHaveLength(1)
    expect(reports('tools_box.page_show')).toHaveLength(1)
    await comeBack()
    await pass(5000)
    expect([pageViews().length, reports('tools_box.page_show').length]).toEqual([2, 2])
  },
)
