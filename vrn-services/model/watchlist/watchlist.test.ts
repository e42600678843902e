/*
 * Runs the watchlist's functions against answers that the fixtures give in the server's place. A
 * test first sets the time or an answer, then loads a page or calls one function, and compares the
 * rows, texts or flags that come out. That order matters, as answers and market dates are read
 * while a page loads. Several tests also look at the requests sent, to prove that something was
 * asked once, or not at all.
 */
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { host } from '@/host/test/ios'
import {
  addFavorFund,
  GRAY_FILE,
  queryMyRelatedIndex,
  type FavorEntry,
} from '../../request/favourites'
import { fetchBatchInsertPosition } from './changes'
import { fetchListPage } from './list-page'
import { getMarketTimeInfo, getTransTimeDesc } from './market-times'
import type { Tab } from './tabs'
import {
  answer,
  NO_ANSWER,
  refuse,
  sent,
  setTime,
  startAfresh,
} from '@/tools/checks/fixtures/favourites'

beforeEach(startAfresh)

/**
 * Gives no dates, so `fetchListPage` asks for the market's own, and a time set beforehand counts.
 */
const load = (tab: Tab = 'chosen') => fetchListPage(tab, { offset: 0, limit: 20 })

/**
 * The method answered must be the tab's `queryList` in `TABS`: the chosen and index tabs share
 * one. A page that failed has an empty list, so the row is then undefined.
 */
async function rowOf(tab: Tab, entry: FavorEntry) {
  const method = tab === 'holding' ? 'queryPositionList' : 'queryFavorList'
  answer(method, { favor_out_list: [entry], today_estimate_date: '20261225' })
  return (await load(tab)).list[0]
}

describe('a row', () => {
  const gold = { fund_code: '9100067', spid: '1' }

  // prettier-ignore
  it.each<[Tab, FavorEntry, object]>([
    ['chosen', { net_value: '1.23456', profit_date: '20261223' }, { netValueDesc: '1.2346', netValueDate: '12-23' }],
    ['chosen', { net_value: 612.346, favor_item: gold, fund_label: '3' }, { netValueDesc: '612.35', productTypeDesc: '黄金', productType: 'gold' }],
    ['chosen', { favor_item: { ...gold, product_code: 'p' }, fund_label: 1 }, { key: '91000671', tagKey: '91000671p', productTypeDesc: '9100067', productType: 'fund' }],
    ['chosen', { favor_item: { union_id: 'u', spid: '1', create_time: '2026-03-02 09:00:00' }, fund_label: '银行理财' }, { key: 'u1', createdDate: '2026-03-02', productType: 'steady' }],
    ['chosen', { estimate_rate: '0.0123', this_year_rise_rate: -0.5 }, { sDayRiseRateDesc: '+1.23%', sDayRiseRateClass: 'f-red', year1ProfitRateDesc: '-0.50%', year1ProfitRateClass: 'f-green' }],
    ['chosen', { estimate_rate: '', day1_rise_rate: '0', year5_rise_rate: '未满5年' }, { sDayRiseRateDesc: '--', day1RiseRateDesc: '0.00%', day1RiseRateClass: 'f-darkblack', year5RiseRateDesc: '未满5年' }],
    ['index', { estimate_rate: '1.23', profit_after_add: '1.239', estimate_date: '20261225' }, { sDayRiseRateDesc: '+1.23%', stockProfitRateDesc: '+1.23%' }],
    ['index', { profit_after_add: '-1.15', estimate_date: '20261224', favor_item: { fund_code: 'HXI', index_market: 'hk' } }, { stockProfitRateDesc: '-1.15%', estimateDate: '12-24', market: 2, productTypeDesc: 'HXI' }],
    ['holding', { estimate_profit: '12345', issue: 1, favor_item: { issue: 2 } }, { estimateIncome: '+123.45', sEstimateIncomeClass: 'f-red', issue: 2 }],
    ['holding', { estimate_profit: 0 }, { estimateIncome: '--' }],
  ])('of the %s tab reads %j', async (tab, entry, fields) => {
    // Compares just the fields named. Funds send the day's estimate as a fraction, so "0.0123"
    // reads +1.23%, while an index sends "1.23" for the same. An index's change since it was added
    // is cut, not rounded: 1.239 gives +1.23%. Yet -1.15 has to stay, though -1.15 * 100 falls
    // just short of -115 in floating point.
    expect(await rowOf(tab, entry)).toMatchObject(fields)
  })

  // An object where a text or a number belongs; the cast gets it past the types.
  const RECORD = { a: 1 } as never
  const BROKEN: FavorEntry = {
    fund_label: RECORD,
    estimate_value: RECORD,
    favor_item: { fund_code: RECORD, partner_nickname: RECORD, create_time: RECORD },
  }

  it.each([
    ['chosen', {}],
    ['index', {}],
    ['holding', {}],
    ['index', BROKEN],
  ] as const)('of the %s tab stands with just %j', async (tab, entry) => {
    const texts = Object.values(await rowOf(tab, entry)).filter((value) => value !== undefined)
    // Joining turns an object into "[object Object]", so a record that slipped into a field is
    // caught here, as is a NaN.
    expect(texts.join()).not.toMatch(/undefined|NaN|null|object/)
    // Rows without a code have no labels to ask for, so no query with an `item_list` may go out.
    expect(sent('query').filter((body) => body.item_list)).toEqual([])
  })

  // Friday is a trading day and the 26th a rest day. Until 19:59 on Friday, Thursday's net value
  // is the due one; from 20:00 it is Friday's. So a holding with Friday's net value at 19:00 isn't
  // on the due day, and its flags come from `ofHolding`: no percent, but value and rate.
  const [THURSDAY, FRIDAY] = ['20261224', '20261225']

  // The flags are: the net value is the due one; the estimate's percent, value and rate are shown.
  it.each<[Tab, string, FavorEntry, string]>([
    ['chosen', '25T19:59', { profit_date: THURSDAY, estimate_date: FRIDAY }, 'yyyy'],
    ['chosen', '25T20:00', { profit_date: THURSDAY, estimate_date: THURSDAY }, 'nnnn'],
    ['chosen', '26T10:00', { profit_date: FRIDAY, estimate_date: FRIDAY }, 'ynyn'],
    ['holding', '25T10:30', { profit_date: THURSDAY, estimate_date: FRIDAY }, 'yyyy'],
    ['holding', '25T19:00', { profit_date: FRIDAY, estimate_date: FRIDAY }, 'nnyy'],
    ['holding', '25T10:30', { estimate_date: FRIDAY, isShowEstRate: true }, 'nnny'],
    ['holding', '25T10:30', { estimate_date: THURSDAY, isShowEstRate: true }, 'nnnn'],
    ['holding', '26T10:00', { isNetBothDay: true, isShowEstRate: true }, 'ynyn'],
  ])('of the %s tab on the %s, with %j, has the flags %s', async (tab, time, entry, flags) => {
    await setTime(`2026-12-${time}`)
    const row = await rowOf(tab, entry)
    const found = [row.isNetBothDay, row.isShowEstPercent, row.isShowEstValue, row.isShowEstRate]
    expect(found.map((flag) => (flag ? 'y' : 'n')).join('')).toBe(flags)
  })

  it('has two short tags that it knows, and the first tip unless it is a holding', async () => {
    const item = { fund_code: '1', spid: '2' }
    const icons = [9, 3, 1, 2].map((label_show_color) => ({ label_carrier: 1, label_show_color }))
    const tips = [9, 5, 1].map((label_show_type) => ({ label_carrier: 2, label_show_type }))
    // The copies get a text; `icons` and `tips` themselves stay without one.
    const labels = [...icons, ...tips].map((label) => ({ ...label, label_text: '低估' }))
    const withoutText = [icons[3], tips[2]]
    // Those without a text come first, so they would take a place if they counted.
    const fund_label_out_list = [
      { base_item: item, fund_label_info_list: [...withoutText, ...labels] },
    ]
    answer('queryFundLabelList', { fund_label_out_list })

    // Arrays must match in length too, so a third short tag or a second tip would fail.
    expect(await rowOf('chosen', { favor_item: item })).toMatchObject({
      shortTags: [{ theme: 'blue' }, { theme: 'pink' }],
      longTags: [{ tagClass: 'label-icon-xh' }],
    })
    expect((await rowOf('holding', { favor_item: item })).longTags).toEqual([])
    expect(sent('queryFundLabelList').map((body) => body.is_position)).toEqual([false, true])
  })
})

describe('a page', () => {
  it('has the gray product last, and asks for the gray file until it has come', async () => {
    // A gray file that can't be read doesn't fail the page, but isn't kept either: the second load
    // asks again, and the third uses what the second got. Hence two requests for three loads.
    const file = host.serve(GRAY_FILE, () => '<html>')
    expect(await load()).toMatchObject({ isError: false })
    host.serve(GRAY_FILE, file)
    await load()
    const { list } = await load()
    expect(list.flatMap((row, place) => (row.isBlackz ? place : []))).toEqual([19])
    expect(host.requests.filter(({ url }) => url.includes(GRAY_FILE))).toHaveLength(2)
  })

  it("ends by its own tab's field", async () => {
    // Holdings end by `is_over`, so `is_end` says nothing of them. The flag may be a text or a
    // number.
    answer('queryPositionList', { is_end: '1' })
    answer('queryFavorList', { is_end: 1 })
    expect([(await load('holding')).isEnd, (await load()).isEnd]).toEqual([false, true])
  })

  it.each([
    ['queryFavorList', { retcode: '7' }],
    ['queryFavorList', NO_ANSWER],
    ['queryFundLabelList', { retcode: '7' }],
    ['my_chosen_fund_gray_utf8.json', NO_ANSWER],
  ] as const)('fails when %s gives %j', async (method, body) => {
    answer(method, body)
    // One failed part is enough to empty the page, and `isEnd` then comes from `NO_FACTS`.
    expect(await load()).toMatchObject({ isError: true, list: [], isEnd: true })
  })
})

it.each([
  ['25T09:15', false, '9:30后展示', '12-24', '12-25', /未开盘/],
  ['25T09:29', false, '9:30后展示', '12-24', '12-25', /^\d{4}-\d\d-\d\d \d\d:\d\d$/],
  ['25T09:30', true, '12-25', '12-24', '12-25', /^\d{4}/],
  ['25T13:00', true, '12-25', '12-24', '12-25', /午间休市/],
  ['25T20:00', true, '12-25', '12-25', '12-25', /已收盘/],
  ['26T10:00', false, '非交易日不展示', '12-25', '12-25', /已休市/],
])('labels the market on the %s', async (time, isTransTime, transDesc, net, estimate, desc) => {
  // Both ends of a rest belong to it: 09:15 is still before the opening and 13:00 still the noon
  // break. At 09:29 no rest applies, and the text comes from `new Date()`, so just its shape is
  // matched.
  await setTime(`2026-12-${time}`)
  expect(await getMarketTimeInfo()).toEqual({
    today: `202612${time.slice(0, 2)}`,
    isTransTime,
    transDesc,
    netValueTime: net,
    netEvaValueTime: estimate,
    timeDesc: expect.stringMatching(desc),
  })
  expect(await getTransTimeDesc()).toEqual({ isTransTime, transDesc })
})

describe('importing the holdings', () => {
  it.each([
    [{ retcode: '7' }, 'fail', '全部导入失败'],
    [{ fail_favor_item: [{}] }, '', '全部导入失败'],
    [
      { succ_num: '2', index_succ_num: 1, fail_favor_item: [{}] },
      '',
      '已成功导入3只，剩余1只导入失败',
    ],
  ])('tells of %j', async (body, icon, txt) => {
    answer('importPositionFavors', body)
    // The counts of funds and indices are added as numbers: "2" and 1 make 3, not "21".
    expect(await fetchBatchInsertPosition()).toEqual({ icon, txt })
  })

  it('adds what is missing, and sends no second request for 5 s', async () => {
    // Just the timeouts are faked, so promises and the requests go on as usual.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    onTestFinished(() => void vi.useRealTimers())
    const { totalCount } = await load()
    // The second call comes 4999 ms after the first and still reports an import under way; the
    // last millisecond ends the wait.
    for (const wait of [4999, 1]) {
      expect((await fetchBatchInsertPosition()).txt).toMatch(/^持仓产品导入中/)
      vi.advanceTimersByTime(wait)
    }
    // The length counts here as well: two calls, one request.
    expect(sent('importPositionFavors')).toMatchObject([{ type: 2 }])
    expect((await load()).totalCount).toBe(totalCount + 2)
    expect((await fetchBatchInsertPosition()).txt).toBe('您的持仓产品已全部加入自选')
  })
})

it('says with every add where it came from', async () => {
  refuse('addFavorFund')
  // A refusal comes back as an answer with its `retcode`, not as an exception.
  expect(await addFavorFund({ favor_item_list: [] })).toMatchObject({ retcode: '7' })
  expect(sent('addFavorFund')).toMatchObject([
    { stat_info: { bi_stat: expect.any(String), stat_type: '68' } },
  ])
})

it('takes a failed query of related indices for none', async () => {
  host.server.setFault('error-500')
  // Resolves to null instead of rejecting, so callers must reckon with null.
  expect(await queryMyRelatedIndex({})).toBeNull()
})
