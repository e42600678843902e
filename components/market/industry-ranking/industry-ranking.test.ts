/*
 * Mounts the industry ranking column with made-up feed records and checks what people see, what is
 * reported and which page opens. Small builders make a complete industry, ranking, tab and record,
 * and each test overrides just the fields it is about. The tests then read the rendered views by
 * their data-stat or text, tap them, and let time pass before they look again.
 */
import { expect, it } from 'vitest'
import { h, provide } from 'vue'
import { host } from '@/host/test/ios'
import { changeFeed, opened, pass, reported } from '@/tools/checks/fixtures/feed'
import { look, showAlone, shown } from '@/tools/checks/fixtures/feed'
import { TEXT } from '@/ui/theme/palette'
import CTabBigDataIndustry from './c-tab-big-data-industry.vue'

type Values = Record<string, unknown>

const STAT = 'c-tab-big-data-industry.'

/**
 * Complete by default, so a row built from it shows. Passing undefined for a field overrides the
 * default and so takes it away.
 */
const industry = (fields?: Values) => ({
  index_code: '801080',
  index_code_zq: '01801080',
  index_name: '电子',
  rise_rate_value: '1.2',
  rise_rate_desc: '今年',
  ranking_value: '4',
  ranking_desc: '33.5',
  ...fields,
})

const ranking = (type: number, ...index_list: unknown[]) => ({
  ranking_type: String(type),
  index_list,
})

/**
 * Unless a test says otherwise, tabs are ordered by their type.
 */
const tabOf = (type: number, tab_index = type) => ({
  tab_name: `栏${type}`,
  tab_type: String(type),
  tab_desc: `说明${type}`,
  tab_index,
})

/**
 * Both industries have the same code, so only the name tells which tab's rows are showing.
 */
const BOTH = [ranking(1, industry()), ranking(3, industry({ index_name: '银行' }))]

/**
 * The tab number of 9 exceeds the five tabs, so nothing is cut off by default. Tabs of types
 * without a ranking are placed too.
 */
const placed = (ranking_list: unknown, base?: Values, dpId = 9) => ({
  dpId,
  opId: '55',
  qvsColumnData: { qvs_data: '{"item_id1":"77"}' },
  contentBaseData: {
    title: '行业',
    tab_num: 9,
    tab: [1, 2, 3, 4, 5].map((type) => tabOf(type)),
    ...base,
  },
  thirdData: { vrn_query_index_ranking: { ranking_list } },
})

const open = (toufangData: object) =>
  showAlone(CTabBigDataIndustry, { toufangData }).then(() => pass(10))

const textsOf = (stat: string) =>
  host.findAll({ 'data-stat': STAT + stat }).map((view) => host.text(view).replaceAll('\n', ' '))
const rows = () => textsOf('column_industry_list')
const tap = (text: string) => host.tap(host.find(text)).then(() => pass(1000))

// The first text is the ranking's own value, the second its description. In type 2 the value is a
// level and the description is taken from 100: 33.5 leaves 66.5, written as 66, not 67. Types 3
// and 4 write amounts, but 500 in type 4 already counts in 万, as 0.05.
it.each([
  [1, { ranking_value: 2.5, suu_days: '3', sdd_days: '2' }, '连涨3天 +2.5% 33.5'],
  [1, { ranking_value: '-1.10', suu_days: '0', sdd_days: 2 }, '连跌2天 -1.10% 33.5'],
  [1, { ranking_value: 0, suu_days: 'x' }, '0% 33.5'],
  [2, {}, '较为高估 比66%历史时间便宜'],
  [2, { ranking_value: 1, ranking_desc: 0 }, '低估 比100%历史时间便宜'],
  [3, { ranking_value: '-3000000' }, '-0.03 亿 33.5'],
  [3, { ranking_value: '150000' }, '15.00 万 33.5'],
  [4, { ranking_value: '500' }, '0.05 万 33.5'],
  [4, { ranking_value: '99' }, '99.00 元 33.5'],
])('a ranking of type %i writes %j as %s', async (type, fields, text) => {
  await open(placed([ranking(type, industry(fields))]))
  expect(rows()).toEqual([`电子 ${text} +1.2% 今年`])
})

it('colours a streak and the rise each by its own sign, and no flow', async () => {
  const fallen = industry({ ranking_value: '-2' })
  await open(placed([ranking(1, fallen), ranking(3, fallen)]))
  // The shift reads the colour as an unsigned 32-bit number, since a negative one would never
  // equal the palette's.
  const colourOf = (text: string) => host.find(text).props.style.color >>> 0
  expect(['-2%', '+1.2%'].map(colourOf)).toEqual([TEXT.green[0], TEXT.red[0]])
  await tap('栏3')
  // The flow is as negative as the rate above, which was green, yet it stays black.
  expect(colourOf('-2.00')).toBe(TEXT.black[0])
})

it('leaves out rows that lack something, and tabs without rows', async () => {
  // One industry for each field taken away. The code for the old page's link is excepted, so
  // nothing is claimed here about a row without it.
  const lacking = Object.keys(industry())
    .filter((name) => name !== 'index_code_zq')
    .map((name) => industry({ [name]: undefined }))
  // Type 2 fails by a level of 6 and by a description that is no number, type 3 by an empty value.
  // Type 5 has a complete row but still gets no tab. The second ranking of type 1 adds its row to
  // the first one's.
  await open(
    placed([
      ranking(1, ...lacking, null, industry({ rise_rate_value: '--' }), industry()),
      ranking(2, industry({ ranking_value: '6' }), industry({ ranking_desc: '便宜' })),
      ranking(3, industry({ ranking_value: '' })),
      ranking(5, industry()),
      ranking(1, industry({ index_name: '银行' })),
    ]),
  )
  expect(textsOf('column_tab')).toEqual(['栏1'])
  expect(rows().map((row) => row.slice(0, 2))).toEqual(['电子', '银行'])
})

it.each([
  [2, ['栏3', '栏1']],
  ['1', ['栏1']],
])('takes the first %s tabs, and only then orders them', async (tab_num, names) => {
  // Type 2 has no ranking and doesn't use up a place: two tabs leave 1 and 3, which their index
  // then turns round. With one tab, 1 stays because it is listed before 3, although its index is
  // higher.
  await open(placed(BOTH, { tab_num, tab: [tabOf(2, 0), tabOf(1, 2), tabOf(3, 1)] }))
  expect(textsOf('column_tab')).toEqual(names)
  expect(shown()).toContain(names[0].replace('栏', '说明'))
})

it.each([
  ['a number of tabs', placed(BOTH, { tab_num: undefined })],
  ['tabs', placed(BOTH, { tab: 'x' })],
  ['rankings', placed(undefined)],
  ['anything', {}],
])('is not there without %s', async (_case, data) => {
  await open(data)
  expect(shown()).toEqual([])
})

it('reports its link, tabs and rows, and opens the industry on the matching tab', async () => {
  await open(placed(BOTH, { moreJumpUrl: '/pages/more' }))
  // The order matters: the link is tapped while the first tab is selected, hence its 栏1, and the
  // row belongs to the third type.
  for (const text of ['查看更多', '栏3', '银行']) await tap(text)
  const clicks = (name: string) => reported('click', STAT + name)
  expect(clicks('more_link')).toMatchObject([{ tg_id: 9, type: 0, v1: '栏1' }])
  // Its item is 2, the place among the two tabs shown, not the type 3.
  expect(clicks('column_tab')).toMatchObject([{ type: 2, item: 2, v1: '栏3' }])
  expect(clicks('column_industry_list')).toMatchObject([
    { item: 1, v1: '栏3', v2: '801080', v3: '银行', v4: '4.00元', v5: '+1.2%' },
  ])
  // The first page opened was that of the link. The old industry page takes index_code_zq, and a
  // flow ranking leads to its flow tab.
  expect(opened()[1]).toContain('optimistic_industry_normal.shtml?industryid=01801080&curtab=flow')
})

it("is reported as seen when it comes after the page has measured, and so are another tab's rows", async () => {
  // The column starts without data and is looked at once, so its views appear only after that
  // first measurement.
  await open({})
  await look()
  await changeFeed({ key: 1, toufangData: placed(BOTH, { moreJumpUrl: '/pages/more' }) })
  await pass(10)
  await look()
  const seen = (name: string) => reported('exposure', STAT + name)
  expect(seen('more_link')).toMatchObject([{ tg_id: 9, sub_type2: '55', item: 0, v1: '栏1' }])
  expect(seen('column_tab')).toMatchObject([{ v1: '栏1' }, { item: 2, v1: '栏3' }])

  await tap('栏3')
  await look()
  // The match needs exactly two entries, so the first tab's row isn't reported again after the
  // switch.
  expect(seen('column_industry_list')).toMatchObject([
    { qvs_data: '{"item_id1":"77"}', v1: '栏1', v3: '电子' },
    { item: 1, v1: '栏3', v3: '银行' },
  ])
})

it('opens the new industry page where the bundle has it', async () => {
  // The flag is provided by a parent, because a component's own descendants are the ones that can
  // inject it.
  const page = {
    setup() {
      provide('hasNewIndustryPage', true)
      return () => h(CTabBigDataIndustry, { toufangData: placed(BOTH) })
    },
  }
  await showAlone(page, {}).then(() => pass(10))
  await tap('电子')
  // Unlike the old page, the new one takes the plain index_code.
  expect(opened()[0]).toContain('industry/detail?indexCode=801080&curtab=updown')
})

it('shows the default picture in the one row whose own fails', async () => {
  await open(placed([ranking(1, industry(), industry({ index_code: '801780' }))]))
  // Looked up anew at each call, since the failure changes what is rendered.
  const pictures = () => host.findAll({ name: 'Image' })
  await host.fire(pictures()[0], 'error')
  expect(pictures().map(({ props }) => props.src)).toEqual([
    expect.stringMatching(/\/source\/industry_v01_default_mini\.png\?v=\d{8}$/),
    expect.stringContaining('industry_v01_801780_mini'),
  ])
})

it('created anew, keeps what it showed until a record with rankings selects the first tab', async () => {
  await open(placed(BOTH))
  await tap('栏3')
  // A new key makes the feed build the column again, so whatever it still shows was kept outside
  // the component.
  const createAnew = async (key: number, toufangData: object) => {
    await changeFeed({ key, toufangData })
    await pass(10)
    return rows().map((row) => row.slice(0, 2))
  }
  expect(await createAnew(1, placed([]))).toEqual(['银行'])
  // Another dpId finds nothing kept, so an empty record shows no rows.
  expect(await createAnew(2, placed([], {}, 10))).toEqual([])
  expect(await createAnew(3, placed(BOTH))).toEqual(['电子'])
})
