/*
 * Runs the recommended fund and the product for new users, under two component ids each, in a feed
 * on the iOS test host. `record` builds the data of a card, `show` mounts it, and `changeFeed`
 * later hands the same feed another record. Answers are set by path with `serve` and stay until
 * the next `serve` for that path, so a case can let a query fail first and succeed at a pull-down.
 * What both cards have in common is checked first for all four ids, then what is particular to
 * each.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { changeFeed, ON_SCREEN, opened, pass, reported } from '@/tools/checks/fixtures/feed'
import { sent, showFeed, shown, viewOf } from '@/tools/checks/fixtures/feed'
import { BADGE, TEXT } from '@/ui/theme/palette'
import { msgBus } from '@/vrn-api/common/msg-bus'
import CNewuserRecommandProduct from '../new-user/c-newuser-recommand-product.vue'
import CFofFundCardColumn from '../recommended/c-fof-fund-card-column.vue'

const CARDS = {
  'c-fof-fund-card-column': CFofFundCardColumn,
  'c-newuser-recommand-product': CNewuserRecommandProduct,
}
const FUND_CARD = 'c-fof-fund-card-column.card'
const NEW_USER_CARD = 'c-newuser-recommand-product.card'
const COMMENT_LINE = 'c-newuser-recommand-product.comment'

const CASH = '/fcgi/vrn_qry_slm_balance.fcgi'
const MORVIT_ASSET = '/fcgi/vrn_qry_hlk_asset.fcgi'
const UNION_RATE = '/fbp/fund/v1/fund.fuitem_query_vo.FuitemQueryVo.QueryUnionElemRateInfo'
const COMMUNITY = '/fbp/cont/v1/rivo.com.kelmora.quarn.fucont.feeds.ao.facade.FucontFeedsAoService.'

const FUND = {
  fund_code: '1',
  spid: '2',
  fund_brief_name: 'Bond',
  risk_level: 4,
  profit_rate: 3,
  profit_rate_format: '3.00%',
  profit_rate_key_text: 'A year',
}
const COMMENT = {
  user_name: 'Ann',
  user_avatar_src: 'https://a.example.com/ann.png',
  user_tag_text: 'Fan',
  user_comments: 'Good',
}
/**
 * The product may bring its drawdown as a yearly figure or with a description of its own. Given
 * both, the cards show the latter.
 */
const YEAR_FALL = { max_retreat_info: { i_1year_max_retreat: '0.7' } }
const OWN_FALL = { max_drawdown_Info: { max_drawdown_desc: 'Worst', max_drawdown_value: '1.5' } }

/**
 * `base` and `product` add to the defaults, while `more` is spread last and so can replace
 * `itemData` or `contentBaseData` as a whole. The product is JSON text, which lets a case hand
 * over a broken one.
 */
const record = (component_id: number, base?: object, product?: object, more?: object) => ({
  component_id,
  data: {
    dpId: 5,
    opId: '71',
    contentBaseData: { btnText: 'Buy', ...base },
    itemData: [{ product_id: 'i1', product_data: JSON.stringify({ ...FUND, ...product }) }],
    ...more,
  },
})

async function show(...parts: Parameters<typeof record>) {
  await showFeed([record(...parts)], {}, CARDS)
  await pass(0)
}

/**
 * The same `answer` is returned to each request. A promise given here holds the reply back until
 * it is resolved.
 */
const serve = (path: string, answer: unknown) => (host.server.services[path] = () => answer)
const noAnswer = () => new Response('', { status: 500 })
/**
 * Fixes every random draw of a test. A chance of 0.2 among five picks index 1, for example.
 */
const draw = (chance: number) => vi.spyOn(Math, 'random').mockReturnValue(chance)
const colourOf = (text: string) => host.find(text).props.style.color
const pages = () => opened().map((url) => url.replace(/^.*\/pages\//, ''))
const detailOf = (code: string) => `product/detail/index?fund_code=${code}&partner_id=2&spid=2`

/**
 * The pause lets the requests that the pull-down starts be answered before the test goes on.
 */
async function pullDown() {
  await host.appEvent('onPullDownRefresh')
  await pass(0)
}

// Without this a fixed chance or the spy on `msgBus` would carry over into the next test.
afterEach(() => vi.restoreAllMocks())

// The two cards switch the drawdown in opposite ways: the fund card shows it only when told to,
// the new-user card unless told not to. Each row therefore brings one base for either state.
describe.each([
  [223, FUND_CARD, { is_show_retreat: 1 }, {}],
  [370, FUND_CARD, { is_show_retreat: 1 }, {}],
  [164, NEW_USER_CARD, {}, { is_no_show_retreat: 1 }],
  [362, NEW_USER_CARD, {}, { is_no_show_retreat: 1 }],
])('component %i', (id, stat, withDrawdown, withoutDrawdown) => {
  const change = (...parts: [object?, object?, object?]) =>
    changeFeed({ componentsList: [record(id, ...parts)] })

  it('takes no record for a text', async () => {
    // An array with one text turns into that very text when joined to a string, so "3%" must be
    // absent as well as "object".
    await show(id, { recommandTip: 'Tip', btnText: { a: 1 } }, { profit_rate_format: ['3%'] })
    expect(shown()).toEqual(expect.arrayContaining(['Tip', 'Bond']))
    expect(shown().join()).not.toMatch(/object|3%|undefined|NaN/)
  })

  it('shows its fund, and a tap on the button is one report and one jump', async () => {
    const placed = { qvsColumnData: { tg_md: 'own', item_id1: 'x' }, reportInfo: '{"a":1}' }
    await show(id, { recommandTip: 'Tip', ...COMMENT }, { product_code: '' }, placed)
    const face = ['Tip', 'Bond', '中低风险', '+3.00%', 'A year', 'Buy']
    expect(shown()).toEqual([...face, 'Ann', 'Fan', 'Good'])

    await host.layout(viewOf(stat), ON_SCREEN)
    await pass(4000)
    await host.tap(host.find('Buy'))
    await pass(2000)
    const fields = { tg_id: 5, sub_type2: '71', fu_cd: '1', spid: '2', tg_md: 'own', item_id1: 'x' }
    // A tap that both the button and the card around it took up would be counted twice here.
    expect(host.reports.filter(([text]) => text.startsWith('click: sample'))).toHaveLength(1)
    expect(reported('click', stat)).toMatchObject([{ ...fields, report_info: { a: 1 } }])
    expect(reported('exposure', stat)).toMatchObject([fields])
    // The attribute is JSON text, so its keys have an order, and this holds them to it.
    expect(Object.keys(JSON.parse(viewOf(stat).props['data-stat_conf'])).join()).toMatch(
      /^tg_id,sub_type2,fu_cd,spid,pro_cd,tg_md,v1,v2,.*item_id1,report_info$/,
    )
    expect(pages()).toEqual([detailOf('1')])
  })

  it('follows a new record with its texts and its link, and writes into none', async () => {
    await show(id)
    // Each step gives the page that must open. The operator's `jump_link` comes before the
    // product's `url`, but with `use_config_jump_link` it is passed over: then the `url` counts,
    // and without one the fund's detail page.
    const steps: [object, object, string][] = [
      [{}, { fund_code: '9' }, detailOf('9')],
      [{ jump_link: '/pages/a' }, { url: '/pages/b' }, 'a'],
      [{ jump_link: '/pages/a', use_config_jump_link: 1 }, { url: '/pages/b' }, 'b'],
      [{ jump_link: '/pages/a', use_config_jump_link: 1 }, {}, detailOf('1')],
    ]
    for (const [base, product, page] of steps) {
      // The expected page doubles as the fund's name, so the tap below finds its target only if
      // the card has taken over the texts of this step.
      const next = record(id, base, { ...product, fund_brief_name: page })
      // The text from before is compared after the tap, since a card that wrote into its record
      // would change data it does not own.
      const before = JSON.stringify(next)
      await changeFeed({ componentsList: [next] })
      await host.tap(host.find(page))
      await pass(2000)
      expect([pages().pop(), JSON.stringify(next)]).toEqual([page, before])
    }
  })

  it('shows drawdown and alias by their switches', async () => {
    await show(id, withDrawdown, { ...YEAR_FALL, sku_name_alias: 'Alias' })
    expect(shown()).toEqual(expect.arrayContaining(['Bond', '近1年最大回撤0.70%']))
    // Until this entry is there the alias stays unused, as the first look has shown. The last
    // change keeps the entry but has no alias, and the card falls back to the fund's name.
    const extraData = [{ key: 'use_sku_name_alias', value: '1' }]
    await change(
      withDrawdown,
      { ...YEAR_FALL, ...OWN_FALL, sku_name_alias: 'Alias' },
      { extraData },
    )
    expect(shown()).toEqual(expect.arrayContaining(['Alias', 'Worst1.5%']))
    await change(withoutDrawdown, { ...YEAR_FALL, ...OWN_FALL }, { extraData })
    expect(host.text()).toMatch(/Bond[^]*A year\nBuy/)
  })

  it.each([null, 7])('stands with %j for the avatar and the text of a comment', async (odd) => {
    await show(id, { ...COMMENT, user_avatar_src: odd, user_comments: odd })
    expect(shown()).toContain('Buy')
    expect(host.text()).not.toMatch(/null|undefined/)
  })

  it('stands with whatever its record lacks', async () => {
    await show(id)
    // Turns on at once the parts that need further data, so that each has to cope with finding
    // none.
    const switches = { ...withDrawdown, showType: 1, isJifen: 1, showDesc: 1, isFestivals2024: 2 }
    const spoiled = {
      asset_key: 'k',
      label_info: 7,
      max_retreat_info: { i_1year_max_retreat: 'x' },
    }
    // In turn: no item and no base, an empty list with labels of the wrong type, JSON that breaks
    // off, and a product whose fields can't be read. The first row also takes the switches away,
    // because `more` replaces the base.
    for (const more of [
      { itemData: undefined, contentBaseData: undefined },
      { itemData: [], thirdData: { label_data: { 46324: 'x' }, score_act: {} } },
      { itemData: [{ product_data: '{"fund_' }] },
      { itemData: [{ product_data: JSON.stringify(spoiled) }] },
    ]) {
      await change(switches, {}, more)
      await pass(0)
      expect(shown()).toContain(stat === FUND_CARD ? '0%' : '--')
      // The report's fields are searched along with the texts, as a missing value could turn up
      // there unseen. No risk may be named either, since none of these products has a level.
      expect(host.text() + viewOf(stat).props['data-stat_conf']).not.toMatch(/undefined|NaN|风险/)
    }
  })
})

describe('the recommended fund', () => {
  // A range gets a sign at both ends and is black when it spans 0, as from -1 % to 2 %. The last
  // column takes the first colour of a pair, the one for the day.
  it.each([
    ['3.5%', 1, '+3.5%', TEXT.red],
    ['-1.2%', 1, '-1.2%', TEXT.green],
    ['1.2%~3.4%', 2, '+1.2%~+3.4%', TEXT.red],
    ['-1%~2%', 2, '-1%~+2%', TEXT.black],
    ['', 1, '0%', TEXT.black],
  ])('reads %j with unit %i as %j', async (profit_rate_format, rate_key_val_unit, text, [day]) => {
    await show(223, {}, { profit_rate_format, rate_key_val_unit })
    expect(colourOf(text)).toBe(day)
  })

  it.each([
    [3, '高风险', BADGE.pink],
    [2, '中风险', BADGE.orange],
    [1, '低风险', BADGE.blue],
  ])('colours the risk %i, %s', async (risk_level, text, { text: [day] }) => {
    await show(223, {}, { risk_level })
    // This colour reaches the host as a number with full opacity in front, so "#rrggbb" has to
    // become 0xffrrggbb before the two can be compared.
    expect(colourOf(text)).toBe(parseInt(`ff${day.slice(1)}`, 16))
  })

  // The text "null" is valid JSON and takes the whole card away, title included. JSON that breaks
  // off leaves the card standing with "0%".
  it('draws nothing for a product of null', async () => {
    await show(223, { title: 'Picks' }, {}, { itemData: [{ product_data: 'null' }] })
    expect(shown()).toEqual([])
  })

  // The fund is passed on as `spid` and `fund_code` joined by "_", here "2_1". A link that already
  // has a `current_fund` keeps its own.
  it.each([
    ['/pages/more', '', 'more?current_fund=2_1'],
    ['/pages/more?current_fund=x', 'More', 'more?current_fund=x'],
  ])('tells %s its fund', async (jump_more_url, more_btn_txt, page) => {
    await show(223, { title: 'Picks', jump_more_url, more_btn_txt })
    await host.tap(host.find(more_btn_txt || '查看更多'))
    await pass(1000)
    expect(pages()).toEqual([page])
    expect(reported('click', 'c-fof-fund-card-column.more_btn')).toMatchObject([
      { v1: '+3.00%', v2: 'A year', v3: 'Picks', item_id2: 'i1', item_index2: 1 },
    ])
  })

  it("takes the comment of its fund's labels when the operator's lacks a field", async () => {
    const of = (fundcode: string, labelValue: string) => ({ fundcode, labelValue })
    const label_data = {
      46324: [of('2_1', 'Old'), of('2_1', 'Bob'), of('2_9', 'Eve')],
      46323: [of('2_1', 'https://a.example.com/bob.png')],
      46322: [of('2_1', 'Steady'), of('2_9', 'Other')],
    }
    // One empty field is enough to set the operator's comment aside as a whole: name and text
    // below come from the labels, and the tag is the card's own.
    const base = { ...COMMENT, user_tag_text: '' }
    await show(223, base, {}, { thirdData: { label_data } })
    expect(shown().slice(-3)).toEqual(['Bob', '持有中', 'Steady'])
    // Fund 9 has a name and a text among the labels but no picture, and an incomplete comment is
    // not drawn.
    const other = record(223, base, { fund_code: '9' }, { thirdData: { label_data } })
    await changeFeed({ componentsList: [other] })
    expect(shown().pop()).toBe('Buy')
  })

  // The rate comes in millionths: 2345600 is 2.3456 %. It counts only together with a `retcode` of
  // 0, so the third row shows dashes though it has a figure.
  it.each([
    [{ retcode: '0', day7_max_rate: '2345600' }, '+2.3456%'],
    [{ retcode: '0' }, '--'],
    [{ retcode: '7', day7_max_rate: '2345600' }, '--'],
    [noAnswer(), '--'],
  ])('shows Morvit after %j with %j', async (answer, rate) => {
    serve(MORVIT_ASSET, answer)
    await show(370, { isOverPlus: true, btnText: '', ...COMMENT })
    expect(shown().join()).toBe(`Morvit,低风险,${rate},最高7日年化,立即买入,Ann,Fan,Good`)
    expect(JSON.stringify(host.requests)).toContain('show_all=1')
  })

  describe("Morvit's comment", () => {
    const BASE = { isOverPlus: true, show_user_comments: true }
    const user = (id: string, image = 'https://a.example.com/u.png') => ({ id, name: id, image })
    // A post is put together from three places: the list gives order and author, `subject_dict`
    // the text by subject, and the last map what the author holds. "Faceless" has no picture and
    // is passed over.
    const POSTS = {
      retcode: 0,
      rss_list: [user('Faceless', ''), user('Holder'), user('Saver')].map((user) => ({
        subject_id: `by${user.id}`,
        user,
      })),
      subject_dict: {
        byFaceless: { content: 'One' },
        byHolder: { content: 'Two' },
        bySaver: { content: 'Three' },
      },
      map_user_fund_dict: { Holder: { hoding_investment: 1 }, Saver: { fixed_investment: 1 } },
    }

    // The draw is among five places, but only two posts can be used. A chance of 0.2 gives index
    // 1, "Saver", and 0.4 gives index 2, where there is no post, so no comment is drawn. The last
    // row shows that the operator's own comment has to be there first.
    it.each([
      [0, COMMENT, ['Holder', '持有中', 'Two']],
      [0.2, COMMENT, ['Saver', 'Three']],
      [0.4, COMMENT, []],
      [0, {}, []],
    ])('is drawn with %d among five, in place of %j', async (chance, own, texts) => {
      draw(chance)
      serve(`${COMMUNITY}GetSubjectListByCommunity`, POSTS)
      await show(370, { ...BASE, ...own })
      // Skips the name, risk, rate, caption and button that stand before a comment.
      expect(shown().slice(5)).toEqual(texts)
      expect(sent('GetSubjectListByCommunity')).toMatchObject([
        { stock_id: 'vrn_m_1000011136', limit: 10, order: 'heat_score', need_user: false },
      ])
    })

    it('is asked for again at a pull-down while the community has not answered', async () => {
      draw(0)
      serve(`${COMMUNITY}GetSubjectListByCommunity`, { retcode: 7 })
      await show(370, { ...BASE, ...COMMENT })
      expect(shown().slice(5)).toEqual([])
      serve(`${COMMUNITY}GetSubjectListByCommunity`, POSTS)
      await pullDown()
      // The second pull-down must not ask again, as the posts are there by then: one request from
      // `show` and one from the first pull make two.
      await pullDown()
      expect(shown()).toContain('Two')
      expect(sent('GetSubjectListByCommunity')).toHaveLength(2)
    })

    it('stays while only the rate is asked for again', async () => {
      draw(0)
      serve(MORVIT_ASSET, { retcode: '7' })
      serve(`${COMMUNITY}GetSubjectListByCommunity`, POSTS)
      await show(370, { ...BASE, ...COMMENT })
      // A new draw with this chance would leave the card without a comment, so "Two" proves that
      // the first choice was kept.
      draw(0.4)
      serve(MORVIT_ASSET, { retcode: '0', day7_max_rate: '2345600' })
      await pullDown()
      expect(shown()).toEqual(expect.arrayContaining(['+2.3456%', 'Two']))
    })

    it('comes from the comments file when the page asks for it, and that is there', async () => {
      const FILE = '/resources/vtools/current_fund_comments_cfg_utf8.json'
      draw(0)
      host.choose({ startParams: { show_comments: '2' } })
      serve(`${COMMUNITY}GetSubjectListByCommunity`, POSTS)
      serve(FILE, noAnswer())
      await show(370, { ...BASE, ...COMMENT })
      expect(shown()).toContain('Two')

      // The start parameter `show_comments` is "2", so the entry of that `comments_type` is taken
      // though another stands before it.
      const current_fund_comments_cfg = [
        { comments_type: '1', userName: 'First', content: 'No' },
        { comments_type: '2', userName: 'Second', content: 'Yes' },
      ]
      serve(FILE, { current_fund_comments_cfg })
      await changeFeed({ componentsList: [record(370, { ...BASE, ...COMMENT })] })
      await pass(0)
      expect(shown().slice(5)).toEqual(['Second', 'Yes'])
    })
  })
})

describe('the product for new users', () => {
  const TIP = '为Varnelo新用户优选的稳健产品'
  // Money is in hundredths and the rate in millionths, so this is 500.00 at 1.5 %. The balance
  // just reaches the `slmLimitMoney` below, while 49999 falls short of it and gives no line.
  const BALANCE = { retcode: '0', slm_balance: '50000', slm_day7_profit_rate: '1500000' }
  const BOTH = { slmInfo: '$slmbalance$ earn $rateupper$ more', slmLimitMoney: 50000 }
  // The cash line stands between the tip, which comes first, and the fund's name. Without one the
  // result is empty.
  const line = () => shown().slice(1, shown().indexOf('Bond')).join()
  const statOf = () => JSON.parse(viewOf(NEW_USER_CARD).props['data-stat_conf'])

  // The lead is cut, not rounded: 2.5 over 1.5 is 66.67 % more and shows as 66%. A product below
  // the cash rate gets no line, and a cash rate of 0 can't be divided by, so dashes take the
  // lead's place. With a balance of 0 the product's own `comment` is used. A line without
  // placeholders needs no answer at all.
  it.each<[object, object, object, string]>([
    [BOTH, {}, {}, '500.00 earn 100% more'],
    [BOTH, { profit_rate: 1.8 }, {}, '500.00 earn 20% more'],
    [BOTH, { profit_rate: 2.5 }, {}, '500.00 earn 66% more'],
    [BOTH, { profit_rate: 1.2 }, {}, ''],
    [BOTH, {}, { slm_day7_profit_rate: '0' }, '500.00 earn -- more'],
    [BOTH, {}, { slm_balance: '49999' }, ''],
    [BOTH, {}, { retcode: '7' }, ''],
    [{ slmInfo: BOTH.slmInfo }, {}, {}, ''],
    [BOTH, { comment: 'Up $rateupper$' }, { slm_balance: '0' }, 'Up 100%'],
    [BOTH, { comment: 'Up $rateupper$', profit_rate: '' }, {}, ''],
    [{ slmInfo: 'Plain' }, {}, { retcode: '7' }, 'Plain'],
  ])('makes its cash line of %j, %j and %j', async (base, product, answer, text) => {
    serve(CASH, { ...BALANCE, ...answer })
    await show(164, { showType: 1, ...base }, product)
    expect(line()).toBe(text)
    expect(statOf()).toMatchObject({ v1: '2', v2: text ? '1' : '0' })
    expect(shown().pop()).toBe('Buy')
  })

  it('gets tip, tags and drawdown with the balance, and without one stays as it began', async () => {
    const labels = ['A', 'B', 'C'].map((label_value_show) => ({ label_value_show }))
    const product = { ...YEAR_FALL, recommend: 'Own', label_info: JSON.stringify(labels) }
    const base = { showType: 1, ...BOTH }
    serve(CASH, noAnswer())
    await show(164, base, product)
    await pass(5000)
    const rate = ['+3.00%', 'A year']
    expect(shown()).toEqual([TIP, '-- earn -- more', 'Bond', '中低风险', ...rate, 'Buy'])
    // Empty for as long as no balance is known, unlike the "0" for a line that was decided
    // against.
    expect(statOf().v2).toBe('')

    serve(CASH, BALANCE)
    await changeFeed({ componentsList: [record(164, base, product)] })
    await pass(0)
    // The risk is repeated as the first of the tags, and of the three labels only two follow it.
    expect(shown()).toEqual([
      ...['Own', '500.00 earn 100% more', 'Bond', '中低风险', '中低风险', 'A', 'B'],
      ...[...rate, '近1年最大回撤0.70%', 'Buy'],
    ])
  })

  it.each([{ retcode: '7', retmsg: 'Busy' }, noAnswer()])('opens no box for %j', async (answer) => {
    const emit = vi.spyOn(msgBus, 'emit')
    serve(CASH, answer)
    await show(164, { showType: 1, ...BOTH })
    // Leaves time for a message that would come late. A failed balance must stay silent, even when
    // the answer brings a `retmsg`.
    await pass(5000)
    expect(emit.mock.calls.filter(([name]) => /modal|sheet|toast/i.test(String(name)))).toEqual([])
  })

  it.each([
    [CASH, { showType: 1, ...BOTH }, BALANCE, '500.00 earn 100% more'],
    [UNION_RATE, { showOverPlus: 1 }, { max_fund_rate_info: { i_7day_profit_rate: 2 } }, '2%'],
  ])('asks %s again after an error code, until it has named its figures', async (...given) => {
    const [path, base, answer, text] = given
    serve(path, { retcode: '7' })
    await show(164, base)
    expect(shown()).not.toContain(text)
    serve(path, answer)
    await pullDown()
    // Only the first of the two pull-downs may send a request. The second finds the figures
    // already named.
    await pullDown()
    expect(shown()).toContain(text)
    expect(host.requests.filter(({ url }) => url.includes(path))).toHaveLength(2)
  })

  it("shows no placeholder of the operator's line while the product's own is not due", async () => {
    await show(164, BOTH, { comment: 'Plain' })
    expect(line()).toBe('-- earn -- more')
  })

  it('drops an answer that was asked for the record before', async () => {
    let answer!: (balance: object) => void
    // Held open until the record has changed. The new record has no `showType`, so filling in the
    // late balance would show a line that belongs to the record before.
    serve(CASH, new Promise((resolve) => (answer = resolve)))
    await show(164, { showType: 1, ...BOTH })
    await changeFeed({ componentsList: [record(164, BOTH)] })
    answer(BALANCE)
    await pass(0)
    expect(line()).toBe('-- earn -- more')
  })

  // 12345 points at "1|2" are 6172.5 hundredths, shown as 61.72. Empty parts count as 1, and a 0
  // on either side gives 0.00, so a division by 0 never shows. Without the bar, the flag or a
  // balance the card falls back to `slmInfo`, and `v1` tells the two lines apart.
  it.each([
    [{}, '12,345 are 61.72', '3'],
    [{ exchange_rate: '|' }, '12,345 are 123.45', '3'],
    [{ exchange_rate: '0|1' }, '12,345 are 0.00', '3'],
    [{ exchange_rate: '1|0' }, '12,345 are 0.00', '3'],
    [{ exchange_rate: '2' }, 'Cash', '1'],
    [{ points_use_flag: 0 }, 'Cash', '1'],
    [{ balance: 0 }, 'Cash', '1'],
  ])('says what points with %j are worth', async (more, text, v1) => {
    // The points lie as JSON text under the product's `asset_key`, which is why both have to name
    // "k".
    const k = JSON.stringify({
      balance: 12345,
      points_use_flag: '1',
      exchange_rate: '1|2',
      ...more,
    })
    const base = { isJifen: '1', jifenText: '$balance$ are $deduct_money$', slmInfo: 'Cash' }
    await show(164, base, { asset_key: 'k' }, { thirdData: { vrn_points: { k } } })
    expect([line(), statOf().v1]).toEqual([text, v1])
  })

  // Beside a holding time the rate's text stays as it came. Its colour goes with the figure: 2
  // makes "-1%~5%" red, where the recommended fund would draw a range across 0 in black.
  it.each([
    [0, '0%', TEXT.green],
    [2, '+2%', TEXT.red],
    [2, '-1%~5%', TEXT.red],
  ])('keeps the text of %d, %j, beside the holding time', async (profit_rate, text, [day]) => {
    await show(164, {}, { profit_rate, profit_rate_format: text, recommended_holding_time: 6 })
    expect(colourOf(text)).toBe(day)
    expect(host.text()).toContain('6\n个月+\n建议持有时长')
  })

  it('recommends no holding time of 0 months', async () => {
    // The text "0" is truthy in JavaScript, so the card has to read it as a number to leave the
    // holding time out.
    await show(164, {}, { recommended_holding_time: '0' })
    expect(host.text()).not.toContain('个月+')
  })

  // An answer without a rate shows dashes, no answer shows no rate at all, and `v1` is empty only
  // in that case. The fund of the record takes no part: its drawdown is not shown and `fu_cd`
  // stays empty.
  it.each([
    [{ retcode: '0', max_fund_rate_info: { i_7day_profit_rate: '2.35' } }, ['2.35%'], '1'],
    [{ retcode: '0' }, ['--'], '1'],
    [noAnswer(), [], ''],
  ])('shows Morvit after %j', async (answer, rate, v1) => {
    serve(UNION_RATE, answer)
    await show(164, { showOverPlus: 1, showType: 1 }, YEAR_FALL)
    expect(shown()).toEqual([TIP, 'Morvit', '低风险', ...rate, '最高7日年化', 'Buy'])
    expect(statOf()).toMatchObject({ v1, v2: '', fu_cd: '' })
    expect(sent('QueryUnionElemRateInfo')[0]).toMatchObject({ union_id: 1 })
    // Only the operator can say where it leads.
    await host.tap(host.find('Buy'))
    await pass(1000)
    expect(pages()).toEqual([])
  })

  it('shows points, festival and description only by their switches', async () => {
    const k = JSON.stringify({ balance: 5, points_use_flag: 1, exchange_rate: '1|1' })
    const thirdData = { vrn_points: { k }, label_data: {}, score_act: { state: 2 } }
    const texts = { jifenText: 'Extra', festivals2024_tips_a: 'Extra', desc: 'Extra' }
    // All the data is there, so the switches alone keep it hidden. For the festival 1 is not
    // enough; the cases that show it pass 2.
    const switches = { isJifen: 0, isFestivals2024: 1, showDesc: 0 }
    await show(164, { ...texts, ...switches }, { asset_key: 'k' }, { thirdData })
    expect(shown()).toEqual([TIP, 'Bond', '中低风险', '+3.00%', 'A year', 'Buy'])
  })

  // Amounts are in hundredths. In state 1 the `score_amount` comes before the reward, so 123456
  // gives 1,234.56 and not 8.00. State 2 takes the first tip, the others the second, and without
  // an amount the usual button text returns.
  it.each([
    [{ state: 1, score_amount: 123456 }, '800', 'Get 1,234.56'],
    [{ state: 2 }, '800', 'Got 8.00'],
    [{ state: 0 }, '800', 'Get 8.00'],
    [{ state: 0 }, undefined, 'Buy'],
  ])('ends the festival of %j and a reward of %j with %j', async (score_act, labelValue, last) => {
    const tips = { festivals2024_tips_a: 'Got ${money}', festivals2024_tips_b: 'Get ${money}' }
    const thirdData = { score_act, label_data: { 48105: [{ labelValue }] } }
    await show(164, { isFestivals2024: 2, ...tips }, {}, { thirdData })
    expect(shown().pop()).toBe(last)
    expect(host.findAll(({ props }) => props.style.backgroundColor === 0xfffa6525)).toHaveLength(1)
  })

  // Splitting at an empty text would break the description into single letters, so the last row
  // must leave it whole.
  it.each([
    ['X', ['a', 'X', 'b']],
    ['Y', ['aXbXc']],
    ['', ['aXbXc']],
  ])('splits its description at %j', async (descRed, parts) => {
    await show(164, { showDesc: '1', desc: 'aXbXc', descRed })
    expect(shown().slice(6)).toEqual(parts)
  })

  it('quotes a comment of its pool without emoji; the line opens the topic', async () => {
    // Half of two ids is index 1, which makes "s2" the subject that is asked for.
    draw(0.5)
    const detail = { user: { name: 'Bob' }, content: 'So[微笑] far[强]' }
    serve(`${COMMUNITY}GetSubjectByID`, { retcode: 0, detail })
    await show(164, { ...COMMENT, comments_from: 1, comments_ids_pool: 's1|s2' })
    expect(sent('GetSubjectByID')).toMatchObject([{ subject_id: 's2' }])
    expect(shown().slice(6)).toEqual(['Bob', '：', 'So far'])

    await host.tap(host.find('Bob'))
    await pass(1000)
    expect(pages()).toEqual([expect.stringContaining('topic/index?topic_id=topic2023')])
    expect(reported('click', COMMENT_LINE)).toHaveLength(1)

    // Here `comments_from` is the text "1", and only the number 1 asks the pool. The count of
    // requests stays at one and no comment line is left.
    const asText = { ...COMMENT, comments_from: '1', comments_ids_pool: 's1' }
    await changeFeed({ componentsList: [record(164, asText)] })
    expect([shown().pop(), sent('GetSubjectByID').length]).toEqual(['Buy', 1])
  })

  it('reports the line as seen though its comment comes after the page has measured', async () => {
    const detail = { user: { name: 'Bob' }, content: 'Late' }
    // The comment arrives after 3000 ms, so its line does not exist when the page first measures.
    // The layout is therefore given only after that wait, and the exposure must still be reported
    // once.
    const late = new Promise((resolve) => setTimeout(() => resolve({ retcode: 0, detail }), 3000))
    serve(`${COMMUNITY}GetSubjectByID`, late)
    await show(164, { comments_from: 1, comments_ids_pool: 's1' })
    await pass(3000)
    await host.layout(viewOf(COMMENT_LINE), ON_SCREEN)
    await pass(5000)
    expect(reported('exposure', COMMENT_LINE)).toHaveLength(1)
  })
})
