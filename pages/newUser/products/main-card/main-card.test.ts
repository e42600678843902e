/*
 * Mounts the product card with one made-up product and checks its texts, reports, links and
 * requests. The show helper builds the placement and waits; answers and the clock are set before
 * it wherever the card needs them on its first display. Later steps then tap, pull down or let
 * time pass and read the same card again. Requests and reports are collected on the shared host.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { opened, pass, reported, showAlone, shown, viewOf } from '@/tools/checks/fixtures/feed'
import { msgBus } from '@/vrn-api/common/msg-bus'
import CommonProductCard from '../common-product-card.vue'

const CARD = 'fprom.big_fund_card.fund'
const SWITCH = 'fprom.big_fund_card.fav'
const CASH = '/fcgi/vrn_qry_slm_balance.fcgi'
const FAVOURITES = '/fcgi/vrn_comm_call.fcgi'

/**
 * Has a rate and a duration but no labels, drawdown or ui_type, so risk is the single fact on a
 * default card.
 */
const FUND = {
  fund_code: '1',
  spid: '2',
  fund_brief_name: 'Bond',
  risk_level: 4,
  profit_rate: 3,
  profit_rate_format: '3.00%',
  profit_rate_key: 'year1_rise_rate',
  profit_rate_key_text: 'A year',
  duration: 90,
}
/**
 * With the next two constants this gives the default texts in screen order; cases insert their own
 * between them.
 */
const HEAD = ['Title', 'Bond', '中低风险']
const RATE = ['+3.00%', 'A year']
const PERIOD = ['90', '天', '持有期限']

async function show(content: object, product: object = {}, more?: object) {
  // A product field of undefined disappears in the JSON, so it removes the default instead of
  // overriding it.
  const product_data = JSON.stringify({ ...FUND, ...product })
  // More comes last and may replace itemData, for instance with an unreadable item or none.
  const productCard = {
    dpId: 5,
    opId: '71',
    contentBaseData: { main_title: 'Title', bnt_text: 'Buy', ...content },
    itemData: [{ product_id: 'i1', product_data }],
    ...more,
  }
  await showAlone(CommonProductCard, { productCard })
  await pass(0)
}

const serve = (path: string, answer: object) => (host.server.services[path] = () => answer)
const confOf = (stat: string) => JSON.parse(viewOf(stat).props['data-stat_conf'])

// Spies are undone here; services set by a test are not.
afterEach(() => vi.restoreAllMocks())

// The lists are complete except for the button text, which is added in the comparison, so an
// unexpected extra text fails too.
it.each<[string, object, object, string[]]>([
  ['its titles', { sub_title: 'Sub' }, {}, ['Title', 'Sub', ...HEAD.slice(1), ...RATE, ...PERIOD]],
  ['a range', {}, { profit_rate_format: '3%~4%' }, [...HEAD, '3%~4%', 'A year', ...PERIOD]],
  [
    'a fall',
    { rate_key_text: 'Own' },
    { profit_rate: -3, profit_rate_format: '-3.00%' },
    [...HEAD, '-3.00%', 'Own', ...PERIOD],
  ],
  [
    'the recommended time',
    {},
    { recommended_holding_time: 90 },
    [...HEAD, ...RATE, '3', '个月+', '建议持有时长'],
  ],
  [
    'its drawdown',
    {},
    { max_retreat_info: { i_1year_max_retreat: 0.5 } },
    [...HEAD, ...RATE, ...PERIOD, '近1年最大回撤0.50%'],
  ],
  [
    'no drawdown that operators hide',
    { is_no_show_withdrawal: 1 },
    { max_retreat_info: { i_1year_max_retreat: 0.5 } },
    [...HEAD, ...RATE, ...PERIOD],
  ],
  [
    'labels without their markup',
    {},
    { label_info: '[{"label_value_show":"<i>Calm</i>"}]' },
    [...HEAD, 'Calm', ...RATE, ...PERIOD],
  ],
])('shows %s', async (_, content, product, texts) => {
  await show(content, product)
  expect(shown()).toEqual([...texts, 'Buy'])
})

it.each([{ buy_state: '4' }, { buy_unified_state: 6, buy_state: 1 }])(
  'says that a product with %j is sold out',
  async (product) => {
    // An empty title is left out, which makes the product's name the first text.
    await show({ main_title: '' }, product)
    expect([shown()[0], shown().pop()]).toEqual(['Bond', '已售罄'])
  },
)

it('marks a product of an activity, and leaves a label out for it', async () => {
  const labels = ['A', 'B', 'C'].map((label_value_show) => ({ label_value_show }))
  // The mark is looked up by product_id, here i1, and not by the fund's code.
  const thirdData = { fund_icon: { i1: { show_fund_icon: true } } }
  await show({}, { label_info: JSON.stringify(labels) }, { thirdData })
  expect(shown().slice(0, 6)).toEqual(['Title', 'Bond', '福利', '中低风险', 'A', 'B'])
})

it('reports a tap once, with what was shown, and opens the product', async () => {
  // The limit is in fen: 100 turns into 1元起购 in v3.
  const product = { buy_lower_limit: 100, ui_type_name: 'Kind', ui_type: 1, union_id: '' }
  await show({ jump_url: '/a', fund_jump_url: '/b?c=1' }, product, {
    qvsColumnData: { tg_md: 'tf', v2: 'own' },
    reportInfo: '{"a":1}',
  })
  await host.tap(host.find('Buy'))
  await pass(1000)
  expect(reported('click', CARD)).toMatchObject([{ tg_id: 5, fu_cd: '1', item_id2: 'i1' }])
  // A column from qvsColumnData replaces the card's own value, so v2 is "own" and not "A year".
  // With show_fav unset, v7 is 0.
  expect(confOf(CARD)).toEqual({
    ...{ tg_id: 5, sub_type2: '71', fu_cd: '1', spid: '2', pro_cd: '', un_id: '' },
    ...{ v1: '3.00%', v2: 'own', v3: 'Kind_中低风险_1元起购', v4: '90', v5: '天', v6: '', v7: '0' },
    ...{ item_id2: 'i1', item_index2: 1, tg_md: 'tf', report_info: { a: 1 } },
  })
  // The fund_jump_url comes before jump_url.
  expect(opened()).toEqual([expect.stringMatching(/\/b\?c=1&dp_page=1$/)])
})

it('opens the mini program that operators have named', async () => {
  await show({ trans_miniapp_id: 'wx1', trans_miniapp_path: '/p', webview_url: 'https://a.com/?b' })
  await host.tap(host.find('Buy'))
  await pass(1000)
  // The page address is encoded whole, so its question mark can't be taken for the path's own.
  const pagePath = '/p?webviewUrl=https%3A%2F%2Fa.com%2F%3Fb'
  expect(host.calls).toContainEqual(['yg.openMiniApp', { appId: 'wx1', pagePath }])
  // The mini program takes the place of a page; both must not open.
  expect(opened()).toEqual([])
})

it('shows what is left of a product that cannot be read, and nothing without one', async () => {
  // The cut-off JSON leaves no face, so neither name nor button is shown, yet the title still
  // leads to the operators' link.
  await show({ jump_url: '/a' }, {}, { itemData: [{ product_data: '{"' }] })
  expect(shown()).toEqual(['Title'])
  await host.tap(host.find('Title'))
  await pass(1000)
  expect(opened()).toEqual([expect.stringMatching(/\/a\?dp_page=1$/)])
  await show({}, {}, { itemData: [] })
  expect(shown()).toEqual([])
})

describe('what it asks for', () => {
  // The -1 stands for the person's balance, which must reach 100000 fen to be mentioned.
  const GREETING = { top_style: 3, ext8: '你有{{idle_amount_-1_idle_amount}}' }

  // When the balance can't be had, the titles stand in for the greeting.
  it.each([
    [{ retcode: '0', slm_balance: '200000' }, ['你有', '2,000.00元']],
    [new Response('', { status: 500 }), ['Title']],
  ])('greets by the balance %j', async (answer, texts) => {
    serve(CASH, answer)
    await show(GREETING)
    // One text more than expected is compared, so that nothing may slip in before the product's
    // name.
    expect(shown().slice(0, texts.length + 1)).toEqual([...texts, 'Bond'])
  })

  it('has its titles while the balance is long in coming', async () => {
    // A placeholder until the service is called; from then on it settles the pending request.
    let answer = (_: object) => {}
    host.server.services[CASH] = () => new Promise((resolve) => (answer = resolve))
    await show(GREETING)
    // The titles are held back at first, so they don't flash up before a greeting.
    expect(shown()).not.toContain('Title')
    // After three seconds the titles appear, and a late answer still replaces them with the
    // greeting.
    await pass(3000)
    expect(shown()).toContain('Title')
    answer({ retcode: '0', slm_balance: '200000' })
    await pass(0)
    expect(shown()).toContain('2,000.00元')
  })

  // State 0 alone counts as usable. The profit of 888 fen is shown as 8.88.
  it.each([
    ['0', ['Extra', '8.88', '元']],
    ['1', []],
  ])('shows a prize in the state %s as %j', async (status, texts) => {
    const prize_detail = JSON.stringify({ vPrizeDetail: { couponProfit: [{ iProfit: 888 }] } })
    host.serve('qry_prize_info_by_actid', () => ({
      ...{ retcode: '0', result: '0' },
      user_prize_info_list: [{ prize_detail, status }],
    }))
    const activity = { theme_class: '4', act_type: 2, actId_token: 'a-1-t', hb_btm_text: 'Extra' }
    await show(activity)
    // Starts after the title and ends with the name, so a prize that can't be used must leave no
    // text between them.
    expect(shown().slice(1, texts.length + 2)).toEqual([...texts, 'Bond'])
  })

  // A prize once given isn't asked for again on a pull-down. After a failure queryCardCoupon
  // answers undefined, and the next pull-down tries again.
  it.each([
    [{ retcode: '0', result: '0', dispach_prize_info: [{ prizeid_result: 5 }] }, 1],
    [new Response('', { status: 500 }), 2],
  ])('after %j and a pull-down has asked %d times to be given a prize', async (answer, times) => {
    // An empty list means that the person has nothing yet, which leads to the request to be given
    // a prize.
    host.serve('qry_prize_info_by_actid', () => ({
      ...{ retcode: '0', result: '0' },
      user_prize_info_list: [],
    }))
    host.serve('exec_dispatch', () => answer)
    await show({ theme_class: 4, act_type: 2, actId_token: 'a-1-t' })
    await host.appEvent('onPullDownRefresh')
    await pass(0)
    expect(host.requests.filter(({ url }) => url.includes('exec_dispatch'))).toHaveLength(times)
  })

  it('lets people follow the product, apart from its own taps', async () => {
    const emit = vi.spyOn(msgBus, 'emit')
    const favorFundList = [{ fundCode: '1', spid: '2' }]
    // The data comes as a JSON text here. The same answer also serves the changes, where its
    // retcode of 0 means success.
    serve(FAVOURITES, { retcode: '0', data: JSON.stringify({ favorFundList }) })
    await show({ show_fav: 1 })
    // The state reaches the report too: v1 is 1 while the product is followed.
    expect([shown().slice(-2), confOf(SWITCH).v1]).toEqual([['可在自选中查看', '已自选'], '1'])
    await host.tap(host.find('已自选'))
    await pass(0)
    expect(shown().slice(-2)).toEqual(['看好这只产品？加个自选吧', '加自选'])
    await host.tap(host.find('加自选'))
    await pass(0)
    expect(shown().pop()).toBe('已自选')
    // Picks the options of the toast messages out of everything sent over the bus.
    expect(
      emit.mock.calls.flatMap(([name, options]) => (name === 'view.showToast' ? options : [])),
    ).toMatchObject([
      { content: '已取消自选' },
      { content: '添加成功可在自选中查看', duration: 1400 },
    ])
    await pass(1000)
    // Two taps on the switch are reported as such, and none reaches the card behind it.
    expect([reported('click', SWITCH).length, reported('click', CARD), opened()]).toEqual([
      2,
      [],
      [],
    ])
  })
})

describe('a new fund', () => {
  // A new fund has no rate yet, so the card shows its sale instead.
  const SALE = {
    is_newly_issued: 1,
    profit_rate_format: '',
    subscribe_start_time: '2026-12-20 09:30:00',
  }
  const sell = (subscribe_end_time?: string, more?: object) => {
    // The clock must be set before the card is shown, since the state of the sale is worked out
    // from it.
    vi.setSystemTime('2026-12-25T10:30:00+08:00')
    return show({}, { ...SALE, subscribe_end_time, ...more })
  }

  // An end four days ahead is written as a date. A sale that is over also changes the button to
  // sold out, while one yet to begin keeps it.
  it.each([
    ['2026-12-29 10:30:00', {}, ['认购中', '12月29日 10:30 截止', 'Buy']],
    ['2026-12-24 10:30:00', {}, ['认购结束', '12月24日 10:30 截止', '已售罄']],
    [
      '2026-12-29 10:30:00',
      { subscribe_start_time: '2026-12-26 09:30:00' },
      ['即将开售', '12月26日 09:30 开售', 'Buy'],
    ],
    [undefined, {}, ['认购中', 'Buy']],
  ])('that is sold until %s with %j shows %j', async (end, more, texts) => {
    await sell(end, more)
    expect(shown().slice(-texts.length)).toEqual(texts)
  })

  it('counts down, and closes at the end', async () => {
    // The sale ends a minute after the set time, so the countdown replaces the date and starts at
    // 01 minute.
    await sell('2026-12-25 10:31:00')
    expect(shown().slice(-8)).toEqual([
      '认购中 距结束',
      '00',
      '天',
      '00',
      '小时',
      '01',
      '分',
      'Buy',
    ])
    // One second past the end. The card has to close by itself, without being shown again.
    await pass(61_000)
    expect(shown().slice(-1)).toEqual(['已售罄'])
  })
})
