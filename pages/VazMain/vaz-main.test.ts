// The built page as the host sees it. Real clicks, and how it looks: tools/checks/browser/VazMain/.
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { Service } from '@/host/server/service'
import type { NativeView } from '@/host/tree'
import { chooseBuiltPage } from '@/tools/checks/fixtures/built-page'
import {
  BANNER,
  calls,
  CATALOGUE,
  catalogueOf,
  choosePage,
  comeBack,
  fail,
  host,
  list,
  never,
  page,
  pass,
  program,
  RECENT,
  recentTools,
  refuse,
  reports,
  revisit,
  rows,
  sent,
  serve,
  slides,
  tabs,
  tap,
  type Visit,
  visit,
} from '@/tools/checks/fixtures/toolbox'

/**
 * Loaded once for the whole run. The hook below chooses it again before each test, so a test that
 * switches to the other page leaves nothing chosen for the next one.
 */
const chooseVazMain = await chooseBuiltPage('VazMain')
const chooseVaz = () => choosePage(() => import('@/pages/vaz/main'))
beforeEach(chooseVazMain)

const text = JSON.stringify
const PHONES = ['ios', 'android'] as const

const isLoading = () => host.text().includes('加载中')
/**
 * Each recorded call is its list of arguments. The report is the first of them, cut down here to a
 * pair such as ['openH5Failed', ', ret: 7'].
 */
const failures = () => calls('yg.wardelReport').map(([{ business, info }]) => [business, info])
const failuresOf = (business: string) => failures().filter(([each]) => each === business)

/** The page's second start shows what its first one was answered. */
async function visitWith(tools: object[], how?: Visit) {
  // `serve` hands back the service it replaces, which nobody needs here, so `void` drops it.
  const prepare = () => void serve(CATALOGUE, catalogueOf(...tools))
  await visit({ ...how, prepare })
  await revisit({ ...how, prepare })
}

describe('the catalogue', () => {
  const BUILT_IN = ['看行情', '览资讯', '选基金', '管资产', '享生活']

  it('is the built-in one under a loading layer, and from the next start on that of the server', async () => {
    await visit()
    expect([tabs(), isLoading()]).toEqual([BUILT_IN, true])
    // The layer's end is pinned to the millisecond: still there at 1999, gone at 2000. The tabs
    // don't change with it, since the server's catalogue waits for the next start.
    await pass(1999)
    expect(isLoading()).toBe(true)
    await pass(1)
    expect([tabs(), isLoading()]).toEqual([BUILT_IN, false])
    await revisit()
    expect([tabs()[0], isLoading()]).toEqual(['选基金', false])
  })

  it.each<[string, Service, string]>([
    ['refused', refuse, 'ret: 123'],
    ['failed', fail, 'ret: Error: '],
  ])('stays when the answer is %s, which is reported', async (_, service, info) => {
    await visit()
    // The first start has stored a good catalogue and this one gets the bad answer. The start
    // after it proves that the bad answer didn't replace what was stored.
    await revisit({ prepare: () => serve(CATALOGUE, service) })
    await revisit()
    expect(tabs()[0]).toBe('选基金')
    expect(failures()).toEqual([])
    await revisit({ prepare: () => serve(CATALOGUE, service) })
    expect(failures()).toEqual([['loadMainPageDataFailed', expect.stringContaining(info)]])
  })

  it('is not asked for without a login, but the banner is', async () => {
    await visit({ user: 'visitor' })
    await pass(2000)
    // Without a login the catalogue is never sent for, while the banner is sent for once and shows
    // its three slides.
    expect([sent(CATALOGUE).length, sent(BANNER).length, slides().length]).toEqual([0, 1, 3])
  })
})

it.each([
  ['vaz', chooseVaz],
  ['VazMain', chooseVazMain],
])('%s asks for tools and banner at each show until they have come', async (_, choose) => {
  choose()
  const methods = [CATALOGUE, BANNER]
  let samples: Service[] = []
  // Keeps the working services that `fail` replaces, in the order of `methods`, so that they can
  // be put back by index further down.
  await visit({ prepare: () => (samples = methods.map((method) => serve(method, fail))) })
  await pass(5000)
  await comeBack()
  // The fallback to an empty text covers a store without the key, where the search for the tool's
  // name then gives false.
  const state = () => [
    String(host.store.get('key_of_data_cache') ?? '').includes('算一算'),
    slides().length,
    ...methods.map((method) => sent(method).length),
  ]
  // Two requests each: one from the visit and one from coming back. Neither has left a tool in the
  // store or a slide on the page.
  expect(state()).toEqual([false, 0, 2, 2])
  methods.forEach((method, index) => serve(method, samples[index]))
  await comeBack()
  // The show before this one was the third request and succeeded. This one must add none, so the
  // counts stay at 3.
  await comeBack()
  expect(state()).toEqual([true, 3, 3, 3])
})

/** Leaves the page for so many hours, in which the phone sleeps. */
async function sleep(hours: number) {
  await host.appEvent('onHide')
  // Moves the clock without running timers, as on a phone that sleeps. Only the five seconds after
  // the show let them run.
  vi.setSystemTime(Date.now() + hours * 3_600_000)
  await host.appEvent('onShow')
  await pass(5000)
}

it('after a night it shows, reports and asks what a fresh start would', async () => {
  await visit()
  await pass(5000)
  await sleep(3)
  const shows = () => reports('exposure: app_native.tools_box.page_show')
  // Three hours are too short to count as a fresh start: the built-in catalogue stays, and no
  // second show is reported.
  expect([tabs()[0], shows().length]).toEqual(['看行情', 1])

  // Set between the two reports, so the first has no user type and the second has '2'. This shows
  // that the type is read anew after the night.
  host.store.set('VRN_USER_TYPE', text({ data: 'is_vrn_user' }))
  await sleep(10)
  expect([tabs()[0], slides().length, shows().length]).toEqual(['选基金', 3, 2])
  // Only the part of `fidx` before the first dot is compared. It goes up by one with the new
  // start, from 10001 to 10002.
  const steps = shows().map(({ fidx, fuser_type }) => [fidx.split('.')[0], fuser_type])
  expect(steps).toEqual([
    ['10001', undefined],
    ['10002', '2'],
  ])
  // One request each from the first start and one from after the ten hours. The three hours added
  // none.
  expect([sent(CATALOGUE).length, sent(BANNER).length]).toEqual([2, 2])

  await tap('北向资金')
  await comeBack()
  expect(recentTools()).toEqual(['北向资金'])
})

it('the banner is asked for once all has settled, and what is shown stays', async () => {
  const onlyFirst =
    (service: Service): Service =>
    (...call) => {
      const answer = service(...call) as any
      // Cuts the list in place, so the answer keeps its shape and has one placement left.
      answer.position_list[0].content_list.length = 1
      return answer
    }
  await visit()
  await pass(1999)
  expect([sent(BANNER), slides()]).toEqual([[], []])
  await pass(1)
  expect(sent(BANNER)).toMatchObject([{ dp_page: '100000000335', dp_channel: 8, extra_info: '{}' }])
  expect(slides()).toHaveLength(3)

  // The inner `serve` runs first. It puts `refuse` in place only to get hold of the standing
  // service, which is then wrapped and served instead.
  await revisit({ prepare: () => serve(BANNER, onlyFirst(serve(BANNER, refuse))) })
  await pass(2000)
  // The answer with one placement has come by now, but the three stored slides stay until the next
  // start. That start shows the one slide, although its own request is refused.
  expect(slides()).toHaveLength(3)
  await revisit({ prepare: () => serve(BANNER, refuse) })
  await pass(2000)
  expect(slides()).toHaveLength(1)
  await revisit()
  expect(slides()).toHaveLength(1)
})

it('only placements with a picture are slides, and all are stored with where they stood', async () => {
  // The three placements differ on purpose: the first has no picture, the second also lacks this
  // text, and the third has its picture in JSON nested inside JSON.
  const plan_extra_info = text({ plan_id: '5', control_flag: '0010', ensure_id: 'E' })
  const contentBaseData = text({ tempCompId: '12', tool_swiper_url: 'https://a/b.png' })
  const content_list = [
    { format_data: text({ motherBoardComponentId: 312, templateId: 9 }), plan_extra_info },
    { format_data: text({ templateId: 9 }) },
    { content_id: 'C', content_data: text({ componentId: 7, contentBaseData }), plan_extra_info },
  ]
  const position_list = [{ dp_position: '1000000003350001', content_list }]
  await visit({
    prepare: () => serve(BANNER, () => ({ result: '0', dp_page: '1', position_list })),
  })
  await pass(2000)
  expect(slides().map(({ props }) => props.src)).toEqual(['https://a/b.png'])
  // One report, and two of the three placements in the store: the one without `plan_extra_info` is
  // left out.
  expect(reports('栅格化数据格式化失败')).toHaveLength(1)

  const stored = host.store.get('key_toufang_data_cache') as string
  const place = { tg_md: 'tf', bg_data: { ensure_id: 'E' } }
  const reportInfoObj = { tg_id: '5', comp_name: 'template_9', comp_idx: 1, ...place }
  // The index counts from 1 in the server's list, so the third placement keeps 3 though only two
  // are stored. Its component id 12 is `tempCompId`, not the outer `componentId` 7.
  const qvsColumnData = { item_id1: 'C', item_index1: 3, ...place }
  expect(JSON.parse(stored)).toMatchObject([
    { component_id: 312, data: { templateId: 9, reportInfoObj } },
    { component_id: 12, data: { pageId: '1', dpId: 5, isBlankTest: true, qvsColumnData } },
  ])
})

describe('opening', () => {
  // Each row has a title, the tool, the host call, its argument and the name of the failure. In
  // the first, %E7%94%B2 is decoded to 甲 and `vrnScene` goes in front of the query; without a path
  // it travels in `extraData`.
  it.each<[string, object, string, object, string]>([
    [
      'a mini program',
      program('甲', { third_bind_flag: 1, tool_url: 'a?b=%E7%94%B2' }),
      'yg.openMiniApp',
      { appId: 'app 甲', pagePath: 'a?vrnScene=main_app&b=甲' },
      'openYGMiniProgramFailed',
    ],
    [
      'one without a path',
      program('甲', { tool_id: '1', tool_url: '', continer_type: '2' }),
      'yg.openMiniApp',
      { appId: 'app 甲', extraData: { vrnScene: 'main_app' } },
      'openYGMiniProgramFailed',
    ],
    [
      'a web page',
      page('甲', 'https://a/中'),
      'yg.navigateTo',
      { url: 'https://a/中' },
      'openH5Failed',
    ],
  ])('%s is remembered, though the host refuses', async (_, tool, call, expected, business) => {
    await visitWith([tool])
    host.answer(call, { retcode: 7 })
    await tap('甲')
    await tap('甲')
    expect(calls(call)).toEqual([[expected], [expected]])
    // Holds for the row with `third_bind_flag` 1 too: opening asks for no authorisation first.
    expect(sent('ThirdAuthorize')).toEqual([])
    expect(failuresOf(business)).toEqual(
      Array(2).fill([business, expect.stringMatching(/, ret: 7$/)]),
    )
    await comeBack()
    expect(recentTools()).toEqual(['甲'])
  })
})

describe('recent tools', () => {
  it('stand in the order in which they were opened, each with its own icon', async () => {
    // Two tools that share a name and differ by icon, so a list that went by name alone would
    // merge them.
    const [first, second] = ['a', 'b'].map((icon) => program('甲', { tool_icon_url: icon }))
    await visitWith([first, second, page('乙', 'https://a/b'), page('丙', 'https://a/b?c')])
    for (const tool of host.findAll('甲')) await host.tap(tool)
    await tap('乙')
    await tap('丙')
    await comeBack()
    // Newest first. 乙 is missing because 丙 has the same address apart from its query, and took its
    // place. All four taps together cost one write to the storage.
    expect(recentTools()).toEqual(['丙', '甲', '甲'])
    expect(calls('yg.setStorage')).toHaveLength(1)
  })

  it.each(PHONES)(
    'catalogue and banner are shared with the first toolbox on %s',
    async (platform) => {
      await visitWith([program('甲'), program('乙')], { platform })
      await pass(2000)
      await tap('甲')
      await comeBack()
      // With `never` serving both methods, whatever is shown has to come from what the other page
      // has stored.
      const silence = () => [CATALOGUE, BANNER].forEach((method) => serve(method, never))
      const shown = () => [tabs(), slides().length, recentTools()]
      chooseVaz()
      await revisit({ platform, prepare: silence })
      expect(shown()).toEqual([['全部'], 3, ['甲']])
      await tap('乙')
      await comeBack()
      chooseVazMain()
      await revisit({ platform, prepare: silence })
      expect(shown()).toEqual([['全部'], 3, ['乙', '甲']])
      expect(failures()).toEqual([])
    },
  )

  it('are asked for twice when the host refuses', async () => {
    const stored = { retcode: 0, data: [program('甲')] }
    // The first read of the recent tools takes the refusal and the second the list. Any other key
    // is refused throughout.
    const answers = [{ retcode: -1 }, stored]
    await visit({
      prepare: () =>
        host.answer('yg.getStorage', ({ key }: { key: string }) =>
          key === RECENT ? answers.shift() : { retcode: -1 },
        ),
    })
    await pass(50)
    expect([recentTools(), failures()]).toEqual([['甲'], []])

    await visit()
    await pass(50)
    // The refusal above went unreported because the next read succeeded. Here none does, and one
    // report carries the retcode.
    const info = 'read data form native fail, -1'
    expect(failures()).toEqual([['localDataReadFailed', info]])
  })

  it('are none when nobody can read them', async () => {
    // Broken JSON is treated as no tools, and the raw text goes into the report.
    await visit({ platform: 'android', prepare: () => host.store.set(RECENT, '[{') })
    expect(recentTools()).toEqual([])
    expect(failures()).toEqual([['localDataReadFailed', 'parse local data error, error: [{']])
  })
})

it('the banner turns on from its own slide, whatever people swipe to', async () => {
  await visit()
  await pass(2000)
  const pager = host.find({ name: 'ViewPager' })
  await host.fire(pager, 'pageselected', { position: 2 })
  await pass(10_000)
  // The swipe went to slide 2, yet the timer turns to 1 and then 2, counting on from slide 0 where
  // it stood itself.
  expect(calls('ui.setPage').map(([, [slide]]) => slide)).toEqual([1, 2])
})

it('a tab leads to a card that was measured in a scrolled list', async () => {
  await visit()
  const place = (view: NativeView, y: number, height: number) =>
    host.layout(view, { x: 0, y, width: 375, height })
  await place(list(), 100, 700)
  await place(rows().tabs, 200, 40)
  await host.fire(list(), 'scroll', { contentOffset: { x: 0, y: 150.4 } })
  // The card's place on the screen becomes an offset in the list: 490 - 100 for the list's top +
  // 150.4 scrolled - 40 for the tabs = 500.4, rounded to 500.
  await place(rows().cards.children[1], 490, 280)
  await pass(400)
  expect(calls('ui.scrollToContentOffset')).toEqual([])
  await tap('览资讯')
  expect(calls('ui.scrollToContentOffset')).toEqual([[list().id, [0, 500, true, 500]]])
})

it('reports taps once each, and that the page was shown', async () => {
  await visitWith([program('甲', { tool_id: '1' })])
  await tap('甲')
  await comeBack()
  // The first 甲 on the page is now the one among the recent tools, hence the report from
  // `recently_module`.
  await host.tap(host.findAll('甲')[0])
  for (const text of ['全部', '去体验反馈']) await tap(text)
  await host.tap(host.find({ accessibilityLabel: '分享' }))
  await host.tap(host.find({ accessibilityLabel: '返回' }))
  await comeBack()
  await pass(10_000)

  // Six taps give five reports, as going back has none. Coming back twice adds no further show
  // either.
  const clicks = host.reports.filter(([text]) => text.startsWith('click: app_native.tools_box.'))
  expect(clicks).toMatchObject([
    ['click: app_native.tools_box.list_type_area', { v1: '全部', v2: '甲' }],
    ['click: app_native.tools_box.recently_module', { v1: '甲' }],
    ['click: app_native.tools_box.types_module', { v1: '全部' }],
    ['click: app_native.tools_box.discuss_button', {}],
    ['click: app_native.tools_box.share_button', {}],
  ])
  expect(reports('exposure: app_native.tools_box.page_show')).toHaveLength(1)
  expect(host.reports.filter(([text]) => /page view|stay time/.test(text))).toEqual([])

  const [[{ info }]] = calls('yg.showSharePanel')
  expect(info.map(({ scene }: { scene: string }) => scene)).toEqual(['appMessage', 'timeline'])
  expect(calls('yg.navigateBack')).toHaveLength(1)
  expect(calls('yg.navigateTo')).toEqual([
    [{ url: expect.stringMatching(/topic_id=topic\d+&enablePullDownRefresh=1$/) }],
  ])
})
