// The asset card, as the host sees it. The rules of the eye itself: pages/index/assets/.
import { describe, expect, it, vi } from 'vitest'
import type { Service } from '@/host/server/service'
import {
  calls,
  comeBack,
  fail,
  hold,
  host,
  never,
  pass,
  reports,
} from '@/tools/checks/fixtures/mine'
import { ASSETS, opened, sleepOver } from '@/tools/checks/fixtures/mine'
import { revisit, sent, serve, visit, wasDrawn, type Visit } from '@/tools/checks/fixtures/mine'

const TOTAL = '286,348.52'
const [RED, GREEN, BLACK] = [0xffed5454, 0xff43a047, 0xff000000]
const ON_SCREEN = { x: 34, y: 200, width: 307, height: 30 }

/**
 * Visits with the amounts shown; a plain `visit()` starts with them masked. The stored choice and
 * the service must be in place before the page starts, and this `prepare` replaces one given in
 * `chosen`.
 */
const visitOpen = (assets?: Service, chosen?: Visit) =>
  visit({
    ...chosen,
    prepare() {
      host.store.set('SHOWMONEY', 'show')
      if (assets) serve(ASSETS, assets)
    },
  })

/**
 * Makes a service that answers with `fields` inside the summary, where they may override the
 * total, and `others` beside it.
 */
const summary = (fields: object, others?: object) => () => ({
  retcode: '0',
  asset_sum_info: { total_money: '100', ...fields },
  ...others,
})

/** Total in fen and share of each category. */
const categories = (...rows: [number, string][]) =>
  summary(
    {},
    {
      asset_category_info: rows.map(([total_money, proportion], index) => ({
        category_type: 2 + index,
        total_money,
        proportion,
        has_buy_category_product: total_money > 0,
      })),
    },
  )

/**
 * Climbs from a text to the view `steps` levels up. The helpers below rely on this nesting and on
 * the order of children in the card: bar second, columns third.
 */
const above = (text: string, steps: number) =>
  Array.from({ length: steps }).reduce<any>((view) => view.parent, host.find(text))
const line = (view: any) => host.text(view).replace(/\n/g, ' ')
const card = () => above('我的资产(元)', 3)
const bar = () => card().children[1]
/**
 * Looked up anew at each call, so comparing two results tells whether the view itself was kept.
 */
const slider = () => host.findAll((view) => view.props.useAnimation && /收益/.test(line(view)))[0]
const columns = () => card().children[2].children.map(line)
const eye = () => host.find(({ props }) => /^(显示|隐藏)金额$/.test(props.accessibilityLabel))
const slides = () => calls('animation.start').length

describe('the eye', () => {
  it('masks every amount and share, and nothing else', async () => {
    await visit()
    expect(line(card())).toMatch(/^我的资产\(元\) \*{4} 昨日收益 \*{4} 今日收益 \*{4}/)
    expect(columns()).toEqual(['活期资产 **** **', '稳健资产 **** **', '进阶资产 **** **'])
    // Not even for a moment. Only the reports' fields hold them.
    expect(JSON.stringify(host.flushes)).not.toMatch(/"text":"[^"]*\d\.\d\d/)
    // A colour would tell gain from loss.
    expect(host.findAll('****').map(({ props }) => props.style.color)).not.toContain(RED)

    await host.tap(eye())
    expect(line(card())).toContain(`${TOTAL} 昨日收益 +190.87 今日收益 +152.08`)
    expect(columns()).toEqual([
      '活期资产 52,544.96 占 18.35%',
      '稳健资产 150,046.62 占 52.40%',
      '进阶资产 83,756.94 占 29.25%',
    ])
    await host.tap(eye())
    expect(line(card())).not.toMatch(/\d/)
    await host.tap(host.find('我的资产(元)'))
    expect(line(card())).toContain(TOTAL)
    expect(reports('zichanxianshi').map(({ v1 }) => v1)).toEqual(['2', '1'])
  })

  // With the eye open a failed refresh shows the notice; with it closed the failure stays silent.
  // In both cases the columns keep what they showed before.
  it.each([true, false])('open: %s, decides whether a failed request is told', async (isOpen) => {
    await (isOpen ? visitOpen() : visit())
    const categoriesBefore = columns()
    serve(ASSETS, fail)
    await comeBack()
    await pass(3000)
    expect(host.text().includes('网络不稳定，请下拉刷新或切换网络')).toBe(isOpen)
    expect(columns()).toEqual(categoriesBefore)
    expect(line(card())).toContain(isOpen ? TOTAL : '****')
  })

  it('asks again when it reveals after a failed request', async () => {
    let service: Service
    // `serve` hands back the service it replaces, which is put back below so that the next request
    // succeeds.
    await visit({ prepare: () => (service = serve(ASSETS, fail)) })
    serve(ASSETS, service!)
    const asked = sent(ASSETS).length
    await host.tap(eye())
    await pass()
    expect(line(card())).toContain(`${TOTAL} 昨日收益 +190.87`)
    await pass(5000)
    await host.tap(eye())
    await host.tap(eye())
    // Only the first reveal adds a request. The later one comes after a good answer and uses what
    // is there.
    expect(sent(ASSETS)).toHaveLength(asked + 1)
  })
})

describe('the skeleton', () => {
  // Before any answer there is nothing to mask, so even the closed eye shows "--" instead of
  // asterisks.
  it('shows "--" behind the closed eye, and takes no taps', async () => {
    let release = () => Promise.resolve()
    await visit({ prepare: () => (release = hold(ASSETS)) })
    expect(line(card())).toBe(
      '我的资产(元) -- 昨日收益 -- 活期资产 -- 占 --% 稳健资产 -- 占 --% 进阶资产 -- 占 --%',
    )
    // Drops the reports of the visit itself, so that any left at the end must come from the taps.
    host.reports.length = 0
    for (const text of ['我的资产(元)', '--', '昨日收益', '稳健资产'])
      await host.tap(host.find(text))
    await host.tap(eye())
    expect([opened(), host.reports]).toEqual([[], []])
    await release()
    // Still masked, so the tap on the eye during the wait was not saved up either.
    expect(columns()[0]).toBe('活期资产 **** **')
  })
})

describe('the profit', () => {
  it("slides from yesterday's to today's once a day", async () => {
    await visitOpen()
    // The slide needs both a place on the screen and the attach event; the next test fires the
    // event without the place and sees no animation start.
    await host.layout(slider().parent!, ON_SCREEN)
    await host.fire(slider().parent!, 'attachedtowindow')
    await pass(600)
    const started = slides()
    expect(started).toBeGreaterThan(0)
    expect(slider().children.map(line).slice(0, 2)).toEqual([
      '昨日收益 +190.87',
      '今日收益 +152.08',
    ])

    // While the answer is held back, coming back must neither rebuild the slider nor start it
    // again.
    const release = hold(ASSETS)
    const slid = slider()
    await comeBack()
    await pass(2000)
    expect([slider(), slides()]).toEqual([slid, started])
    await release()
    expect(line(slider())).toBe('今日收益 +152.08')
    // Today's profit now stands at rest by itself, not as the shifted second half of a slide.
    expect(slider().props.style.transform).toBeUndefined()
    await host.tap(host.find('今日收益'))
    expect(reports('zuorishouyi').at(-1)).toMatchObject({ v1: '+152.08', type: 2 })
    await revisit()
    // On a second visit the same day yesterday's amount must not appear even for a moment.
    expect(wasDrawn('+190.87')).toBe(false)
  })

  it('gets its slide on the first show of a page that was loaded out of sight', async () => {
    await visitOpen()
    await host.fire(slider().parent!, 'attachedtowindow')
    await pass(2000)
    expect(slides()).toBe(0)
    // With the answer held back, the slide can only come from the page being shown, not from new
    // data.
    hold(ASSETS)
    await comeBack()
    await host.layout(slider().parent!, ON_SCREEN)
    await host.fire(slider().parent!, 'attachedtowindow')
    await pass(600)
    expect(slides()).toBeGreaterThan(0)
  })

  // Profits come in fen, as numbers or as text: 1230 becomes +12.30 in red and "-310" becomes
  // -3.10 in green. Zero has no sign, and a missing profit is "--", not zero.
  it.each([
    [summary({ yday_profit: 1230 }), '+12.30', RED],
    [summary({ yday_profit: '-310' }), '-3.10', GREEN],
    [summary({ yday_profit: 0 }), '0.00', BLACK],
    [summary({}), '--', BLACK],
    [summary({}, { is_profit_degraded: true }), '计算中', BLACK],
  ])('has its sign and colour (%#)', async (assets, text, color) => {
    await visitOpen(assets)
    expect(line(slider())).toBe(`昨日收益 ${text}`)
    expect(above('昨日收益', 1).children[1].props.style.color).toBe(color)
  })

  it.each([
    ['silent servers', never, '--'],
    ['failing servers', fail, '--'],
    ['degraded profits', summary({}, { is_profit_degraded: true }), '计算中'],
  ])("of nine days ago is not yesterday's, with %s", async (_, assets, text) => {
    await visitOpen()
    // Months count from 0 here, so this is the same moment as the text passed to `revisit`.
    vi.setSystemTime(new Date(2027, 0, 3, 10, 30))
    await revisit({ time: '2027-01-03T10:30', prepare: () => serve(ASSETS, assets) })
    await pass(10000)
    expect(line(slider())).toBe(`昨日收益 ${text}`)
    // The final text alone would miss an old amount that was drawn first and then replaced.
    expect(wasDrawn('+190.87')).toBe(false)
  })

  it("of the evening is not this morning's when the phone has slept over its answer", async () => {
    await visitOpen()
    await sleepOver(ASSETS)
    expect(line(slider())).toBe('昨日收益 --')
  })

  // Both chips lead to the same page, but each reports its own type and its signed amount, so 5
  // fen is sent as "+0.05".
  it('says that it is still updating, and reports and opens each chip', async () => {
    await visitOpen(summary({ yday_profit: 5, today_profit: -7, profit_show_type: 6 }))
    await host.tap(host.find('昨日收益'))
    await pass(5000)
    await host.tap(host.find('今日收益更新中'))
    expect(reports('zuorishouyi')).toMatchObject([
      { v1: '+0.05', type: 0 },
      { v1: '-0.07', type: 1 },
    ])
    expect(opened()).toEqual(Array(2).fill(expect.stringMatching(/profit_analysis.index\?index=0/)))
  })
})

// Only ios adds `qvsUinEnd` to the link; the negative lookahead fails the android case if it
// follows there too. The mask covers the screen alone, as the report still carries the real total.
it.each([
  ['ios', /total.index\?param_id=asset_all_all&qvsUinEnd=200300/],
  ['android', /total.index\?param_id=asset_all_all(?!&qvsUinEnd)/],
] as const)('opens all holdings from the masked total on %s', async (platform, link) => {
  await visit({ platform })
  await host.tap(host.find('****'))
  expect(opened()).toEqual([expect.stringMatching(link)])
  expect(reports('zongzichan')).toMatchObject([{ v1: TOTAL }])
})

describe('the categories', () => {
  // The second user holds no advanced products, so that column shows a slogan in place of an
  // amount. Its title still opens the holdings, while the slogan opens the introduction and has a
  // report of its own.
  it('open their holdings; the box of one without products opens its introduction', async () => {
    await visitOpen(undefined, { user: 'second' })
    expect(columns()[2]).toBe('进阶资产 追求收益')
    for (const text of ['36.20%', '进阶资产', '追求收益']) {
      await host.tap(host.find(text))
      await pass(1000)
    }
    expect(opened()).toEqual(
      ['list/current/index', 'list/advanced/index', 'intro/index?tabIndex=3'].map((link) =>
        expect.stringContaining(link),
      ),
    )
    expect(reports('.huoqizichan')).toMatchObject([{ fee: '38,353.52', v1: '36.20%' }])
    expect(reports('.jinjiezichan')).toHaveLength(1)
    expect(reports('.add_jinjiezichan')).toHaveLength(1)
  })

  // One fen decides the size: 999,999.98 is drawn at 14 and 999,999.99 at 13. The longest amount
  // also begins further left, at 16 instead of 40.
  it('make room for large amounts', async () => {
    await visitOpen(categories([99999998, '8'], [99999999, '8'], [999999999, '84']))
    const amounts = ['999,999.98', '999,999.99', '9,999,999.99'].map(host.find)
    expect(amounts.map(({ props }) => props.style.fontSize)).toEqual([14, 13, 12])
    expect(amounts.map(({ parent }) => parent!.props.style.paddingLeft)).toEqual([10, 35, 16])

    // Neither size nor place of the mask tells how large they are.
    await host.tap(eye())
    // The text of the parent sorts out the masks of the categories, since the total and the profit
    // have no masked share beside them.
    const masks = host.findAll('****').filter((view) => /^\*{4} \*{2}$/.test(line(view.parent)))
    expect(masks.map(({ props }) => props.style.fontSize)).toEqual([14, 14, 14])
    expect(masks.map(({ parent }) => parent!.props.style.paddingLeft)).toEqual([10, 35, 40])
  })

  // Against the usual 35 and 40, the second amount begins at 29 and the third at 0.
  it('begin an amount earlier where its column would cut it off', async () => {
    await visitOpen(categories([1, '0'], [88888888888, '50'], [888888888888, '50']))
    const amounts = ['888,888,888.88', '8,888,888,888.88'].map(host.find)
    expect(amounts.map(({ parent }) => parent!.props.style.paddingLeft)).toEqual([29, 0])
  })

  it('share the bar; one without a share is a dot, and without any the bar is gray', async () => {
    // Writes each segment as its width, with a bracket where an end is rounded; an undefined
    // radius joins as nothing.
    const segments = () =>
      bar().children.map(({ props: { style } }: any) =>
        [style.borderTopLeftRadius && '(', style.width, style.borderTopRightRadius && ')'].join(''),
      )
    await visitOpen(categories([0, '0.00'], [100, '100.00'], [0, '0.00']))
    expect(segments()).toEqual(['7', '(290)', '7'])

    // A share of 0.01 still gets a width of 2 so that it can be seen. Without any shares no
    // segments are drawn.
    for (const [assets, expected] of [
      [categories([1, '0.01'], [50, '49.99'], [50, '50.00']), ['(2', '152', '152)']],
      [categories([0, '0.00'], [0, '0'], [0, '']), []],
    ] as const) {
      serve(ASSETS, assets)
      await pass(5000)
      await comeBack()
      expect(segments()).toEqual(expected)
    }
    // Holds for the last answer of the loop, the one without shares.
    expect(bar().props.style.backgroundColor).toBe(0x08000000)
  })
})
