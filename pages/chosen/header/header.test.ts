// What stands above the table: bulletin, search, quotes, tab row and guide.
import { describe, expect, it } from 'vitest'
import {
  calls,
  comeBack,
  fail,
  fire,
  hold,
  host,
  LIST,
  pass,
  reports,
  sent,
  serve,
  shows,
  tap,
  tell,
  visit,
  type Visit,
} from '@/tools/checks/fixtures/watchlist-page'

const QUOTES = 'refreshStockRealTimeQuotes'

/**
 * Decodes the newest address once, so the patterns below can hold plain Chinese words. It throws
 * if nothing has been opened, which fails the test at this point.
 */
const opened = () => decodeURIComponent(calls('yg.navigateTo').at(-1)![0].url)

describe('the quotes', () => {
  /** Within so many ms from now. */
  async function countPolls(time: number) {
    // Counts requests by difference, so what the visit itself has sent does not matter. Time
    // passes in slices of at most 5 s: 5999 ms become 5000 and then 999.
    const before = sent(QUOTES).length
    for (let left = time; left > 0; left -= 5000) await pass(Math.min(left, 5000))
    return sent(QUOTES).length - before
  }

  // The market check compares hours and minutes as text with strict bounds. At 08:30:30 the text
  // is "0830", which is not above "0830", so nothing is polled; "0831" gives three polls in 15 s.
  // From 16:29:52 the window shuts after 8 s, and two polls are expected. The last date is a
  // Saturday.
  it.each([
    ['2026-12-25T08:30:30', 0],
    ['2026-12-25T08:31', 3],
    ['2026-12-25T16:29:52', 2],
    ['2026-12-26T10:30', 0],
  ])('after three shows at %s are polled %i times in 15 s', async (time, polls) => {
    await visit({ time, isFromTab: true })
    // Every show restarts the poller through "resumeStock". Repeated starts must not add up: three
    // timers side by side would give 9 polls instead of 3.
    for (let more = 0; more < 3; more++) await tell('onShow')
    expect(await countPolls(15_000)).toBe(polls)
  })

  it('are no longer awaited once they have failed, and come with a retry', async () => {
    const board = () => host.text(host.find({ 'data-stat': 'pop-board.benchmark' }))
    // The fault is set before the page opens, so even the first quotes fail and the board has to
    // fall back to "--".
    await visit({ prepare: () => host.server.setFault('error-500') })
    expect(board()).toBe('--')
    host.server.setFault()
    await tap('点击重试')
    expect(board()).toMatch(/^华岳综指/)
  })

  it('tick while the page is shown, and outlast a failure', async () => {
    await visit({ isFromTab: true })
    const board = () => host.text(host.find({ 'data-stat': 'pop-board.benchmark' }))
    const first = board()
    expect(first).toMatch(/^华岳综指\n\d+\.\d\d\n\+\d\.\d\d%\n南湾成指\n\d+\.\d\d\n-\d\.\d\d%/)
    await tell('onShow')
    // `serve` hands back the answer it replaces, which is kept here so that line can be restored
    // after the outage.
    const sample = serve(QUOTES, fail)
    await pass(5000)
    // A failed poll leaves the old figures standing. The changed text 5 s later proves that the
    // failure has not ended the polling either.
    expect(board()).toBe(first)
    serve(QUOTES, sample)
    await pass(5000)
    expect(board()).not.toBe(first)

    await tell('onHide')
    expect(await countPolls(15_000)).toBe(0)
    // The hide has paused the poller, and the show lifts the pause. One poll within 5 s also shows
    // that the old timer has not survived beside the new one.
    await tell('onShow')
    expect(await countPolls(5000)).toBe(1)
  })

  it('are reported once while their service fails, and bring no closed login up again', async () => {
    // Splitting at the message and subtracting one counts its occurrences in everything the host
    // was called with.
    const outages = () => JSON.stringify(host.calls).split('行情CGI请求异常').length - 1
    await visit({ isFromTab: true })
    await tell('onShow')
    const sample = serve(QUOTES, fail)
    // Four failed polls in 20 s make one report. The success that follows ends this outage, so the
    // next one may be reported again, which brings the total to 2 below.
    expect([await countPolls(20_000), outages()]).toEqual([4, 1])
    serve(QUOTES, sample)
    await pass(5000)

    host.answer('yg.login', { retcode: -1, retmsg: 'cancelled' })
    host.server.setFault('expired')
    // Two minutes of polls meet an expired login. The first brings up the login, which is answered
    // as cancelled, and the later ones must not ask again.
    await countPolls(120_000)
    expect([calls('yg.login').length, outages()]).toEqual([1, 2])
    // Pulling down is the user's own act and may bring the login up once more. The polls after it
    // stay quiet, so the count stops at 2, and the outage is not reported a second time.
    await fire('PullHeaderView', 'headerreleased')
    await countPolls(30_000)
    expect([calls('yg.login').length, outages()]).toEqual([2, 2])
  })

  it('come anew with every show and pull-down, also in the evening', async () => {
    await visit({ isFromTab: true, time: '2026-12-25T15:00' })
    await tell('onShow')
    await tell('onHide')
    // Three hours after 15:00 it is 18:00, past the polling window. The two requests counted below
    // therefore come from the show and the pull-down, one each, and none from the poller.
    await pass(3 * 3_600_000)
    const before = sent(QUOTES).length
    await tell('onShow')
    await fire('PullHeaderView', 'headerreleased')
    await pass(60_000)
    expect(sent(QUOTES).length - before).toBe(2)
  })

  it('are signed and coloured by their rates, and a flat one can be read by night', async () => {
    // The first rate has no sign and must gain a plus, while the second brings its own and must
    // not get two. The flat rate stays unsigned.
    const stock_quote_list = ['0.51', '+0.52', '-0.53', '0.00'].map((rise_rate) => ({ rise_rate }))
    await visit({ prepare: () => serve(QUOTES, () => ({ retcode: '0', stock_quote_list })) })
    const colours = () =>
      ['+0.51%', '+0.52%', '-0.53%', '0.00%'].map((text) => host.find(text).props.style.color)
    expect(colours()).toEqual([0xffed5454, 0xffed5454, 0xff43a047, 0xa6000000])
    await tell('onNightModeChanged', { NightMode: 1 })
    expect(colours()[3]).toBe(0x66ffffff)
  })

  it('are polled on a second page of iOS after its first screen, unless it is hidden by then', async () => {
    await visit()
    expect(await countPolls(5000)).toBe(1)
    let release = async () => {}
    // `prepare` runs during the visit, so `release` holds the real function once `visit` has
    // returned. The page is then hidden while its rows are still on the way, and their arrival
    // must not start the polling.
    await visit({ prepare: () => (release = hold(LIST)) })
    await tell('onHide')
    await release()
    expect(await countPolls(10_000)).toBe(0)
  })

  it('obey the host: a start comes after 1 s, and undoes no stop', async () => {
    await visit({ isFromTab: true })
    await tell('startStock')
    // The start waits 1000 ms and the first poll follows 5000 ms later. Nothing may be sent within
    // 5999 ms, and the very next millisecond brings the poll.
    expect([await countPolls(5999), await countPolls(1)]).toEqual([0, 1])
    await tell('stopStock')
    // The stop has set the pause, which "startStock" does not lift. Its timer still fires after 1
    // s but finds the poller paused; it takes a "resumeStock" to go on.
    await tell('startStock')
    expect(await countPolls(15_000)).toBe(0)
  })
})

describe('the search', () => {
  it('opens with a tapped word, and seeks the shown one', async () => {
    await visit({ isFromTab: true })
    await tap('红利低波')
    // The lookahead refuses a "w" parameter: a tapped word just fills the field, whereas the
    // search button below adds "w" and so goes straight to the results.
    expect(opened()).toMatch(/search\/index\?.*sceneType=16&defaultTxt=红利低波(?!&w=)/)
    await tap('搜索')
    expect(opened()).toContain('&defaultTxt=黄金ETF联接&w=黄金ETF联接')
    expect(reports('index.top_search')).toMatchObject([
      { v1: '红利低波', sub_type2: '1000000001010056' },
      { v1: '黄金ETF联接' },
    ])
  })

  it.each([
    [true, '输入搜索关键字'],
    [false, { accessibilityLabel: '搜索' }],
  ])('opens empty without words (tab page: %s)', async (isFromTab, button) => {
    await visit({ isFromTab, prepare: () => serve('furecom_unified_query_dp_message', fail) })
    await tap(button)
    expect(opened()).toMatch(/search\/index\?(?!.*defaultTxt)/)
    // Without a word `openSearch` leaves `v1` out of the report altogether, so no empty name is
    // counted as a word.
    expect(reports('index.top_search')[0].v1).toBeFalsy()
  })

  it('asks for its words at every show until they have come', async () => {
    const WORDS = 'furecom_unified_query_dp_message'
    let sample = fail
    // The real answer is saved while the words fail, and goes back into service before the next
    // show. Once the words are there, a further show must send no request.
    await visit({ isFromTab: true, prepare: () => (sample = serve(WORDS, fail)) })
    serve(WORDS, sample)
    await comeBack()
    expect(shows('红利低波')).toBe(true)
    const asked = sent(WORDS).length
    await comeBack()
    expect(sent(WORDS)).toHaveLength(asked)
  })
})

it("shows the page's bulletin, whatever product its address names", async () => {
  // The address names a product, yet the request has to carry an empty `fund_code`, since the
  // bulletin belongs to the page.
  await visit({ user: 'new', startParams: { fund_code: '910201' } })
  expect(sent('QueryWebpageBulletin')).toMatchObject([
    { path: '/pages/finance-tools/my-chosen/app/index', front_channel_id: 4, fund_code: '' },
  ])
  await tap('元旦休市期间的申请顺延至下一交易日')
  expect(reports('c-notice.show')).toMatchObject([{ v1: '20261201' }])
})

it('opens the own link of a bulletin, whose report then names none', async () => {
  const bulletin = { retcode: '0', title: '公告', url: '/h5/v6/pages/own', has_text: true }
  await visit({
    prepare: () => serve('QueryWebpageBulletin', () => ({ ...bulletin, bulletin_id: '7' })),
  })
  await tap('公告')
  expect(opened()).toContain('/h5/v6/pages/own')
  expect(reports('c-notice.show').map(({ v1 }) => Boolean(v1))).toEqual([false])
})

it('leaves a second page by its back button', async () => {
  await visit()
  await tap({ accessibilityLabel: '返回' })
  expect(calls('yg.navigateBack')).toHaveLength(1)
})

describe('the tab row', () => {
  it('opens the shown tab in landscape', async () => {
    await visit()
    // Both tabs are tried in one visit, so the landscape page must follow the tab that is shown
    // now and not the one the page opened with.
    for (const [tab, word] of Object.entries({ 持仓: 'HOLD', 基金: 'CHOSEN' })) {
      await tap(tab)
      await tap('横屏')
      expect(opened()).toMatch(new RegExp(`my-chosen/landscape/index\\?.*isChosenTab=${word}`))
    }
  })

  it('says when the estimates of the shown tab are down', async () => {
    const down = () => ({ retcode: '0', estimate_disaster_state: true })
    // Just the list request says that estimates are down. The holdings tab loads by another
    // request, so the warning has to go when that tab opens.
    await visit({ prepare: () => serve(LIST, down) })
    expect(shows('估值系统升级中')).toBe(true)
    await tap('持仓')
    expect(shows('估值系统升级中')).toBe(false)
  })
})

describe('the guide', () => {
  const START = '开始体验'
  const isGuide = (body: object) => JSON.stringify(body).includes('index_tab_guide')
  // The widget sheet uses the same popup methods as the guide, so requests are told apart by the
  // scene key in their body.
  const asked = (method: string) => sent(method).filter(isGuide).length

  const menu = () => host.find({ 'data-stat': 'tab-warp.zx_more' }).parent!.parent!.parent!

  // The guide takes top and height from the menu row, and left and width from the index tab.
  // Without these sizes it counts as not laid out and does not appear.
  async function layOut() {
    await host.layout(menu(), { x: 0, y: 200, width: 375, height: 68 })
    const title = host.find('指数/板块')
    for (const view of [title.parent!, title]) {
      await host.layout(view, { x: 72, y: 220, width: 72, height: 45 })
    }
    await pass()
  }

  async function show(chosen: Visit = {}) {
    await visit({ user: 'new', ...chosen })
    // The layout comes before the show here, so the check finds the tab in place when its 300 ms
    // are over. The late order has a test of its own below.
    await layOut()
    await tell('onShow')
  }

  it('leads the new user to the indices, once', async () => {
    await show()
    await pass(300)
    await tap(START)
    expect([START, '热门指数'].filter(shows)).toEqual(['热门指数'])
    expect(host.store.get('CHOSEN_TAB')).toBe('index')
    await comeBack()
    await pass(300)
    // Two questions but one report: the second show asks the popup service again, and the guide
    // neither appears nor is counted anew.
    expect([shows(START), asked('queryPopup'), asked('reportPopup')]).toEqual([false, 2, 1])
  })

  it('is alone: the widget sheet waits for the next show, and is counted only then', async () => {
    const WIDGET = '将自选基金钉至桌面'
    await show({
      prepare() {
        // Guide requests go on to the former answer, while any other scene is told to pop up. Both
        // would thus be due at the same show.
        const sample = serve('queryPopup', (body, ...rest) =>
          isGuide(body)
            ? sample(body, ...rest)
            : { retcode: '0', popup_resp: Array(3).fill({ need_pop: true }) },
        )
      },
    })
    await pass(1000)
    await tap(START)
    await pass(1000)
    expect([shows(WIDGET), sent('reportPopup').length]).toEqual([false, 1])
    await comeBack()
    await pass(1000)
    expect([shows(WIDGET), sent('reportPopup').length]).toEqual([true, 2])
  })

  it.each([
    ['none', 1],
    ['onHide', 0],
  ])('waits for tabs that are laid out late (meanwhile: %s)', async (event, guides) => {
    await visit({ user: 'new' })
    await tell('onShow')
    // 900 ms are well past the 300 ms delay, so the check has already run, found no layout and
    // returned without asking. The late layout then starts it again, unless a hide has cancelled
    // the waiting.
    await pass(900)
    await tell(event)
    await layOut()
    expect([host.findAll({ text: START }).length, asked('queryPopup')]).toEqual([guides, guides])
  })

  it('follows its tab when the bulletin comes late, and goes with a hide', async () => {
    await show()
    await pass(300)
    const top = () => host.find(START).parent!.parent!.props.style.top
    expect(top()).toBe(200)
    // The row moves first, because the guide measures again when the bulletin reports its layout.
    // A bulletin 33 pixels high pushes the row from 200 to 233.
    await host.layout(menu(), { x: 0, y: 233, width: 375, height: 68 })
    const bulletin = host.find({ 'data-stat': 'c-notice.show' }).parent!
    await host.layout(bulletin, { x: 0, y: 44, width: 375, height: 33 })
    await pass()
    expect(top()).toBe(233)
    await tell('onHide')
    expect(shows(START)).toBe(false)
  })

  it('is not asked for after a quick hide, nor shown over a sheet or to others', async () => {
    await show()
    // The hide comes within the 300 ms and clears the timer, so the popup service is not even
    // asked.
    await tell('onHide')
    await pass(300)
    expect(asked('queryPopup')).toBe(0)

    await tell('onShow')
    await tap('更多')
    await pass(300)
    // The sheet opened by the tap blocks the guide after the question and before the report, so
    // this chance is not counted as used up.
    expect([shows(START), asked('queryPopup'), asked('reportPopup')]).toEqual([false, 1, 0])

    await show({ user: 'existing' })
    await pass(300)
    expect([shows(START), asked('queryPopup')]).toEqual([false, 1])
  })
})
