/*
 * Runs getDPList and parseDpList against a simulated host whose services are built from sample
 * plans. A test installs plans, breaks chosen sources or sets the page's opening parameters, then
 * checks both the result and the requests that the host recorded, so the route to an answer is
 * tested along with the answer. Host, session storage and global stubs are shared between tests
 * and set anew before each one.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { readRequest } from '@/host/server/read-request'
import { createPlacements } from '@/host/server/services/placements'
import type { Sample } from '@/host/server/services/placements/sample'
import { getTraceIdByTgId } from '@/vrn-api/app/reports/trace-ids'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { INIT_PARAMS_KEY } from '@/vrn-api/constants/storage-keys'
import { getDPList } from '.'
import { parseDpList } from './parse-dp-list'

const PAGE = '100000000122'
const at = (position: string) => PAGE + position
const UNIFIED = 'furecom_unified_query_dp_message'
const HOT = `fund_pelliq_space_H_V3_${PAGE}_8.json`
const COLD = `fund_pelliq_space_L_V3_${PAGE}_8.json`

const plan = (planId: number, position: string, more?: Partial<Sample>): Sample => ({
  name: `plan-${planId}`,
  planId,
  places: [{ page: PAGE, position: at(position) }],
  contents: [{ componentId: 101 }],
  ...more,
})

const place = (...plans: Sample[]) => Object.assign(host.server.services, createPlacements(plans))
/**
 * Finds the service by the ending of its path among those already installed, so place has to run
 * first; a later place would put the working handler back.
 */
const fail = (ending: string) => {
  const path = Object.keys(host.server.services).find((each) => each.endsWith(ending))!
  host.server.services[path] = () => new Response('', { status: 500 })
}
const openWith = (params: object) => sessionStorageAlias.setItem(INIT_PARAMS_KEY, params)
const calls = () => host.requests.filter(({ url }) => !url.includes('/pingd'))
/**
 * The greedy pattern cuts up to the last slash or "_service.", which leaves a method name for a
 * service call and a file name for a static copy.
 */
const asked = () => calls().map((call) => readRequest(call).path.replace(/.*(\/|_service\.)/, ''))

beforeEach(() => {
  host.reset()
  // Opening parameters left in session storage would switch the next test into an operator's mode.
  sessionStorageAlias.getAllKeys().forEach(sessionStorageAlias.removeItem)
  vi.stubGlobal('getCurrentPages', () => [{ route: 'pages/index/newUserIndex' }])
})
afterEach(() => void vi.unstubAllGlobals())

it('brings the placements of a page by position, without a login', async () => {
  const items = [{ id: 'a', data: { fund_code: '910101' } }]
  const contents = [{ componentId: 101, base: { main_title: '“稳”' }, items }]
  const filters = (matched: string) => ({ rules: { filters: { [matched]: true, other: false } } })
  place(
    plan(1, '0003'),
    plan(2, '0003', { contents }),
    plan(3, '0003', { rules: { source: 'recommendation' } }),
    plan(4, '0004'),
    plan(5, '0004', { rules: { source: 'both' } }),
    plan(6, '0005', filters('x')),
    plan(7, '0005', filters('x')),
    plan(8, '0005', filters('y')),
  )
  const positions = { combinePos: [at('0004')], assetPos: [at('0005')] }
  const { dp_map = {}, ...rest } = await getDPList<any>({ pageId: PAGE, ...positions })
  expect(rest).toEqual({ ret: '0', toufangType: 'normal' })
  // Plans 1 and 2 share this position and the later one stays. Plan 3 comes later still, but it is
  // a recommendation and so is not among the placements.
  expect(dp_map[at('0003')]).toMatchObject({
    dpId: 2,
    dpPosition: at('0003'),
    componentInfo: { componentId: 101 },
    data: {
      pageId: PAGE,
      opId: at('0003'),
      contentBaseData: { main_title: '“稳”' },
      itemData: [{ product_id: 'a', product_data: '{"fund_code":"910101"}' }],
      el: `dp-component${at('0003')}`,
    },
  })
  expect(dp_map[at('0004')].map(({ dpId }: any) => dpId)).toEqual([4, 5])
  // Plans 6 and 7 both claim x, and here the first keeps it, the reverse of a plain position.
  expect(dp_map[at('0005')]).toMatchObject({ x: { dpId: 6 }, y: { dpId: 8 } })
  expect(calls()).toHaveLength(1)
  // The trace id that went out with the request is kept for the plans in the answer; plan 3 was
  // not among them and has none.
  expect(getTraceIdByTgId(5)).toBe(readRequest(calls()[0]).params.trace_id)
  expect(getTraceIdByTgId(3)).toBe('')
})

// Each row gives the sources that fail, the requests expected in order, and the result. The cold
// file is asked for only once the hot one has failed.
it.each([
  ['the hot file', [UNIFIED], [UNIFIED, HOT], { isStatic: true, toufangType: 'static' }],
  ['the cold file', [UNIFIED, HOT], [UNIFIED, HOT, COLD], { isStatic: true }],
  [
    'nothing',
    [UNIFIED, HOT, COLD],
    [UNIFIED, HOT, COLD],
    { ret: -1, msg: '无兜底文件或兜底文件错误', dp_map: {} },
  ],
])('stands on %s when a page with key positions fails', async (_, failing, tried, result) => {
  place(plan(1, '0003'))
  failing.forEach(fail)
  // No plan stands at 0048, yet the static copy is accepted: it needs entries, not the key
  // positions themselves.
  expect(await getDPList({ pageId: PAGE, keyPos: [at('0048')] })).toMatchObject(result)
  expect(asked()).toEqual(tried)
})

it('asks for nothing without a page, and leaves positions that may be empty as they are', async () => {
  expect(await getDPList({ pageId: '' })).toEqual({})
  place()
  // Without keyPos an empty answer is a valid result, so no static file is requested.
  expect(await getDPList({ pageId: PAGE, positionIds: [at('0003')] })).toMatchObject({ dp_map: {} })
  expect(asked()).toEqual([UNIFIED])
})

it('shows an operator the static copy, or any plan that is not yet published', async () => {
  place(plan(1, '0003'), plan(2, '0004'), plan(9, '0003', { isDraft: true }))
  host.server.services['/lms/gray_test_config.json'] = () => ({ plan_gray_test: [] })
  openWith({ isStaticDps: '1' })
  expect(await getDPList({ pageId: PAGE })).toMatchObject({ toufangType: 'static' })
  // The switch skips the query altogether, so the hot file is the sole request.
  expect(asked()).toEqual([HOT])

  openWith({ isExpDps: '1', pageId: PAGE, positionId: at('0003'), dpId: '9' })
  const { dp_map } = await getDPList({ pageId: PAGE })
  // The previewed plan 9 displaces plan 1 at its own position, while 0004 keeps what the ordinary
  // answer brought.
  expect(dp_map).toMatchObject({ [at('0003')]: { dpId: 9 }, [at('0004')]: { dpId: 2 } })
  expect(host.calls.filter(([name]) => /login/i.test(name))).toEqual([])
})

it('says how a blank in the window is reported, and to whom a template belongs', () => {
  const entry = { dp_id: 7, dp_position: at('0008'), component_id: 101, item_data: [] }
  const read = (more: object) => parseDpList({ dp_page: PAGE, dp_list: [{ ...entry, ...more }] })
  const stat = { evt: 'brow', tg_id: 7, sub_type2: at('0008'), report_info: { a: 1 } }
  // The tempCompId of 36 replaces component 101, and the record is then expected to carry the
  // stats of a blank.
  const blank = { content_base_data: '{"tempCompId":"36"}', report_info: '{"a":1}' }
  expect(read(blank)[at('0008')]?.data).toMatchObject({
    el: '',
    testReport: true,
    dataStat: 'index_newuser_index.blank.data',
    dataStatConf: stat,
  })
  // Position 0009 is not in BLANK_REPORTERS, so the report name has no prefix.
  const elsewhere = read({ ...blank, dp_position: at('0009') })[at('0009')]
  expect(elsewhere?.data.dataStat).toBe('blank.data')

  // Frame 312 takes the place of component 101, trace_data "T" beats qvs_data "Q", and index 0 is
  // reported as 1.
  const format_data = JSON.stringify({ motherBoardComponentId: 312, templateId: 5 })
  expect(read({ format_data, trace_data: 'T', qvs_data: 'Q' })[at('0008')]).toMatchObject({
    component_id: 312,
    data: { reportInfoObj: { tg_id: 7, qvs_data: 'T', comp_name: 'template_5', comp_idx: 1 } },
  })
  // A template that names no frame is reported and dropped, and the entry falls back to its own
  // component.
  expect(read({ format_data: '{}' })[at('0008')]).toMatchObject({ component_id: 101 })
  const lastCall = host.calls[host.calls.length - 1]
  expect(lastCall).toMatchObject(['Wardel.reportEvent', { name: '栅格化数据格式化失败' }])

  // toEqual shows that the older plan passes through with nothing added, although the entry has a
  // component_id as well.
  const oldest = { data_version: '1', product_data_old: '{"position_id":8,"tf_id":"25111"}' }
  expect(read({ item_data: [oldest] })).toEqual({
    [at('0008')]: { position_id: 8, tf_id: '25111' },
  })
  // With neither an older plan nor a component id the entry leaves no key behind, not even an
  // undefined one.
  expect(read({ component_id: undefined })).toEqual({})
})
