/*
 * Drives the mounted page the way a person does, by tapping texts, firing modal events and moving
 * the clock, and then checks what is on screen and what went out as requests, native calls and
 * reports. A test starts with a visit, and what it sends piles up from there, so counts include
 * the first load. Exact waits matter: they pin the delays between closing a sheet, opening the
 * next thing and reloading.
 */
import { describe, expect, it } from 'vitest'
import {
  calls,
  comeBack,
  fail,
  fire,
  host,
  LIST,
  names,
  offsets,
  pass,
  refuse,
  reports,
  sent,
  serve,
  shows,
  tap,
  tell,
  visit,
  type Visit,
} from '@/tools/checks/fixtures/watchlist-page'

const opened = () => calls('yg.navigateTo').map(([{ url }]) => url)
/**
 * Sees the favourites list alone. The holdings tab loads through queryPositionList, so its test
 * reads that method instead.
 */
const lastQuery = () => sent(LIST).at(-1)

describe('the more sheet', () => {
  // The reports carry an entry's `stat`, not its `key`: importasset is reported as mixasset and
  // importouter as importpd.
  it.each([
    [true, ['pk', 'sharePicture', 'graph', 'manage', 'remind', 'mixasset', 'importpd']],
    [false, ['pk', 'graph', 'manage', 'remind', 'mixasset', 'importpd']],
  ])('reports the rows that it has (tab page: %s)', async (isFromTab, rows) => {
    await visit({ isFromTab })
    await tap('更多')
    await fire('Modal', 'show')
    await pass(5000)
    // A report that doesn't match yields an empty array, which flatMap drops. What is left is
    // compared in order, so a row reported twice or out of place fails as well.
    const seen = host.reports.flatMap(([text]) => /^exposure.*zx_more_(\w+)$/.exec(text)?.[1] ?? [])
    expect(seen).toEqual(rows)
    // Looks for the row's description because the page's own share button is also called 分享.
    expect(shows('选择自已的自选分享给好友')).toBe(isFromTab)
  })

  // From the holdings, the graph page gets HOLD but the reminders get CHOSEN, as getMoreMenu swaps
  // that tab for them.
  it.each([
    ['持仓', '多图浏览', /curve-tabs\/index\?isChosenTab=HOLD/],
    ['持仓', '提醒设置', /remind\/index\/index\?from_index_miniprogram=1&isChosenTab=CHOSEN/],
    ['指数/板块', '提醒设置', /isChosenTab=STOCK/],
    ['基金', '产品管理', /manage\/index\?from_index_miniprogram=1&isFromTab=1/],
  ])('on %s, %s opens its page, and the way back reloads at once', async (tab, entry, link) => {
    await visit({ isFromTab: true })
    await tap(tab)
    await tap('更多')
    await tap(entry)
    // The sheet closes first; the page opens within the next 200 ms.
    expect([shows(entry), opened()]).toEqual([false, []])
    await pass(200)
    expect(opened()).toEqual([expect.stringMatching(link)])
    // Adds up both list methods, since 持仓 loads through another one than the other tabs.
    const loads = () => sent(LIST).length + sent('queryPositionList').length
    const before = loads()
    await comeBack()
    expect(loads()).toBe(before + 1)
  })

  it('imports the holdings only when that is confirmed, and reloads 2 s later', async () => {
    await visit()

    for (const answer of ['取消', '确认导入']) {
      await tap('更多')
      await tap('同步持仓至自选')
      await pass(300)
      // In the second round this also proves that 取消 sent nothing.
      expect(sent('importPositionFavors')).toEqual([])
      await tap(answer)
    }
    expect(sent('importPositionFavors')).toMatchObject([{ type: 2 }])
    expect(shows('持仓产品导入中')).toBe(true)
    const before = names()
    // One millisecond short of the delay there is still just the load of the visit; the next one
    // brings the reload, again from offset 0.
    await pass(1999)
    expect(offsets()).toEqual([0])
    await pass(1)
    expect(offsets()).toEqual([0, 0])
    expect(names()).not.toEqual(before)
  })

  it('shows the imported holdings also on the tabs that stood loaded', async () => {
    await visit()
    // Noted before the switch to 持仓, so that the way back to a tab loaded earlier must show other
    // rows.
    const before = names()
    for (const text of ['持仓', '更多', '同步持仓至自选']) await tap(text)
    await pass(300)
    await tap('确认导入')
    await pass(2000)
    await tap('基金')
    expect(names()).not.toEqual(before)
  })
})

describe('the filter', () => {
  // Without chips it merely opens the filter, which shows what the sheet starts from.
  async function pick(...chips: string[]) {
    await tap('产品名称')
    for (const chip of chips) {
      // A chip can share its text with something on the page, as 基金 does with a tab. The sheet's
      // one is found last.
      await host.tap(host.findAll(chip).at(-1)!)
    }
  }

  it('reloads from the start and unsorted, with the keys in the order of picking', async () => {
    await visit()
    await tap('近1年')
    // The second tap on 稳健理财 takes it out again. 黄金 is 3 and 基金 is 2, so the query has [3, 2], in
    // the order of the taps and not of the numbers.
    await pick('黄金', '稳健理财', '基金', '稳健理财', '未买过')
    await tap('查看结果')
    expect(lastQuery()).toMatchObject({
      offset: 0,
      filter_condition: { product_type: [3, 2], position_type: [0] },
    })
    // The sort by 近1年 is gone once the filter applies.
    expect([lastQuery().sort_info, shows('查看结果')]).toEqual([undefined, false])
    await pass(5000)
    expect(reports('zx_choose_state')).toHaveLength(1)
  })

  it('keeps what is applied when it is closed, even after "重置"', async () => {
    await visit()
    await pick('黄金')
    await tap('查看结果')
    await pick('基金')
    await tap('重置')
    expect(shows('筛选条件已重置')).toBe(true)
    await pass(2000)
    expect(shows('筛选条件已重置')).toBe(false)
    await fire('Modal', 'requestclose')
    // Two loads, the visit's and that of 黄金: neither picking, resetting nor closing has asked for
    // anything.
    expect([offsets(), names()]).toEqual([[0, 0], ['岚舟黄金']])

    // Opened anew, the sheet starts from the applied 黄金, not from the abandoned reset.
    await pick()
    await tap('查看结果')
    expect(lastQuery().filter_condition.product_type).toEqual([3])
    await pick()
    await tap('重置')
    await tap('查看结果')
    expect(lastQuery().filter_condition).toEqual({ product_type: [], position_type: [] })
  })

  it('without a match offers the whole list', async () => {
    await visit()
    await pick('黄金', '定投中')
    await tap('查看结果')
    expect(names()).toEqual([])
    await tap('查看全部自选')
    // 20 rows are one full first page.
    expect(names()).toHaveLength(20)
  })

  it('has no holding states for holdings', async () => {
    await visit()
    await tap('持仓')
    await pick('基金组合')
    await fire('Modal', 'show')
    expect(shows('持有状态')).toBe(false)
    await tap('查看结果')
    // An exact match: position_type must be absent here, not merely empty as it is on a tab that
    // has states.
    expect(sent('queryPositionList').at(-1).filter_condition).toEqual({ product_type: [4] })
    await pass(5000)
    const seen = host.reports.flatMap(
      ([text]) => /^exposure.*pop-filter\.(\w+)$/.exec(text)?.[1] ?? [],
    )
    expect(seen).toEqual(['asset_choose_type', 'zx_choose_state'])
  })
})

describe('the widget guide', () => {
  const TITLE = '将自选基金钉至桌面'
  const isWidget = (scene?: { scene_key: string }) => scene?.scene_key.startsWith('app_widget')
  // The same method may be asked about other popups, so the first scene's key decides whether a
  // question is about the widget.
  const questions = () => sent('queryPopup').filter(({ popup_req }) => isWidget(popup_req[0]))

  // Builds an answer with one verdict per scene, in the order of the scenes asked about.
  const verdicts =
    (...allowed: boolean[]) =>
    () => ({ retcode: '0', popup_resp: allowed.map((need_pop) => ({ need_pop })) })

  // The answer must be in place before the page mounts. The wait equals the delay that
  // useWidgetPopup keeps after a show.
  async function show(answer: Parameters<typeof serve>[1], more?: Visit) {
    await visit({ prepare: () => serve('queryPopup', answer), ...more })
    await tell('onShow')
    await pass(1000)
  }

  // Three scenes are asked about, so two verdicts are too few even if both allow it. None of these
  // cases marks the guide as opened, hence the second question after the next show.
  it.each([
    ['one scene is refused', verdicts(true, false, true)],
    ['one is missing', verdicts(true, true)],
    ['the question is refused', refuse],
    ['the servers fail', fail],
  ])('stays closed and asks again when %s', async (_, answer) => {
    await show(answer)
    await comeBack()
    await pass(1000)
    expect([shows(TITLE), questions().length, sent('reportPopup')]).toEqual([false, 2, []])
  })

  it("opens by itself once, over any sheet, by the servers' day", async () => {
    await visit({ time: '2027-01-04T10:30', platform: 'android' })
    serve('queryPopup', verdicts(true, true, true))
    await tap('更多')
    // Two shows within the delay: the later one restarts the wait, and the guide is reported once.
    await tell('onShow')
    await comeBack()
    await pass(1000)
    // The guide has replaced the sheet with the 基金对比 row.
    expect([shows(TITLE), shows('基金对比')]).toEqual([true, false])
    const scenes = [
      {
        scene_key: 'app_widget_favor_page_first_guide_daily',
        unique_key: '20270104',
        rule_req_info: { rule_key: 'widget_installed', rule_param: '{"widget_id":"chosen"}' },
      },
      { scene_key: 'app_widget_favor_page_first_guide_monthly', unique_key: '202701' },
      { scene_key: 'app_widget_favor_page_first_guide_annually', unique_key: '2027' },
    ]
    expect(questions()[0].popup_req).toEqual(scenes)
    expect(sent('reportPopup').map(({ report_pop }) => report_pop)).toEqual([scenes])

    await tap('添加到桌面')
    expect(calls('yg.requestAppWidget')).toEqual([[{ type: 'chosen' }]])
    const asked = questions().length
    await comeBack()
    // Long enough for another question to have been asked, and for the click's report to go out.
    await pass(5000)
    expect([shows(TITLE), questions().length]).toEqual([false, asked])
    expect(reports('c-sheet-pop.confirm_btn')).toMatchObject([{ v1: 'app_widget_guide_auto_pop' }])
  })

  it('waits for a later show while the import of the holdings asks', async () => {
    // The refusal keeps the guide from opening before the dialog is there.
    await show(refuse)
    await tap('更多')
    await tap('同步持仓至自选')
    await pass(300)
    serve('queryPopup', verdicts(true, true, true))
    await comeBack()
    await pass(1000)
    // The servers allow it by now, but the open dialog holds it back. Nothing is reported, so the
    // chance isn't used up, and the show after 取消 opens it.
    expect([shows('确认导入'), shows(TITLE), sent('reportPopup')]).toEqual([true, false, []])
    await tap('取消')
    await comeBack()
    await pass(1000)
    expect(shows(TITLE)).toBe(true)
  })

  it('opens from the share panel', async () => {
    await visit()
    await tap({ accessibilityLabel: '分享' })
    await fire('Modal', 'show')
    await tap('添加到桌面')
    await pass(200)
    // Opened by hand, the guide isn't reported to the servers as a popup.
    expect([shows(TITLE), shows('查看更多'), sent('reportPopup')]).toEqual([true, true, []])
    await pass(5000)
    expect(reports('exposure: public.share_code.desktop')).toHaveLength(1)
    expect(reports('click: public.share_code.desktop')).toHaveLength(1)
  })
})
