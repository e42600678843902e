// What the home page makes of that which operators have placed on it.
import { describe, expect, it, vi } from 'vitest'
import { FUNDS, toFundItem, type Fund } from '@/host/server/services/funds/funds'
import { createPlacements } from '@/host/server/services/placements'
import { template, text } from '@/host/server/services/placements/column-nodes'
import type { Content, Sample } from '@/host/server/services/placements/sample'
import {
  calls,
  comeBack,
  fail,
  feedBox,
  hold,
  host,
  never,
  pass,
  reports,
  revisit,
  sent,
  serve,
  visit,
  wasDrawn,
  type Visit,
} from '@/tools/checks/fixtures/home'

const PLACEMENTS = 'furecom_unified_query_dp_message'

const FULL = '1000000001020233'
const SHORT = '1000000001020235'
const EXPERIENCE = '1000000001020208'
const BANNERS = '1000000001020213'
const GUIDE = '1000000001020211'
const BOARD = '1000000001020003'
const TIP = '1000000001020210'
const WINDOW = '1000000001890001'

type Placed = Record<string, Content[]>

/** The servers have these positions and no others; a plan's id is the end of its position. */
function place(placed: Placed, rules?: Sample['rules']) {
  // From 1000000001020233 come the page 100000000102 and the plan id 233; the window's
  // 1000000001890001 gives plan 1. The reports expected below carry these ids as `tg_id` or
  // `dp_id`.
  const samples = Object.entries(placed).map(([position, contents]) => ({
    name: position,
    planId: Number(position.slice(-3)),
    contents,
    places: [{ page: position.slice(0, 12), position }],
    rules,
  }))
  // This changes the running server, so a test can call `place` again after its visit, and the
  // next load gets the new records.
  Object.assign(host.server.services, createPlacements(samples))
}

/**
 * `chosen` is spread last: a test that brings its own `prepare` replaces this one and has to call
 * `place` itself.
 */
const visitWith = (placed: Placed, chosen?: Visit) =>
  visit({ prepare: () => place(placed), ...chosen })

/**
 * The name is drawn between angle brackets, which is what `shown` looks for. The template id
 * matters for banners only: 934 marks one that stands last.
 */
const column = (name: string, templateId = 1) =>
  template(312, templateId, { type: 'div', children: [text(`<${name}>`)] })
const columns = (count: number, name = 'f') =>
  Array.from({ length: count }, (_, index) => column(name + index))
const FEED = { [FULL]: columns(3) }
/**
 * A lone brace is no complete JSON, so nothing can be read from this record, and a list that holds
 * only this one counts as empty.
 */
const SPOILT: Content = { ...column('spoilt'), wire: { format_data: '{' } }

/**
 * The names in the order in which they are drawn: `<f0>` before `<f1>` gives "f0 f1". One
 * comparison thus checks both presence and order.
 */
const shown = () => [...host.text().matchAll(/<(\w+)>/g)].map(([, name]) => name).join(' ')
/**
 * The part of the log code after the prefix that `log` in `load.ts` sets:
 * `index_tj_data_too_short` gives `too_short`. Other reports add nothing.
 */
const problems = () => host.reports.flatMap(([text]) => /index_tj_data_(\w+)/.exec(text)?.[1] ?? [])
const actions = () => sent('furecom_sumbit_check_value').flatMap((body) => body.report_items)
const hasWindow = () => host.findAll({ name: 'Modal' }).length > 0

async function pull() {
  await host.appEvent('onPullDownRefresh')
  await pass()
}

describe('the feed', () => {
  // The banners of template 934 are mixed in with the others on purpose. `readPage` moves them to
  // the end below a complete feed and leaves them out otherwise, when the experience record leads
  // instead.
  const below = {
    [EXPERIENCE]: [column('trial')],
    [BANNERS]: [column('last1', 934), column('b1', 100), column('last2', 934), column('b2', 200)],
  }

  // A complete feed is a full one with no readable short one. Only such a feed is checked for
  // being too short: two full records are logged, one short record is not.
  it.each([
    ['full', FEED, 'f0 f1 f2 b1 b2 last1 last2', []],
    [
      'full beside an unreadable one',
      { ...FEED, [SHORT]: [SPOILT] },
      'f0 f1 f2 b1 b2 last1 last2',
      [],
    ],
    ['short and full', { ...FEED, [SHORT]: columns(2, 's') }, 's0 s1 f0 f1 f2 trial b1 b2', []],
    ['short', { [SHORT]: columns(1, 's') }, 's0 trial b1 b2', []],
    ['too short', { [FULL]: columns(2) }, 'f0 f1 b1 b2 last1 last2', ['too_short']],
    ['missing', {}, 'trial b1 b2', ['missing', 'fallback']],
  ])('that is %s stands above its banners', async (_, feed, order, logged) => {
    await visitWith({ ...feed, ...below })
    expect(shown()).toBe(order)
    expect(problems()).toEqual(logged)
  })

  // Both lists count together: 5 + 6 is 11, the longest length that isn't logged, and 6 + 6 is 12.
  // The log cuts nothing, so all 12 are still drawn.
  it.each([
    [5, []],
    [6, ['too_long']],
  ])('is shown whole with %i records before six', async (count, logged) => {
    await visitWith({ [SHORT]: columns(count, 's'), [FULL]: columns(6) })
    expect(shown().split(' ')).toHaveLength(count + 6)
    expect(problems()).toEqual(logged)
  })

  it.each(['existing', 'new'] as const)('of the samples fits the %s user', async (user) => {
    await visit({ user })
    expect(feedBox().children.at(-1)!.children.length).toBeGreaterThan(3)
    expect(problems()).toEqual([])
    expect(getApp!().globalData!.columnOnlineData).toEqual({ '/pages/index/index': true })
  })

  it("has the new user's single banner below it, and the longer footer", async () => {
    const startParams = { connect_item_id: '77' }
    const placed = { '1000000001220120': columns(3), '1000000001220104': [column('banner')] }
    await visitWith(placed, { user: 'new', startParams })
    expect(shown()).toBe('f0 f1 f2 banner')
    expect(host.text()).toContain('严控风险')
    // The window is asked for through the same service, so the query is picked by its page. Its
    // `extra_info` travels as JSON text and has to be parsed.
    const query = sent(PLACEMENTS).find(({ dp_page }) => dp_page === '100000000122')
    expect(JSON.parse(query.extra_info)).toEqual({
      context_filter_key: { itemid: '77' },
      thirdDataCarryParam: { page_key: 'INDEX' },
    })
  })

  it('changes on a pull-down, but not into its static copy', async () => {
    await visitWith(FEED)
    place({ [FULL]: columns(2, 'g') })
    await pull()
    expect(shown()).toBe('g0 g1')

    place({ [FULL]: columns(3, 'copy') })
    serve(PLACEMENTS, fail)
    await pass(4000)
    await pull()
    // The copy is logged before `loadPlacements` turns it down, so this proves that it came and
    // was passed over, not that the load is still under way.
    expect(problems()).toContain('fallback')
    expect(shown()).toBe('g0 g1')

    // Two records don't make a first screen.
    await revisit({ prepare: () => host.server.setFault('silent') })
    expect(shown()).toBe('f0 f1 f2')
  })

  const column_title = '昨日收益+1.23元已到账'
  const profit_bill_detail = { profit_bill_details: [{ day: '20261224' }] }
  const third = { vrn_query_account_profit_bill: { column_title, profit_bill_detail } }
  // The calendar and two columns make three records, just enough for a feed that isn't too short.
  // Its bill is of 24 December, which is yesterday on the 25th only.
  const CALENDAR = { [FULL]: [{ componentId: 936, third }, ...columns(2)] }

  it("that was asked for before midnight tells of no profit as yesterday's", async () => {
    let release = () => pass()
    await visit({
      time: '2026-12-25T23:59:58',
      prepare() {
        place(CALENDAR)
        release = hold(PLACEMENTS)
      },
    })
    // Three seconds take the clock from 23:59:58 to 00:00:01 of the next day. `askedAt` is noted
    // before the request, so the feed still belongs to the 25th although it arrives on the 26th.
    await pass(3000)
    await release()
    expect(host.text()).toContain('查看你的收益日历')
    expect(wasDrawn('昨日收益+')).toBe(false)
  })

  it.each([
    ['days ago', '2026-12-28T10:30', 'askedAt'],
    ['by a version that noted no day', '2026-12-25T10:30', 'unknown'],
  ])("that was stored %s tells of no profit as yesterday's", async (_, time, askedAt) => {
    await visitWith(CALENDAR)
    const prepare = () => host.server.setFault('silent')
    await revisit({ prepare })
    // On the same day the stored profit is still told. Without this check the test would also pass
    // if the title were never drawn from storage.
    expect(host.text()).toContain(column_title)
    for (const [key, value] of Object.entries(host.stored)) {
      // Replacing `askedAt` by itself changes nothing, which is the case of the old feed.
      // Replacing it by `unknown` leaves stored records in which no time can be found.
      host.stored[key] = value.replaceAll('askedAt', askedAt)
    }
    vi.setSystemTime(new Date(time))
    await revisit({ prepare, time })
    expect(host.text()).toContain('查看你的收益日历')
    expect(wasDrawn('昨日收益+')).toBe(false)
  })

  it('that has come stays when an older load brings a static copy 35 s later', async () => {
    let sound = fail
    await visitWith(FEED, {
      prepare() {
        place(FEED)
        serve(`space_H_V3_${FULL.slice(0, 12)}_8.json`, never)
        // `serve` gives back the handler that it replaces, so the sound service can return later.
        // Until then neither it nor the static copy answers, and the page stays empty.
        sound = serve(PLACEMENTS, fail)
      },
    })
    expect(shown()).toBe('')
    serve(PLACEMENTS, sound)
    await comeBack()
    expect(shown()).toBe('f0 f1 f2')
    // The colder copy has less.
    await pass(37000)
    expect(shown()).toBe('f0 f1 f2')
  })

  it('sends its skeletons away once it has a height, and tells the host once', async () => {
    await visitWith(FEED)
    const box = feedBox()
    const told = () => calls('yg.onEvent').filter(([{ event }]) => event === 'onJSRenderReady')
    const layout = (height: number) =>
      host.layout(box.children.at(-1)!, { x: 0, y: 0, width: 375, height })
    // A height of 0 must leave the skeletons and send nothing. The first real height removes them,
    // and the second, 500, must not tell the host again.
    await layout(0)
    expect([box.children.length, told()]).toEqual([3, []])
    await layout(300)
    await layout(500)
    expect(box.children).toHaveLength(1)
    expect(told()).toEqual([[{ event: 'onJSRenderReady', bundleName: 'index' }]])
  })
})

describe('a fund card', () => {
  const CARDS = [
    [223, 'c-fof-fund-card-column.card'],
    [370, 'c-fof-fund-card-column.card'],
    [164, 'c-newuser-recommand-product.card'],
    [362, 'c-newuser-recommand-product.card'],
    [142, 'new-fund-card-1.new_fund'],
    [354, 'new-fund-card-1.new_fund'],
    [136, 'c-slm-return-up-column.banner'],
  ] as const

  /** The fund's name tells the cards apart. */
  const cardsOf = (fund: Fund) => ({
    [FULL]: CARDS.map(([componentId]) => {
      // The code and the component's id make a name that no other card on the page has, so a tap
      // is sure to hit the card that is meant.
      const name = `${fund.code} in ${componentId}`
      const base = { toufang_product_title: name, fund_manager_title: 'A manager' }
      return { componentId, base, items: [toFundItem({ ...fund, name })] }
    }),
  })

  async function tapEach({ code }: Fund) {
    for (const [id, stat] of CARDS) {
      // Noted before the tap, so that only what this tap adds is compared. The arrays must match
      // in length too: one click report and one page opened, no more.
      const [reported, opened] = [host.reports.length, calls('yg.navigateTo').length]
      await host.tap(host.find(`${code} in ${id}`))
      await pass(2000)
      const clicks = host.reports.slice(reported).filter(([text]) => text.startsWith('click: '))
      expect(clicks).toMatchObject([
        [expect.stringContaining(stat), { tg_id: 233, sub_type2: FULL, fu_cd: code }],
      ])
      expect(calls('yg.navigateTo').slice(opened)).toMatchObject([
        [{ url: expect.stringContaining(`fund_code=${code}`) }],
      ])
    }
  }

  it.each(['ios', 'android'] as const)(
    'of each id opens its fund, and after a pull-down the next one, on %s',
    async (platform) => {
      await visitWith(cardsOf(FUNDS.bond), { platform })
      await tapEach(FUNDS.bond)
      // The same cards now hold another fund. A card that kept the data of its first drawing would
      // open the bond here, and the second round of taps would fail.
      place(cardsOf(FUNDS.shortBond))
      await pull()
      await tapEach(FUNDS.shortBond)
    },
  )
})

const PICTURE = { componentId: 620, base: { img_url: 'https://img.example.com/a.png' } }

describe('the window', () => {
  it('goes with a hide and comes with the next accepted show', async () => {
    await visitWith({ ...FEED, [WINDOW]: [PICTURE] })
    expect(hasWindow()).toBe(true)
    // `tg_id` is 1, the number in the last three digits of the window's position, and `v2` is the
    // benchmark level of the device.
    expect(reports('window-pop-hit')).toMatchObject([{ tg_id: 1, sub_type2: WINDOW, v2: -1 }])
    await host.appEvent('onHide')
    expect(hasWindow()).toBe(false)
    await comeBack()
    expect(hasWindow()).toBe(true)
    await comeBack()
    expect(hasWindow()).toBe(false)
  })

  it('of the samples shows once a day', async () => {
    await visit()
    expect(hasWindow()).toBe(true)
    await pass(3000)
    await revisit()
    expect(hasWindow()).toBe(false)
  })

  it('is not opened by answers that find the page hidden', async () => {
    let release = async () => {}
    await visit({ prepare: () => (release = hold(PLACEMENTS)) })
    // The page is hidden while its answers are held back. The feed is still taken in when they
    // come, but `useWindow` opens nothing as long as the page is hidden.
    await host.appEvent('onHide')
    await release()
    expect(host.text()).toContain('历史正收益概率')
    expect(hasWindow()).toBe(false)
  })

  it.each([
    ['ios', '2.15.5', false],
    ['android', '2.15.5', true],
  ] as const)('is drawn on %s %s: %s', async (platform, hostVersion, isDrawn) => {
    await visit({ platform, hostVersion })
    expect(hasWindow()).toBe(isDrawn)
    expect(calls('yg.showPopupWindow')).toEqual([])
  })

  // The record is blank in both cases, so it is reported as blank and never as a hit. It counts as
  // an exposure only where the plan has a limit.
  it.each([
    [{}, []],
    [{ plan: 1 }, [{ dp_id: 1, dp_position: WINDOW, action: 7 }]],
  ])('is none for a blank record, which counts with the limit %j', async (dailyLimit, counted) => {
    await visit({
      prepare: () => place({ ...FEED, [WINDOW]: [{ componentId: 428 }] }, { dailyLimit }),
    })
    expect(hasWindow()).toBe(false)
    expect(reports('fprom.blank.data')).toHaveLength(1)
    expect(reports('window-pop-hit')).toEqual([])
    expect(actions()).toMatchObject(counted)
  })
})

describe('a guide', () => {
  const guide = (key: number, base = {}) => ({
    [GUIDE]: [{ componentId: key, componentKey: String(key), base }],
  })
  const board = (theme: string) => ({ [BOARD]: [{ componentId: 290, base: { theme } }] })
  // With a short feed beside the full one the page isn't complete, while `FEED` alone makes it so.
  // The guides below differ in which of the two they need.
  const BOTH = { ...FEED, [SHORT]: columns(1, 's') }
  const REPORT = { dp_id: 211, dp_position: GUIDE, action: 2, dp_channel: 8 }

  // In these cases scene 0 of 461 is due with a short feed alone, scene 1 with both and scene 2
  // with the full one alone. 1091 needs the full one alone too, unless its view type is
  // `tab-jj-only-guide`.
  it.each([
    [461, { tipsScene: '0' }, { [SHORT]: columns(1) }, true],
    [461, { tipsScene: '1' }, BOTH, true],
    [461, { tipsScene: '1' }, FEED, false],
    [461, { tipsScene: '2' }, FEED, true],
    [461, { tipsScene: '2' }, BOTH, false],
    [1091, {}, FEED, true],
    [1091, {}, BOTH, false],
    [1091, { viewType: 'tab-jj-only-guide' }, BOTH, true],
    [464, {}, FEED, true],
    [7, { viewType: 'mini-pop-guide' }, FEED, true],
  ])('%i with %j is reported when it is due (%#)', async (key, base, feed, isDue) => {
    await visitWith({ ...feed, ...guide(key, base) })
    expect(actions()).toEqual(isDue ? [REPORT] : [])
  })

  it('for the tab becomes due with a version of the experiment that has the tab', async () => {
    await visit({
      prepare() {
        // Stored before the page starts, so that the visit begins with version 0, in which the
        // guide must not be reported.
        host.store.set('useSourceStore', '{"tabsAbtVersion":"0"}')
        place({ ...FEED, ...guide(7, { viewType: 'tab-guide' }) })
      },
    })
    expect(actions()).toEqual([])
    await host.appEvent('onDoubleClickTab')
    await host.appEvent('onDoubleClickTab')
    await pass()
    expect(actions()).toEqual([REPORT])
  })

  it.each([
    [464, '4', true, true],
    [464, '6', false, true],
    [1091, '4', false, false],
  ])(
    '%i by a board of theme %s lets the window show: %s, later: %s',
    async (key, theme, ...allowed) => {
      const placed = { ...guide(key), ...board(theme), [WINDOW]: [PICTURE] }
      let release = async () => {}
      // A window that finds a complete feed needs no leave: it answers first, and later finds none.
      await visit({
        prepare() {
          place({ ...FEED, ...placed })
          // Only the window's query names positions. It gets through while the page's own is held,
          // so the window's record is there before anything is known of the feed or the guide.
          release = hold(PLACEMENTS, ({ dp_positions }) => !dp_positions)
        },
      })
      expect(hasWindow()).toBe(false)
      await release()
      const atFirst = hasWindow()
      // With both feeds the page is no longer complete. A window that opens now can't do so on its
      // own, so it shows what the guide allows.
      place({ ...BOTH, ...placed })
      await pull()
      await pass(4000)
      await comeBack()
      expect([atFirst, hasWindow()]).toEqual(allowed)
    },
  )
})

describe("the assistant's strip", () => {
  const WITH_TIP = {
    ...FEED,
    [TIP]: [{ componentId: 1004, base: { text: 'A tip', jump_url: '/pages/chat' } }],
  }

  async function isOpen() {
    // The strip is judged only after 1.3 s on the tests' clock, so one that opens or closes with a
    // delay has had that time.
    await pass(1300)
    return host.text().includes('A tip')
  }

  it('opens by itself for a new tip only, and for a pull-down', async () => {
    await visitWith(WITH_TIP)
    expect(await isOpen()).toBe(true)
    // The same tip is placed again, so what keeps the strip closed is that an earlier visit has
    // shown it. A pull-down opens it all the same.
    await revisit({ prepare: () => place(WITH_TIP) })
    expect(await isOpen()).toBe(false)
    await pull()
    expect(await isOpen()).toBe(true)
  })

  // The limit belongs to the near side: a scroll by 300 leaves the strip open, 301 closes it. Each
  // act runs straight after the visit, before `isOpen` begins to wait.
  it.each<[string, () => Promise<unknown>, boolean]>([
    ['a later show', comeBack, false],
    ['a scroll by 300', () => host.appEvent('view.onPageScroll', { scrollTop: 300 }), true],
    ['a scroll by 301', () => host.appEvent('view.onPageScroll', { scrollTop: 301 }), false],
    ['a load without a tip', () => (place(FEED), pull()), false],
  ])('closes or stays after %s', async (_, act, staysOpen) => {
    await visitWith(WITH_TIP)
    await act()
    expect(await isOpen()).toBe(staysOpen)
  })
})
