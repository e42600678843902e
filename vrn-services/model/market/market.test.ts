/*
 * Checks how quotes and indicators of indices become texts, colours and links, by running the
 * request functions against a simulated host and looking at the results and at the requests that
 * reached it. A test may replace the host's reply to a method before it calls the code; without
 * that, the host's own data answers. The helpers build such replies and read back the recorded
 * requests. Host, store and session storage are renewed before each test, so that none depends on
 * what another left behind.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { TRADING_DAY } from '@/host/circumstances'
import { getDomain } from '@/vrn-api/app/domains'
import { sendError } from '@/vrn-api/app/send-error'
import { showModal } from '@/vrn-api/common/notices'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { INIT_PARAMS_KEY } from '@/vrn-api/constants/storage-keys'
import * as calls from '../../request/index-quotes'
import { executeShopAction, useShopInfoStore } from '../../request/shop-core'
import { getIndexListWithIndicators, getIndexRateMap } from './index-rates'
import { getIndustryDetailUrl, getIndustryListUrl } from './links'

// Both modules keep their real behaviour and merely record their calls, so that reports and
// dialogs can be counted.
vi.mock('@/vrn-api/app/send-error', { spy: true })
vi.mock('@/vrn-api/common/notices', { spy: true })

beforeEach(() => {
  host.reset()
  host.choose({ time: TRADING_DAY })
  setActivePinia(createPinia())
  // Takes back the operator flag that one test sets; with it left in place, refused quotes would
  // come back as invented ones.
  sessionStorageAlias.setItem(INIT_PARAMS_KEY, {})
  // The dialog test compares the complete list of calls, so those of earlier tests have to go.
  vi.clearAllMocks()
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
})

/**
 * 'nothing' makes the request fail with status 500 and an empty body. An object is the reply
 * itself, and may be a promise that never settles.
 */
function answer(method: string, body: object | 'nothing') {
  host.serve(`.${method}`, () => (body === 'nothing' ? new Response('', { status: 500 }) : body))
}

const answerQuotes = (rates: Record<string, unknown>, retcode: unknown = '0') =>
  answer('QueryIndexRealtimeQuote', {
    retcode,
    realtime_quota_list: Object.entries(rates).map(([index_code, realtime_rise_rate]) => ({
      index_code,
      index_name: `指数${index_code}`,
      realtime_rise_rate,
    })),
  })

/**
 * An empty method matches every URL with a dot in it, which lets a test check that no further
 * request went out.
 */
const sent = (method: string) =>
  host.requests.filter(({ url }) => url.includes(`.${method}`)).map(({ body }) => JSON.parse(body))

const listOf = (codes: (string | undefined)[], isShop?: boolean) =>
  getIndexListWithIndicators(
    { rawIndexList: codes.map((code) => ({ code, market: 'hk' })), indicatorFields: ['rr_1y'] },
    isShop,
  ).then((records) => records.map(({ indexInfo }) => indexInfo))

describe('the rates by code', () => {
  it('keep their digits, and whatever is no fall is a rise', async () => {
    answerQuotes({ A: '-1.5', B: '0.00', C: '', D: '--' })
    expect(await getIndexRateMap(['A', 'B', 'C', 'D'])).toMatchObject({
      A: { indexName: '指数A', rateText: '-1.5%', colorType: 'green' },
      B: { rateText: '+0.00%', colorType: 'red' },
      C: { rateText: '', colorType: '' },
      D: { rateText: '', colorType: '' },
    })
  })

  it('are invented only for operators, and only for a refusal', async () => {
    // The number 0 is not the text '0' that marks success, so this reply is refused although it
    // holds a quote.
    answerQuotes({ A: '1' }, 0)
    expect(await getIndexRateMap(['A'])).toEqual({})
    sessionStorageAlias.setItem(INIT_PARAMS_KEY, { isExpDps: '1' })
    expect((await getIndexRateMap(['A', 'B'])).B).toMatchObject({
      indexName: '模拟指数1',
      rateText: '+0.2%',
    })
    // The operator flag is still set here: a failed request, unlike a refused one, gives no
    // invented quotes.
    answer('QueryIndexRealtimeQuote', 'nothing')
    expect(await getIndexRateMap(['A'])).toEqual({})
  })
})

describe('indices with their indicators', () => {
  it('stand in the order of the question, each with the first rates that it has', async () => {
    // A's empty quote gives way to the indicator 0.3, and its yearly number 0 to the monthly
    // '-1.5'. B's '0' is a text, so it counts as present and shows as 0.00%.
    answerQuotes({ A: '', B: '0' })
    const indicators = { nvr_daily_growth_rate_dsp: 0.3, rr_1y: 0, rr_1m: '-1.5' }
    const indicator_data = JSON.stringify({ ...indicators, qualitative_label: '稳健' })
    // This retcode is not the '0' of success, yet the records are used: indicators are taken
    // wherever they came.
    answer('BatchQueryIndexMaterialInfo', {
      retcode: '7',
      records: [{ index_code: 'A', indicator_data }],
    })

    const [b, a, ...rest] = await listOf(['B', undefined, 'unquoted', 'A'])
    expect(rest).toEqual([])
    expect(b.rateDataList).toEqual([
      { text: '0.00%', colorType: '', name: '实时涨跌幅' },
      { text: '', colorType: '', name: '近一年涨跌幅' },
    ])
    expect(a.rateDataList).toEqual([
      { text: '+0.30%', colorType: 'red', name: '昨日涨跌幅' },
      { text: '-1.50%', colorType: 'green', name: '近一月涨跌幅' },
    ])
    expect(a.tagList).toEqual(['稳健'])
    // 'hk' stands third in the list of markets, hence the number 2.
    expect(a.indexPageUrl).toMatch(/stock-index\/detail\?indexCode=A&market=2$/)
  })

  it('do without the indicators, and ask nothing without a code', async () => {
    expect(await listOf([undefined, ''])).toEqual([])
    expect(host.requests).toEqual([])
    answer('BatchQueryIndexMaterialInfo', 'nothing')
    expect(await listOf(['000705'])).toMatchObject([{ name: '华岳300', tagList: [] }])
  })
})

it('the feed waits 5 s for quotes and indicators; other callers wait longer', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const never = new Promise(() => {})
  for (const method of ['QueryIndexRealtimeQuote', 'BatchQueryIndexMaterialInfo']) {
    answer(method, never)
  }
  const [ofFeed, ofOthers] = [vi.fn(), vi.fn()]
  // A rejection would land in the same mock, but the check for [] below tells the two apart.
  listOf(['A']).then(ofFeed, ofFeed)
  calls.QueryIndexRealtimeQuote({ index_code_list: ['A'] }).then(ofOthers, ofOthers)

  await vi.advanceTimersByTimeAsync(4900)
  expect(ofFeed).not.toHaveBeenCalled()
  // Now at 5100 ms. Both hanging requests must have been given up, since the list waits for quotes
  // and indicators together.
  await vi.advanceTimersByTimeAsync(200)
  expect(ofFeed).toHaveBeenCalledWith([])
  expect(ofOthers).not.toHaveBeenCalled()
})

describe('through a shop', () => {
  it('one action brings quotes and indicators', async () => {
    useShopInfoStore().initApp({ shopInfo: { shop_id: 'S', shop_page_id: 'P' } })
    const [index] = await listOf(['000705'], true)
    expect(index.rateDataList[1].text).toMatch(/^[+-]\d+\.\d\d%$/)
    expect(sent('')).toMatchObject([
      {
        shop_id: 'S',
        shop_page_id: 'P',
        api_name: 'QueryIndexRealtimeBatch',
        api_params: '{"index_code_list":["000705"],"indicator_fields":["rr_1y"]}',
      },
    ])
  })

  it('an unreadable result is reported, and is no quotes', async () => {
    answer('ExecuteShopAction', { retcode: '0', api_rsp: '{broken' })
    expect(await getIndexRateMap(['000705'], true)).toEqual({})
    expect(sendError).toHaveBeenCalledWith(
      expect.objectContaining({ logcode: 'shopApi-ExecuteShopAction' }),
    )
  })

  it.each([
    [{ retcode: '3', retmsg: '已打烊' }, '已打烊'],
    [{ retcode: '3' }, '请稍后再试'],
    ['nothing', '系统繁忙，请稍后再试'],
  ] as const)('%j is told only where errors are wanted', async (body, content) => {
    answer('ExecuteShopAction', body)
    // The listing asks for errors to be ignored, so the single dialog expected below comes from
    // the direct call after it.
    expect(await listOf(['000705'], true)).toEqual([])
    await executeShopAction({ apiName: 'Any' })
    expect(vi.mocked(showModal).mock.calls).toEqual([[{ content, confirmText: '确定' }]])
  })
})

it('a curve ends at the time of day, and a refused one is empty', async () => {
  host.choose({ time: '2026-12-25T10:27' })
  const { data } = await calls.queryIndexMinutePoints([{ index_code: '000705' }])
  // The count depends on the 10:27 chosen above.
  expect(data?.[0].data?.pricePoint).toHaveLength(10)
  // The same points come again, but the numeric 0 refuses them, so the result holds no data at
  // all.
  answer('GeneralMinutePoints', { retcode: 0, data })
  expect(await calls.queryIndexMinutePoints([{ index_code: '000705' }])).toEqual({})
})

it('capital flow and material are asked as the caller says', async () => {
  await calls.QueryIndexRealtimeCapitalFlow({ index_code_list: ['A'] })
  expect(sent('QueryIndexRealtimeCapitalFlow')).toMatchObject([{ index_code_list: ['A'] }])
  const { records } = await calls.QueryIndexMaterialInfo({ index_codes: ['000705'] })
  expect(records).toMatchObject([{ index_code: '000705' }])
})

// The leading 01 goes only before 80: 01801080 becomes 801080 on the new page, while 01900 and the
// old page keep theirs.
it('industries have an old page, a new one and a list', () => {
  const [old, fresh] = [getDomain('kelmorawm'), getDomain('bravik')]
  expect([
    getIndustryDetailUrl({ indexCode: '01801080', isNew: false }),
    getIndustryDetailUrl({ indexCode: '01801080', isNew: true, curtab: 'flow' }),
    getIndustryDetailUrl({ indexCode: '01900', isNew: true }),
    getIndustryListUrl(),
  ]).toEqual([
    `//${old}/mb/v5/fund/industry/optimistic_industry_normal.shtml?industryid=01801080`,
    `//${fresh}/h5/v6/pages/finance-tools/industry/detail?indexCode=801080&curtab=flow`,
    `//${fresh}/h5/v6/pages/finance-tools/industry/detail?indexCode=01900`,
    `//${old}/h5/v6/pages/finance-tools/industry/list`,
  ])
})
