/*
 * Checks in tables what a fund shows: its links, rates with their colours, holding period, least
 * amount, risk, kind and labels. Links also draw on the page parameters in session storage, which
 * are removed after each test so that one test's channel does not turn up in the next one's
 * addresses.
 */
import { afterEach, expect, it } from 'vitest'
import '@/host/test/ios'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { INIT_PARAMS_KEY } from '@/vrn-api/constants/storage-keys'
import { getFundTypeName } from './fund-types'
import { parseLabelInfo } from './labels'
import { getAccountDetailUrl, getFundUrl } from './links'
import { getItemRateColorClass, getRate, getRateTextColor, translateRateNumber } from './rates'
import { getBuyThresholdText, getHoldingPeriodText, getItemRiskText } from './texts'

afterEach(() => sessionStorageAlias.removeItem(INIT_PARAMS_KEY))

const DETAIL = '/h5/v6/pages/product/detail/index'
const STATIC = '/mb/v4/funddetailv5'

const address = (site: string, path: string) => `//www.${site}.example.com${path}`
const named = (spid: string) => `fund_code=F&partner_id=${spid}&spid=${spid}`

// Laid over fund F of partner 7. So `partner_id` 1900000501 alone changes the site to webank while
// the query still names 7, and a `fofId` of 5 beats a `union_id` of 6.
it.each([
  [{ union_id: '0' }, 'kelmorawm', `${DETAIL}?${named('7')}`],
  [{ sp_purpose: '4' }, 'bravik', `${DETAIL}?${named('7')}`],
  [{ spid: '1900000301' }, 'ehowbuy', `${DETAIL}?${named('1900000301')}`],
  [{ partner_id: '1900000501' }, 'webank', `${DETAIL}?${named('7')}`],
  [{ spid: '1900000604' }, 'picc', `${DETAIL}?${named('1900000604')}`],
  [{ spid: '1406330401' }, 'kelmorawm', `${STATIC}/F_1406330401.shtml?${named('1406330401')}`],
  [{ spid: '', partner_id: '1900000201' }, 'zuzararer', `${STATIC}/F.shtml?fund_code=F`],
  [
    { product_code: 'P', issue: '2' },
    'kelmorawm',
    `${STATIC}/F_7_P.shtml?${named('7')}&product_code=P&issue=2`,
  ],
  [
    { spid: null!, product_code: 'P' },
    'kelmorawm',
    `${STATIC}/F__P.shtml?fund_code=F&product_code=P`,
  ],
  [{ union_id: '1', fofId: '5' }, 'kelmorawm', '/h5/v6/pages/halvek/index/index'],
  [
    { fofId: '5', union_id: '6', product_code: 'P' },
    'bravik',
    `${STATIC}/sorvane/5.shtml?union_id=5&${named('7')}`,
  ],
])('links a fund with %j', (fields, site, path) => {
  expect(getFundUrl({ fund_code: 'F', spid: '7', ...fields })).toBe(address(site, path))
})

it("passes on the page's channel and account", () => {
  sessionStorageAlias.setItem(INIT_PARAMS_KEY, { stat_data: 'page', appacc_id: 3 })
  const fund = { fund_code: 'F', spid: '7' }
  // The caller's `stat_data` wins over the page's; `appacc_id`, which the caller leaves out, is
  // taken from the page.
  expect(getFundUrl(fund, { stat_data: 'own', from_dtl: 1 })).toBe(
    address('kelmorawm', `${DETAIL}?stat_data=own&from_dtl=1&appacc_id=3&${named('7')}`),
  )
  expect(getAccountDetailUrl({ ...fund, sp_purpose: 4, accountType: 2, product_code: 'P' })).toBe(
    address(
      'bravik',
      `/h5/v6/pages/product/account-product/detail/index?stat_data=page&appacc_id=3&${named('7')}&account_type=2`,
    ),
  )
})

// Key and type set the scale. 2345600 is millionths and gives 2.3456, or 2.35 under `profit_rate`;
// -235 under `year1` is hundredths and gives -2.35; 23456 for `fund_type` 4 is ten-thousandths and
// gives 2.35.
it.each([
  [{ ui_type: '14', day7_profit_rate: '2345600' }, '2.3456'],
  [{ ui_type: '14', rate_key: 'profit_rate', profit_rate: '2345600' }, '2.35'],
  [{ rate_key: 'year1', profit_rate: '-235' }, '-2.35'],
  [{ isActFundData: true, ui_type: '14', day7_profit_rate: '2345600' }, '2.35'],
  [{ isActFundData: true, fund_type: '4', profit_rate: '23456' }, '2.35'],
  [{ profit_rate: '-99999' }, '--'],
  [{ profit_rate: 'soon' }, '--'],
])('reads the rate of %j as %s', (item, rate) => {
  expect(getRate(item)).toBe(rate)
})

it('takes a default rate key, or leaves the rate raw', () => {
  const item = { profit_rate: '2345600' }
  expect(getRate(item, { rate_key: 'day7_profit_rate' })).toBe('2.3456')
  expect([getRate(item, {}, true), getRate({}, {}, true)]).toEqual(['2345600', '--'])
})

// The colour is worked out without the unit, so a range is dark even where its text gets a plus
// sign.
it.each([
  [2.35, 1, '+2.35', 'red'],
  ['+1', 1, '+1', 'red'],
  ['-0.5', 1, '-0.5', 'green'],
  ['0.00', 1, '0.00', 'dark'],
  [undefined, 1, '0', 'dark'],
  ['-1.5%~3%', 2, '-1.5%~+3%', 'dark'],
  ['3%', 2, '', 'dark'],
])('shows %j in unit %i as %j, %s', (value, unit, text, colour) => {
  expect([translateRateNumber(value, unit), getRateTextColor(value)]).toEqual([text, colour])
})

// `rate` goes before `profit_rate`, so 3.5 is red despite the -1. A range below zero at both ends
// is green, while one from -1% to 2% has no colour.
it.each([
  [{ rate: '3.5', profit_rate: '-1' }, 'f-red'],
  [{ profit_rate: '-120' }, 'f-green'],
  [{ rate: '0.00' }, 'f-darkblack'],
  [{ rate: '--' }, 'f-darkblack'],
  [{ rate: '-3%~-1.5%', rate_key_val_unit: '2' }, 'f-green'],
  [{ rate: '-1%~2%', rate_key_val_unit: 2 }, ''],
  [{ rate: '3', rate_key_val_unit: 2 }, ''],
])('colours the rate of %j as %j', (item, colour) => {
  expect(getItemRateColorClass(item)).toBe(colour)
})

it.each([
  [{ ui_type: '38', duration: 30 }, '建议长期持有'],
  [{ duration: '0' }, '灵活申赎'],
  [{ duration: '365' }, '365天'],
  [{ duration: 3, duration_type: '3' }, '3年'],
  [{ ui_type: 18, duration: 365, duration_type: 2 }, '365个月'],
  [{ ui_type: '18', duration: '730', unit_linked_percent: '0.57' }, '2年(57%可贷款取出）'],
  [{ ui_type: 18, unit_linked_percent: 0.8, Fdetail_duration_text: '五年' }, '五年'],
])('words the holding period of %j', (item, text) => {
  expect(getHoldingPeriodText(item)).toBe(text)
})

it('words the least amount, the risk and the kind, and nothing that it does not know', () => {
  // In fen: 1500000 is 15000元, hence 1.5万元, and 10 is 0.1元, while 5 stays 5分. The last three give
  // empty texts, which leave just their commas.
  const amounts = [1500000, '100000', 99900, 10, 5, 0, '', 'much']
  expect(amounts.map(getBuyThresholdText).join()).toBe(
    '1.5万元起购,1千元起购,999元起购,0.1元起购,5分起购,,,',
  )
  // An empty `sp_risk_type` gives way to `iRiskLevel`, which goes before `risk_level`. Level 9 has
  // no name.
  const risks = [{ sp_risk_type: '', iRiskLevel: 4, risk_level: 3 }, { risk_level: '9' }, {}]
  expect(risks.map(getItemRiskText)).toEqual(['中低风险', '', ''])
  expect(['50', 35, 8].map((ui_type) => getFundTypeName({ ui_type }))).toEqual([
    '境外型',
    'FOF',
    '',
  ])
})

// `String.raw` leaves `\x22` as four characters, which JSON does not allow; they are read as a
// quote, inside a text as well as around it. Curly quotes stay part of the text unless
// `hasCurlyQuotes` is set.
it.each([
  [String.raw`[{"label_value_show":"a\x22b “c”"}]`, false, ['a"b “c”']],
  [String.raw`[{\x22label_value_show\x22:\x22a\x22}]`, false, ['a']],
  ['[{“label_value_show”:“a”}]', true, ['a']],
  ['[{busy', false, []],
  [undefined, false, []],
])('reads the labels of %s', (text, hasCurlyQuotes, shown) => {
  const labels = parseLabelInfo(text, { hasCurlyQuotes })
  expect(labels.map((label) => label.label_value_show)).toEqual(shown)
})
