/*
 * Mounts the two product lists with made-up placements and compares the texts on screen, the
 * reported taps and the opened pages with what is expected; the rate wording is checked directly
 * through describeRate. Plain products go through toItem into a placement, and show mounts the
 * component and waits before a test reads anything. Answers of the favourites service have to be
 * set up before show when the first lookup matters. The host and its list of requests are shared,
 * so a test that shows a list twice sees the requests of both.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import type { Component } from 'vue'
import { host } from '@/host/test/ios'
import { opened, pass, reported, showAlone, shown } from '@/tools/checks/fixtures/feed'
import { msgBus } from '@/vrn-api/common/msg-bus'
import CFundTabRecom from './c-fund-tab-recom.vue'
import CommonFundlistRecom from './common-fundlist-recom.vue'
import { describeRate } from './rate'

const TAB = 'new_user_wbt.pd_list_tab'
const STEADY = 'new_user_wbt.pd_list_fund'
const PICK = 'new_user_wbt.pd_list2_fund'
const SWITCH = 'new_user_wbt.pd_list2_fav'
/**
 * One address serves both the lookup and the change of favourites; the cmd field in the body tells
 * them apart.
 */
const FAVOURITES = '/fcgi/vrn_comm_call.fcgi'

/**
 * Defaults for each product. With tab_index 1 a product lands under the first tab unless a test
 * says otherwise.
 */
const FUND = {
  tab_index: 1,
  spid: '2',
  risk_level: 4,
  ui_type: 1,
  profit_rate: 3,
  profit_rate_format: '3.00%',
  profit_rate_key_text: 'A year',
}
/**
 * The facts that close a default product, in screen order. The middle one comes from risk_level:
 * it goes missing when that field is spoiled.
 */
const FACTS = ['灵活申赎', '中低风险', '债券型']

type Product = { fund_code?: string } & Record<string, unknown>

/**
 * The code doubles as name and product_id, so a test can find a product on screen by its code and
 * key thirdData with it. The product is spread last and overrides both FUND and the name.
 */
const toItem = (product: Product) => ({
  product_id: product.fund_code,
  product_data: JSON.stringify({ ...FUND, fund_brief_name: product.fund_code, ...product }),
})

async function show(
  component: Component,
  products: Product[],
  contentBaseData: object,
  more?: object,
) {
  // Since more is spread last, a test can replace even itemData or opId.
  const data = { dpId: 5, opId: '71', contentBaseData, itemData: products.map(toItem), ...more }
  // The components take the same data under different prop names.
  const name = component === CFundTabRecom ? 'toufangData' : 'fundListRecom'
  await showAlone(component, { [name]: data, isLineSpace: false })
  // Tests read the screen right after show, so the wait belongs in here.
  await pass(0)
}

const tap = async (text: string) => {
  await host.tap(host.find(text))
  await pass(1000)
}
/**
 * Lists the report settings of all elements with this mark, in the order in which they are found.
 */
const confOf = (stat: string) =>
  host.findAll({ 'data-stat': stat }).map(({ props }) => JSON.parse(props['data-stat_conf']))

// Puts back the spy on msgBus.emit, which would otherwise go on recording in later tests.
afterEach(() => vi.restoreAllMocks())

// The sign may come from either field: "3.05%" with "-3.05" turns into -3.05%, and "-3.05%" with
// an empty number keeps its minus. A zero loses its sign and colour, so "-0.00%" reads 0.00%. A
// range is red but gets no plus.
it.each([
  ['3.00%', 3, '+3.00% f-red'],
  ['3.00%', undefined, '+3.00% f-red'],
  ['3.05%', '-3.05', '-3.05% f-green'],
  ['-3.05%', '', '-3.05% f-green'],
  ['+0.10%', 0.1, '+0.10% f-red'],
  ['-0.00%', -0.001, '0.00% f-darkblack'],
  ['--', '-99999', '-- f-darkblack'],
  ['3%~5%', 3, '3%~5% f-red'],
])('a rate of "%s", or %s, reads %s', (profit_rate_format, profit_rate, expected) => {
  const { rateShown, rateClass } = describeRate({ profit_rate_format, profit_rate })
  expect(`${rateShown} ${rateClass}`).toBe(expected)
})

describe('steady products', () => {
  // Tabs count from 1, so these two accept tab_index 1 and 2.
  const TABS = ['Short', 'Long'].map((label, index) => ({ label, tab_index: index + 1 }))
  const showTabs = (products: Product[], content?: object, more?: object) =>
    show(CFundTabRecom, products, { tab: TABS, ...content }, more)

  it('stand under their tab; what has none, or cannot be read, is left out', async () => {
    // Three ways to be unreadable: JSON that is cut off, JSON that holds no object, and no data.
    const unreadable = ['{"fund_code":', '"text"', undefined].map((product_data, index) => ({
      product_id: `u${index}`,
      product_data,
    }))
    // B has its tab as a text and must still match the number 2. C and D point to tabs that don't
    // exist.
    const products = [
      { fund_code: 'A' },
      { fund_code: 'B', tab_index: '2' },
      { fund_code: 'C', tab_index: 3 },
      { fund_code: 'D', tab_index: 0 },
    ]
    // The itemData given last replaces the items built from the first argument; the unreadable
    // ones come first to show that they don't stop the rest.
    await showTabs(products, {}, { itemData: [...unreadable, ...products.map(toItem)] })
    expect(shown()).toEqual(['Short', 'Long', 'A', '+3.00%', 'A year', ...FACTS])
    await tap('Long')
    expect(shown().slice(2)).toEqual(['B', '+3.00%', 'A year', ...FACTS])
    // Changing tabs is reported with type 2 and the label, and must not open a page.
    expect([reported('click', TAB), opened()]).toMatchObject([[{ type: 2, v1: 'Long' }], []])
  })

  it('report tab, place and rate, and open their page', async () => {
    await showTabs(
      [{ fund_code: 'A' }, { fund_code: 'B', recommend: 'Calm;Cheap', url: '/b' }],
      { rate_key_text: 'Own' },
      {
        reportInfo: JSON.stringify({ 1: { rank: 'x' }, 2: {} }),
        thirdData: { fund_status: { B: { position_state: 9 } } },
      },
    )
    // tg_id and sub_type2 repeat dpId and opId of the placement made by show.
    const placed = { tg_id: 5, sub_type2: '71', type: 1 }
    // The rate is reported without its percent sign, and the operators' "Own" takes the place of
    // the product's "A year".
    const fund = { spid: '2', pro_cd: '', un_id: '', v1: '3.00', v2: 'Own' }
    // Both products stand under tab 1 and carry that tab's report_info; the empty entry of tab 2
    // adds none. Of "Calm;Cheap" just the first part is reported. State 9 yields two labels, held
    // and followed.
    expect([...confOf(TAB), ...confOf(STEADY)]).toEqual([
      { ...placed, v1: 'Short', report_info: { rank: 'x' } },
      { ...placed, type: 2, v1: 'Long' },
      { ...placed, ...fund, item: 1, fu_cd: 'A', report_info: { rank: 'x' } },
      {
        ...{ ...placed, ...fund, item: 2, fu_cd: 'B', report_info: { rank: 'x' } },
        ...{ v3: 'Calm', label: '持有中,已自选' },
      },
    ])
    await tap('A')
    await tap('B')
    // A has no url and gets the detail page built from its code and spid; B opens its own.
    expect(opened()).toEqual([
      expect.stringContaining('/mb/v4/funddetailv5/A_2.shtml?fund_code=A&partner_id=2&spid=2'),
      expect.stringMatching(/\/b$/),
    ])
  })

  // Each row lists the first texts on screen, not all of them. In the spoiled product the bad rate
  // falls back to 0.00% and the risk vanishes, while the other facts stay.
  it.each<[string, object, string[]]>([
    ['a fall', { profit_rate: -3, profit_rate_format: '-3.00%' }, ['A', '-3.00%', 'A year']],
    ['a range', { profit_rate_format: '3%~4%' }, ['A', '3%~4%', 'A year']],
    [
      'a campaign apart from the labels',
      { label_info: '[{"label_value_show":"Calm"},{"label_value_show":"开门红"}]' },
      ['A', '开门红', 'Calm', '+3.00%'],
    ],
    ['no rate', { profit_rate_format: '' }, ['A', '0.00%']],
    [
      'the name of a rate',
      { profit_rate_key_text: '', rate_key: 'year1_rise_rate' },
      ['A', '+3.00%', '近1年涨跌幅'],
    ],
    ['a product that is sold out', { buy_state: 4 }, ['A', '已售罄', '+3.00%']],
    [
      'what is left of a spoiled one',
      { profit_rate_format: [], risk_level: {}, union_id: 0, buy_end_time: 5 },
      ['A', '0.00%', '灵活申赎', '债券型'],
    ],
    ['a text in place of the rate', { cover_rate_text: '<b>3</b>%&amp;more' }, ['A', '3%&more']],
  ])('show %s', async (_, product, texts) => {
    await showTabs([{ fund_code: 'A', ...product }], { show_tab: 2, bnt_text: 'Buy' })
    expect(shown().slice(0, texts.length)).toEqual(texts)
    // The button has to give way when buy_state is set, which here is the sold-out row alone.
    expect(shown().includes('Buy')).toBe(!('buy_state' in product))
  })

  it('say that a tab is empty', async () => {
    await showTabs([])
    expect(shown()).toEqual(['Short', 'Long', '暂无相关产品'])
  })
})

describe('fund picks', () => {
  // Following is switched on by default; content comes later and can turn it off.
  const showPicks = (products: Product[], content?: object, more?: object) =>
    show(CommonFundlistRecom, products, { show_fav: 1, ...content }, more)
  const [A, B, C] = ['A', 'B', 'C'].map((fund_code) => ({ fund_code }))

  /** Other calls are answered with `retcode`. */
  const follow = (codes: string[], retcode = '0') =>
    host.serve(FAVOURITES, ({ cmd }: Record<string, string>) => {
      // The spid has to equal the one in FUND, because a fund is looked up by code and spid
      // together, as in A_2___.
      const favorFundList = codes.map((fundCode) => ({ fundCode, spid: '2' }))
      return cmd.includes('check') ? { retcode: 0, data: { favorFundList } } : { retcode }
    })
  // Matches both states of the switch, 加自选 and 已自选. The prompt ends in 吧 and so isn't counted.
  const switches = () => shown().filter((text) => text.endsWith('自选'))
  // Reads the calls back from the form bodies. A field that wasn't sent comes out as null, as op
  // does for a lookup.
  const commands = () =>
    host.requests
      .filter(({ url }) => url.includes(FAVOURITES))
      .map(({ body }) => new URLSearchParams(body))
      .map((call) => ['cmd', 'fund_list', 'op'].map((name) => call.get(name)))

  it('know what is followed; two quick taps on a switch are one request', async () => {
    follow(['B'])
    await showPicks([A, B])
    expect(switches()).toEqual(['加自选', '已自选'])
    const button = host.find('加自选')
    // Both taps start before either is awaited, so the second falls into the running request.
    await Promise.all([host.tap(button), host.tap(button)])
    await pass(1000)
    // One lookup covers both funds, and the two taps add a single insertion.
    expect(commands()).toEqual([
      ['ffav_check_is_exist_c', 'A_2___|B_2___', null],
      ['ffavi_insert_favor_c', 'A_2___', '1'],
    ])
    expect(switches()).toEqual(['已自选', '已自选'])
    expect(confOf(SWITCH).map(({ fu_cd, v1 }) => fu_cd + v1)).toEqual(['A1', 'B1'])
    // A tap on the switch must not count as a tap on the product around it.
    expect([opened(), reported('click', PICK)]).toEqual([[], []])
  })

  it('are switched although the phone has slept over the answer', async () => {
    follow([])
    await showPicks([A])
    host.serve(FAVOURITES, () => {
      // Moves the clock on by an hour while the answer is under way. A time limit judged by the
      // clock alone would take the answer for late and leave the switch as it was.
      vi.setSystemTime(Date.now() + 3_600_000)
      return { retcode: '0' }
    })
    await tap('加自选')
    expect(switches()).toEqual(['已自选'])
  })

  it('stay as they are when a switch is refused, and can be switched again', async () => {
    follow([], '7')
    await showPicks([{ ...A, union_id: 'U' }])
    await tap('加自选')
    await tap('加自选')
    expect(switches()).toEqual(['加自选'])
    // The lookup is cut off first. Two insertions prove that a refusal frees the switch again;
    // with a union_id, that id is sent instead of code and spid.
    expect(commands().slice(1)).toEqual(Array(2).fill(['ffavi_insert_favor_c', 'U', '1']))
  })

  it('ask to be followed as long as none is, and only where they can be', async () => {
    const prompt = '看好这只产品？加个自选吧'
    // The lookup fails here, which has to count as nobody being followed: the prompt appears, and
    // once for two products.
    host.serve(FAVOURITES, () => new Response('', { status: 500 }))
    await showPicks([A, B])
    expect(shown().filter((text) => text === prompt)).toHaveLength(1)
    await showPicks([A], { show_fav: 0 })
    // The one command dates from the first list, so a list without switches asks for nothing.
    expect([shown().includes(prompt), switches(), commands().length]).toEqual([false, [], 1])
  })

  // The clock stands at 10:30 on 25 December. The last sale ended a minute earlier and is closed;
  // without an end there is no date, and the next text is an ordinary fact.
  it.each([
    ['2026-12-26 09:30:00', '2026-12-30 15:00:00', ['即将开售', '12月26日 09:30 开售']],
    ['2026-12-20 09:30:00', '2026-12-30 15:00:00', ['认购中', '12月30日 15:00 截止']],
    ['2026-12-20 09:30:00', undefined, ['认购中', '灵活申赎']],
    ['2026-12-20 09:30:00', '2026-12-25 10:29:00', ['认购结束', '12月25日 10:29 截止']],
  ])('show a new fund that is sold from %s to %s', async (from, to, texts) => {
    // Set before the list is shown, as the state of the sale depends on it.
    vi.setSystemTime('2026-12-25T10:30:00+08:00')
    const sale = { subscribe_start_time: from, subscribe_end_time: to }
    await showPicks([{ ...A, is_newly_issued: '1', ...sale }])
    expect(shown().slice(1, 3)).toEqual(texts)
  })

  it('report what they show, and a single one opens what operators have named', async () => {
    // The label text below has curly quotes instead of plain ones and must still be read; HOT is
    // shown as 热门.
    const product = {
      ...{ ...A, duration: 90, url: '/own', comment: 'Well done', buy_unified_state: 7 },
      ...{ profit_rate_key: 'year1_rise_rate', max_retreat_info: { i_1year_max_retreat: 1.5 } },
      label_info: '[{“label_value_show”:“HOT”},{“label_value_show”:“Calm”}]',
    }
    const content = { show_reviews: 1, fund_jump_url: '/a?b=1' }
    await showPicks([product], content, {
      qvsColumnData: { tg_md: 'tf' },
      thirdData: { fund_icon: { A: { show_fund_icon: 1 } } },
    })
    expect(shown().slice(0, 4)).toEqual(['A', '暂停交易', '福利', '热门'])
    expect(shown()).toContain('Well done')
    // The labels are joined in v3 with the activity mark at the end, although that mark stands
    // before 热门 on screen. The drawdown 1.5 is reported with two decimals after its period.
    expect(confOf(PICK)).toEqual([
      {
        ...{ tg_id: 5, sub_type2: '71', tg_md: 'tf', type: 1, item: 1, fu_cd: 'A', spid: '2' },
        ...{ v1: '3.00', v2: 'A year', v3: '热门_Calm_福利', v4: '90', v5: '天', v6: '近1年1.50' },
        ...{ v7: '1', v8: '1' },
      },
    ])
    await tap('A')
    // With a second product in the list, the operators' link no longer applies and the product's
    // own url is opened.
    await showPicks([product, B], content)
    await tap('A')
    // Cuts off everything up to the host name. The operators' link already has a query, so dp_page
    // is joined with an ampersand.
    expect(opened().map((url) => url.replace(/^.*com/, ''))).toEqual(['/a?b=1&dp_page=1', '/own'])
  })

  it('call the range of a combination by its name', async () => {
    const range = { union_id: 'U', profit_rate_format: '3%~5%' }
    await showPicks([
      { ...A, ...range, business_scene: '6' },
      { ...B, ...range },
    ])
    // Picks the text right after each range, which is its caption.
    const captions = shown().flatMap((text, index, texts) =>
      text === '3%~5%' ? texts[index + 1] : [],
    )
    expect(captions).toEqual(['历史年化收益区间', 'A year'])
  })

  it('offer one fund on the watchlist page, which hears when it is followed', async () => {
    // The spy still passes the messages on, so the page behaves as usual while they are recorded.
    const emit = vi.spyOn(msgBus, 'emit')
    const told = () => emit.mock.calls.filter(([name]) => name.startsWith('chosen.'))
    const place = { pageId: 100000000216, opId: '1000000002160005' }
    follow(['A', 'B', 'C'])
    await showPicks([A, B, C], {}, place)
    // When all are followed already, the list keeps all three and sends no chosen message.
    expect([switches().length, told()]).toEqual([3, []])
    follow(['A'])
    await showPicks([A, B, C], {}, place)
    // A is followed, so B is the first to be offered.
    expect(shown()[0]).toBe('B')
    await tap('加自选')
    // The order matters to the comparison: the messages that reset come before the one that
    // fetches the list again.
    expect(told()).toEqual([
      ['chosen.showRecomm'],
      ['chosen.resetChosenData'],
      ['chosen.resetRecomm'],
      ['chosen.fetchDataList', false, 0, true],
    ])
  })
})
