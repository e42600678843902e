import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { readRequest } from '@/host/server/read-request'
import { createPlacements } from '@/host/server/services/placements'
import type { Sample } from '@/host/server/services/placements/sample'
import { proxyLogin } from '@/vrn-api/app/login'
import { initAppSystemInfo } from '@/vrn-api/app/reports/app-fields'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { DP_STATIC_FILES, GRAY_GROUP } from '@/vrn-api/constants/settings'
import { INIT_PARAMS_KEY } from '@/vrn-api/constants/storage-keys'
import {
  fetchLegacyStaticDpFile,
  getStaticSpace,
  submitDpAction,
} from '../../request/service-furecom'
import { getDPList } from './dp-list'
import { readHotWords } from './hot-words'
import { asList, type DpMap } from './records'
import { TraceKind, TraceMode, writeTraceMap } from './trace-map'
import { getDpMessage } from './unifiedDpMessage'
import { fetchChosenDefaultData, fetchSearchHotWords } from './watchlist-placements'

const HOME = '100000000102'
const FEED = '1000000001020233'
const BANNER = '1000000001020300'

const SERVICE =
  '/fbp/dp/v1/rivo.com.kelmora.quarn.furecom.query.vo.facade.furecom_query_vo_service.'
const UNIFIED = 'furecom_unified_query_dp_message'
const BY_PLAN = `${UNIFIED}_bydpid`
const BACKUP = 'furecom_unified_query_backup_dp_message'
const ITEM = 'furecom_comm_item_preview'
const FOLDER = '/resources/static_cgi_data/furecom/'
const HOT = `fund_pelliq_space_H_V3_${HOME}_8.json`
const COLD = `fund_pelliq_space_L_V3_${HOME}_8.json`
const GRAY_LIST = '/lms/gray_test_config.json'

/**
 * A position id begins with the id of its page, so the first 12 characters give the page:
 * 1000000001020233 lies on 100000000102. A plan passed with its own contents replaces the default
 * component 223.
 */
const plan = (planId: number, position: string, more?: Partial<Sample>): Sample => ({
  name: `plan-${planId}`,
  planId,
  places: [{ page: position.slice(0, 12), position }],
  contents: [{ componentId: 223 }],
  ...more,
})

const place = (...plans: Sample[]) => Object.assign(host.server.services, createPlacements(plans))
/**
 * Takes a full path, so callers put SERVICE or FOLDER in front of the name. The same body is
 * returned for each request until the handler is replaced.
 */
const answer = (path: string, body: unknown) => (host.server.services[path] = () => body)
const fail = (path: string) =>
  (host.server.services[path] = () => new Response('', { status: 500 }))
const openWith = (params: object) => sessionStorageAlias.setItem(INIT_PARAMS_KEY, params)

const calls = () => host.requests.filter(({ url }) => !url.includes('/pingd'))
const asked = () => calls().map((call) => readRequest(call).path.replace(/.*(\/|_service\.)/, ''))
/**
 * The index counts within calls(), so pings do not shift it.
 */
const sent = (index = 0) => readRequest(calls()[index]).params
const reported = (name: string) =>
  host.reports.filter(([text]) => text.endsWith(`: ${name}`)).map(([, fields]) => fields)
/**
 * Reports of other log types give an empty array, which flatMap removes, so a test can demand that
 * no problem was reported at all.
 */
const problems = () =>
  host.reports.flatMap(([, { logtype, logcode, desc }]) =>
    logtype === 'business' ? `${logcode} ${desc}` : [],
  )
/**
 * asList lets one helper read both forms of the map, a single record or a list at a position. Plan
 * ids come back in the order of the records, and a missing position is expected to give an empty
 * list.
 */
const plansAt = ({ dp_map }: { dp_map?: DpMap }, position = FEED) =>
  asList(dp_map?.[position]).map(({ data }) => data.dpId)

/**
 * The trace map is not read directly: a report is sent for the plan and the id found on it is
 * returned. Since reported builds a new array, pop takes the newest report without removing it
 * from the host.
 */
async function traceIdOf(tg_id: number) {
  await clickQvs('a.b.c', { tg_id, evt: 'brow' })
  return reported('a.b.c').pop().trace_id
}

beforeAll(initAppSystemInfo)

beforeEach(async () => {
  host.reset()
  sessionStorageAlias.getAllKeys().forEach(sessionStorageAlias.removeItem)
  // The login leaves nothing in calls(), so index 0 is the first request a test makes itself.
  await proxyLogin()
  // Plans 1 and 2 share a position to show order and merging. Plan 9 is a draft, so it turns up
  // only when it is previewed.
  place(plan(1, FEED), plan(2, FEED), plan(3, BANNER), plan(9, FEED, { isDraft: true }))
})

afterEach(() => {
  vi.unstubAllGlobals()
  // This setting lives in a module-wide object that one test changes; left alone, it would send
  // later tests to other files.
  DP_STATIC_FILES.place = 'host'
})

describe('the query', () => {
  it('brings the page, and reports of its plans carry its trace id', async () => {
    const result = await getDpMessage({ dp_page: HOME })
    expect(result).toMatchObject({ ret: '0', msg: 'ok', msg_no: expect.stringMatching(/^M/) })
    expect([plansAt(result), plansAt(result, BANNER)]).toEqual([[1, 2], [3]])
    expect(asked()).toEqual([UNIFIED])
    expect(sent()).toMatchObject({ processNameEn: HOME, dp_channel: 8, extra_info: '' })
    expect(sent().trace_id).toMatch(/^100400\d{17}/)
    // Plan 9 was not in the answer, so no trace id is known for it.
    expect([await traceIdOf(2), await traceIdOf(9)]).toEqual([sent().trace_id, undefined])
    expect(problems()).toEqual([])
  })

  it('names the products, and nothing that the service does not know', async () => {
    // The name constructor exists on every plain object through its prototype, so a bare lookup in
    // a table of known names would wrongly accept it. The caller's bizRuleParam is expected to
    // give way to the one built from fund_list.
    const extra_info = JSON.stringify({
      colour: 'red',
      constructor: 1,
      bizRuleParam: { stockIndex: 'lost' },
      context_filter_key: { itemid: 7, size: 2 },
    })
    // A product id follows the underscore: 000001_A01 gives A01, while 000002 has none and serves
    // as its own product id.
    await getDpMessage({ dp_page: HOME, fund_list: ['000001_A01', '000002'], extra_info })
    expect(JSON.parse(sent().extra_info)).toEqual({
      context_filter_key: { itemid: 7 },
      filterProductList: ['000001_A01', '000002'],
      bizRuleParam: {
        asset: {
          '000001_A01': { fundcode: '000001_A01', prodId: 'A01' },
          '000002': { fundcode: '000002', prodId: '000002' },
        },
      },
    })
    // Dropped names are reported in one problem, a nested one with its path, as in
    // context_filter_key.size.
    expect(problems()).toEqual([
      'unifiedDp-extraInfo ["colour","constructor","context_filter_key.size"]',
    ])
  })

  // %7C is an encoded bar, so the value decodes to 1|2 and becomes the list [1,2].
  const strategy = { isExpDps: 3, pageId: HOME, previewPlanId: '1%7C2' }

  // stat_data counts on the index page but not on the other one. A strategy preview needs a
  // matching page id, and a lone % cannot be decoded, so that row must add nothing instead of
  // throwing.
  it.each([
    ['/pages/index/index', { stat_data: 'FM1' }, '{"external_channel":"FM1"}'],
    ['/pages/mine/index', { stat_data: 'FM1' }, ''],
    ['/pages/mine/index', strategy, '{"preview_plan_id":[1,2]}'],
    ['/pages/mine/index', { ...strategy, pageId: '100000000122' }, ''],
    ['/pages/mine/index', { ...strategy, previewPlanId: '%' }, ''],
  ])('on %s opened with %j adds %j', async (path, params, extra) => {
    vi.stubGlobal('getApp', () => ({ getPath: () => path }))
    openWith(params)
    await getDpMessage({ dp_page: HOME })
    expect(sent().extra_info).toBe(extra)
  })

  // Success with an empty map and no request: a caller cannot tell this from a page that has no
  // placements.
  it("asks nothing for another entity's hosts", async () => {
    const result = await getDpMessage({ dp_page: '100000000335' }, { domainName: 'bravik' })
    expect([result.ret, result.dp_map, asked()]).toEqual(['0', {}, []])
  })

  it('in its older form holds one record a position', async () => {
    const params = { pageId: HOME, positionIds: [FEED], productIdInfo: ['7'] }
    const { dp_map } = await getDPList({ ...params, extra_info: { fund_code: '8' } })
    // Plans 1 and 2 both stand at this position, and this form keeps the first.
    expect(dp_map).toMatchObject({ [FEED]: { dpId: 1, el: `dp-component${FEED}` } })
    // productIdInfo becomes the product filter, and the fields of extra_info are added beside it.
    expect(JSON.parse(sent().extra_info)).toMatchObject({
      filterProductList: ['7'],
      fund_code: '8',
    })
  })

  it("goes through the advisers' gateway when they have opened the page", async () => {
    const gateway =
      '/fbp/fund/v1/rivo.com.kelmora.quarn.scrm.scrm_gateway_vo_service.genericService'
    const { services } = host.server
    services[gateway] = ({ rpc_method_name, params_json }, ...rest) => {
      const inner = services[SERVICE + rpc_method_name](JSON.parse(params_json), ...rest)
      return { retcode: '0', response_json: JSON.stringify(inner) }
    }
    openWith({ url: 'vrn://dravo?business=index&vrnfrom=scrm&ticket=T&eid=E' })
    expect(plansAt(await getDpMessage({ dp_page: HOME }))).toEqual([1, 2])
    // The ticket and eid of the opening link must travel as headers.
    expect(calls()[0].headers).toMatchObject({ 'scrm-ticket': 'T', 'scrm-external-user-id': 'E' })

    fail(gateway)
    expect(await getDpMessage({ dp_page: HOME })).toEqual({
      ret: -1,
      msg: '',
      dp_map: {},
      msg_no: '',
    })
    expect(problems()).toEqual(['unifiedDp 投放统一接口错误: Request failed with status code 500'])
    // The gateway still fails here, so the plans show that the static copy is fetched by another
    // route.
    expect(plansAt(await getDpMessage({ dp_page: HOME }, { useDefault: true }))).toEqual([1, 2])
  })
})

describe('a service that fails', () => {
  const refuse = () => answer(SERVICE + UNIFIED, { result: '1612907113', msg_no: 'M1' })
  const ask = () => getDpMessage({ dp_page: HOME }, { useDefault: true })

  // A refusal keeps the service's own code and message number. A failed request has neither, so
  // ret and msg_no are absent from the result.
  it('leaves the page empty unless its static copy will do', async () => {
    refuse()
    const result = await getDpMessage({ dp_page: HOME })
    expect(result).toEqual({ ret: '1612907113', msg: '', dp_map: {}, msg_no: 'M1' })
    fail(SERVICE + UNIFIED)
    expect(await getDpMessage({ dp_page: HOME })).toEqual({ msg: '', dp_map: {} })
    expect(asked()).toEqual([UNIFIED, UNIFIED])
  })

  it('is stood in for by the hot file', async () => {
    refuse()
    const result = await ask()
    expect(result).toMatchObject({ ret: '0', msg: '', isUseDefault: true })
    expect([plansAt(result), asked()]).toEqual([
      [1, 2],
      [UNIFIED, HOT],
    ])
    // The first problem is the refusal with its message number, the second the switch to the hot
    // file. The retCode part appears because the service did answer; after a failed request it is
    // missing.
    expect(problems()).toEqual([
      'unifiedDp-pageError msgno: M1',
      `dplist 投放兜底: H, ${HOME}, retCode: 1612907113`,
    ])
    expect(reported('recommend.failed_result.reason')).toMatchObject([
      { type: 'tj2tf_cdn_h', trace_id: sent().trace_id },
    ])
  })

  // The first row is valid but holds no positions, while a page of HTML counts as a failed request
  // just as a status of 500 does.
  it.each([
    ['content empty', () => answer(FOLDER + HOT, { result: 0, position_list: [] })],
    ['request failed', () => answer(FOLDER + HOT, '<html>busy</html>')],
    ['request failed', () => fail(FOLDER + HOT)],
  ])('is stood in for by the cold file after "%s"', async (reason, spoil) => {
    fail(SERVICE + UNIFIED)
    spoil()
    // Plan 1 alone is the mark of the cold file; the hot one would bring 1 and 2.
    expect(plansAt(await ask())).toEqual([1])
    expect(problems()).toEqual([
      `dplist 投放兜底: H, ${HOME}`,
      `dplist 投放兜底: L, ${HOME}, ${reason}`,
    ])
    expect(reported('recommend.failed_result.reason')).toMatchObject([{ type: 'tj2tf_cdn_l' }])
  })

  it('has no map when neither file has data', async () => {
    for (const path of [SERVICE + UNIFIED, FOLDER + HOT, FOLDER + COLD]) fail(path)
    // ret reads as success even though nothing was found, so callers have to look at dp_map
    // itself.
    expect(await ask()).toEqual({ ret: '0', msg: '', isUseDefault: true })
  })

  // "bucket" applies to any account here, while "gray" sends just the accounts in GRAY_GROUP to
  // the bucket and leaves account 1 on the page's own host.
  it.each([
    ['bucket', '1', true],
    ['gray', GRAY_GROUP[0], true],
    ['gray', '1', false],
  ] as const)('with the files set to "%s", for account %s', async (setting, vruin, isBucket) => {
    DP_STATIC_FILES.place = setting
    host.store.set('vrn_login_info', JSON.stringify({ vrskey: 'k', vruin }))
    // A second login, after the stored account has been replaced, makes the new one take effect
    // before the query.
    await proxyLogin()
    fail(SERVICE + UNIFIED)
    expect(plansAt(await ask())).toEqual([1, 2])
    // Call 0 is the failed query, so call 1 is the file.
    const { url, headers } = calls()[1]
    expect(url.startsWith(`https://${DP_STATIC_FILES.bucketHost}/fudp/`)).toBe(isBucket)
    // Cookies go along to the page's own host but not to the bucket.
    expect('cookie' in headers).toBe(!isBucket)
  })

  it('has stand-ins only where the host of the page has such files', async () => {
    const hosts = ['www.kelmorawm.example.com', 'www.bravik.example.com', 'www.example.com']
    // Within this callback host is a host name and hides the imported simulator.
    const spaces = hosts.map((host) => {
      vi.stubGlobal('getApp', () => ({ getHost: () => host }))
      return getStaticSpace()
    })
    expect(spaces).toEqual(['fund_pelliq_space', 'fund_sorvane_space', ''])
    // The host stubbed last has no static space, so after the failure no file is asked for and the
    // page stays empty.
    fail(SERVICE + UNIFIED)
    expect(plansAt(await ask())).toEqual([])
    expect(asked()).toEqual([UNIFIED])
  })

  // The page id goes into the request body unchanged. In a file name its slashes are encoded, so
  // /../../x becomes %2F..%2F..%2Fx and cannot leave the folder. The given prefix is not used, and
  // H stands in its place.
  it('lets no page id or prefix choose another file', async () => {
    await getDpMessage({ dp_page: '../x?y=1&z' })
    expect(sent().processNameEn).toBe('../x?y=1&z')
    await fetchLegacyStaticDpFile({ dp_page: '/../../x', dp_channel: 8 }, { prefix: '../x' })
    expect(readRequest(calls()[1]).path).toBe(`${FOLDER}H_%2F..%2F..%2Fx_8.json`)
  })
})

describe('an answer with too little', () => {
  // Repeats one content count times at a single position, which lets a test set exactly how full
  // an answer is.
  const answerWith = (dp_page: string, dp_position: string, count: number) => {
    const content_list = Array(count).fill({ content_data: '{"componentId":223}' })
    const position_list = [{ dp_position, content_list }]
    answer(SERVICE + UNIFIED, { result: 0, retcode: 0, msg_no: 'M1', dp_page, position_list })
  }

  // The answer holds BANNER but not FEED. When positions are named, the caller gets just what
  // came, without a report. When the whole page is asked for, the gap counts as a fault and the
  // hot file takes over, though msg_no still comes from the service's answer.
  it('gives way to the static copy, unless positions were named', async () => {
    answerWith(HOME, BANNER, 1)
    const named = await getDpMessage({ dp_page: HOME, dp_positions: [FEED, BANNER] })
    expect([named.isUseDefault, plansAt(named), problems()]).toEqual([undefined, [], []])

    const whole = await getDpMessage({ dp_page: HOME })
    expect(whole).toMatchObject({ ret: '0', msg: '', msg_no: 'M1', isUseDefault: true })
    expect(plansAt(whole)).toEqual([1, 2])
    expect(problems()).toEqual([
      `index_missing msg_no: M1, dp_page: ${HOME}`,
      `dplist 投放兜底: H, ${HOME}`,
    ])
  })

  // One column at this position is too few and brings in the static copy; two are enough.
  it.each([
    [1, true],
    [2, undefined],
  ])('on the page of steady products: %i columns', async (count, isUseDefault) => {
    answerWith('100000000113', '1000000001130043', count)
    expect((await getDpMessage({ dp_page: '100000000113' })).isUseDefault).toBe(isUseDefault)
  })
})

describe('an operator', () => {
  it.each([
    [1, [HOT], [1, 2]],
    [2, [BACKUP], [1, 2]],
    [3, [COLD], [1]],
  ])('with isStaticDps %i reads %s, and nobody is alarmed', async (isStaticDps, source, plans) => {
    openWith({ isStaticDps })
    expect(plansAt(await getDpMessage({ dp_page: HOME }))).toEqual(plans)
    expect([asked(), problems()]).toEqual([source, []])
  })

  const preview = { isExpDps: '1', pageId: HOME, positionId: FEED, dpId: '9' }

  // Either list is enough to allow the preview. Plan ids are compared whole, so 19 does not let
  // plan 9 in, and a list that cannot be loaded allows nothing. Denied previews leave the ordinary
  // plans 1 and 2.
  it.each([
    ['an account on the list', { toufang_gray_test: ['100200300@pay.yaxle.example.com'] }, [9]],
    ['a plan on the list', { plan_gray_test: ['9'] }, [9]],
    ['neither', { toufang_gray_test: ['7'], plan_gray_test: ['19'] }, [1, 2]],
    ['a list that fails', new Response('', { status: 404 }), [1, 2]],
  ])('previews a plan: %s', async (_, list, plans) => {
    answer(GRAY_LIST, list)
    openWith(preview)
    const result = await getDpMessage({ dp_page: HOME })
    // The preview replaces its own position only, so plan 3 stays at BANNER in each row.
    expect([result.ret, plansAt(result), plansAt(result, BANNER)]).toEqual(['0', plans, [3]])
    expect(asked().includes(BY_PLAN)).toBe(plans[0] === 9)
    expect(calls()[0].headers).not.toHaveProperty('cookie')
  })

  it('previews only where page and position are asked for, and keeps the page if that fails', async () => {
    openWith({ ...preview, productIdInfo: '7' })
    // FEED, the previewed position, is not among those named here, and the next call is for
    // another page. Neither sends more than the ordinary query.
    await getDpMessage({ dp_page: HOME, dp_positions: [BANNER] })
    await getDpMessage({ dp_page: '100000000335' })
    expect(asked()).toEqual([UNIFIED, UNIFIED])

    fail(SERVICE + BY_PLAN)
    expect(plansAt(await getDpMessage({ dp_page: HOME }))).toEqual([1, 2])
    // The two queries above are calls 0 and 1, so index 3 is the second call of this request.
    expect(sent(3)).toMatchObject({ dpid: 9, dp_positions: [FEED] })
    expect(JSON.parse(sent(3).extra_info).filterProductList).toEqual(['7'])
    // A failed preview is reported but does not empty the page.
    expect(problems()).toEqual([expect.stringMatching(/^unifiedDp 投放统一自测接口错误: /)])
  })

  it('tests an item in the place of the home window', async () => {
    const items = [{ id: 'a', data: { fund_code: '1' } }]
    // tempCompId 621 must win over component 620 in the result below.
    place(plan(5, BANNER, { contents: [{ componentId: 620, base: { tempCompId: '621' }, items }] }))
    const ask = () => getDpMessage({ dp_page: '100000000189' })
    openWith({ item_id: '5-1', item_ver: '2', entity: '01' })
    // The item is shown under a fixed position and the plan id 1111, not under plan 5 where it
    // belongs, and its product data gains a tab_index. Its own id is kept in qvs_data for reports.
    expect((await ask()).dp_map).toMatchObject({
      '1000000001890001': [
        {
          component_id: 621,
          data: {
            dpId: 1111,
            itemData: [{ product_id: 'a', product_data: '{"fund_code":"1","tab_index":0}' }],
            qvsColumnData: { qvs_data: '{"item_id1":"5-1"}' },
          },
        },
      ],
    })
    // The entity in the opening parameters decides which host is asked.
    expect(calls()[0].url).toMatch(/^https:\/\/www\.bravik\./)
    expect(sent()).toMatchObject({ appid: 10, item_id: '5-1', item_ver: '2' })

    // A refusal passes on the service's code with a fixed message; a failed request gives -1 and
    // the text of the error.
    answer(SERVICE + ITEM, { retcode: '7' })
    expect(await ask()).toMatchObject({ ret: '7', msg: '物品自测接口请求失败' })
    fail(SERVICE + ITEM)
    expect(await ask()).toMatchObject({
      ret: -1,
      msg: expect.stringMatching(/^物品自测接口错误: /),
    })
    // The item parameters are still set, but on another page they have no effect and the ordinary
    // query is sent.
    await getDpMessage({ dp_page: HOME, dp_positions: [BANNER] })
    expect(asked()).toEqual([ITEM, ITEM, ITEM, UNIFIED])
  })
})

it('submits actions with their stats, and answers a failure instead of rejecting', async () => {
  const report_items = [2, 7].map((action) => ({ dp_id: 1, dp_position: FEED, action }))
  expect(await submitDpAction({ report_items })).toMatchObject({ retcode: '0' })
  expect(asked()).toEqual(['furecom_sumbit_check_value'])
  // The channel is added to each item on the way out; the caller does not supply it.
  expect(sent().report_items).toEqual(report_items.map((item) => ({ ...item, dp_channel: 8 })))
  // There is one report for each item, with its action as v1, so two actions on the same plan stay
  // apart.
  expect(reported('develop.check.dp-action-report')).toMatchObject(
    [2, 7].map((v1) => ({ evt: 'brow', tg_id: 1, sub_type2: FEED, v1 })),
  )
  host.server.setFault('error-500')
  // The promise resolves with an Error, so callers must inspect the result; a catch would not see
  // the failure.
  expect(await submitDpAction({ report_items })).toBeInstanceOf(Error)
})

it('keeps the trace ids of the older answers, and tells when they differ', async () => {
  const placements = { trace_id: 'theirs', data: { dp_list: [{ dp_id: 1 }] } }
  const recommendations = { trace_id: 'theirs', plan_list: [{ plan_id: 2 }] }
  // With no id of our own the answer's id is stored. In the next call "ours" is given and wins
  // over "theirs", and the difference is reported once.
  writeTraceMap(placements, TraceMode.SET, TraceKind.PLACEMENTS)
  writeTraceMap(recommendations, TraceMode.SET, TraceKind.RECOMMENDATIONS, 'ours')
  expect([await traceIdOf(1), await traceIdOf(2)]).toEqual(['theirs', 'ours'])
  expect(problems()).toEqual(['dplist trace_id不一致，前端:ours, 返回:theirs'])
  // Clearing works by the plans of the answer it is given: plan 1 loses its id and plan 2 keeps
  // its own.
  writeTraceMap(placements, TraceMode.CLEAR, TraceKind.PLACEMENTS)
  expect([await traceIdOf(1), await traceIdOf(2)]).toEqual([undefined, 'ours'])
})

it('keeps the order of hot words and holds them to a platform, when asked to', async () => {
  // Priorities fall with the index, so sorting by them would put w2 before w0. w1 belongs to
  // platform 2 alone and is dropped, while w2 lists both platforms and stays.
  const table = [['1'], ['2'], ['2', '1']].map((sPlatform, index) => ({
    sHotWord: `w${index}`,
    iPriority: -index,
    isDefaultWord: '3',
    sPlatform,
  }))
  place(plan(5, FEED, { contents: [{ componentId: 1, base: { table } }] }))
  const { dp_map } = await getDPList({ pageId: HOME })
  const words = readHotWords(dp_map?.[FEED], '3', { platform: '1', keepsOrder: true })
  expect(words.map(({ sHotWord }) => sHotWord)).toEqual(['w0', 'w2'])
})

it("finds the watchlist's hot words: by record, then by priority, each once", async () => {
  const word = (sHotWord: string, iPriority: string, isDefaultWord = ['1']) => ({
    sHotWord,
    iPriority,
    isDefaultWord,
  })
  // Within a record a lower number comes first: 9 before 10. The order of records outranks that,
  // so a priority of 2 in the third still comes last. The empty word is dropped, as is the one
  // marked 11, which contains a 1 but is not equal to it. The second record has no table and must
  // not break the reading.
  const tables = [
    [word('黄金', '10'), word('债基', '9'), word('', '1'), word('美股', '1', ['11'])],
    undefined,
    [word('黄金', '1'), word('A&H股', '2')],
  ]
  const contents = tables.map((table) => ({ componentId: 1, base: { table } }))
  place(plan(5, '1000000001640001', { contents }))
  const words = (await fetchSearchHotWords())!
  expect(words.map(({ sHotWord }) => sHotWord)).toEqual(['债基', '黄金', 'A&H股'])
  expect(words[0].link).toMatch(/search\/index\?.*&sceneType=16&defaultTxt=债基$/)
  // A bare & would end the parameter and cut the word short, so it is encoded while the Chinese
  // characters stay readable.
  expect(words[2].link).toMatch(/defaultTxt=A%26H股$/)
  host.server.setFault('error-500')
  // A failure gives undefined, which a caller can tell from a list without words.
  expect(await fetchSearchHotWords()).toBeUndefined()
})

it('finds what an empty watchlist recommends: each fund with its figures, link and report', async () => {
  // The first column has no fund code and is left out. The third has a code but no figures, which
  // tests the defaults.
  const traceColumnInfoDTOList = [
    { briefInfoDTO: { fundBriefName: 'No code' } },
    {
      briefInfoDTO: { fundCode: '910101', spid: '18', productCode: 'p', purpose: 4 },
      profitInfoDTO: {
        profitRateKey: 'week1_profit_rate',
        leftProfitValue: '1.20',
        leftProfitDesc: '近1周',
        rightProfitValue: '-0.30',
      },
    },
    { briefInfoDTO: { fundCode: '910102', spid: '16' } },
  ]
  const third = { fuapl_favor_trace_material: { traceColumnInfoDTOList } }
  const contents = [{ componentId: 1, base: { category_title: '精选' }, third }]
  place(plan(5, '1000000002160009', { contents }))

  const { title, list } = (await fetchChosenDefaultData())!
  expect(title).toBe('精选')
  // Positive figures gain a plus sign and missing ones read 0%. The week1 key gives a chart of 7
  // days, and without a key the chart covers 365.
  expect(list).toMatchObject([
    { fundCode: '910101', leftProfitStr: '+1.20%', rightProfitStr: '-0.30%', chartTime: '7' },
    { fundCode: '910102', leftProfitStr: '0%', rightProfitStr: '0%', chartTime: '365' },
  ])
  // The path joins fund code, spid and product code with underscores.
  expect(list[0].link).toMatch(/^https:\/\/.*\/910101_18_p\.shtml\?/)
  // statConf is a JSON string, not an object, so it has to be parsed before its fields can be
  // compared.
  expect(JSON.parse(list[0].statConf)).toMatchObject({
    tg_id: 5,
    sub_type2: '1000000002160009',
    item_id1: '5-1',
    type: '',
    item: 2,
    fu_cd: '910101',
    pro_cd: 'p',
    v1: '1.20',
    v2: '近1周',
  })

  // The default contents carry no third-party data: the result is then an empty list, whereas a
  // failing service gives undefined.
  place(plan(5, '1000000002160009'))
  expect((await fetchChosenDefaultData())!.list).toEqual([])
  host.server.setFault('error-500')
  expect(await fetchChosenDefaultData()).toBeUndefined()
})
