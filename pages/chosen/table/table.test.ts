// The table as the host sees it. With real drags: tools/checks/browser/chosen/table.check.ts.
import { describe, expect, it, vi } from 'vitest'
import type { NativeView } from '@/host/tree'
import {
  calls,
  comeBack,
  fire,
  hold,
  host,
  LIST,
  names,
  never,
  pass,
  reports,
  revisit,
  rows,
  sent,
  serve,
  shows,
  tap,
  visit,
  type Visit,
} from '@/tools/checks/fixtures/watchlist-page'
import { APP_ICONS } from '@/ui/assets/app-icons'

const HOLDINGS = 'queryPositionList'
/**
 * In the order of the table's own `PERIODS`. They end the header of each tab.
 */
const PERIODS = '近7天 近30天 近3个月 近6个月 近1年 近2年 近3年 近5年 今年以来 成立以来'.split(' ')

/** Opens a tab. With entries, they are all that its list holds. */
function open(tab: string, chosen: Visit = {}, favor_out_list?: object[]) {
  // The date is what the index tab shows as "12-25" under its titles.
  const answer = { retcode: '0', is_end: '1', is_over: '1', today_estimate_date: '20261225' }
  // Without entries nothing is served here, and the fixture's own list stays. An empty array
  // counts as entries and makes an empty list.
  const prepare = () =>
    favor_out_list &&
    serve(tab === 'holding' ? HOLDINGS : LIST, () => ({ ...answer, favor_out_list }))
  // `chosen` comes last, so its `startParams` or `prepare` replace the ones given here as a whole:
  // with other start parameters the tab is no longer passed.
  return visit({ startParams: { tab }, prepare, ...chosen })
}

/**
 * `fields` stand beside `favor_item`, and `item` goes into it. The fixed `spid` is why links are
 * expected to hold "partner_id=7".
 */
const entry = (fund_code: string, fields: object = {}, item: object = {}) => ({
  favor_item: { fund_code, spid: '7', partner_nickname: `产品${fund_code}`, ...item },
  ...fields,
})

/**
 * The view itself comes first, then its descendants in the order they are drawn, so a `find` on
 * the result meets the outermost match first.
 */
const within = (view: NativeView): NativeView[] => [view, ...view.children.flatMap(within)]
/**
 * Puts the lines of a cell side by side: figure, detail and note read "+1.23% 1.5000 12-19更新".
 */
const lineOf = (view: NativeView) => host.text(view).replaceAll('\n', ' ')
/**
 * The width may be set on the view or further in; the first one found counts. It throws where
 * there is none.
 */
const widthOf = (view: NativeView) =>
  within(view).find(({ props }) => props.style.width)!.props.style.width

/**
 * Found through the column of one year, which every tab has. Its parent holds all titles, so this
 * fails if that column's report gets another name.
 */
const strip = () => host.find(({ props }) => /1yrank$/.test(props['data-stat'])).parent!
const titles = () => strip().children.map(lineOf)
const slide = () => host.find({ nestedScrollPriority: 'self' })
/**
 * Children without content of their own are left out, so that a place counts drawn rows.
 */
const slidingRows = () => slide().children[0].children.filter(({ children }) => children.length)
/** After the row's unseen name. */
const cellsOf = (place: number) => slidingRows()[place].children.slice(1)
/**
 * The colour has its opacity in the first byte and must match exactly: 0x1aed5454 doesn't find the
 * opaque 0xffed5454.
 */
const tinted = (colour: number) =>
  host.findAll(({ props }) => props.style.backgroundColor === colour)

/**
 * The default is looked up at each call and means the table now in use. To move another one, its
 * view must have been kept.
 */
async function slideTo(x: number, view = slide()) {
  await host.fire(view, 'scroll', { contentOffset: { x, y: 0 } })
}

describe('the columns', () => {
  const day = (time: string) => ({ time: `2026-12-25T${time}` })
  const NET_VALUE = '净值 12-24'

  // The list holds the titles before the periods. The numbers are widths that differ from 90, by
  // place. Trading time starts at 09:30, so one minute decides whether the income is there; on
  // Saturday the 26th it is gone, while Friday's fund estimate stays.
  it.each<[string, Visit, string[], number[]?]>([
    ['chosen', {}, [NET_VALUE, '添加以来']],
    ['chosen', { platform: 'android' }, [NET_VALUE, '净值估算 12-25', '添加以来']],
    [
      'chosen',
      { platform: 'android', time: '2026-12-26T10:30' },
      ['净值 12-25', '净值估算 12-25', '添加以来'],
    ],
    ['index', { hostVersion: '3.3.5' }, ['实时曲线 12-25', '实时涨跌 12-25', '添加以来']],
    ['index', { hostVersion: '3.3.4', platform: 'android' }, ['实时涨跌 12-25', '添加以来']],
    ['holding', day('09:29'), [NET_VALUE]],
    ['holding', day('09:30'), [NET_VALUE, '最新收益(元) 12-25'], [80, 100]],
    ['holding', { time: '2026-12-26T10:30' }, ['净值 12-25']],
    [
      'holding',
      { platform: 'android' },
      [NET_VALUE, '收益估算(元) 12-25', '净值估算 12-25'],
      [80, 100],
    ],
  ])('of %s, %j', async (tab, chosen, first, unusualWidths = []) => {
    await open(tab, chosen)
    expect(titles()).toEqual([...first, ...PERIODS])
    const widths = titles().map((_, place) => unusualWidths[place] ?? 90)
    expect(strip().children.map(widthOf)).toEqual(widths)
    expect(cellsOf(0).map(widthOf)).toEqual(widths)
    // The names take 195 at the left. The sum also holds with unusual widths, as 80 + 100 equals
    // two times 90.
    expect(widthOf(slide())).toBe(195 + 90 * widths.length)
  })

  // The clock passes 09:30 while the page stands still, and nothing may change yet: the labels are
  // read with the rows. One column and ten periods make 11, the income makes 12.
  it('gain the income with the first reload after half past nine', async () => {
    await open('holding', day('09:29'))
    await pass(120_000)
    expect([titles().length, cellsOf(0).length]).toEqual([11, 11])
    await comeBack()
    expect([titles().length, cellsOf(0).length]).toEqual([12, 12])
  })

  it.each([
    ['chosen', LIST, 'a slide'],
    ['index', LIST, 'the answer'],
    ['holding', HOLDINGS, 'the answer'],
  ])(
    'of stored rows fill the screen, and the others come later: %s, %s, %s',
    async (tab, method, cause) => {
      await open(tab)
      const heights = () => slidingRows().map(({ props }) => props.style.minHeight)
      const sizes = () => [widthOf(slide()), heights()]
      // Taken with all columns drawn, to compare with the page that has just two of them.
      const loaded = sizes()
      let release!: ReturnType<typeof hold>
      // With the answer held back, what is on screen can come from the stored rows alone.
      await revisit({ prepare: () => (release = hold(method)) })
      const [first, second, ...far] = cellsOf(0).map(widthOf)
      // The two columns in sight end exactly at the window's edge, and no cell beyond it is drawn.
      expect([195 + first + second, far]).toEqual([375, []])
      // Nothing jumps when the others come.
      expect(sizes()).toEqual(loaded)

      await (cause === 'a slide' ? slideTo(1) : release())
      expect(cellsOf(0)).toHaveLength(titles().length)
      // The reload by the sort stays unanswered, yet the columns once drawn must not vanish again.
      hold(method)
      await tap('近1年')
      expect(cellsOf(0)).toHaveLength(titles().length)
    },
  )

  it.each([
    ['3.3.5', 1],
    ['3.3.4', 0],
  ])('have curves asked for and drawn from host 3.3.5 on: %s', async (hostVersion, count) => {
    await open('index', { hostVersion })
    expect(sent('GeneralMinutePoints')).toHaveLength(count)
    // One chart for each row, or none at all for the older host.
    expect(host.findAll({ name: 'F2ChartView' })).toHaveLength(count * rows().length)
  })
})

describe('the cells', () => {
  it("hold a fund's figures, with the day of a late net value and no stale estimate", async () => {
    // The estimate's rate is a fraction for a fund: -0.01 is shown as -1.00%.
    const figures = {
      day1_rise_rate: 1.234,
      net_value: 1.5,
      estimate_rate: -0.01,
      estimate_value: '1.4850',
      profit_after_add: 8,
    }
    const added = { create_time: '2026-03-04 10:00:00' }
    // The four rows are a full one, one whose net value and estimate are both a day or more
    // behind, one without any field, and one with a dash for a date.
    await open('chosen', { platform: 'android' }, [
      entry(
        '1',
        {
          ...figures,
          profit_date: '20261224',
          estimate_date: '20261225',
          year1_rise_rate: 5,
          this_year_rise_rate: -6,
        },
        added,
      ),
      entry('2', { ...figures, profit_date: '20261219', estimate_date: '20261224' }),
      {},
      entry('4', { profit_date: '--' }),
    ])
    // Thirteen cells: net value, estimate, the rate since adding with its date, and the ten
    // periods, of which the fifth and the ninth are filled. The net value of the 24th matches its
    // title and so tells no day.
    expect(cellsOf(0).map(lineOf).join('|')).toBe(
      '+1.23% 1.5000|-1.00% 1.4850|+8.00% 2026-03-04|--|--|--|--|+5.00%|--|--|--|-6.00%|--',
    )
    expect(cellsOf(0)[0].children[0].props.style.color).toBe(0xffed5454)
    // The net value of the 19th is kept and dated, while an estimate of yesterday is dropped
    // altogether.
    expect(cellsOf(1).slice(0, 2).map(lineOf)).toEqual(['+1.23% 1.5000 12-19更新', '-- --'])
    // Missing fields and an unreadable date may leave nothing but dashes, no "NaN" or broken date.
    for (const row of [2, 3]) expect(cellsOf(row).map(lineOf).join(' ')).toMatch(/^[- ]+$/)
  })

  it.each([
    ['ios', 1],
    ['android', 3],
  ] as const)("draw an index's curve in its colour, or a dash, %s", async (platform, fixedSize) => {
    // An index has its rate in percent, a fund as a fraction: -1 here and -0.01 there both give
    // "-1.00%".
    const index = (code: string, estimate_date: string) =>
      entry(
        code,
        { estimate_rate: -1, estimate_value: '99.00', estimate_date },
        { index_code: code },
      )
    await open('chosen', { platform })
    // Served after the page has opened, so that the index tab gets these two rows when it is
    // tapped.
    serve(LIST, () => ({
      retcode: '0',
      today_estimate_date: '20261225',
      favor_out_list: [index('A', '20261225'), index('B', '20261224')],
    }))
    // The null leaves a gap but keeps its place: the points after it stay at their minute, so 99
    // has x 3 and not 2. Prices are rounded to four decimals.
    const data = { index_code: 'A', pricePoint: [100.123456, null, 99] }
    serve('GeneralMinutePoints', () => ({ data: [{ data }] }))
    await tap('指数/板块')

    // Points come for A alone, so B must have no chart.
    const [chart, ...others] = host.findAll({ name: 'F2ChartView' })
    expect(others).toEqual([])
    expect(JSON.parse(chart.props.jsonString)).toMatchObject({
      name: 'f2ChartA70',
      axises: ['x', 'y'].map((field) => ({ field, config: { hidden: true } })),
      data: [
        { x: 1, y: 100.1235 },
        { x: 3, y: 99 },
      ],
      scales: [{ field: 'x', config: { min: 1, max: 40 } }],
      geoms: [{ type: 'line', fixedColor: '#43A047', fixedSize }],
    })
    // The second cell, as the curve is the first. B has a quote of the 24th under a title of the
    // 25th and tells its day.
    expect([0, 1].map((row) => lineOf(cellsOf(row)[1]))).toEqual([
      '-1.00% 99.00',
      '-1.00% 99.00 12-24更新',
    ])
  })

  it('of the day flash in their colour after a pull', async () => {
    // The income is sent in cents: 250 becomes "+2.50".
    const holding = (code: string, cents: number, estimate_date = '20261225') =>
      entry(code, {
        estimate_profit: cents,
        day1_rise_rate: 1,
        profit_date: '20261224',
        estimate_date,
      })
    // The third has an estimate of yesterday. Its income is left empty, so it must not flash.
    await open('holding', {}, [holding('1', 250), holding('2', -30), holding('3', 40, '20261224')])
    // Red for a rise and green for a fall, both faint. The net values rise too, but that column
    // doesn't flash and must not turn up here.
    const flashing = () => [0x1aed5454, 0x1a43a047].map((colour) => tinted(colour).map(lineOf))
    await fire('PullHeaderView', 'headerreleased')
    await pass(1800)
    expect(flashing()).toEqual([['+2.50'], ['-0.30']])
    await pass(1500)
    // 3.3 seconds after the pull the tint has gone.
    expect(flashing()).toEqual([[], []])
  })

  it('show both rows of a product that comes twice, also after a reload', async () => {
    // The first and last have the same code and `spid`, so these can't tell the rows apart; the
    // net values can.
    const twice = [entry('1', { net_value: 1 }), entry('2'), entry('1', { net_value: 2 })]
    await open('holding', {}, twice)
    // Turns round the very array that the server hands out, so the reload brings the two in the
    // other order. The names read the same both ways.
    twice.reverse()
    await tap('近1年')
    expect(names()).toEqual(['产品1', '产品2', '产品1'])
    // The values must have changed places. A row mixed up with its twin would keep its old figure.
    expect([0, 2].map((row) => lineOf(cellsOf(row)[0]))).toEqual(['-- 2.0000', '-- 1.0000'])
  })
})

describe('a figure of another day than the date over its column', () => {
  // Values that are easy to tell apart: 1.00% and 2.0000 belong to the net value, 2.00% and 3 to
  // the estimate, +2.50 to the income.
  const fund = (profit_date: string, estimate_date: string) => {
    const rates = { day1_rise_rate: 1, estimate_rate: 0.02 }
    const values = { net_value: 2, estimate_value: '3', estimate_profit: 250 }
    return entry('1', { ...rates, ...values, profit_date, estimate_date })
  }
  // On Friday the 25th: a net value of the day before and an estimate of the day.
  const THURSDAYS = fund('20261224', '20261225')
  // Ten seconds before the hour, so that a short wait crosses it.
  const evening = { time: '2026-12-25T19:59:50', platform: 'android' } as const

  /** The first two columns: their titles, and what they hold in the first row. */
  const shown = () => [titles(), cellsOf(0).map(lineOf)].map((texts) => texts.slice(0, 2).join())

  it('tells its day from 20:00 on, when net values come, on every tab and page', async () => {
    await open('holding', evening, [THURSDAYS])
    expect(shown()).toEqual(['净值 12-24,收益估算(元) 12-25', '+1.00% 2.0000,+2.50'])
    await tap('基金')
    // One entry for each row, undefined where the row tells no day, so that the places can be
    // compared before and after.
    const notes = () => slidingRows().map((row) => /\d\d-\d\d更新/.exec(host.text(row))?.[0])
    const before = notes()

    // The clock now stands at 20:00:05.
    await pass(15_000)
    await fire('ListView', 'endreached')
    // A further page doesn't move the date in the header, or the rows already there would suddenly
    // stand under a wrong one.
    expect([titles()[0], notes().slice(0, 20)]).toEqual(['净值 12-24', before])
    // The new page brings net values of the 25th under a title that still says the 24th, so they
    // tell their day.
    expect(notes().slice(20)).toContain('12-25更新')

    // A sort loads the list from its start and reads the labels with it. The title moves on, and
    // values of the 25th need no note any more.
    await tap('近1年')
    expect(titles()[0]).toBe('净值 12-25')
    expect(notes()).not.toContain('12-25更新')

    // Its rows are of before 20:00, so it loads again.
    hold(HOLDINGS)
    // The answer is held, so the stored rows are seen under the date that the other tab has
    // brought: the labels are shared by all tabs.
    await tap('持仓')
    expect(shown()).toEqual(['净值 12-25,收益估算(元) 12-25', '+1.00% 2.0000 12-24更新,+2.50'])
    expect(sent(HOLDINGS)).toHaveLength(2)
  })

  it.each([24, 25, 26])(
    'is shown after midnight on further pages as on the first: the %sth',
    async (day) => {
      // The estimate is of the day on which the page is opened, and each request gets this same
      // single row, so two pages make two equal rows.
      const page = { retcode: '0', is_end: '0', favor_out_list: [fund('20261224', `202612${day}`)] }
      const time = `2026-12-${day}T23:59:50`
      await visit({ time, platform: 'android', prepare: () => serve(LIST, () => page) })
      const estimates = () => slidingRows().map((_, row) => lineOf(cellsOf(row)[1]))
      const [first] = estimates()
      await pass(15_000)
      await fire('ListView', 'endreached')
      // Five seconds past midnight the new row must look like the old one, even though its
      // estimate is now of yesterday. On Saturday the 26th the value stands without its rate.
      expect([first, estimates()]).toEqual([day > 25 ? '-- 3' : '+2.00% 3', [first, first]])
    },
  )

  it('tells its day when it was on its way at 20:00', async () => {
    let release = async () => {}
    await visit({
      ...evening,
      // Rows are held from the start: they are asked for before 20:00 and come after it.
      prepare() {
        serve(LIST, () => ({ retcode: '0', favor_out_list: [THURSDAYS] }))
        release = hold(LIST)
      },
    })
    await pass(15_000)
    await release()
    // The title already names the 25th, so Thursday's net value has to tell its day.
    expect(shown()).toEqual(['净值 12-25,净值估算 12-25', '+1.00% 2.0000 12-24更新,+2.00% 3'])
  })

  it.each([
    ['holding', '25', '+2.50', '--', '净值 12-25,收益估算(元) 12-28'],
    ['chosen', '25', '+2.00% 3', '-- --', '净值 12-25,净值估算 12-28'],
    // At the weekend the last value stays.
    ['chosen', '26', '-- 3', '-- --', '净值 12-25,净值估算 12-28'],
  ])(
    'is no estimate on a Monday with silent servers: %s, stored on the %s',
    async (tab, day, stored, estimate, headings) => {
      await open(tab, { platform: 'android', time: `2026-12-${day}T10:30` }, [THURSDAYS])
      // What is stored must hold an estimate first, or its absence on Monday would prove nothing.
      expect(cellsOf(0).map(lineOf)[1]).toBe(stored)
      // Matches whole lines: the income "+2.50", the rate "+2.00%" or the bare value "3". The net
      // value's "+1.00%" and "2.0000" don't match, and without a match the result is null.
      const estimates = () => host.text(slidingRows()[0]).match(/^(\+2.*|3)$/gm)
      const prepare = () => {
        // Neither the rows nor the time get an answer, so stored rows and the phone's clock are
        // all there is.
        host.server.setFault('silent')
        serve('time.shtml', never)
      }
      // Until the servers tell the time, the phone's day counts.
      vi.setSystemTime(`2026-12-${day}T10:30+08:00`)
      await revisit({ platform: 'android', prepare })
      // On the day they were stored, the estimates still count. This shows that it is the change
      // of date, not the silence, that removes them below.
      expect(estimates()).not.toBeNull()
      vi.setSystemTime('2026-12-28T10:30+08:00')
      await revisit({ platform: 'android', prepare })
      expect(estimates()).toBeNull()
      // The waits add up: the table is looked at after 3 and after 23 seconds, and must be the
      // same.
      for (const wait of [3000, 20_000]) {
        await pass(wait)
        expect(shown()).toEqual([headings, `+1.00% 2.0000 12-24更新,${estimate}`])
      }
    },
  )

  it('is named on the index tab, also when a later page brings a new day, and by live quotes', async () => {
    const index = (code: string, estimate_date: string) => {
      const figures = { estimate_rate: 1, estimate_value: '1000', estimate_date }
      return entry(code, figures, { index_code: code })
    }
    // The first item of each page is the day of its quotes, the rest are its rows.
    const pages = [
      ['20261224', index('A', '20261224'), index('B', '20261224'), index('C', '20261224')],
      ['20261225', index('D', '20261225')],
    ]
    await open('index', {
      hostVersion: '3.3.4',
      prepare: () =>
        serve(LIST, ({ offset }) => {
          // A request with an offset gets the second page, the first load the other.
          const [today_estimate_date, ...favor_out_list] = pages[offset ? 1 : 0]
          const facts = { is_end: '0', need_update_estimateval: '1', today_estimate_date }
          return { retcode: '0', ...facts, favor_out_list }
        }),
    })
    const rates = () => slidingRows().map((_, row) => lineOf(cellsOf(row)[0]))
    expect([titles()[0], rates()]).toEqual(['实时涨跌 12-24', Array(3).fill('+1.00% 1000')])
    await pass(2001)
    await fire('ListView', 'endreached')
    const late = '+1.00% 1000 12-24更新'
    // The second page moves the title to the 25th. The three rows of the first page did not
    // change, but now they are a day behind and say so.
    expect([titles()[0], rates()]).toEqual(['实时涨跌 12-25', [late, late, late, '+1.00% 1000']])

    // Before the market opens, and for an index that is worked out after the close, there is no level.
    const quote = { index_code: 'A', realtime_price: '1010', realtime_rise_rate: '2' }
    // Of four rows, A has a full quote, B an empty one, C none at all, and D a price of zero.
    const realtime_quota_list = [
      { ...quote, as_of_time: '2026-12-25 10:31:00' },
      { index_code: 'B', realtime_price: '', realtime_rise_rate: '' },
      { index_code: 'D', realtime_price: '0', realtime_rise_rate: '-100' },
    ]
    serve('QueryIndexRealtimeQuote', () => ({ retcode: '0', realtime_quota_list }))
    await pass(60_000)
    // A takes the new figures and loses its note, as its quote is of the 25th. The others keep
    // what they had: taking the zero for a price would show D at -100%.
    expect(rates()).toEqual(['+2.00% 1010.00', late, late, '+1.00% 1000'])
  })
})

describe('both halves of a row', () => {
  // The name stands still in one list, its figures are in the sliding one. Both are found by the
  // same place.
  const halvesOf = (place: number) => [rows()[place], slidingRows()[place]]

  it('are tinted when a notice names it', async () => {
    // These parameters replace the tab, so the page opens on its default one. The notice names the
    // product by its code and its `spid`, "2" and "7".
    await open('chosen', { startParams: { notice_fund: '2_7' } }, [entry('1'), entry('2')])
    // `tinted` meets the sliding half before the name, hence the turned order.
    expect(tinted(0x1af86e21)).toEqual(halvesOf(1).reverse())
  })

  it.each([
    ['chosen', true],
    ['index', false],
  ])('have a rule, but the last over related indices: %s', async (tab, hasLastRule) => {
    await open(tab, {}, [entry('1'), entry('2')])
    // Goes row by row, name before figures: the last two values belong to the last row.
    const ruled = [0, 1].flatMap(halvesOf).map(({ props }) => !!props.style.borderBottomWidth)
    expect(ruled).toEqual([true, true, hasLastRule, hasLastRule])
  })

  it.each([0, 1])("open the bubble, unless it has left the window's top (%#)", async (side) => {
    await visit()
    const half = halvesOf(1)[side]
    // The top comes first, while no bubble is open; after the other case it would still be there.
    for (const y of [0, 300]) {
      await host.layout(half, { x: 0, y, width: 195, height: 60 })
      await host.fire(half, 'longclick')
      await pass()
      expect(shows('移至最前')).toBe(y > 0)
    }
  })
})

describe('the header', () => {
  it.each([
    ['chosen', '产品名称', 'chosen-list.zx_choose'],
    ['index', '指标名称', 'chose-list.zs_choose'],
    ['holding', '产品名称', 'chosen-list.asset_choose'],
  ])('opens the filter of %s, and reports it', async (tab, title, stat) => {
    await open(tab)
    await tap(title)
    expect([shows('重置'), reports(stat).length]).toEqual([true, 1])
  })

  it('marks the sorted column by its icon and a band, down, up and not at all', async () => {
    await visit()
    // Compares the title's image with the known icons, so a renamed file alone doesn't break it.
    const iconOf = (title: string) => {
      const cell = strip().children[titles().indexOf(title)]
      const { props } = within(cell).find(({ name }) => name === 'Image')!
      return ['sort', 'sort-down', 'sort-up'].find((name) =>
        JSON.stringify(props).includes(APP_ICONS[name]!.src),
      )
    }
    const marks = []
    // Taps on one title go down, up, off and down again; a tap on another takes the sort over and
    // starts with down.
    for (const title of ['近1年', '近1年', '近1年', '近1年', '近3年']) {
      await tap(title)
      marks.push([
        iconOf('近1年'),
        iconOf('近3年'),
        ...tinted(0x0d2f78ec).map(({ props }) => props.style.left),
      ])
    }
    // Six and eight columns stand to the left of these two. Where nothing is sorted there is no
    // band, and the entry ends after its icons.
    const [year, threeYears] = [195 + 6 * 90, 195 + 8 * 90]
    expect(marks).toEqual([
      ['sort-down', 'sort', year],
      ['sort-up', 'sort', year],
      ['sort', 'sort'],
      ['sort-down', 'sort', year],
      ['sort', 'sort-down', threeYears],
    ])
  })

  it.each([
    ['holding', HOLDINGS, 'asset', [1, 14, 13], ['navrank', 'earningrank', 'pricerank']],
    ['index', LIST, 'zs', [13, 2], ['pricerank', 'addrank']],
  ])(
    'sorts %s by every column but the curve, and reports it',
    async (tab, method, prefix, types, stats) => {
      await open(tab, { platform: 'android' })
      // Copied first, as each tap may redraw the header while the loop runs.
      for (const cell of [...strip().children]) await host.tap(cell)
      await pass()
      // The first request is the opening of the tab, before any title was tapped.
      const asked = sent(method)
        .slice(1)
        .map(({ sort_info }) => sort_info.sort_option)
      // The periods follow in their order on screen, so 3 comes next to last. The curve has no
      // type, and a tap on it must send no request.
      expect(asked).toEqual([...types, 4, 5, 6, 7, 8, 9, 10, 11, 3, 12])
      for (const stat of [...stats, '1yrank', 'setup_rank'])
        expect(reports(`chosen-list.${prefix}_${stat}`)).toHaveLength(1)
    },
  )

  it("stands where its tab's table has slid to", async () => {
    await visit()
    // At rest the strip begins right of the names, at 195; a slide of 150 moves it to 45.
    const offset = () => 195 - strip().props.style.marginLeft
    // Kept, because after the change of tab `slide()` finds the table of the holdings.
    const funds = slide()
    await slideTo(150)
    await tap('近1年')
    expect(offset()).toBe(150)

    await tap('持仓')
    // The hidden table still runs out.
    await slideTo(170, funds)
    // The late scroll belongs to the hidden table and must not move the header of this one.
    expect(offset()).toBe(0)
    await tap('基金')
    // It was remembered all the same, so header and table agree when the tab is opened again.
    expect(offset()).toBe(170)
  })
})

describe('a tap on a row', () => {
  const opened = () => calls('yg.navigateTo').map(([{ url }]) => url)

  // The last pattern also demands that no "host=" follows: on one platform the address names its
  // host, on the other it is opened by its path.
  it.each<[string, Visit, object, RegExp]>([
    ['chosen', {}, {}, /product\/detail\/index\?.*fund_code=1&partner_id=7&spid=7/],
    [
      'index',
      {},
      { index_code: '399', index_market: 'sz' },
      /stock-index\/detail\?indexCode=399&market=0/,
    ],
    [
      'index',
      { platform: 'android' },
      { index_code: '01801', index_market: 'pt1' },
      /industry\/detail\?indexCode=801/,
    ],
    ['holding', {}, {}, /hold\/detail\/index\?fund_code=1&partner_id=7&spid=7&host=kelmorawm/],
    [
      'holding',
      { platform: 'android' },
      {},
      /hold\/detail\/index\?fund_code=1&partner_id=7&spid=7(?!.*host=)/,
    ],
  ])('opens its page from %s, %j', async (tab, chosen, item, address) => {
    await open(tab, chosen, [entry('1', {}, item)])
    await host.tap(cellsOf(0)[1])
    await pass()
    // The whole list is compared, so a second page opened by the same tap would fail too.
    expect(opened()).toEqual([expect.stringMatching(address)])
  })

  it('is reported with the product and its tags, and the table as seen', async () => {
    await visit()
    const pdlist = () => reports('chosen-list.zx_pdlist')
    expect(pdlist()).toMatchObject([{ evt: 'brow' }])
    await host.tap(cellsOf(1)[0])
    await pass()
    // The short tags, joined by a bar.
    expect(pdlist()[1]).toMatchObject({ evt: 'click', fu_cd: '910202', v4: '高股息|低估' })
  })

  it('opens one page from the name too, which also reports by its attributes', async () => {
    await visit()
    await host.tap(rows()[0])
    await pass()
    expect(opened()).toHaveLength(1)
    const tags = { v3: '2', v4: '连涨5天', v5: '近1年同类排名前10%' }
    // The first entry, the report of the row as seen, is skipped. The two clicks tell the same in
    // different types: attributes are built as text by `toStatConf`, while `clickQvs` gets the
    // numbers.
    expect(reports('chosen-list.zx_pdlist').slice(1)).toMatchObject([
      { fu_cd: '910201', v1: '2', v2: '1', ...tags },
      { fu_cd: '910201', v1: 2, v2: 1, ...tags },
    ])
  })
})

describe('a tab', () => {
  it.each([
    ['chosen', LIST, '查看全部自选'],
    ['index', LIST, '查看全部自选'],
    ['holding', HOLDINGS, '查看全部持仓'],
  ] as const)(
    'whose filter finds nothing keeps its header and offers all: %s',
    async (tab, method, showAll) => {
      await open(tab)
      await slideTo(150)
      const { useListStore } = await import('../stores/lists')
      // No product has this type, so the reload by the next tap comes back empty.
      useListStore(tab).select([99])
      await tap('近1年')
      expect(shows('你选择的筛选条件暂无产品')).toBe(true)
      // The title of the filter turns blue while one is set.
      expect(host.find(tab === 'index' ? '指标名称' : '产品名称').props.style.color).toBe(
        0xff2470eb,
      )

      // Until the whole list has come, nothing tells that it is empty.
      const release = hold(method)
      await tap(showAll)
      expect(shows('你选择的筛选条件暂无产品')).toBe(true)
      await release()
      expect(reports('_selectall')).toHaveLength(2)
      // The last request must have dropped both the filter and the sort by one year; otherwise
      // "all" would still be a selection.
      const { filter_condition, sort_info } = sent(method).at(-1)
      expect([filter_condition.product_type, sort_info]).toEqual([[], undefined])
      expect(rows()).not.toEqual([])
      // The new table starts at its first column.
      expect(strip().props.style.marginLeft).toBe(195)
    },
  )

  it('that opens and loads draws no row of the others anew', async () => {
    await visit()
    const { SORT_COLUMNS } = await import('./sort-columns')
    // The spy works because the shown column looks `cell` up on this object each time it draws.
    // The first column stands on both fund tabs, so rows of either would be noticed.
    const cell = vi.spyOn(SORT_COLUMNS[0], 'cell')
    await tap('持仓')
    // A set, as one row may be drawn more than once. Its size equals the rows of the opened tab,
    // so no row of the other was among them.
    const drawn = new Set(cell.mock.calls.map(([row]) => row))
    expect(drawn.size).toBe(rows().length)
  })

  it('has the rows that come with it reported as seen', async () => {
    await visit()
    await host.appEvent('onShow')
    await pass(5000)
    await tap('持仓')
    // Gives the row a place inside the window, without which it can't count as seen.
    await host.layout(rows()[0], { x: 0, y: 300, width: 195, height: 60 })
    await pass(5000)
    // The pattern stops at a closing bracket, so the report's name and the product must stand
    // close together and not in two distant reports.
    expect(JSON.stringify(host.reports)).toMatch(/asset_pdlist[^\]]*910201/)
  })

  it('says that there are no holdings only once it knows, and leads to the home page', async () => {
    // No answer is not an empty answer: the text would be wrong for somebody whose holdings just
    // haven't come.
    await open('holding', { prepare: () => host.server.setFault('silent') })
    expect(shows('你还没有持仓产品')).toBe(false)
    // Now the server answers with an empty list. The header goes too, as there is nothing to
    // filter or sort.
    await open('holding', {}, [])
    expect([shows('你还没有持仓产品'), shows('产品名称')]).toEqual([true, false])
    await tap('去首页看看其他精选产品')
    expect(reports('chosen-list.nullasset_index')).toHaveLength(1)
    expect(JSON.stringify(host.calls.at(-1))).toContain('index/index')
  })

  it.each([
    ['ios', false],
    ['android', true],
  ] as const)('ends in its notes after the last page, %s', async (platform, hasEstimates) => {
    // This list has further pages, so its end isn't reached and the notes must wait.
    await visit({ platform })
    expect(shows('设置桌面组件')).toBe(false)
    await open('chosen', { platform }, [entry('1')])
    expect([shows('每日行业信号服务'), shows('净值估算根据')]).toEqual([true, hasEstimates])
    const { useWindowStore } = await import('../stores/windows')
    await tap('持仓')
    // The holdings have no note about the widget, and theirs on estimates names the income as
    // well.
    expect([shows('设置桌面组件'), shows('收益和净值估算根据')]).toEqual([false, hasEstimates])
    await tap('基金')
    await tap('设置桌面组件')
    expect(useWindowStore().widget).toBe(true)
  })
})
