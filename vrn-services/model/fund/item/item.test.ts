/*
 * Tests the formatted record of a fund, first through the helpers that make its parts and then as
 * a whole. Link rows are laid over a small base fund, so that a row names just what it changes.
 * Sales are judged against a moment that the test passes in, while the whole record takes its time
 * from a fake clock, which is turned back after each test.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import '@/host/test/ios'
import { WEALTH_SUBSIDIARIES } from '@/vrn-api/constants/settings'
import { toMoment } from '../../sale-time'
import { getMaxRetreatShow } from './drawdown'
import { formatFundItem } from './format'
import { getHoldingPieces, getSuggestedHoldingText } from './holding'
import { buildFundAssetUrl, buildFundChargeUrl, buildFundDetailUrl } from './links'
import { buildPrizeQueryParams, mergePrizeTags } from './prizes'
import { formatRateByKey, getRateKeyText } from './rate-keys'
import { getBuyState, getSaleStamp, getToufangSaleTimeState } from './sale'
import { buildMarkTags, getCommonTags, getFundAllTags, getPersonTags } from './tags'
import { buildToufangFundItem } from './toufang'

afterEach(() => vi.useRealTimers())

const site = (name: string) => `//www.${name}.example.com`
const named = 'fund_code=F&partner_id=7&spid=7'
/**
 * Purchase links name the partner before the fund, details links the fund first. Addresses are
 * compared as texts, so the order counts.
 */
const sold = 'partner_id=7&fund_code=F&spid=7'

describe('links', () => {
  const fund = { fund_code: 'F', spid: '7' }
  const DETAILS = '/mb/v4/funddetailv5'
  const subsidiary = WEALTH_SUBSIDIARIES.partnerIds[0]

  // A `fofId` leads to the combination's page even with `is_plus` 1. A `partner_id` of 1900000201
  // moves the link to another site, but the query still names partner 7, as `spid` goes first.
  it.each([
    [{ union_id: '0' }, `${DETAILS}/F_7.shtml?${named}`],
    [{ product_code: 'P', issue: 2 }, `${DETAILS}/F_7_P.shtml?${named}&product_code=P&issue=2`],
    [{ fofId: 'C', is_plus: 1 }, `${DETAILS}/Sorvane/C.shtml?union_id=C&${named}`],
    [{ sp_purpose: 4 }, `${site('bravik')}${DETAILS}/F_7.shtml?${named}`],
    [{ sp_purpose: '4', spid: '' }, `${site('bravik')}${DETAILS}/Sorvane/F.shtml?fund_code=F`],
    [{ partner_id: '1900000201' }, `${site('zuzararer')}${DETAILS}/F_7.shtml?${named}`],
    [{ is_plus: 1 }, `${site('kelmorawm')}/h5/v6/pages/halvek/index/index?${named}`],
    [
      { is_plus: 1, spid: subsidiary },
      `${site('kelmorawm')}/h5/v6/pages/vezivir/detail/index?${named.replace(/7/g, subsidiary)}`,
    ],
  ])('lead from %j to the details', (fields, url) => {
    expect(buildFundDetailUrl({ ...fund, ...fields })).toBe(url)
  })

  it.each([
    [{}, `/charge.shtml?${sold}`],
    [{ buy_unified_state: 5, issue: 2 }, `/muji_charge.shtml?${sold}&issue=2`],
    [{ buy_unified_state: '3' }, `/reserve_charge.shtml?${sold}`],
    [{ union_id: 'C' }, `/charge_union_funds.shtml?union_id=C&${sold}`],
  ])('lead from %j to the purchase', (fields, url) => {
    expect(buildFundChargeUrl({ ...fund, ...fields })).toBe(`/mb/v4/charge${url}`)
  })

  it('carry what their list asks for, and know who sells a holding', () => {
    const options = { stat_data: 's', ADTAG: 'd', from_dtl: 1, chargeADTAG: 'c', amount: 5 }
    expect(buildFundDetailUrl(fund, options)).toContain(`?stat_data=s&ADTAG=d&from_dtl=1&${named}`)
    // The purchase link gets `chargeADTAG` under the name `ADTAG`, so 'c' and not 'd' stands here.
    expect(buildFundChargeUrl(fund, options)).toMatch(/&spid=7&stat_data=s&ADTAG=c&amount=5$/)
    expect(buildFundChargeUrl()).toBe('')
    expect(buildFundAssetUrl(fund).assetUrl).toContain('/mb/v4/fundassetv5/F_7.shtml')
    expect(buildFundAssetUrl({ ...fund, spid: '1900000301' })).toEqual({
      assetUrl: '',
      assetDomainUrl: expect.stringContaining(`${site('ehowbuy')}/mb/v4/fundassetv5/`),
    })
  })
})

describe('a sale', () => {
  /** A Friday, on which the exchanges are open. */
  const NOW = '20251205103000'
  // These bits make the sale times count: the same past `buy_end_time` is stamped 募集结束 with them
  // and not at all without.
  const raised = { handle_bits: 3 }

  // For `ui_type` 20 the hour matters. State 4 promises 09:00 today at 08:59, is sold out at 09:00
  // sharp, and points to the next trading day at 10:30. On the Saturday, even state 1 waits for a
  // trading day.
  it.each([
    [{}, ''],
    [{ gray_state: 2, buy_state: 7 }, '内测中 gray'],
    [{ buy_state: 4, ui_type: 32 }, '已售罄 gray'],
    [{ buy_state: '0', ui_type: '48' }, '封闭中 gray'],
    [{ buy_state: '8', ui_type: 31 }, '即将开售'],
    [{ buy_state: '7' }, '暂停交易 gray'],
    [{ ...raised, buy_start_time: '2025-12-05 10:30:01' }, '即将开售'],
    [{ ...raised, buy_end_time: '2025-12-05 10:29:59' }, '募集结束 gray'],
    [{ buy_end_time: '2025-12-05 10:29:59' }, ''],
    [{ ui_type: 20, buy_state: '4' }, '下个交易日\n09:00开售 f-xsmall'],
    [{ ui_type: 20, buy_state: '4', product_code: '10005' }, '不定期开售'],
    [{ ui_type: 20, buy_state: '1' }, ''],
    [{ ui_type: 20, buy_state: '4' }, '今天09:00开售 f-xsmall', '20251205085900'],
    [{ ui_type: 20, buy_state: '4' }, '已售罄 gray', '20251205090000'],
    [{ ui_type: 20, buy_state: '1' }, '交易日开售', '20251206103000'],
  ])('with %j is stamped %j', (item, expected, now = NOW) => {
    const stamp = getSaleStamp(item, now)
    expect(`${stamp.text} ${stamp.class}`.replace(/ +/g, ' ').trim()).toBe(expected)
  })

  it.each([
    [{ buy_end_time: '2025-12-05 10:29:59' }, '6'],
    [{ buy_start_time: '2025-12-05 10:30:01' }, '0'],
    [{ buy_state: 2 }, '2'],
    [{}, ''],
  ])('that is raised with %j has the state %j', (item, state) => {
    expect(getBuyState({ ...raised, ...item }, NOW)).toBe(state)
  })

  // An end exactly three days off is still `endLess3`; one second more makes it `endMore3`, as
  // does no end. In the fourth row the end is reached before the start, and the end decides.
  it.each([
    ['09:00:00', '2025-12-08 10:00:00', 'endLess3'],
    ['09:00:00', '2025-12-08 10:00:01', 'endMore3'],
    ['10:00:01', '2025-12-08 10:00:00', 'unSaleTime'],
    ['11:00:00', '2025-12-05 10:00:00', 'endSaleTime'],
    ['09:00:00', undefined, 'endMore3'],
  ])('from %s to %s is %s at ten', (start, end, state) => {
    const moments = ['2025-12-05 10:00:00', `2025-12-05 ${start}`, end].map(toMoment)
    expect(getToufangSaleTimeState(moments[0]!, moments[1], moments[2])).toBe(state)
  })
})

describe('tags', () => {
  const labels = (...texts: string[]) =>
    JSON.stringify(texts.map((label_value_show) => ({ label_value_show })))
  const textsOf = (item: Parameters<typeof buildMarkTags>[0]) => {
    const { tags, listTags } = buildMarkTags(item)
    return [tags, listTags].map((list) => list.map(({ text }) => text).join())
  }

  it('name what a product is marked with', () => {
    // `1 << 20` sets a single flag, which gives 新用户优先买. 'hot ' has a blank to be trimmed, 净值型 is
    // named twice but must come out once, and the empty label must go.
    const item = { buy_exflag: 1 << 20, is_plus: 1, fofId: 'C', mark_tags: 'hot |净值型|新品首发' }
    expect(buildMarkTags({ ...item, label_info: labels('净值型', '<i>Calm</i>', '') })).toEqual({
      tags: [
        { text: '新用户优先买', theme: '' },
        { text: 'Halvek', theme: '' },
        { text: '组合', theme: '' },
        { text: '热门', theme: 'orange' },
        { text: 'NEW', theme: 'red' },
        { text: '净值型', theme: '' },
        { text: 'Calm', theme: 'orange' },
      ],
      netTag: [{ text: '净值型', theme: '' }],
      listTags: expect.any(Array),
      isVipProdcut: false,
    })
  })

  // Parts are divided by "|", their fields by ",". From 1 to 3 gives V3 down to V1, and from 3
  // with no upper end gives V4 and V3. In the last row each part differs in one field from a part
  // that counts above, and none gives a tag.
  it.each([
    ['1,1,3,2,10', 'V3,V2,V1', true],
    ['1,3,,2,1|2,,,2,10|3,,,2,1', 'V4,V3,工资理财专享,特邀用户专享', true],
    ['1,1,3,3,10|1,1,3,1,10|2,,,2,01|0,,,2,10', '', false],
  ])('say whom "%s" keeps a product for', (comm_attr, texts, isVipProdcut) => {
    expect(textsOf({ comm_attr })[0]).toBe(texts)
    expect(buildMarkTags({ comm_attr }).isVipProdcut).toBe(isVipProdcut)
    // `is_app_only` pushes out the tags that `comm_attr` would give.
    expect(textsOf({ comm_attr, is_app_only: '1' })[0]).toBe('APP专享')
  })

  // Tags of 4, 5 and 5 characters fit and a fourth is left out, while 4, 5 and 6 leave room for
  // two. A long name or `show_act_icon` takes room away, so that of two tags one remains.
  it.each([
    [{}, ['aaaa', 'bbbbb', 'ccccc', 'd'], 3],
    [{}, ['aaaa', 'bbbbb', 'cccccc'], 2],
    [{ fund_brief_name: '0123456789' }, ['aaaaaa', 'bbbbbb'], 1],
    [{ show_act_icon: true }, ['aaaaaa', 'bbbbb'], 1],
    [{ show_act_icon: true, union_id: 'C' }, ['a'], 1],
  ])('with %j keep to a line of %j', (item, texts, count) => {
    expect(textsOf({ ...item, label_info: labels(...texts) })[1].split(',')).toHaveLength(count)
  })

  it('say what somebody has done with it, and what else there is to say', () => {
    const tags = getPersonTags({ fund_position_status: '11', assetDomainUrl: '//a' })
    expect(tags.map(({ tag, link }) => tag + (link ?? ''))).toEqual([
      '持有中//a',
      '定投中//a',
      '已自选',
    ])
    expect(
      [{ ui_type: 14, day1_profit_rate: '12345' }, { comm_tags: 'a|b' }, {}].map(getCommonTags),
    ).toEqual([['万份收益1.2345元', ''], ['a', 'b'], ['']])
    const bond = { ui_type: '14', ui_type_name: 'x', sp_risk_type: 4 }
    // Type 14 has a short name that goes before the item's `ui_type_name`. A risk level without a
    // name adds no tag.
    expect([bond, { sp_risk_type: 9 }].map(getFundAllTags)).toEqual([['债基', '中低风险'], []])
  })
})

it('words periods, rates and drawdowns', () => {
  const periods = [
    { ui_type: '13', duration: 0 },
    { ui_type: 13, duration: 7 },
    { ui_type: 18, duration: 730, unit_linked_percent: 0.8 },
    { ui_type: 17 },
    { Fdetail_duration_text: '3年' },
  ]
  expect(periods.map((item) => getHoldingPieces(item).join(' '))).toEqual([
    '转出最快秒到账',
    '7 天',
    '2 年 (80%可贷款取出）',
    '建议长期持有',
    '3年',
  ])
  // 90 and 730 are known day counts and become 3 and 24 months; 60 is not, so it is taken as
  // months already. A word stays as it is, without the opening words.
  expect(['90', 730, 60, 'long', '', undefined, 0, '0'].map(getSuggestedHoldingText)).toEqual([
    '建议持有3个月+',
    '建议持有24个月+',
    '建议持有60个月+',
    ...['long', '', '', '', ''],
  ])
  // Without a key the figure is millionths with four decimals, under `profit_rate` with two, and
  // under `year1` it is hundredths. '--' stays, and -99999 stands for no rate.
  expect([
    formatRateByKey('2123400'),
    formatRateByKey(2123400, 'profit_rate'),
    formatRateByKey('212', 'year1'),
    formatRateByKey('--', 'year1'),
    formatRateByKey(-99999),
    formatRateByKey('soon', 'year1'),
  ]).toEqual(['2.1234', '2.12', '2.12', '--', '--', '0.00'])
  // The item's own key goes before the one of the options even when it has no wording, as 'x'
  // shows. `is_set_up_rate` overrules the key in the first.
  const keyed = [{ rate_key: 'month3_profit_rate', is_set_up_rate: 1 }, { rate_key: 'x' }, {}]
  expect(keyed.map((item) => getRateKeyText(item, { rate_key: 'day7_profit_rate' }))).toEqual([
    '成立以来涨跌幅',
    '',
    '近7日年化',
  ])
  const max_retreat_info = { i_1year_max_retreat: 12.3, i_setup_max_retreat: 0 }
  const falls = ['year1_rise_rate', undefined].map((profit_rate_key) =>
    Object.values(getMaxRetreatShow({ profit_rate_key, max_retreat_info })).join(),
  )
  expect(falls).toEqual(['12.30,近1年', ',成立以来'])
})

describe('prizes', () => {
  const prize = {
    ...{ prize_busi_type: 3, goods_sub_type: '5', discount_type: 1, discount_rate: 1 },
    prize_spid_detail_item: [{ asset_key: 'A' }],
  }
  const [A, B] = ['A', 'B'].map((productId) => ({ productId }))

  // Owned prizes go before offered ones: a rate of 0 gives 基金福利卡 although the offer has 1折. An
  // owned prize with `discount_type` 2 does not count, so there the offer is used.
  // `discount_rate_str` overrules `discount_rate`.
  it.each([
    [[prize, { ...prize, discount_rate: 2 }], [], '申购费2折'],
    [[{ ...prize, discount_rate: 0 }], [prize], '基金福利卡'],
    [[{ ...prize, is_expired: 1 }], [], undefined],
    [[{ ...prize, discount_type: 2 }], [prize], '申购费1折'],
    [[], [{ ...prize, discount_rate_str: '0' }], '基金福利卡'],
    [[{ ...prize, goods_sub_type: 4 }], [], undefined],
  ])('%j, or else %j, are a tag of their product', (owned, offered, tag) => {
    // B has no prize and the second A has `showActIcon`, so both stay without a tag.
    const items = mergePrizeTags(owned, [A, B, { ...A, showActIcon: true }], offered)
    expect(items.map((item) => item.prizeDiscountTagTxt)).toEqual([tag, undefined, undefined])
  })

  it('are asked for only where a tag can stand', () => {
    const query = { spid: '7', fundcode: 'F', product_code: '' }
    expect(buildPrizeQueryParams('7', 'F')).toEqual(query)
    expect([buildPrizeQueryParams('7', 'F', '', true), buildPrizeQueryParams('7')]).toEqual([
      {},
      {},
    ])
  })
})

describe('the whole record', () => {
  it('has all that a card may show, and leaves what it was made of', async () => {
    // Past the `buy_end_time` of 1 December, which is why the state below is '6'.
    vi.useFakeTimers({ now: new Date('2025-12-05T10:30:00+08:00') })
    // Frozen, so that writing to the input would throw. `ui_data` brings another `fund_code`,
    // which must lose to F, and `extra`, which must be added.
    const fund = Object.freeze({
      ...{ fund_code: 'F', spid: '7', ui_type: 14, profit_rate: '2345600', duration: 3 },
      ...{ duration_type: 2, handle_bits: 1, buy_end_time: '2025-12-01 00:00:00', sp_risk_type: 4 },
      ...{ ui_data: encodeURIComponent('{"fund_code":"X","extra":1}'), unified_duration: 90 },
      ...{
        year1_max_retreat: '1230000',
        rate_key: 'year1_rise_rate',
        y5_1y_profit_probability: '93.7',
      },
    })
    const options = { balance_plus_fund_code: 'F', balance_plus_spid: '7' }
    const item = await formatFundItem(fund, options)
    // 3 times 30 days are 90. Under `year1_rise_rate` 2345600 is hundredths, hence 23456.00, while
    // the drawdown is in millionths and gives 1.23. A `unified_duration` of 90 fits the second
    // limit, hence '1001'.
    expect(item).toMatchObject({
      ...{ fund_code: 'F', extra: 1, days: 90, is_plus: 1, is_muji: 1, buy_state: '6' },
      ...{ isCanBuy: false, rate: '23456.00', rateClass: 'f-red', rateShowText: '近1年涨跌幅' },
      ...{ bigTag: '3个月', stampText: '已售罄', remind_related_id: '1001', duration_text: 3 },
      ...{ show_max_retreat_show: '1.23', show_max_retreat_text_show: '近1年' },
      ...{ y5_1y_profit_probability_show: '93', y3_1y_profit_probability_show: '' },
    })
    // '%7B%' cannot be decoded and must not stop the rest. `hlk_union` 1 and the missing spid are
    // each enough to make `is_plus` 0.
    const plain = await formatFundItem(
      { fund_code: 'F', ui_data: '%7B%' },
      { ...options, hlk_union: 1 },
    )
    expect(plain).toMatchObject({
      is_plus: 0,
      stampText: '',
      personFundTags: [],
      bigTag: '灵活申赎',
    })
    // JSON leaves out undefined fields and turns NaN into null, so a match means that the word has
    // got into a text, such as an address.
    expect(JSON.stringify(plain)).not.toMatch(/undefined|NaN/)
  })

  it('keeps what a service has formatted', async () => {
    const done = { can_buy: true, fund_brief_name: 'Name', max_retreat_val: '1', duration: 2 }
    // `unified_duration` 2 is a unit here, so a `duration` of 2 makes 2 times 30, '60'.
    const more = { unified_duration: 2, max_retreat_desc: '近3年最大回撤', profit_rate: '3.5' }
    expect(await formatFundItem({ ...done, ...more }, {}, true)).toMatchObject({
      ...{ isCanBuy: true, partner_nickname: 'Name', rate: '3.5', remind_related_id: '60' },
      ...{ show_max_retreat_show: '1', show_max_retreat_text_show: '近3年' },
    })
  })

  it('is made of an older placement, too', () => {
    // The drawdown comes in percent and turns into millionths, 1.23 into 1230000, and 'none' into
    // the empty text. A limit of 1000 fen is 10元.
    const toufang_fund_info = {
      ...{ fund_code: 'F', spid: '7', profit_rate: 2345600, rate_key: 'profit_rate', iCanBuy: 1 },
      ...{ title: 'Name', fof_id: 'C', profit_range: '3%~5%' },
      base_info_item: { duration: 90, duration_type: 1, ui_type: '14', iRiskLevel: 4 },
      recom_comm_instruction: { recommend_words: 'a|b' },
      stDrawdownInfo: { s1YMaxDrawdown: '1.23', sSinceEstabMaxDrawdown: 'none' },
      stBuyLimitInfo: { iBuyLimit: 1000 },
    }
    const jump_info = { url: '/a' }
    expect(buildToufangFundItem({ toufang_fund_info, jump_info })).toMatchObject({
      ...{ fmtRate: '2.35', isActFundData: true, rate_color: 'f-red', rate_sign: '+', link: '/a' },
      ...{ union_id: 'C', buy_state: '1', durationText: '天', turnBuyLowerLimit: '10元起购' },
      ...{ year1_max_retreat: 1230000, setup_max_retreat: '', recommendTags: ['a', 'b'] },
      ...{ partner_nickname: 'Name', cover_rate_text: '3%~5%', sp_risk_type: 4 },
    })
    // The `tf_` fields replace the plain rate: -123 is hundredths under this key and gives -1.23.
    const own = { tf_rate_key: 'year1_rise_rate', tf_profit_rate: -123 }
    expect(
      buildToufangFundItem({ toufang_fund_info: { ...toufang_fund_info, ...own } }),
    ).toMatchObject({
      ...{ fmtRate: '-1.23', isActFundData: false, rate_color: 'f-green', rate_sign: '-' },
      rate_text: '近1年涨跌幅',
    })
    expect(buildToufangFundItem({})).toMatchObject({ recommendTags: [], durationText: '' })
  })
})
