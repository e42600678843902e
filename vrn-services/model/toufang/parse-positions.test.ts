/*
 * Builds answers of the placement service, runs them through `parsePositionList` and looks at the
 * entry of a single position. `item` and `template` make the contents, `parse` wraps them in an
 * answer, and `toPlans` cuts the result down to plan ids, so that a table can state the shape
 * alone. Problems and exposure reports are read from the faked host, which is reset before each
 * test, while the system info is set up once.
 */
import { beforeAll, beforeEach, expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import { initAppSystemInfo } from '@/vrn-api/app/reports/app-fields'
import { parsePositionList, type DpParseFlags, type DpParseOptions } from './parse-positions'
import { parseActInfo } from './placement-stat'

const json = JSON.stringify

const planOf = (id: number, plan?: object) => ({
  content_id: `c${id}`,
  qvs_data: 'Q',
  plan_extra_info: json({ plan_id: `${id}`, plan_code: `P${id}`, ...plan }),
})

/**
 * Two layers of JSON: the base content and the third data are texts inside the text of
 * `content_data`, and both have to be unpacked.
 */
const item = (id: number, { componentId = 223, base = {}, plan = {} } = {}) => ({
  ...planOf(id, plan),
  content_data: json({ componentId, contentBaseData: json(base), thirdData: '{"rate":1}' }),
})

const template = (id: number, more?: object) => ({
  ...planOf(id),
  format_data: json({ motherBoardComponentId: 312, item: { type: 't' }, ...more }),
})

/** The entry of a position that the answer names once for each list of items. */
function parse(
  lists: object[][],
  options?: DpParseOptions,
  { page = '100000000335', position = '7', ...flags }: DpParseFlags & Record<string, any> = {},
) {
  // Two lists make two entries with the same position, which is how a test names a position twice.
  const position_list = lists.map((content_list) => ({ dp_position: position, content_list }))
  const answer = { dp_page: page, msg_no: 'M', trace_id: 'T', position_list }
  return parsePositionList<any>(answer, options, flags)[position]
}

/** The same shape, with plan ids in the place of records. */
function toPlans(entry: any): unknown {
  // The order matters: first a list, then a record, known by its `data`; what is left is taken for
  // a map from keys to either.
  if (Array.isArray(entry)) return entry.map(toPlans)
  if (entry.data) return entry.data.dpId
  return Object.fromEntries(Object.entries(entry).map(([key, value]) => [key, toPlans(value)]))
}

const problems = () =>
  host.reports.flatMap(([, { logcode, desc }]) => (logcode ? `${logcode} ${desc}` : []))
const reported = (name: string) =>
  host.reports.filter(([text]) => text === `exposure: ${name}`).map(([, fields]) => fields)

beforeAll(initAppSystemInfo)
beforeEach(host.reset)

it('reads an item for a component', () => {
  const base = { tempCompId: '370', componentKey: 'K', actInfo: '1-act-token' }
  // The third digit is set here and not in the first item's "1101", while all the others are the
  // other way round, so `isBlankTest` has to follow that digit.
  const plan = { control_flag: '0010', plan_limit_value: '1|2' }
  const sub_contents = [{ content_id: 's', content_data: '{}', qvs_data: 'S' }]
  const extraData = [{ key: 'use_sku_name_alias', value: '1' }]
  const [first, second] = parse([
    [
      { ...item(1, { plan: { control_flag: '1101' } }), extra_data: '{"a":1}' },
      { ...item(2, { base, plan }), sub_contents, extra_data: json(extraData) },
    ],
  ])
  // `tempCompId` "370" wins over the 223 of the content and comes out as a number. The second item
  // has index 2, and `act_id` is the middle piece of "1-act-token".
  expect(second).toMatchObject({
    itemId: 'c2',
    component_id: 370,
    componentKey: 'K',
    planExtraInfo: { planCode: 'P2', planLimitValue: '1|2' },
    data: {
      pageId: '100000000335',
      dpId: 2,
      opId: '7',
      contentBaseData: base,
      thirdData: { rate: 1 },
      itemData: [{ product_id: 's', product_data: '{}', qvs_data: 'S' }],
      extraData,
      qvsColumnData: { item_id1: 'c2', item_index1: 2, tg_md: 'tf', qvs_data: 'Q', act_id: 'act' },
      isBlankTest: true,
    },
  })
  expect(first).toMatchObject({ component_id: 223, data: { isBlankTest: false, itemData: [] } })
  expect(first.data).not.toHaveProperty('extraData')
  expect(first.id).not.toBe(second.id)
  expect(reported('public.tf.front_get_data')).toMatchObject([{ v1: 'P1,P2', trace_id: 'T' }])
})

it('reads a template without its code, and passes on what the service could not fill in', () => {
  const code = { scriptJs: 'a()', templatJs: 'b()', componentUrl: 'c.js' }
  const log = { type: 'thirdData', key: 'k', name: 'n' }
  const [, { component_id, data }] = parse([
    [template(1, { log: { type: 'noProductData' } }), template(2, { templateId: 5, log, ...code })],
  ])
  expect([component_id, data.item]).toEqual([312, { type: 't' }])
  expect(Object.keys(data).filter((key) => key in code)).toEqual([])
  expect(data.reportInfoObj).toEqual({
    tg_id: '2',
    sub_type2: '7',
    qvs_data: 'Q',
    comp_name: 'template_5',
    comp_idx: 2,
  })
  expect(problems()).toEqual([
    'noProductData content_id: c1; msgNo: M',
    'thirdData-timeout content_id: c2; key: k; name: n; msgNo: M',
  ])
})

it.each([
  ['normal', { content_data: '<html>' }],
  ['normal', { content_data: '{"componentId":' }],
  ['temp', { format_data: '<html>' }],
  ['temp', { format_data: '{"motherBoardComponentId":312,"item":"text"}' }],
])('leaves out an unreadable "%s" item: %j', (type, payload) => {
  expect(toPlans(parse([[{ ...planOf(1), ...payload }, item(2)]]))).toEqual([2])
  expect(problems()).toEqual([`data-error type: ${type}; content_id: c1; posId: 7; msgno: M`])
})

// With no option set, the position ending in 0243 gives its first record by itself, while the
// others give a list even for neighbouring ids.
it.each([
  ['100000000102', '1000000001020243', 1],
  ['100000000102', '1000000001020244', [1, 2]],
  ['100000000102', '1000000001020233', [1, 2]],
  ['100000000113', '1000000001130005', [1, 2]],
  ['100000000164', '1000000001640001', [1, 2]],
])('on page %s position %s holds %j', (page, position, plans) => {
  expect(toPlans(parse([[item(1), item(2)]], {}, { page, position }))).toEqual(plans)
})

it('gives a single record its place, or a blank its report', () => {
  const single = (...items: object[]) => parse([items], {}, { forceTranSingle: true })
  expect(single({})).toBeUndefined()
  // The empty item is left out before one is chosen, so the second item becomes the single record.
  expect(single({}, item(1))).toMatchObject({ el: 'dp-component7', data: { testReport: false } })
  expect(reported('public.tf.front_get_data')).toMatchObject([{ v1: 'P1,P1' }])
  expect(single(item(1, { componentId: 36 })).data).toMatchObject({
    el: '',
    testReport: true,
    dataStat: 'fprom.blank.data',
    dataStatConf: { evt: 'brow', tg_id: 1, sub_type2: '7', qvs_data: 'Q' },
  })
})

const filters = (flags: Record<string, string>) => ({
  plan_filter_results: Object.entries(flags).map(([filter_key, filter_flag]) => ({
    filter_key,
    filter_flag,
  })),
})

// `assetPos` files one record under each key, the first that fits: plan 1 has b at "0", so b goes
// to plan 2. `bizPos` goes by the match keys, so plan 1 is in no group. With `bizRuleArray` the
// groups are lists, and plan 1, having no match keys, is filed under both its filter keys,
// whatever their flags. "constructor" is a key that plain objects inherit, and it must still count
// as new. Options for position 8 leave 7 a list.
it.each([
  [{ assetPos: ['7'] }, { a: 1, b: 2, constructor: 3 }],
  [{ bizPos: ['7'] }, { b: 2, constructor: 3 }],
  [
    { bizPos: ['7'], bizRuleArray: true },
    { a: [1], b: [1, 2, 3], constructor: [3] },
  ],
  [{ bizPos: ['8'] }, [1, 2, 3]],
])('with %j files the records as %j', (options, plans) => {
  const items = [
    item(1, { plan: filters({ a: '1', b: '0' }) }),
    item(2, { plan: { ...filters({ a: '1', b: '1' }), biz_rule_match_keys: ['b'] } }),
    item(3, { plan: { biz_rule_match_keys: ['b', 'constructor'] } }),
  ]
  expect(toPlans(parse([items], options, { forceTranSingle: true }))).toEqual(plans)
})

it('keeps the last of a position that is named twice, or both when asked to', () => {
  const keyed = (id: number, key: string) => item(id, { plan: { biz_rule_match_keys: [key] } })
  const lists = [[keyed(1, 'a'), keyed(2, 'b')], [keyed(3, 'b')]]
  // Without options the second list replaces the first. `combinePos` keeps both as lists within a
  // list. Filing by key runs over both lists: b fits plans 2 and 3, so a single place goes to 2,
  // the earlier one, and an array holds the two in order.
  expect(toPlans(parse(lists))).toEqual([3])
  expect(toPlans(parse(lists, { combinePos: ['7'] }))).toEqual([[1, 2], [3]])
  expect(toPlans(parse(lists, { assetPos: ['7'] }))).toEqual({ a: 1, b: 2 })
  const all = { bizPos: ['7'], bizRuleArray: true }
  expect(toPlans(parse(lists, all))).toEqual({ a: [1], b: [2, 3] })
})

it('reports a blank at once only where it is asked to', () => {
  const items = [item(1), item(2, { componentId: 428 })]
  parse([items], { autoBlankReportPos: ['8'] })
  parse([items], { autoBlankReportPos: ['7'] })
  // One report from two calls shows that the first, which names only position 8, stayed silent,
  // and that the ordinary item brought none.
  expect(reported('fprom.blank.data')).toMatchObject([{ tg_id: 2, sub_type2: '7', item_id1: 'c2' }])
})

// One piece is the activity's id, two are id and activity, a third is the token, and further
// pieces are dropped. An object brings the activity and the token under names of its own and
// leaves `id` empty.
it.each([
  ['act', ['', 'act', '']],
  ['1-act', ['1', 'act', '']],
  ['1-act-token-more', ['1', 'act', 'token']],
  [{ backendActId: 'act', token: 'token' }, ['', 'act', 'token']],
])('reads the activity %j', (actInfo, [id, actId, actToken]) => {
  expect(parseActInfo(actInfo)).toEqual({ id, actId, actToken })
})
