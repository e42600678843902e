// When the watchlist loads what. With real drags, and how it looks: tools/checks/browser/chosen/.
import { describe, expect, it, vi } from 'vitest'
import {
  calls,
  comeBack,
  fail,
  fire,
  FIRST_FUND,
  FIRST_INDEX,
  hold,
  host,
  isLoading,
  LIST,
  longPress,
  names,
  never,
  offsets,
  pass,
  revisit,
  rows,
  sent,
  serve,
  shows,
  tap,
  tell,
  visit,
  wasDrawn,
} from '@/tools/checks/fixtures/watchlist-page'
import { TABS } from '@/vrn-services/model/watchlist/tabs'

const UNSTABLE = '网络不稳定，请稍后再试'
const RETRY = '点击重试'

const silent = () => host.server.setFault('silent')
const failing = () => void serve(LIST, fail)
const pull = () => fire('PullHeaderView', 'headerreleased')
const closings = () => calls('ui.collapsePullHeaderWithOptions').length

/**
 * The pull-up throttle lasts 2000 ms. Waiting one more keeps the event from being refused for
 * coming too soon after the last.
 */
async function reachEnd() {
  await pass(2001)
  await fire('ListView', 'endreached')
}

describe('a start', () => {
  it.each(['ios', 'android'] as const)(
    'asks once for the first page, and the next one shows it before any answer, %s',
    async (platform) => {
      await visit({ platform, isFromTab: true })
      // The first show belongs to the start and loads nothing, so the list has been asked for
      // exactly once.
      await tell('onShow')
      const filter_condition = { product_type: [], position_type: [] }
      expect(sent(LIST)).toMatchObject([{ offset: 0, limit: 20, type: 0, filter_condition }])
      expect(sent(LIST)[0]).not.toHaveProperty('sort_info')
      expect(isLoading()).toBe(false)
      const loaded = names()
      expect(loaded).toHaveLength(20)

      // The server stays silent this time, so whatever is on the page comes from storage: the
      // rows, and also the quotes and search words of the header. The loading layer stays up until
      // the request is given up.
      await revisit({ platform, isFromTab: true, prepare: silent })
      expect(names()).toEqual(loaded)
      expect(['华岳综指', '黄金ETF联接'].filter(shows)).toHaveLength(2)
      expect(isLoading()).toBe(true)
      await pass(20_000)
      expect(isLoading()).toBe(false)
    },
  )

  it('shows the tab that was open last, as it was before any sort', async () => {
    await visit()
    await tap('指数/板块')
    const unsorted = names()
    await tap('近1年')
    expect(names()).not.toEqual(unsorted)
    await revisit({ prepare: silent })
    // Sorted rows must not replace the stored ones. The next visit starts without a sort, and its
    // first screen has to match that.
    expect(names()).toEqual(unsorted)
    expect(sent(LIST)).toMatchObject([{ type: 1 }])
  })

  it('shows nobody the stored rows of another account', async () => {
    await visit()
    // The stored rows belong to the account before. The new one must not see them, and the entry
    // has to be gone from storage as well.
    await revisit({ user: 'new', prepare: silent })
    expect(wasDrawn(FIRST_FUND)).toBe(false)
    expect(host.stored).not.toHaveProperty('ChosenList')
  })

  it('stores no rows for somebody who logs in while their curves are on the way', async () => {
    let expire = (_answer: object) => {}
    await visit({
      startParams: { tab: 'index' },
      // The curves' answer stays open until `expire` is called, which lets the rows arrive first
      // and the login run out afterwards.
      prepare: () => serve('GeneralMinutePoints', () => new Promise((end) => (expire = end))),
    })
    // The quotes above the list name the first one, too.
    const [, second] = names()
    // Some hosts hide the page behind the login: it is still the former person's.
    host.answer('yg.login', async () => {
      // The hide comes before the change of user. Rows stored on this hide would still be the
      // former person's, and must not turn up in the visit of the second user below.
      await host.appEvent('onHide')
      host.choose({ user: 'second' })
      return { retcode: 0 }
    })
    expire({ retcode: '61610099' })
    await pass()
    expect(calls('yg.login')).toHaveLength(1)
    await revisit({ user: 'second', prepare: silent })
    expect(wasDrawn(second)).toBe(false)
  })

  // Each row breaks in another way: no fields, no object, a null within a list, an object in place
  // of a name. The page must draw no "undefined" and log no error.
  it.each([
    {},
    null,
    { shortTags: [null], longTags: [] },
    { shortTags: [], longTags: [], productName: { a: 1 } },
  ])('stands on stored values that are broken, such as the row %j', async (row) => {
    await visit({
      prepare() {
        silent()
        // No tab has this name, so the page has to fall back to the funds tab. The null among the
        // quotes must not take the good quote beside it away.
        host.store.set('CHOSEN_TAB', 'gone')
        host.store.set('ChosenTab', { stock: [{ stock_name: '华岳综指' }, null], hotwords: 'x' })
        host.store.set('ChosenList', { list: [row] })
      },
    })
    expect(['华岳综指', '基金'].filter(shows)).toHaveLength(2)
    expect(host.text()).not.toMatch(/undefined|NaN|object/)
    expect(console.error).not.toHaveBeenCalled()
  })

  // The tab may stand in a parameter of its own or inside an address. "%E0%A4%A" is cut off in the
  // middle of a character and cannot be decoded, which must end in the funds tab and not in an
  // error. A notice leads there as well, even though the indices were open last.
  it.each([
    [{ tab: 'stock' }, 'index'],
    [{ url: 'vrn://dravo?business=chosen&isChosenTab=holding' }, 'holding'],
    [{ tab: '%E0%A4%A' }, 'chosen'],
    [{ notice_fund: '1_2' }, 'chosen'],
    [{}, 'index'],
  ])('with %j, after a visit of the indices, opens %s', async (startParams, tab) => {
    await visit({ startParams, prepare: () => host.store.set('CHOSEN_TAB', 'index') })
    const asked = [...sent(LIST).map(({ type }) => (type ? 'index' : 'chosen'))]
    // Both requests go into one list, so the comparison also proves that no second tab was loaded
    // on the way.
    expect([...asked, ...sent('queryPositionList').map(() => 'holding')]).toEqual([tab])
    expect(host.store.get('CHOSEN_TAB')).toBe(tab)
  })

  it('tints the rows that a notice names, until the next refresh', async () => {
    await visit()
    const [a, , b] = rows().map(({ props }) => new URLSearchParams(props['data-stat_conf']))
    // The first pair has the code in front, the second has it behind, and the third is empty.
    // Either order must find its row, and the empty pair must tint nothing.
    const pairs = `${a.get('fu_cd')}_${a.get('spid')}|${b.get('spid')}_${b.get('fu_cd')}|_`
    const notice_fund = encodeURIComponent(encodeURIComponent(pairs))
    await visit({ startParams: { url: `vrn://dravo?notice_fund=${notice_fund}` } })
    const tinted = () =>
      rows().flatMap(({ props }, place) =>
        props.style.backgroundColor === 0x1af86e21 ? place : [],
      )
    expect(tinted()).toEqual([0, 2])
    await pull()
    expect(tinted()).toEqual([])
    // The tint is not stored with the rows: the next visit brings back all 20 of them plain.
    await revisit({ prepare: silent })
    expect([tinted(), names().length]).toEqual([[], 20])
  })

  it('asks the calendar, which warns of every question, once a minute and not once a row', async () => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue()
    const questions = () => warn.mock.calls.filter(([text]) => /Tday/.test(text)).length
    await visit({ isFromTab: true })
    const once = questions()
    // A second page of rows and another tab ask nothing new, since the answers are kept for a
    // minute. After 60 s the same three questions come once more, which makes 6.
    await reachEnd()
    await tap('指数/板块')
    expect([once, questions()]).toEqual([3, 3])
    await pass(60_000)
    await tap('持仓')
    expect(questions()).toBe(6)
  })

  it('hears what its regions tell it only once it has loaded', async () => {
    let release = async () => {}
    await visit({ prepare: () => (release = hold(LIST)) })
    // The list is still held back, so both events meet a page that has not loaded and are dropped.
    // Otherwise the return below would reload at once, or the page would move to the indices.
    for (const event of ['forceUpdate', 'goToIndex']) await tell(event)
    await release()
    await comeBack()
    expect(sent(LIST)).toMatchObject([{ type: 0 }])
  })

  it.each([true, false])(
    'is one page view with its first show, which loads nothing again (tab page: %s)',
    async (isFromTab) => {
      const views = () => host.reports.filter(([text]) => text.startsWith('page view')).length
      await visit({ isFromTab })
      // 40 s exceed the 30 s after which a show reloads. Even so the first show, however late,
      // must not load again.
      await pass(40_000)
      expect(views()).toBe(0)
      await tell('onShow')
      expect([views(), offsets()]).toEqual([1, [0]])
    },
  )

  it('shows the indices before their curves', async () => {
    await visit({
      startParams: { tab: 'index' },
      // The curves never answer, so rows that waited for them would leave the page empty and
      // loading.
      prepare: () => serve('GeneralMinutePoints', never),
    })
    expect([names()[0], isLoading()]).toEqual(['华岳综指', false])
  })
})

describe('a failed first load', () => {
  it('leaves the stored rows, and offers a retry where there are none', async () => {
    await visit({ prepare: failing })
    expect([UNSTABLE, RETRY].filter(shows)).toHaveLength(2)
    await visit()
    // The good visit before has stored rows. They stay on the page with just the message above
    // them, as a retry button is meant for an empty list.
    await revisit({ prepare: failing })
    expect([[UNSTABLE, RETRY].filter(shows), names()[0]]).toEqual([[UNSTABLE], FIRST_FUND])
  })

  it('ends after 20 s of silence, when the loading layer goes', async () => {
    await visit({ prepare: silent })
    await pass(19_000)
    expect([isLoading(), shows(RETRY)]).toEqual([true, false])
    await pass(3000)
    expect([isLoading(), shows(RETRY)]).toEqual([false, true])
    await tap(RETRY)
    expect([isLoading(), shows(RETRY)]).toEqual([true, false])
  })

  it.each(['index', 'holding'] as const)('of the %s tab is no empty account', async (tab) => {
    await visit()
    host.server.setFault('error-500')
    await tap(TABS[tab].name)
    // A failure must not look like an account without entries, so the retry has to stand in the
    // place of the tab's empty text.
    expect([TABS[tab].emptyText, RETRY].filter(shows)).toEqual([RETRY])
    host.server.setFault()
    // The return comes within 30 s, yet it loads: a failed list does not count as fresh.
    await comeBack()
    expect([names().length > 0, shows(RETRY)]).toEqual([true, false])
  })

  it('is retried for the tab that is shown', async () => {
    await visit({
      startParams: { tab: 'chosen' },
      prepare: () => host.server.setFault('error-500'),
    })
    // The tab changes between the failure and the retry. The request must have the type of the tab
    // now shown, and the funds load when their own tab is opened.
    await tap('指数/板块')
    host.server.setFault()
    await tap(RETRY)
    expect(sent(LIST).at(-1)).toMatchObject({ type: 1, offset: 0 })
    expect([FIRST_INDEX, RETRY].filter(shows)).toEqual([FIRST_INDEX])
    await tap('基金')
    expect(names()[0]).toBe(FIRST_FUND)
  })

  it('is retried by every pull, which tells a phone without a network so', async () => {
    await visit({ prepare: failing })
    await tell('networkStatusDidChange', { network_info: 'NONE' })
    await pull()
    expect(['网络未连接，请检查设置', RETRY].filter(shows)).toHaveLength(2)
    // The error path closes the header once and leaves before the vibration, which belongs to an
    // ordinary pull.
    expect([closings(), calls('yg.vibrateShort').length]).toEqual([1, 0])
  })
})

describe('sorting and paging', () => {
  it('sorts down, up and not at all, each from the start, and the last tap wins', async () => {
    await visit()
    const unsorted = names()
    await reachEnd()
    host.requests.length = 0
    // Just the sorted requests are held. The third tap asks without a sort and is answered first,
    // so the two older answers arrive last and have to be ignored.
    const release = hold(LIST, ({ sort_info }) => Boolean(sort_info))
    for (let taps = 0; taps < 3; taps++) await tap('近1年')
    await release()
    expect(sent(LIST).map(({ offset, sort_info }) => [offset, sort_info])).toEqual([
      [0, { sort_option: 8, sort_order: 1 }],
      [0, { sort_option: 8, sort_order: 2 }],
      [0, undefined],
    ])
    // The second page that was loaded before is gone as well, because each change of the sort
    // starts at offset 0.
    expect(names()).toEqual(unsorted)
  })

  it('asks for further pages at the end, one less after a delete, and none after the last', async () => {
    await visit()
    await fire('ListView', 'endreached')
    expect(offsets()).toEqual([0])

    await longPress(3)
    await tap('删除')
    const release = hold(LIST)
    await reachEnd()
    expect(shows('加载中')).toBe(true)
    await release()
    expect(shows('加载中')).toBe(false)
    for (let ends = 0; ends < 3; ends++) await reachEnd()
    // One of 20 rows was deleted, so the next page starts at 19 and the one after at 39. Asking at
    // 20 would skip a row that has moved up. The remaining ends find nothing more to load.
    expect(offsets()).toEqual([0, 19, 39])
  })

  it.each([
    ['ios', true],
    ['android', false],
  ] as const)(
    "makes the footer's animation anew when the host asks, %s",
    async (platform, does) => {
      await visit({ platform })
      host.calls.length = 0
      await tell('iosOnShowReStart')
      expect(calls('animation.create').length > 0).toBe(does)
    },
  )

  it('keeps rows and paging after a failed refresh', async () => {
    await visit()
    await reachEnd()
    const sample = serve(LIST, fail)
    // Passes the 3 s within which a second pull would be refused, so the pull really meets the
    // failing service.
    await pass(3000)
    await pull()
    expect([shows(UNSTABLE), names().length]).toEqual([true, 40])
    await pass(800)
    expect([closings(), shows('数据更新至')]).toEqual([1, false])
    // The next pull comes too soon to load, and has nothing new to tell of.
    await pull()
    await pass(1800)
    expect([closings(), shows('数据更新至')]).toEqual([2, false])
    serve(LIST, sample)
    await reachEnd()
    // The failed refresh asked at 0 but has not moved the paging: the next page starts at 40,
    // after the rows still on the page.
    expect(offsets()).toEqual([0, 20, 0, 40])
  })

  it('tells of the rows again after a failed sort, and the next tap asks for it anew', async () => {
    await visit()
    const sample = serve(LIST, fail)
    await tap('近1年')
    expect([shows(UNSTABLE), names().length]).toEqual([true, 20])
    serve(LIST, sample)
    await reachEnd()
    await tap('近1年')
    const first = { sort_option: 8, sort_order: 1 }
    // After the failed sort the list pages on unsorted at 20. The next tap sends the first order
    // again and not the second, so the failure has not used up a step of the cycle.
    expect(sent(LIST).map(({ offset, sort_info }) => [offset, sort_info])).toEqual([
      [0, undefined],
      [0, first],
      [20, undefined],
      [0, first],
    ])
  })

  it('loads a tab only while it is empty', async () => {
    await visit()
    for (const tab of ['持仓', '基金', '持仓']) await tap(tab)
    expect([offsets().length, sent('queryPositionList').length]).toEqual([1, 1])
  })
})

describe('pulling down', () => {
  it('asks once within 3 s, and closes every time', async () => {
    await visit()
    await pass(3001)
    await pull()
    expect([shows('慢慢变富'), isLoading()]).toEqual([true, false])
    await pass(800)
    expect([closings(), shows('数据更新至 10:30')]).toEqual([1, true])
    await pull()
    expect(shows('聚沙成塔')).toBe(true)
    await pass(1800)
    // Two pulls close the header twice, while the offsets show one request for the start and one
    // for the first pull.
    expect([closings(), offsets()]).toEqual([2, [0, 0]])
  })

  it.each([
    ['ios', 0],
    ['android', 700],
  ] as const)('lets the live rates flash for 1.5 s afterwards, %s', async (platform, delay) => {
    const flashes = () =>
      host.findAll(({ props }) => props.style.backgroundColor === 0x1aed5454).length > 0
    await visit({ platform, startParams: { tab: 'index' } })
    await pull()
    // The edges are tested to the millisecond. On Android 2499 ms are still dark, at 2500 the
    // cells light up, and 1500 ms later they are dark again.
    for (const [time, isOn] of [
      [1799 + delay, false],
      [1, true],
      [1500, false],
    ] as const) {
      await pass(time)
      expect(flashes()).toBe(isOn)
    }
  })

  it.each([
    ['ios', 0, 1],
    ['android', -1, 2],
  ] as const)(
    'a tap on the tab scrolls up, and at the top pulls, %s',
    async (platform, y, loads) => {
      await visit({ platform })
      await pass(3001)
      // An offset up to 30 counts as the top, so 31 is the first that makes the tap scroll instead
      // of pull.
      await fire('ListView', 'scroll', { contentOffset: { x: 0, y: 31 } })
      await tell('onDoubleClickTab')
      expect(calls('ui.scrollToContentOffset').map(([, to]) => to)).toEqual([[0, y, true]])
      expect(calls('ui.expandPullHeader')).toEqual([])
      // No scroll event came in between. The first tap has reset the offset itself, so this one
      // pulls.
      await tell('onDoubleClickTab')
      // On iOS the host releases the header that it has opened.
      expect([calls('ui.expandPullHeader').length, offsets().length]).toEqual([1, loads])
    },
  )
})

describe('coming back', () => {
  it('reloads at most every 30 s, without the loading layer, unless an entry has asked for it', async () => {
    await visit()
    await comeBack()
    expect(offsets()).toHaveLength(1)
    await tell('forceUpdate')
    await comeBack()
    // The wish for a reload is used up by the return before. This one falls under the usual 30 s
    // again.
    await comeBack()
    expect(offsets()).toHaveLength(2)
    await pass(30_001)
    serve(LIST, never)
    await comeBack()
    expect([offsets().length, isLoading()]).toEqual([3, false])
  })

  it('has the other tabs load again when they are opened, once and without the loading layer', async () => {
    await visit()
    await tap('持仓')
    await tell('onHide')
    await pass(3_600_000)
    await tell('onShow')
    // After an hour the show reloads the holdings, which are on the page, and leaves the funds
    // alone until their tab is opened.
    expect(offsets()).toHaveLength(1)
    const answer = hold(LIST)
    await tap('基金')
    // The old 20 rows stay visible while the new ones are on the way, so no loading layer is
    // needed.
    expect([offsets().length, names().length, isLoading()]).toEqual([2, 20, false])
    await answer()
    for (const tab of ['持仓', '基金']) await tap(tab)
    expect(offsets()).toHaveLength(2)
  })

  it("from a row's page reloads nothing for 5 min; the app's own return does", async () => {
    await visit()
    await tell('onShow')
    await pass(30_001)
    await tap(FIRST_FUND)
    // A return by the app's own action ignores the 5 minutes and reloads rows older than 30 s. It
    // does not use up the allowance, so the next plain return still profits from it, and the one
    // after that reloads.
    await tell('onShow', { isAppAction: true })
    expect(offsets()).toHaveLength(2)
    await pass(30_001)
    await comeBack()
    expect(offsets()).toHaveLength(2)
    await comeBack()
    expect(offsets()).toHaveLength(3)
    await tap(FIRST_FUND)
    // Exactly 300 s have passed, and the allowance of 5 minutes no longer covers the rows.
    await pass(300_000)
    await comeBack()
    expect(offsets()).toHaveLength(4)
  })

  it('as somebody else leaves no row of the former account', async () => {
    await visit()
    await tap('持仓')
    await tap('基金')
    host.choose({ user: 'new' })
    // The change of account shows itself through an expired login. The new account has no funds,
    // so its empty text is right and a retry button would be wrong.
    host.server.setFault('expired')
    await pass(30_001)
    await comeBack()
    expect([names(), shows('加自选 看涨跌'), shows(RETRY)]).toEqual([[], true, false])
    serve('queryPositionList', never)
    await tap('持仓')
    // The holdings were loaded for the former account and their new request gets no answer, so old
    // rows would still be visible here if they had been kept.
    expect(names()).toEqual([])
  })
})

describe('the curves', () => {
  const rounds = () => sent('QueryIndexRealtimeQuote').length

  it('grow every minute while their tab is shown', async () => {
    await visit({ startParams: { tab: 'index' } })
    await pass(60_000)
    await pass(60_000)
    expect(rounds()).toBe(2)

    await tell('onHide')
    await pass(120_000)
    // Without this event the show would reload the rows, which are over 30 s old, and the check of
    // one list request would fail.
    await tell('goToFund')
    await tell('onShow')
    // The two hidden minutes add no round, and neither does the show itself. The third comes a
    // full minute later.
    expect([rounds(), offsets().length]).toEqual([2, 1])
    await pass(60_000)
    expect(rounds()).toBe(3)

    await tap('基金')
    await pass(180_000)
    expect(rounds()).toBe(3)
  })

  it('stand still when the rows come to a hidden page, and on a Saturday', async () => {
    let release = async () => {}
    await visit({ startParams: { tab: 'index' }, prepare: () => (release = hold(LIST)) })
    await tell('onHide')
    // The rows arrive after the hide and are drawn, but their arrival must not set the curves
    // going.
    await release()
    await pass(120_000)
    expect([rounds(), shows(FIRST_INDEX)]).toEqual([0, true])

    await visit({ startParams: { tab: 'index' }, time: '2026-12-26T10:30' })
    await pass(120_000)
    expect(rounds()).toBe(0)
  })
})
