/*
 * Checks the queries for placements, recommendations and the user's type, and the window built on
 * them, without the built page. Sample plans become service handlers, single handlers are then
 * spoiled where a case needs a failure, and the recorded requests tell what was asked. Plans have
 * to be placed before answers are spoiled, because only handlers that exist can be replaced. The
 * host, the session storage and the page stack are set up afresh before each case.
 */
import { effectScope, nextTick, reactive } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { readRequest } from '@/host/server/read-request'
import { createPlacements } from '@/host/server/services/placements'
import type { Sample } from '@/host/server/services/placements/sample'
import { initAppSystemInfo } from '@/vrn-api/app/reports/app-fields'
import { getTraceIdByTgId } from '@/vrn-api/app/reports/trace-ids'
import { msgBus } from '@/vrn-api/common/msg-bus'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { parseRecommendPlans, queryPageRecommend } from './recommend'
import { queryPlacementMap, queryUserType } from './requests'
import { useNewUserWindowPop } from './window-pop'

const HOME = '100000000122'
const WINDOW = '100000000190'
const RECOMMEND = 'furecom_query_backup_recommend'

const product = (id: string, data: object = {}) => ({ id, data: { fund_code: id, ...data } })

/**
 * A position begins with the twelve digits of its page: 1000000001220120 lies on page
 * 100000000122. `more` is spread last and replaces whole fields, so a plan given `contents` loses
 * the default product.
 */
const plan = (planId: number, position: string, more?: Partial<Sample>): Sample => ({
  name: `plan-${planId}`,
  planId,
  places: [{ page: position.slice(0, 12), position }],
  contents: [{ componentId: 101, items: [product(`f${planId}`)] }],
  ...more,
})

/**
 * A plan without this rule is not among the recommendations, as plan 2 shows in the first case.
 */
const RECOMMENDED = { rules: { source: 'recommendation' } } as const

const place = (...plans: Sample[]) => Object.assign(host.server.services, createPlacements(plans))
/**
 * An ending that matches no path changes nothing and raises no error, so a misspelt one goes
 * unnoticed here.
 */
function answer(ending: string, body: unknown) {
  for (const path of Object.keys(host.server.services)) {
    if (path.endsWith(ending)) host.server.services[path] = () => body
  }
}
/**
 * Requests to `/pingd` are left out, so they do not disturb the counts below.
 */
const calls = () => host.requests.filter(({ url }) => !url.includes('/pingd'))
/**
 * The greedy pattern cuts through the last slash or `_service.`, so `a/b_service.query` becomes
 * `query`.
 */
const asked = () => calls().map((call) => readRequest(call).path.replace(/.*(\/|_service\.)/, ''))
const reported = (name: string) =>
  host.reports.filter(([text]) => text.endsWith(`: ${name}`)).map(([, fields]) => fields)

beforeEach(() => {
  host.reset()
  initAppSystemInfo()
  // Otherwise a case could find what an earlier one had stored.
  sessionStorageAlias.getAllKeys().forEach(sessionStorageAlias.removeItem)
  vi.stubGlobal('getCurrentPages', () => [{ route: 'pages/index/newUserIndex' }])
})
afterEach(() => void vi.unstubAllGlobals())

it('asks as a visitor for recommendations, and reports of their plans carry its trace id', async () => {
  place(plan(1, `${HOME}0120`, RECOMMENDED), plan(2, `${HOME}0003`))
  const { data, componentData } = (await queryPageRecommend(HOME))!
  expect(data).toMatchObject({ recommendType: 'tj', planId: 1, positionId: `${HOME}0120` })
  expect(componentData).toMatchObject([{ component_id: 101, data: { dpId: 1, pageId: HOME } }])
  // A usable answer of the service means that no static copy is asked for.
  expect(asked()).toEqual([RECOMMEND])
  const { params } = readRequest(calls()[0])
  expect(params).toMatchObject({ channel_id: 8, page_id: HOME })
  // Plan 1 must be tied to the very trace id its request was sent with.
  expect(getTraceIdByTgId(1)).toBe(params.trace_id)
})

it.each([
  ['a failure', new Response('', { status: 500 })],
  ['an empty list', { retcode: '0', plan_list: [] }],
  ['a plan without items', { retcode: '0', plan_list: [{ plan_id: 1, item_list: [] }] }],
])('takes the static copy after %s, and only once', async (_, body) => {
  place(plan(1, `${HOME}0120`, RECOMMENDED), plan(2, `${HOME}0130`, RECOMMENDED))
  answer(RECOMMEND, body)
  const result = await queryPageRecommend(HOME)
  // The copy gives its plan id as text, and only the first of the two placed plans is in it.
  expect(result).toMatchObject({ data: { recommendType: 'tj2cdn_h', planId: '1' } })
  expect(result!.componentData).toMatchObject([{ data: { dpId: 1, itemData: [{}] } }])

  // One call to the service and one for the copy: neither is repeated.
  expect(asked()).toHaveLength(2)
})

it('has nothing to recommend when the static copies fail, too', async () => {
  place(plan(1, `${HOME}0120`, RECOMMENDED))
  answer(RECOMMEND, { retcode: '7' })
  answer(`${HOME}_8.json`, '<html>busy</html>')
  expect(await queryPageRecommend(HOME)).toBeUndefined()
  // An unreadable copy costs one more call than a good one before the query gives up.
  expect(asked()).toHaveLength(3)
})

it('gives recommended products to the tabs that have some, in their order', () => {
  // Parent data ties a product to a tab by the tab's number, not by its place in the list.
  const grouped = (parent_item_index: number) => ({
    item_id: `p${parent_item_index}`,
    item_type: 'asset',
    item_data: JSON.stringify({ parent_item_type: 'asset_group', parent_item_index }),
  })
  const tab = [1, 2, 3].map((tab_index) => ({ tab_index }))
  const item_data = JSON.stringify({ componentId: 101, contentBaseData: JSON.stringify({ tab }) })
  // Tab 2 comes first because its product does, then tab 1; the second product of tab 2 adds no
  // tab, and tab 3 has no product and disappears. The post becomes an empty item, so the products
  // after it keep their places.
  const sub_items = [grouped(2), grouped(1), { item_type: 'post' }, grouped(2)]
  // Its empty template gives no record, yet it still counts as an item: the next one reports
  // `item_index1` as 2.
  const frameless = { format_data: '{}' }
  const item_list = [frameless, { item_type: 'asset', item_data, sub_items }]
  const plan_list = [{ position_id: '7', plan_id: 3, report_info: '{"a":1}', item_list }]
  const { componentData } = parseRecommendPlans({ plan_list }, 'tj')!
  expect(componentData).toHaveLength(1)
  expect(componentData[0].data).toMatchObject({
    dpId: 3,
    contentBaseData: { tab: [{ tab_index: 2 }, { tab_index: 1 }] },
    reportInfo: { 1: '{"a":1}', 2: '{"a":1}' },
    itemData: [{ product_id: 'p2' }, { product_id: 'p1' }, {}, { product_id: 'p2' }],
    qvsColumnData: { item_index1: 2, tg_md: 'tj' },
  })
})

it('finds what stands at a position, and nothing when the service fails', async () => {
  place(plan(1, `${WINDOW}0001`), plan(2, `${WINDOW}0003`))
  const ask = () => queryPlacementMap(WINDOW, [`${WINDOW}0001`])
  // `toEqual` also demands that plan 2, at a position not asked for, is absent.
  expect(await ask()).toEqual({ [`${WINDOW}0001`]: expect.objectContaining({ dpId: 1 }) })
  answer('unified_query_dp_message', { retcode: '7' })
  expect(await ask()).toEqual({})
})

it('keeps the type of the user for some seconds, and tells of a failure', async () => {
  const dialogs: unknown[] = []
  msgBus.on('view.showModal', ({ content }: any) => dialogs.push(content))
  expect(await queryUserType()).toMatchObject({ user_type: 2 })
  await queryUserType()
  // The second question was answered from the first, without another request.
  expect(calls()).toHaveLength(1)
  expect(readRequest(calls()[0]).params.qry_white_list).toMatch(/^182:4,58:2,/)

  answer('vrn_qry_index.fcgi', { retcode: '7', retmsg: 'busy' })
  // `true` passes over the kept answer; without it the failure would not be met.
  expect(await queryUserType(true)).toEqual({})
  answer('vrn_qry_index.fcgi', new Response('', { status: 500 }))
  expect(await queryUserType(true)).toEqual({})
  // An answer that is an object shows its code and message, while anything else gets the general
  // text.
  expect(dialogs).toEqual(['[7]:busy', '网络繁忙'])
})

const USE_RECOM = { contents: [{ componentId: 101, base: { testVersion: 'use_recom' } }] }
const BLANK = { contents: [{ componentId: 36 }] }
/**
 * Stands for what the home page's own query brought. `el` must be filled, or the window would stay
 * closed.
 */
const OWN = { [`${HOME}0008`]: { data: { dpId: 8, opId: `${HOME}0008`, el: 'x' } } }

// Each case lists the plans placed, the state the window must reach, and the names of the reports
// it must send, one of each.
it.each([
  ['its placement', [plan(1, `${WINDOW}0001`)], { dpId: 1, show: true }, []],
  [
    'nothing, for a control group',
    [plan(1, `${WINDOW}0001`, BLANK)],
    { show: false },
    ['index_newuser_index.blank.data'],
  ],
  [
    'a recommendation',
    [plan(1, `${WINDOW}0001`, USE_RECOM), plan(2, `${WINDOW}0002`, RECOMMENDED)],
    { dpId: 2, show: true, qvsColumnData: { item_id2: 'f2', item_index2: 1 } },
    ['fprom.blank.test'],
  ],
  [
    'its placement when nothing is recommended',
    [plan(1, `${WINDOW}0001`, USE_RECOM)],
    { dpId: 1, show: true },
    [],
  ],
  ["the home page's own", [], { dpId: 8, show: true }, []],
])('has in the window %s', async (_, plans, expected, reports) => {
  place(...plans)
  const state = reactive({ toufangIsShowWindowPop: false, toufangData: {} })
  // The scope owns the watcher, as there is no component here to do so.
  const pop = effectScope().run(() => useNewUserWindowPop(state))!
  await nextTick()
  // Nothing may be asked before the page allows a window.
  expect(calls()).toEqual([])
  Object.assign(state, { toufangIsShowWindowPop: true, toufangData: OWN })
  // The load runs on its own after the change and returns no promise to wait for, hence the
  // polling.
  await vi.waitFor(() => expect(pop).toMatchObject(expected))
  await vi.waitFor(() => expect(reports.flatMap(reported)).toHaveLength(reports.length))
})
