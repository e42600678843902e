/*
 * Mounts `CSlmReturnUpColumn` as component 136 of a one-record feed on the iOS test host and
 * checks the texts, requests, pages and reports that come out. `show` builds the record, with the
 * product as JSON text inside it. A case that needs other answers than the sample server's puts
 * them into `host.server.services` before it calls `show`, as the reference is asked for while the
 * card is being shown.
 */
import { expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import { ON_SCREEN, opened, pass, reported } from '@/tools/checks/fixtures/feed'
import { showFeed, shown, viewOf } from '@/tools/checks/fixtures/feed'
import CSlmReturnUpColumn from './c-slm-return-up-column.vue'

const CASH = '/fcgi/vrn_qry_slm_balance.fcgi'
const INDEX = '/fbp/fund/v1/fund.fuitem_dc_query_ao.FuitemDcQueryAo.QueryItemIndexReturnhis'
const BANNER = 'c-slm-return-up-column.banner'

/**
 * With one argument the figure and its text agree. The second makes them differ, which tells the
 * two apart where `readRate` has to choose.
 */
const rate = (profit_rate: number, profit_rate_format = `${profit_rate}%`) => ({
  profit_rate,
  profit_rate_format,
})

/** The sample server's references earn 1.50, 1.68 and 2.35 %. */
async function show(base?: object, product: object = rate(3), more?: object) {
  const data = {
    dpId: 5,
    opId: '71',
    contentBaseData: { tf_sub_title: 'Ahead', banner_btext: 'Go', ...base },
    itemData: [
      { product_data: JSON.stringify({ fund_code: '1', spid: '2', ...product }), qvs_data: 'item' },
    ],
    ...more,
  }
  await showFeed(
    [{ component_id: 136, data }],
    {},
    { 'c-slm-return-up-column': CSlmReturnUpColumn },
  )
  // The reference's rate comes by a promise, so the texts are complete only after this.
  await pass(0)
}

// Leads are in percent of the reference: (3 - 1.68) / 1.68 gives 79. In that row the figure 1
// would lose, so the text "+3%" must count, while the range "4%~5%" counts by its figure 4.7. In
// the last row 1.507 leads 1.50 by 0.47 %, which rounds to 0, and then the line with "Ahead" goes
// as well.
it.each([
  [{ tf_title: 'Title' }, rate(3), 'Title|Ahead|100%|+1.50%|Sumlo货基平均收益率|+3%|Go'],
  [{ rate_type: '2', is_show_tip: '0' }, rate(1, '+3%'), 'Ahead|79%|+1.68%|货币基金指数|+3%|Go'],
  [
    { rate_type: 3, theme_type: '2', my_product_desc: 'Week', toufang_product_title: 'Bond' },
    rate(4.7, '4%~5%'),
    'Ahead|100%|Morvit|+2.35%|Week|Bond|+4%~5%|Go',
  ],
  [{}, rate(3, '-1%~5%'), 'Ahead|100%|+1.50%|Sumlo货基平均收益率|-1%~5%|Go'],
  [{ theme_type: 3, is_show_tip: 0 }, rate(3), 'Ahead|Go'],
  [{ my_product_title: 'Cash' }, rate(1.507), '+1.50%|Cash|+1.507%|Go'],
])('compares by %j', async (base, product, texts) => {
  await show(base, product)
  expect(shown().join('|')).toBe(texts)
})

it.each<[string, object, object, unknown?]>([
  ['a product that is no better', {}, rate(1.5)],
  ['a product without a rate text', {}, { profit_rate: 3 }],
  ['an unknown reference', { rate_type: 4 }, rate(3)],
  ['an empty answer', {}, rate(3), {}],
  ['a failed query', {}, rate(3), new Response('', { status: 500 })],
  ['a reference below 0', {}, rate(-3), { retcode: 0, slm_day7_profit_rate: -1000000 }],
  [
    'an error code',
    { rate_type: 2 },
    rate(3),
    { retcode: 7, item_index_returnhis: { i_rr_insingleyear: 1 } },
  ],
])('draws no view for %s', async (_, base, product, answer) => {
  // Both paths get the one answer, as it is the row's `rate_type` that decides which is asked.
  if (answer) host.server.services[CASH] = host.server.services[INDEX] = () => answer
  await show(base, product)
  expect(shown()).toEqual([])
  // A card without content must not leave its gap in the feed either.
  expect(host.findAll(({ props }) => Boolean(props.style?.marginBottom))).toEqual([])
})

// The 4 % of the first answer beats the product's 3 %, so `compare` settles on null and nothing is
// asked again. Without a rate it returns undefined, and the pull-down asks once more.
it.each([
  [{ retcode: 0, slm_day7_profit_rate: 4e6 }, 1],
  [{ retcode: 7 }, 2],
])('after %j and a pull-down has asked %d times', async (answer, times) => {
  host.server.services[CASH] = () => answer
  await show()
  await host.appEvent('onPullDownRefresh')
  await pass(0)
  expect(host.requests.filter(({ url }) => url.includes(CASH))).toHaveLength(times)
})

const FUND = 'fund_code=1&spid=2'
const CHANNEL = 'from_pre_channel=index_index'

// The last link mixes both kinds of key, so neither is spared and `spid` and `slmType` come twice.
it.each([
  ['', 'product/detail/index?fund_code=1&partner_id=2&spid=2'],
  ['/pages/a', `a?${FUND}&${CHANNEL}&slmType=1`],
  ['/pages/a?fund_code=8&spid=9', `a?fund_code=8&spid=9&${CHANNEL}&slmType=1`],
  ['/pages/a?slmType=3', `a?slmType=3&${FUND}&${CHANNEL}`],
  [
    'https://www.kelmorawm.example.com/pages/a?spid=9&slmType=3',
    `a?spid=9&slmType=3&${FUND}&${CHANNEL}&slmType=1`,
  ],
])('opens %j with one report', async (jump_url, page) => {
  await show({ jump_url })
  await host.tap(host.find('Go'))
  await pass(2000)
  expect(opened().map((url) => url.replace(/^.*\/pages\//, ''))).toEqual([page])
  expect(reported('click', BANNER)).toMatchObject([{ tg_id: 5, sub_type2: '71', fu_cd: '1' }])
})

it('is reported as seen though its answer comes after the page has measured', async () => {
  host.server.services[CASH] = () =>
    new Promise((resolve) =>
      setTimeout(() => resolve({ retcode: 0, slm_day7_profit_rate: 1e6 }), 3000),
    )
  const qvsColumnData = { item_id1: 'c', qvs_data: 'column' }
  await show({}, rate(3), { qvsColumnData, reportInfo: { a: 1 } })
  await pass(3000)
  await host.layout(viewOf(BANNER), ON_SCREEN)
  await pass(5000)
  expect(reported('exposure', BANNER)).toMatchObject([{ tg_id: 5, fu_cd: '1' }])
  // Compared as text, so the order of the keys counts too. The product's own `qvs_data` wins over
  // the column's.
  expect(viewOf(BANNER).props['data-stat_conf']).toBe(
    '{"tg_id":5,"sub_type2":"71","item_id1":"c","qvs_data":"item","spid":"2","fu_cd":"1","pro_cd":"","un_id":"","report_info":{"a":1}}',
  )
})
