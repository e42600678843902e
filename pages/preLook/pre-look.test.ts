// The page as the host sees it. How every sample looks: tools/checks/browser/placements.check.ts.
import { afterEach, describe, expect, it, vi } from 'vitest'
import { h } from 'vue'
import type { Service } from '@/host/server/service'
import { createPlacements } from '@/host/server/services/placements'
import type { Content, Sample } from '@/host/server/services/placements/sample'
import { installTestHost } from '@/host/test'

const SERVICE =
  '/fbp/dp/v1/rivo.com.kelmora.quarn.furecom.query.vo.facade.furecom_query_vo_service.'
const FILES = '/resources/static_cgi_data/furecom/'
const HEADING = '动态投放组件'

const column = (content: string): Content => ({
  template: {
    motherBoardComponentId: 312,
    item: { type: 'div', children: [{ type: 'text', props: { content } }] },
  },
})

const sample = (planId: number, contents: Content[], more?: Partial<Sample>): Sample => ({
  name: `plan-${planId}`,
  planId,
  contents,
  places: [{ page: '7', position: `7${planId}` }],
  ...more,
})

const SAMPLES = [
  sample(1, [column('一'), column('二'), column('三')]),
  sample(2, [column('草稿')], { isDraft: true }),
  sample(3, [{ componentId: 290, base: { theme: '4' }, items: [{ id: 'a', data: {} }] }], {
    rules: { filters: { p1: true } },
  }),
  sample(4, [{ componentId: 1004 }]),
  sample(5, [{ componentId: 281 }], { places: [{ page: '100000000268', position: '75' }] }),
  sample(6, [{ componentId: 592, base: { level: 5 } }]),
  sample(7, [{ componentId: 1, componentKey: 'c-stock-index-list' }]),
]

let host: ReturnType<typeof installTestHost>
/** What the components that the page names by tag were given. */
let given: Record<string, any>

/** Starts the bundle anew; a service that is given takes the place of a method of the samples'. */
async function visit(startParams: Record<string, unknown>, methods: Record<string, Service> = {}) {
  vi.resetModules()
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(console, 'log').mockReturnValue()
  host = installTestHost({ startParams })
  Object.assign(host.server.services, createPlacements(SAMPLES))
  for (const [name, service] of Object.entries(methods)) {
    host.server.services[SERVICE + name] = service
  }
  given = {}
  const spyOn =
    (tag: string) =>
    (_: object, { attrs }: any) => {
      given[tag] = attrs
      return h('p', tag)
    }
  vi.doMock('@/ui/start-page', async (load) => {
    const { startPage } = await load<typeof import('@/ui/start-page')>()
    const tags = ['board-index', 'c-nuvik-embed-bar', 'window-container', 'c-stock-index-list']
    const spies = Object.fromEntries(tags.map((tag) => [tag, async () => spyOn(tag)]))
    return {
      startPage: (config: any) =>
        startPage({ ...config, lateComponents: { ...config.lateComponents, ...spies } }),
    }
  })
  await import('./main')
  await import('@/columns/column-container.vue')
  await host.start()
}

afterEach(() => void vi.restoreAllMocks())

/** The first line is the slogan of the closed refresh header. */
const shown = () => host.text().split('\n').slice(1)

const see = (...lines: string[]) => vi.waitFor(() => expect(shown()).toEqual(lines))

/** The calls of the placement service and the reads of its files. */
const asked = () =>
  host.requests
    .filter(({ url }) => url.includes('furecom'))
    .map(({ url, body }) => [
      new URL(url).pathname.replace(SERVICE, ''),
      body.startsWith('{') ? JSON.parse(body) : {},
    ])

const at = (planId: number) => ({ pageId: '7', positionId: `7${planId}` })
const byPlan = (planId: number) => ({ ...at(planId), dpId: `${planId}`, isExpDps: '1' })
const fail: Service = () => new Response('', { status: 500 })

describe('a position', () => {
  it('is read by its plan id, and drawn in order', async () => {
    await visit({ ...byPlan(1), productIdInfo: 'a;b' })
    await see(HEADING, '一', '二', '三')
    expect(asked()).toEqual([
      [
        'furecom_unified_query_dp_message_bydpid',
        expect.objectContaining({
          dp_channel: 8,
          dp_page: '7',
          dp_positions: ['71'],
          dpid: 1,
          extra_info: '{"filterProductList":["a","b"]}',
          trace_id: expect.stringMatching(/^\d+$/),
        }),
      ],
    ])
  })

  it('may be named in the app link, and hold a plan that is not yet published', async () => {
    await visit({ url: `vrn://dravo?business=preLook&${new URLSearchParams(byPlan(2))}` })
    await see(HEADING, '草稿')
  })

  it.each([
    [{ prefix: '../x' }, 'H_7_8.json', ['一', '二', '三']],
    [{ prefix: 'L', isExpDps: '1' }, 'L_7_8.json', ['一']],
    [{ pageId: '../7' }, 'H_..%2F7_8.json', undefined],
  ])('is read from one static file with %o', async (params, file, texts) => {
    await visit({ ...at(1), isStaticDps: 1, ...params })
    await see(...(texts ? [HEADING, ...texts] : ['无']))
    expect(asked()).toEqual([[FILES + file, {}]])
  })

  it('is read by the list query, whose first entry draws its tree', async () => {
    await visit(at(1))
    await see(HEADING, '一')
    expect(asked()).toMatchObject([
      ['furecom_query_dp_message', { dp_channel: 8, dp_page: '7', dp_positions: ['71'] }],
    ])
  })

  it.each([
    ['dp_list', { dp_position: '71', component_id: 1004, dp_id: 9 }],
    [
      'position_list',
      {
        dp_position: '71',
        content_list: [{ content_data: '{"componentId":1004}', plan_extra_info: '{"plan_id":9}' }],
      },
    ],
  ])('finds a %s under `data` too', async (form, entry) => {
    const answer = { retcode: 0, data: { [form]: [null, entry] } }
    await visit(at(1), { furecom_query_dp_message: () => answer })
    await see(HEADING, 'c-nuvik-embed-bar')
    expect(given['c-nuvik-embed-bar'].toufangData).toMatchObject({ dpId: 9, opId: '71' })
  })

  it.each([
    ['by plan', byPlan(3)],
    ['from a list', { ...at(3), productIdInfo: 'p0;p1' }],
  ])('hands the board its data, %s', async (_, params) => {
    await visit(params)
    await see(HEADING, 'board-index')
    expect(given['board-index'].toufangData).toMatchObject({
      pageId: '7',
      dpId: 3,
      opId: '73',
      contentBaseData: { theme: '4' },
      itemData: [{ product_id: 'a' }],
    })
  })

  it.each([byPlan(7), at(7)])('finds a column by its key alone for %o', async (params) => {
    await visit(params)
    await see(HEADING, 'c-stock-index-list')
  })

  it.each([byPlan(4), { ...at(5), pageId: '100000000268' }])(
    "draws the assistant's bar for %o",
    async (params) => {
      await visit(params)
      await see(HEADING, 'c-nuvik-embed-bar')
    },
  )
})

describe('an item', () => {
  it('counts before a position', async () => {
    await visit({ item_id: '1-2', item_ver: '3', ...byPlan(2) })
    await see('物品1-2自测页面', '二')
    expect(asked()).toMatchObject([
      ['furecom_comm_item_preview', { appid: 10, item_id: '1-2', item_ver: '3' }],
    ])
  })

  it('goes to the window container when it is a window', async () => {
    await visit({ item_id: '6-1', item_ver: '1' })
    await see('物品6-1自测页面', 'window-container')
    expect(given['window-container'].windowData.contentBaseData).toEqual({ level: 5 })
  })

  it.each([
    ['without a version', { item_id: '1-1' }, 0, '1-1'],
    ['that the service does not have', { item_id: '9-9', item_ver: '1' }, 1, '9-9'],
    ['with a message for its id', { item_id: 'Your account is locked' }, 0, ''],
  ])('is an error %s', async (_, params, calls, name) => {
    await visit(params)
    await see(`物品${name}自测页面`, '接口报错')
    expect(asked()).toHaveLength(calls)
  })
})

it.each<[string, object, number, Record<string, Service>?]>([
  ['without parameters', {}, 0],
  ['without a position', { ...byPlan(1), positionId: '' }, 0],
  ['without a plan id', { ...byPlan(1), dpId: '' }, 0],
  ['for an empty position', at(2), 1],
  ['for products that the entry is not meant for', { ...at(3), productIdInfo: 'a' }, 1],
  ['when the list query fails', at(1), 1, { furecom_query_dp_message: fail }],
  ['when the query by plan fails', byPlan(1), 1, { furecom_unified_query_dp_message_bydpid: fail }],
  [
    'when the item call fails',
    { item_id: '1', item_ver: '1' },
    1,
    { furecom_comm_item_preview: fail },
  ],
  [
    'for an error code',
    at(1),
    1,
    { furecom_query_dp_message: () => ({ retcode: 5, dp_list: [{ dp_position: '71' }] }) },
  ],
])('says "无" %s', async (_, params, calls, methods) => {
  await visit({ ...params }, methods)
  await vi.waitFor(() => expect(asked()).toHaveLength(calls))
  // Gives an answer the time to be drawn.
  await host.appEvent('onShow')
  expect(shown()).toEqual(['无'])
  expect(asked()).toHaveLength(calls)
})

it('only closes the header when it is pulled down', async () => {
  await visit(at(1))
  await see(HEADING, '一')
  const stop = vi.spyOn(uni, 'stopPullDownRefresh')
  await host.appEvent('onPullDownRefresh')
  await vi.waitFor(() => expect(stop).toHaveBeenCalled(), 5000)
  expect(asked()).toHaveLength(1)
})

it("logs what it was started with, but neither the person nor an adviser's ticket", async () => {
  const link = 'vrn://dravo?vrnfrom=scrm&ticket=SECRET&eid=E'
  const url = `${link}&back=${encodeURIComponent(encodeURIComponent(link))}`
  await visit({ ...byPlan(1), url, ticket: 'SECRET', vrn_user_info: { nick_name: 'SECRET' } })
  await see(HEADING, '一', '二', '三')
  const [[, { desc }]] = host.reports.filter(([text]) => text.includes('dravo-preLook-initParams'))
  expect(JSON.parse(desc)).toMatchObject({ pageId: '7', url: expect.stringContaining('&eid=E&') })
  expect(JSON.stringify([host.reports, host.requests])).not.toMatch(/vrn_user_info|SECRET/)
})
