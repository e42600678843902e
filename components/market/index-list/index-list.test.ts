/*
 * Mounts the index list column on a simulated host, serves it made-up answers and reads back what
 * it drew, asked for, reported and opened. Placement data comes from `placed` or `tabbed`, goes
 * through `open` to the component, and is read as text by `rows` and `codes`. Answers must be set
 * before the `open`, `choose` or `showAgain` that makes the column ask. What a column stores
 * outlives `open`, so a second `open` within a test stands for the next visit.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { h, provide, ref } from 'vue'
import { host } from '@/host/test/ios'
import { changeFeed, opened, pass, reported, sent } from '@/tools/checks/fixtures/feed'
import { look, showAlone, shown, viewOf } from '@/tools/checks/fixtures/feed'
import { TEXT } from '@/ui/theme/palette'
import CStockIndexList from './c-stock-index-list.vue'
import { rankMedalImages, rateArrowImages } from './pictures'
import { getIndexMaterialInfo, queryIndexRealtimeCapitalFlow } from './real-time'
import { getConfigItemText } from './settings'
import { useCStockIndexListStore } from './store'

type Values = Record<string, unknown>

const DAY = 86400000
const QUOTES = 'QueryIndexRealtimeQuote'
const STOCKS = 'QueryIndexConstituentStockQuote'

/**
 * Both values of such a tab lie in the placed data, so it draws without asking for quotes.
 */
const PLAIN = { mainRateType: 'rr1m', subInfoType: 'none' }
/**
 * The second value comes from the quotes, so this column depends on an answer or on stored rates.
 */
const LIVE = { ...PLAIN, subInfoType: 'riseRate', subRateType: 'realtimeRiseRate' }
const CONSTITUENTS = { showMoreInfo: 'stockList' }

/** One index a letter. */
const indices = (codes: string | string[], fields?: Values) =>
  [...codes].map((index_code) => ({
    product_data: JSON.stringify({
      index_code,
      index_name: `指数${index_code}`,
      exchange_abbr_zq: 'sh',
      rr_1m: '1.234',
      rr_1m_desc: '近1月',
      ...fields,
    }),
  }))

/**
 * The key ends up as `item_id1`, under which the store remembers the column. Two placements with
 * the same key therefore share the last tab and the rates, and an empty key keeps the column from
 * being drawn.
 */
const placed = (contentBaseData: Values, itemData: object[], key = '77') => ({
  dpId: 9,
  opId: '55',
  contentBaseData: { columnTitle: '指数', ...contentBaseData },
  itemData,
  qvsColumnData: { qvs_data: JSON.stringify({ item_id1: key }) },
})

/** The tabs are numbered and named "栏1", "栏2" … */
const tabbed = (...tabs: [config: Values, codes: string, fields?: Values][]) =>
  placed(
    {
      pgTabData: tabs.map(([config], place) => ({
        tabIndex: String(place + 1),
        tabName: `栏${place + 1}`,
        poolId: 'P',
        ...config,
      })),
    },
    tabs.flatMap(([, codes, fields], place) => indices(codes, { tab_index: place + 1, ...fields })),
  )

/**
 * Kept outside `open` so that `showAgain` can raise the very refs that the latest page was given.
 */
let shows = { index_onShow: ref(1), advanced_onShow: ref(1) }

/** Starts the page, or starts it again with what it has stored. */
async function open(toufangData: object, provided: Values = {}) {
  // The earlier page is taken down first, so that the next one has to start from what was stored
  // and not from live component state.
  await changeFeed(undefined)
  // The page's own signal starts at 0 because `open` raises it to 1 after mounting, which makes
  // the first show a change that can be watched.
  shows = { index_onShow: ref(0), advanced_onShow: ref(1) }
  const page = {
    setup() {
      Object.entries({ ...shows, ...provided }).forEach(([key, value]) => provide(key, value))
      return () => h(CStockIndexList, { toufangData })
    },
  }
  await showAlone(page, {})
  await showAgain()
}

/**
 * A raised counter is what tells the column of a show. The wait afterwards lets answers arrive and
 * be drawn before a test looks.
 */
function showAgain(signal: keyof typeof shows = 'index_onShow') {
  shows[signal].value++
  return pass(10)
}

/**
 * Rates are passed on exactly as given, because the kind matters: the text '0' is a real zero,
 * while the number 0 means that there is no rate.
 */
const quotesOf = (rates: Values) => ({
  retcode: '0',
  realtime_quota_list: Object.entries(rates).map(([index_code, realtime_rise_rate]) => ({
    index_code,
    realtime_rise_rate,
  })),
})
const quote = (rates: Values) => host.serve(QUOTES, () => quotesOf(rates))
/**
 * Stands for a server failure. The request code logs it and goes on as if there were no answer, so
 * nothing is thrown into the column.
 */
const fail = (method: string) => host.serve(method, () => new Response('', { status: 500 }))

/** The quotes come when the test says so. */
function holdQuotes() {
  let release: (answer: unknown) => void
  // `release` is set only when a request arrives, so the returned function may be called only
  // after the column has asked. A further request replaces it, and then only the latest one gets
  // the answer.
  host.serve(QUOTES, () => new Promise((resolve) => (release = resolve)))
  return (rates: Values) => (release(quotesOf(rates)), pass(10))
}

const rowViews = () => host.findAll({ 'data-stat': 'c-stock-index-list.item' })
/**
 * The texts of a row come on separate lines; joined by blanks they can be compared as one string.
 */
const rows = () => rowViews().map((view) => host.text(view).replaceAll('\n', ' '))
/**
 * Takes the letter after 指数 in each row, so that 'ABC' checks at once which rows are there and in
 * what order. It relies on the names that `indices` makes up.
 */
const codes = () =>
  rows()
    .map((row) => /指数(\w+)/.exec(row)![1])
    .join('')
const choose = (tab: string) => host.tap(host.find(tab)).then(() => pass(10))
/**
 * An image carries its address either as `src` or in the first entry of `source`.
 */
const pictures = () =>
  host.findAll({ name: 'Image' }).map(({ props }) => props.src ?? props.source[0].uri)

beforeEach(() => {
  // Failing requests are part of many tests and are logged by the code, so the console is muted.
  for (const level of ['log', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  // The usual answer covers a rise, a fall and a flat rate in A, B and C. Indices after F have no
  // rate unless a test gives them one.
  quote({ A: '1.5', B: '-0.3', C: '0', D: '2', E: '3', F: '4' })
})

describe('the column', () => {
  it('draws the first three indices that are whole, and asks nothing for them', async () => {
    // Three ways of being unusable: text that is no JSON, no item at all, and a rate without its
    // description. None of them may take up one of the three places.
    const spoiled = [{ product_data: '{broken' }, null, ...indices('X', { rr_1m_desc: '' })]
    // Q lies bare in the item, with its rates in `indicator_data`, a JSON text that names index Z.
    // The row must still read 指数Q, so the outer code and name win over the inner ones.
    const ofQuote = {
      index_code: 'Q',
      index_name: '指数Q',
      indicator_data: indices('Z')[0].product_data,
    }
    await open(placed(PLAIN, [...(spoiled as object[]), ofQuote, ...indices('ABC')]))
    // Q, A and B fill the three places and C is left over. The rate '1.234' is cut to two decimals
    // and gets its sign.
    expect(rows()).toEqual(['指数Q +1.23% 近1月', '指数A +1.23% 近1月', '指数B +1.23% 近1月'])
    await showAgain()
    expect([...sent(QUOTES), ...sent(STOCKS)]).toEqual([])
  })

  // Each case lacks one thing the column can't do without: three indices, a key, a main rate that
  // is in the placed data, or any data.
  it.each([
    ['two indices', placed(PLAIN, indices('AB'))],
    ['no key', placed(PLAIN, indices('ABC'), '')],
    ['a real-time main rate', placed({ mainRateType: 'realtimeRiseRate' }, indices('ABC'))],
    ['nothing', {}],
  ])('is not there with %s', async (_case, data) => {
    await open(data)
    expect(shown()).toEqual([])
  })

  it('reports its parts, and a row opens its index', async () => {
    const data = tabbed([PLAIN, 'ABC'], [PLAIN, 'DEF'])
    await open({ ...data, contentBaseData: { ...data.contentBaseData, moreJumpUrl: '/more' } })
    await host.tap(host.find('指数B'))
    await pass(2000)
    await choose('栏2')
    await host.tap(host.find('查看更多'))
    await pass(2000)

    const clicks = (name: string) => reported('click', `c-stock-index-list.${name}`)
    const column = { tg_id: 9, sub_type2: '55' }
    // Places are reported from 1, so the second row is item 2, and `v2` carries the kind of second
    // value.
    expect(clicks('item')).toMatchObject([
      { ...column, item: 2, ind_id: 'B', v1: '指数B', v2: 'none' },
    ])
    const tab = { type: 2, v1: '栏2', comp_name: 'c-stock-index-list' }
    expect(clicks('tab')).toMatchObject([{ ...column, ...tab }])
    expect([...clicks('main'), ...clicks('more_btn')]).toMatchObject([{ item: 1 }, { item: 1 }])
    // Only the row and the "more" link open pages; choosing a tab adds none. The exchange 'sh' of
    // the made-up index turns into market number 1.
    expect(opened()).toEqual([
      expect.stringMatching(/stock-index\/detail\?indexCode=B&market=1/),
      expect.stringContaining('/more'),
    ])
  })

  it("reports each part once as seen, and another tab's rows as new ones", async () => {
    const seen = (name: string) => reported('exposure', `c-stock-index-list.${name}`)
    const counted = { ...PLAIN, showMoreInfo: 'ugc', ugcCnt: '2万' }
    const data = tabbed([counted, 'ABC'], [LIVE, 'ABD'])
    await open({ ...data, contentBaseData: { ...data.contentBaseData, moreJumpUrl: '/more' } })
    await look()

    const column = { tg_id: 9, sub_type2: '55', ...data.qvsColumnData }
    expect([...seen('more_btn'), ...seen('main')]).toMatchObject([column, column])
    expect(seen('tab')).toMatchObject([{ v1: '栏1' }, { ...column, item: 2, v1: '栏2' }])
    expect(seen('item')).toMatchObject(
      [...'ABC'].map((ind_id, place) => ({ ...column, item: place + 1, ind_id, v3: 'ugc' })),
    )
    expect(reported('exposure', 'a-stock-list-index-item.item')).toMatchObject([{ v1: 'ugc' }])

    // A and B stand in both tabs. They must be reported again here, so having been seen once in
    // the first tab must not silence them.
    await choose('栏2')
    await look()
    // Reports pile up over the whole test; the kind of second value tells the second tab's rows
    // from the first tab's.
    const ofSecondTab = seen('item').filter(({ v2 }) => v2 === 'riseRate')
    expect(ofSecondTab.map(({ ind_id }) => ind_id)).toEqual([...'ABD'])
  })

  it('is reported as seen when its quotes come after the page has measured', async () => {
    const release = holdQuotes()
    // A key of its own, so that no rates stored for another column can fill the rows before the
    // held answer comes.
    await open(placed(LIVE, indices('ABC'), 'late'))
    // At this first look there are no rows to measure yet. They appear only with the answer, and
    // must still be counted at the second look.
    await look()
    await release({ A: '1', B: '2', C: '3' })
    await look()
    expect(reported('exposure', 'c-stock-index-list.item')).toHaveLength(3)
  })

  // The second tab has two indices and the third has no pool, so both go, while the fourth keeps
  // its own name and isn't renumbered.
  it('leaves out tabs that are incomplete or too short, and the row of a single one', async () => {
    await open(
      tabbed([PLAIN, 'ABC'], [PLAIN, 'DE'], [{ ...PLAIN, poolId: '' }, 'DEF'], [PLAIN, 'DEF']),
    )
    expect(shown().filter((text) => text.startsWith('栏'))).toEqual(['栏1', '栏4'])
    // Here one usable tab remains, and a choice of one isn't drawn: its rows show without the row
    // of tabs.
    await open(tabbed([PLAIN, 'ABC'], [PLAIN, 'DE']))
    expect([codes(), host.findAll('栏1')]).toEqual(['ABC', []])
  })
})

describe('the second value', () => {
  const flow = { subInfoType: 'mainNet', mainNetType: 'mainCapNetInflow1w' }
  const heat = { subInfoType: 'selfSelectedUsrCur' }
  const valuation = { subInfoType: 'currentValuation' }
  // The value is 30 unless given, which reads as "低于70%时间", since 100 - 30 = 70.
  const level = (valuation_ind_level: unknown, valuation_ind_value: unknown = '30') => ({
    valuation_ind_level,
    valuation_ind_value,
  })
  const period = { subInfoType: 'riseRate', subRateType: 'rr1w' }
  // The logo belongs to the index whose `pgid` equals `indexCode`, not to the one with that index
  // code: the rows are A, B and C, and the entry says G.
  const logo = (entry: Values) => ({
    subInfoType: 'companyLogo',
    logoList: [{ indexCode: 'G', companyName2: '澄川', ...entry }],
  })

  // Each case gives the settings, the fields of the indices and the text that remains besides name
  // and main rate. '' means that the row stands without further text, null that there is no row.
  // Flows and head counts treat '0' or 0 as the cases show: a flow of '0' is drawn but the number
  // 0 is not, and a count of '0' is not. 9999.6 reads 10000 without 万, so the unit follows the
  // number before rounding.
  it.each([
    [flow, { main_cap_net_inflow_1w: '-123456789' }, '-1.2 亿 近5日资金流入'],
    [flow, { main_cap_net_inflow_1w: '0' }, '0 元 近5日资金流入'],
    [flow, { main_cap_net_inflow_1w: 0 }, null],
    [{ ...flow, mainNetType: 'realtimeCapitalFlow' }, { realtime_capital_flow: '5' }, null],
    [heat, { self_selected_usr_cur: 9999.6 }, '10000 自选人数'],
    [heat, { self_selected_usr_cur: '10000' }, '1 万 自选人数'],
    [heat, { self_selected_usr_cur: '0' }, null],
    [valuation, level('3.7'), '正常 低于70%时间'],
    [valuation, level(6), null],
    [valuation, level(2, ''), null],
    [period, { rr_1w: -0.5, rr_1w_desc: '近7日' }, '-0.50% 近7日'],
    [period, { rr_1w: '--', rr_1w_desc: '近7日' }, null],
    [{ subInfoType: 'recommend' }, { qualitative_label: '稳健' }, ''],
    [{ subInfoType: 'recommend' }, {}, null],
    [logo({ logoImgUrl2: 'a.png' }), { pgid: 'G' }, ''],
    [logo({ logoImgUrl1: 'a.png' }), { pgid: 'G' }, null],
  ])('%j of %j reads %j', async (config, fields, expected) => {
    // All three indices get the same fields, so a value that can't be used removes every row and
    // with it the column.
    await open(placed({ ...PLAIN, ...config }, indices('ABC', fields)))
    const read = rows()[0]?.replace('指数A', '').replace(' +1.23% 近1月', '').trim()
    expect(read ?? null).toBe(expected)
  })

  it('is red for a rise and green for a fall, like the main rate', async () => {
    // Makes the colour an unsigned 32-bit number. An opaque colour has its top bit set and would
    // otherwise be negative when held as a signed one.
    const colourOf = (text: string) => host.find(text).props.style.color >>> 0
    const [[red], [green]] = [TEXT.red, TEXT.green]
    await open(placed({ ...PLAIN, ...period }, indices('ABC', { rr_1w: -2, rr_1w_desc: '近7日' })))
    expect(['+1.23%', '-2.00%'].map(colourOf)).toEqual([red, green])
    // The placed main rate now falls while the quotes rise for A, fall for B and stand still for
    // C, so each value must take its colour from its own sign.
    await open(placed({ ...LIVE, isRank: true }, indices('ABC', { rr_1m: '-4' })))
    expect(['-4.00%', '+1.50%', '-0.30%'].map(colourOf)).toEqual([green, red, green])
    expect([red, green]).not.toContain(colourOf('0.00%'))
  })

  it('lights the segments up to its level', async () => {
    await open(placed({ ...PLAIN, ...valuation }, indices('ABC', level(4))))
    const count = (colour: number) =>
      host.findAll(({ props }) => props.style.backgroundColor >>> 0 === colour).length
    // Three rows of five segments: at level 4 each lights four and leaves one grey, which makes 12
    // and 3.
    expect([count(0xfff49898), count(0xffe5e5e5)]).toEqual([12, 3])
  })

  it('has a name in the settings', () => {
    // The last two configurations have no main rate type, so its name is empty and doesn't fail.
    expect([LIVE, flow, heat].map(getConfigItemText)).toEqual([
      { mainRateText: '近1月涨跌幅', subInfoText: '实时涨跌幅' },
      { mainRateText: '', subInfoText: '资金流入(近5日)' },
      { mainRateText: '', subInfoText: '自选热度(当前)' },
    ])
  })
})

describe('ranked and overseas rows', () => {
  // A tag is either the qualitative label or the first field in the list that has a value. In the
  // last case '' and 'comment' yield nothing, so 'mainNet' is taken. That case also names its kind
  // by `tagType` where the others use `labelType`.
  it.each([
    [{ labelType: 'qualitativeLabel' }, '稳健'],
    [{ labelType: 'quantitativeLabel', quantitativeLabelType: 'mainNet' }, '流入'],
    [
      {
        tagType: 'quantitativeLabel',
        quantitativeLabelTypeList: ['', 'comment', 'mainNet', 'qualitativeLabel'],
      },
      '流入',
    ],
  ])('have medals, and the tag of %j', async (config, tag) => {
    const settings = { ...PLAIN, isRank: true, showTag: true, ...config }
    await open(placed(settings, indices('ABC', { qualitative_label: '稳健', main_net: '流入' })))
    expect(rows()[0]).toBe(`指数A ${tag} +1.23% 近1月`)
    // The comparison is exact, so the medals must come in the order of the rows, with no other
    // picture among them.
    expect(pictures()).toEqual(rankMedalImages)
  })

  it("have a tag only in tabs that want one, from the column's list of fields", async () => {
    const ranked = { ...PLAIN, isRank: true, labelType: 'quantitativeLabel' }
    const fields = { main_net: '流入' }
    const data = tabbed([{ ...ranked, showTag: true }, 'ABC', fields], [ranked, 'DEF', fields])
    // The list of fields is put on the column and not on a tab, so the first tab has to fall back
    // on it.
    Object.assign(data.contentBaseData, { quantitativeLabelTypeList: ['mainNet'] })
    await open(data)
    expect(rows()[0]).toBe('指数A 流入 +1.23% 近1月')
    // The second tab has the same label type and fields and lacks only `showTag`, which alone must
    // keep the tag away.
    await choose('栏2')
    expect(rows()[0]).toBe('指数D +1.23% 近1月')
  })

  it('overseas each entry shows its first index, with its picture', async () => {
    // The entries set the order: 3 shows C, 1 shows A and passes over D, 9 has no index and drops
    // out, and 2 shows B. That gives 'CAB'. One number is given as a number to show that it
    // matches like the texts.
    const pgTabData = ['3', 1, '9', '2'].map((tabIndex) => ({
      tabIndex,
      imgSrc: `https://x.example.com/${tabIndex}`,
    }))
    const items = ['AD', 'B', 'C'].flatMap((each, place) => indices(each, { tab_index: place + 1 }))
    await open(placed({ ...PLAIN, isOversea: true, pgTabData }, items))
    expect(codes()).toBe('CAB')
    // The last character of each made-up address is the number of its entry, which ties the
    // picture to the row beside it.
    expect(pictures().map((address) => address.at(-1))).toEqual(['3', '1', '2'])
  })
})

describe('real-time values', () => {
  // Names keep the order in which they are written, and that order decides which two rising stocks
  // are shown.
  const stocks = (index_code: string, list: Values) => ({
    index_code,
    stock_list: Object.entries(list).map(([i_stock_name, i_change_percent]) => ({
      i_stock_name,
      i_change_percent,
    })),
  })

  it('are asked for at once, for 50 indices at most', async () => {
    const many = Array.from({ length: 60 }, (_, place) => `N${place}`)
    // With the quotes held back, the request for constituents can only be seen if it doesn't wait
    // for them.
    holdQuotes()
    await open(placed({ ...LIVE, ...CONSTITUENTS }, indices(many)))
    const body = { index_code_list: many.slice(0, 50) }
    // The lists must have the same length, so this also checks that each of the two requests was
    // sent just once.
    expect([...sent(QUOTES), ...sent(STOCKS)]).toMatchObject([body, body])
  })

  it('show with their arrows and two rising constituents; an index without a rate gives way', async () => {
    // X has an empty rate and Y the number 0, both of which mean no rate, so B and C move up. C
    // has the text '0', a real zero, and stays.
    quote({ A: '1.5', X: '', Y: 0, B: '-0.3', C: '0' })
    // For A the falling and the flat stock drop out, and 第三 comes too late as the third riser. The
    // two names left have 7 + 6 = 13 characters for a room of 12, so each may have 6: the first is
    // cut to 5 and dots, the second fits. B's only name has 17 characters for a room of 16 and is
    // cut to 15 and dots.
    const index_stock_list = [
      stocks('A', { 跌: '-1', 平: '0', 一二三四五六七: '1.5', 甲乙丙丁戊己: '2.25', 第三: '9' }),
      stocks('B', { 一二三四五六七八九十一二三四五六七: 3 }),
    ]
    host.serve(STOCKS, () => ({ retcode: '0', index_stock_list }))
    await open(placed({ ...LIVE, ...CONSTITUENTS }, indices('AXYBC')))
    expect(rows().map((row) => row.replace(' +1.23% 近1月 实时涨跌幅', ''))).toEqual([
      '指数A +1.50% 成分股 一二三四五... +1.5% 甲乙丙丁戊己 +2.25%',
      '指数B -0.30% 成分股 一二三四五六七八九十一二三四五... +3%',
      '指数C 0.00%',
    ])
    // A flat rate has no arrow, so C adds no picture.
    expect(pictures()).toEqual([rateArrowImages.up, rateArrowImages.down])

    await host.tap(viewOf('a-stock-list-index-item.cnt'))
    await pass(2000)
    expect(reported('click', 'a-stock-list-index-item.cnt')).toMatchObject([{ v1: 'stockList' }])
    expect(opened()).toHaveLength(1)
  })

  it.each([
    ['never come', () => new Promise(() => {})],
    ['are no list', () => ({ retcode: '0', index_stock_list: 'none' })],
    [
      'have holes',
      () => {
        // A missing entry, a riser without a name and a name without a rate: none of them may be
        // drawn or stop the row.
        const stock_list = [null, { i_change_percent: '1' }, { i_stock_name: '甲' }]
        return { retcode: '0', index_stock_list: [null, { index_code: 'A', stock_list }] }
      },
    ],
  ])('still show when the constituents %s', async (_case, answer) => {
    host.serve(STOCKS, answer)
    await open(placed({ ...LIVE, ...CONSTITUENTS }, indices('ABC')))
    // Both answers are awaited together, so rates can't be drawn until the silent request is given
    // up. The wait leaves time for that.
    await pass(5000)
    expect(rows()[0]).toBe('指数A +1.50% +1.23% 近1月 实时涨跌幅')
  })

  it.each([
    [PLAIN, '指数A +1.23% 近1月 关注 2万'],
    [LIVE, '指数A +1.50% +1.23% 近1月 实时涨跌幅 关注 2万'],
  ])('with %j leave a count under the rows alone', async (config, row) => {
    await open(placed({ ...config, showMoreInfo: 'ugc', ugcCnt: '2万' }, indices('ABC')))
    expect(rows()[0]).toBe(row)
  })

  it.each(['index_onShow', 'advanced_onShow'] as const)('freshen on a later %s', async (signal) => {
    await open(placed(LIVE, indices('ABC')))
    // Mounting and the first show together must lead to one request, not two.
    expect(sent(QUOTES)).toHaveLength(1)
    quote({ A: '1.6', B: '1', C: '1' })
    await showAgain(signal)
    expect(rows()[0]).toContain('+1.60%')
    // The tab shows no constituents, so a refresh must not ask for them either.
    expect(sent(STOCKS)).toEqual([])
  })

  it('that have never come hide the column until a show or a pull-down brings them', async () => {
    const data = placed(LIVE, indices('ABC'))
    fail(QUOTES)
    await open(data)
    // A second failing show, to see that the column stays hidden and doesn't come up with empty
    // rates.
    await showAgain()
    expect(shown()).toEqual([])

    quote({ A: '1', B: '1', C: '1' })
    await host.appEvent('onPullDownRefresh')
    await pass(10)
    expect(codes()).toBe('ABC')

    // Once rates have come, a failing refresh keeps the old ones and the column no longer hides.
    fail(QUOTES)
    await showAgain()
    expect(rows()[0]).toContain('+1.00%')
  })

  it('that fail after a switch are the cached ones, and unknown where these are too few', async () => {
    await open(tabbed([LIVE, 'ABC'], [LIVE, 'ABD']))
    fail(QUOTES)
    await choose('栏2')
    // A and B were quoted in the first tab and D wasn't. The rows still show after the failure,
    // with '--' for D.
    expect(codes()).toBe('ABD')
    expect(rows()[2]).toContain('--')
    await choose('栏1')
    expect(rows()[1]).toContain('-0.30%')
  })

  it('of the last visit fill in after a switch, constituents too', async () => {
    const data = tabbed([{ ...LIVE, ...CONSTITUENTS }, 'ABC'], [PLAIN, 'DEF'])
    host.serve(STOCKS, () => ({ retcode: '0', index_stock_list: [stocks('A', { 甲: '3' })] }))
    await open(data)
    // Leaving on the plain tab makes the next visit start there, where nothing is asked. The
    // values of the first tab can then come only from what was stored, since both requests fail
    // from here on.
    await choose('栏2')
    for (const method of [QUOTES, STOCKS]) fail(method)
    await open(data)
    await choose('栏1')
    expect(rows()[0]).toBe('指数A +1.50% +1.23% 近1月 实时涨跌幅 成分股 甲 +3%')
  })

  it('that are under way keep nobody from other tabs', async () => {
    await open(tabbed([PLAIN, 'ABC'], [LIVE, 'DEF']))
    const answer = holdQuotes()
    await choose('栏2')
    // The rows of the new tab are drawn at once with '--', and the tabs can still be tapped while
    // the answer is awaited.
    expect(rows()[0]).toContain('指数D --')
    await choose('栏1')
    expect(codes()).toBe('ABC')
    await choose('栏2')
    // The answer arrives after the tab was left and chosen again, and must still reach its rows.
    await answer({ D: '2', E: '2', F: '2' })
    expect(rows()[0]).toContain('指数D +2.00%')
  })

  it('of a tab that was left meanwhile are dropped', async () => {
    await open(tabbed([LIVE, 'ABC'], [PLAIN, 'DEF']))
    const answer = holdQuotes()
    await showAgain()
    await choose('栏2')
    // This answers the first tab's refresh while the second tab is shown. Drawing it would bring
    // back the rows of a tab nobody is looking at.
    await answer({ A: '1', B: '1', C: '1' })
    expect(codes()).toBe('DEF')
  })

  it('capital flow and material are empty when they fail', async () => {
    const body = { index_codes: ['000705'] }
    expect(await getIndexMaterialInfo(body)).toHaveLength(1)
    // A good answer is passed on whole, while a failure gives an empty list, so a caller meets two
    // shapes here. The material query gives a list in both cases.
    expect(await queryIndexRealtimeCapitalFlow(body)).toMatchObject({ retcode: '0' })
    host.server.setFault('refused')
    expect([await getIndexMaterialInfo(body), await queryIndexRealtimeCapitalFlow(body)]).toEqual([
      [],
      [],
    ])
  })
})

describe('the next visit', () => {
  const data = tabbed([LIVE, 'ABC'], [PLAIN, 'GHI'], [LIVE, 'DEF'])
  beforeEach(() => open(data).then(() => choose('栏3')))

  it('has the last tab and its rows before any quote, for 7 days, but rates only of the day', async () => {
    const before = rows()
    // With the quotes held back, whatever is drawn after `open` must come from storage.
    const answer = holdQuotes()
    await open(data)
    expect(rows()).toEqual(before)
    vi.setSystemTime(Date.now() + 6.9 * DAY)
    await open(data)
    // After 6.9 days the tab and its rows are still known, but the rates belong to an earlier
    // trading day and turn into '--'.
    expect(rows()).toEqual([...'DEF'].map((code) => `指数${code} -- +1.23% 近1月 实时涨跌幅`))
    await answer({ D: '5', E: '5', F: '5' })
    expect(rows()[0]).toContain('指数D +5.00%')

    // Another 7.1 days pass without a visit, which is over the limit. The column stays hidden
    // until quotes come, and then starts with the first tab.
    vi.setSystemTime(Date.now() + 7.1 * DAY)
    await open(data)
    expect(shown()).toEqual([])
    await answer({ A: '5', B: '5', C: '5' })
    expect(codes()).toBe('ABC')
  })

  // Here the quotes are answered, so the column checks the remembered tab against the new data and
  // falls back to the first.
  it.each([
    ['gone', tabbed([LIVE, 'ABC'], [PLAIN, 'GHI'])],
    ['too short', tabbed([LIVE, 'ABC'], [PLAIN, 'GHI'], [LIVE, 'DE'])],
  ])('has tab 1 when the last one is %s', async (_case, changed) => {
    await open(changed)
    expect(codes()).toBe('ABC')
  })

  it.each([
    ['栏1', 'ABC'],
    ['栏3', 'DEF'],
  ])('after %s lets a tap on a tab that is gone do nothing', async (last, rows) => {
    await choose(last)
    // While the quotes are held, the view of the last visit is still drawn, with a third tab that
    // the new data lacks. A tap on it must leave the rows as they are, and the tabs that remain
    // must still work.
    holdQuotes()
    await open(tabbed([LIVE, 'ABC'], [PLAIN, 'GHI']))
    await choose('栏3')
    expect(codes()).toBe(rows)
    await choose('栏1')
    expect(codes()).toBe('ABC')
  })

  it('does not stay hidden for a tab whose indices have no rates', async () => {
    // The remembered tab holds D to F, which now get no rates. That hides the column once; the
    // following visit must begin with the first tab and not fail on the same one again.
    quote({ A: '1', B: '1', C: '1' })
    await open(data)
    expect(shown()).toEqual([])
    await open(data)
    expect(codes()).toBe('ABC')
  })

  it('has forgotten the rates of what is no longer placed', async () => {
    const known = () =>
      Object.keys(useCStockIndexListStore().compGlobalList[77].realTimeDataListCache)
    // The rates of both live tabs are kept together by index code. Placing only D to F must drop
    // the others, or the stored cache would keep growing.
    expect(known()).toEqual([...'ABCDEF'])
    await open(placed(LIVE, indices('DEF')))
    expect(known()).toEqual([...'DEF'])
  })

  it('is not spoiled by the late answer to a column that has gone', async () => {
    const answer = holdQuotes()
    await open(data)
    await changeFeed(undefined)
    // The page is already gone when this good but empty answer comes. It must not overwrite the
    // remembered tab or its rates.
    await answer({})
    await open(data)
    expect(codes()).toBe('DEF')
  })

  it('remembers the 50 latest columns, each by itself', async () => {
    // Another key has no memory of the third tab, so this column starts with the first.
    await open({ ...data, qvsColumnData: placed({}, [], '3').qvsColumnData })
    expect(codes()).toBe('ABC')
    const store = useCStockIndexListStore()
    // Adds 49 columns, which with 3 and 77 makes 51, one too many. An object lists such numeric
    // keys in rising order whatever the order of writing. Counting down, and using 3 for the newer
    // column, makes the test fail if the smallest key were dropped in place of the oldest.
    for (let key = 149; key > 100; key--)
      store.updateCompGlobalList(`${key}`, store.compGlobalList[3])
    const kept = Object.keys(store.compGlobalList)
    expect([kept.length, kept.includes('3'), kept.includes('77')]).toEqual([50, true, false])
  })
})

describe('an industry', () => {
  // The old address takes the code whole; the new one goes without the leading '01'.
  const industry = { index_biz_type: '200', index_code: '01801080' }
  const data = tabbed([PLAIN, 'ABC', industry], [PLAIN, 'DEF', industry])
  const OLD = 'optimistic_industry_normal.shtml?industryid=01801080'
  const NEW = 'industry/detail?indexCode=801080'

  // The pages are listed in the order of the taps, one for each tab. Without an answer both open
  // the old page. Where the bundle has the new page, both open that one even though the query
  // fails, and one experiment fewer is asked about.
  it.each([
    ['in the experiment', () => {}, false, [OLD, NEW], ['14145', '14146']],
    ['outside it', () => host.choose({ user: 'second' }), false, [OLD, OLD], ['14145', '14146']],
    ['without an answer', () => fail('QueryABTest'), false, [OLD, OLD], ['14145', '14146']],
    ['where the bundle says so', () => fail('QueryABTest'), true, [NEW, NEW], ['14145']],
  ])('opens its page %s', async (_case, arrange, hasNewIndustryPage, pages, asked) => {
    arrange()
    await open(data, { hasNewIndustryPage })
    for (const tab of ['栏1', '栏2']) {
      await choose(tab)
      await host.tap(rowViews()[0])
      await pass(2000)
    }
    expect(opened()).toEqual(pages.map((page) => expect.stringContaining(page)))
    expect(sent('QueryABTest')[0].abt_expid_list).toEqual(asked)
  })
})
