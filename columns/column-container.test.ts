/*
 * Mounts a feed of records on a simulated iOS host and checks what the column container makes of
 * them: its cards, its guide, its blank records and the current-balance column. `showFeed` mounts
 * the records with their inputs and cards, and `changeFeed` then alters the inputs of the feed in
 * place. `host.layout` and `host.tap` play the user, and `pass` moves the clock by milliseconds,
 * so views, reports and timers are read only after those steps. Server answers come from
 * `host.server.services`, which a test has to set before it mounts.
 */
import { describe, expect, it, vi } from 'vitest'
import { defineComponent, h, inject, ref } from 'vue'
import { host } from '@/host/test/ios'
import {
  changeFeed,
  ON_SCREEN,
  opened,
  pass,
  REPORT_INFO,
  reported,
} from '@/tools/checks/fixtures/feed'
import { showFeed, shown, template, text, viewOf } from '@/tools/checks/fixtures/feed'

/** Shows its name and which inputs it gets. */
const card = (name: string) =>
  defineComponent({
    inheritAttrs: false,
    // No props are declared, so whatever the container hands over lands in `attrs`, and its names
    // come out in the order given.
    setup:
      (_, { attrs }) =>
      () =>
        h('p', `${name}: ${Object.keys(attrs).join()}`),
  })

// Records that draw nothing stand among those that do. No card is registered for 294, no row knows
// 9999, and the text '136' fails the strict `includes` behind `ids`. A record without data and a
// null are passed over too. The key '1255' is compared as a number, so as a text it still counts.
it('draws each record by the cards that the bundle has, in order', async () => {
  const data = {}
  await showFeed(
    [
      { component_id: 136, data },
      { component_id: 294, data },
      { component_id: 9999, data },
      { component_id: '136', data },
      { component_id: 136 },
      null,
      { ...template(text('tree')), componentKey: '1255' },
    ],
    {},
    { 'c-slm-return-up-column': card('return'), 'c-stock-index-list': card('index') },
  )
  // `Object.keys` also lists names whose value is undefined. The empty data therefore still shows
  // `contentBaseData` and `itemData` for the row with its own `inputs`, while the index row
  // returns an empty object and gets the data alone.
  expect(shown()).toEqual([
    'return: toufangData,contentBaseData,itemData,noBorder',
    'tree',
    'index: toufangData',
  ])
  // Records that can't be drawn are skipped quietly; none of them may end up as an error report.
  expect(host.reports.filter(([name]) => name.startsWith('Wardel error'))).toEqual([])
})

it('hands attributes and listeners to its root, and keeps what cards say of their loading', async () => {
  const onLayout = vi.fn()
  const container = ref()
  // Calls the injected function during setup, as a card does that is done at once. If the
  // container didn't provide it, the call on undefined would throw here.
  const loaded = defineComponent(() => {
    inject<(key: number, isDone: boolean) => void>('setFundlistrecomIsDone')!(7, true)
    return () => null
  })
  const more = { 'aria-label': 'feed', onLayout, ref: container }
  await showFeed([{ component_id: 551, data: {} }], more, { 'p-discussion-chosen': loaded })
  await host.layout(host.find({ accessibilityLabel: 'feed' }), ON_SCREEN)
  expect(onLayout).toHaveBeenCalledOnce()
  // The container collects the answers by key, so the call with 7 and true reads back as `{ 7:
  // true }` through the ref.
  expect(container.value.fundlistrecomIsDone).toEqual({ 7: true })
})

// The steps follow the order of the array and not that of the feed: column 2 comes first, then
// column 1. The id '2' is a text and still finds the template whose id is the number 2.
it('guides from one template column to the next, once', async () => {
  const column = (templateId: number) =>
    template({ type: 'layout', children: [text(`column ${templateId}`)] }, { templateId })
  // The guided column is told by its border width of 6.
  const framed = () => host.findAll(({ props }) => props.style.borderWidth === 6).map(host.text)
  const onOnCloseHighlightColumn = vi.fn()
  const highlightColumnArray = [
    { templateId: '2', guideDirection: 'top', text: 'first', btnText: 'next' },
    { templateId: 1, guideDirection: 'bottom', text: 'second' },
  ]
  await showFeed([column(1), column(2)], { highlightColumnArray, onOnCloseHighlightColumn })
  // With 'top' the bubble precedes its column, with 'bottom' it follows. The second step has no
  // `btnText`, so its button falls back to '我知道了'.
  expect(shown()).toEqual(['column 1', 'first', 'next', 'column 2'])
  expect(framed()).toEqual(['column 2'])

  await host.tap(host.find('next'))
  expect(shown()).toEqual(['column 1', 'second', '我知道了', 'column 2'])
  expect(framed()).toEqual(['column 1'])
  expect(onOnCloseHighlightColumn).not.toHaveBeenCalled()

  await host.tap(host.find('我知道了'))
  // A new array with the same steps must not start the guide again, nor call the listener a second
  // time.
  await changeFeed({ highlightColumnArray: [...highlightColumnArray] })
  expect(shown()).toEqual(['column 1', 'column 2'])
  expect(framed()).toEqual([])
  expect(onOnCloseHighlightColumn).toHaveBeenCalledOnce()
})

describe('a blank record', () => {
  const STAT = 'fprom.blank.data'
  const blank = (dpId: number, more?: object) => ({
    component_id: 428,
    data: { dpId, opId: '55', qvsColumnData: { qvs_data: '{"a":1}' }, ...more },
  })
  // The hit is reported apart from the exposure: the one needs no layout, the other waits until
  // the strip is in view.
  const hits = () => reported('exposure', 'develop.check.blank-hit')
  const strips = () => host.findAll({ 'data-stat': STAT })

  it('shows nothing, reports its hit at once and its exposure in view', async () => {
    const itemData = [{ product_data: '{"fund_code":"001","spid":"18"}' }]
    await showFeed([blank(7, { itemData, contentBaseData: { actInfo: '1-22-abc' } })])
    const plan = { tg_id: 7, sub_type2: '55', qvs_data: '{"a":1}' }
    expect(shown()).toEqual([])
    expect(hits()).toMatchObject([plan])
    expect(reported('exposure', STAT)).toEqual([])

    await host.layout(viewOf(STAT), ON_SCREEN)
    await pass(4000)
    // `act_id` is the middle part of '1-22-abc'. The fund fields are read from the JSON text in
    // `product_data`, and the missing `un_id` is sent as an empty text.
    const product = { act_id: '22', fu_cd: '001', spid: '18', un_id: '' }
    expect(reported('exposure', STAT)).toMatchObject([{ ...plan, ...product }])
  })

  it('lies at the edge of the column before it, and moves no other', async () => {
    await showFeed([blank(1), template(text('column')), blank(2), blank(3)])
    const moved = host.findAll(({ props }) => props.style.marginTop < 0)
    // The margins add up to 0, so the strip overlaps the column above while whatever follows stays
    // where it was. Of three blank records just one has a drawn column right before it.
    expect(moved.map(({ props }) => props.style)).toMatchObject([
      { marginTop: -14, marginBottom: 14 },
    ])
    expect(strips()).toHaveLength(3)
  })

  it.each([
    ['the container', { isEmptyColumnDelay: true }, {}],
    ['its material', {}, { delayTime: '3' }],
  ])('is still seen when %s holds it back for 3 s', async (_, inputs, contentBaseData) => {
    // The ids differ between the two cases: 3001 with the container's flag, 3000 without it.
    await showFeed([blank(3000 + Object.keys(inputs).length, { contentBaseData })], inputs)
    // One millisecond before the 3 s are over there is no strip yet, and the next one brings it.
    // `delayTime` counts in seconds and may be a text.
    await pass(2999)
    expect(strips()).toEqual([])
    await pass(1)
    await host.layout(viewOf(STAT), ON_SCREEN)
    await pass(2000)
    expect(hits()).toHaveLength(1)
    expect(reported('exposure', STAT)).toHaveLength(1)
  })

  it('waits on one timer a container, and leaves none behind', async () => {
    await showFeed([])
    // Lets the timers of the mount run out first, so that the count below is a steady base.
    await pass(5000)
    const timers = vi.getTimerCount()
    const late = blank(1, { contentBaseData: { delayTime: 60 } })
    await changeFeed({ isEmptyColumnDelay: true, componentsList: [late] })
    await changeFeed({ componentsList: [late, blank(2)] })
    // Two records wait by now, yet the count has grown by one.
    expect(vi.getTimerCount()).toBe(timers + 1)
    await pass(3000)
    await pass(5000)
    // A `delayTime` of 60 outlasts the 8 s that have passed, so one of the two strips is still
    // held back.
    expect(strips()).toHaveLength(1)
    // Takes the feed away while a record still waits; its timer has to go too, or the count would
    // stay above the base.
    await changeFeed(undefined)
    await pass(1000)
    expect(vi.getTimerCount()).toBe(timers)
  })
})

describe('the current-balance column', () => {
  const QUERY =
    '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.item.ao.facade.FuaplItemAoService.QueryHlkMaxProfitRate'
  const item = {
    columnTitle: '活期',
    mainTitle: text('天天有收益'),
    btnText: '转入',
    h5Link: '/pages/cash',
  }
  const showColumn = () => showFeed([template(item, { column_dsl: 1 })])
  // The yield is wrapped twice: the entry in the list holds JSON text, not an object.
  const answer = (rate: unknown, retcode = 0) => ({
    retcode,
    third_data_content: [{ third_data_content: JSON.stringify({ i_7day_profit_rate: rate }) }],
  })

  it('shows a rise in red and is one area to tap', async () => {
    await showColumn()
    await pass(0)
    expect(shown()).toEqual(['活期', '天天有收益', '+2.35%', '最高7日年化', '低风险', '转入'])
    expect(host.find('+2.35%').props.style.color).toBe(0xffed5454)
    const asked = host.requests.filter(({ url }) => url.includes(QUERY))
    expect(asked.map(({ body }) => JSON.parse(body).third_req_info)).toEqual([
      [{ third_data_key: 'vrn_query_hlk_profit_rate', third_data_param: '{"plat":0}' }],
    ])

    // The button is just a part of the area: a tap on it reports and opens the column as a whole.
    await host.tap(host.find('转入'))
    expect(reported('click', 'c-column.column_main')).toMatchObject([REPORT_INFO])
    expect(opened()).toEqual([expect.stringContaining('/pages/cash')])
  })

  it('shows a fall in green', async () => {
    host.server.services[QUERY] = () => answer(-0.2)
    await showColumn()
    await pass(0)
    expect(host.find('-0.2%').props.style.color).toBe(0xff43a047)
  })

  // In each case there is no yield to show. '0.00' is a text and so truthy, but it must count as
  // none, and the error code 1 outweighs the valid 2.35 beside it.
  it.each([
    ['a failed call', () => new Response('', { status: 500 })],
    ['an error code', () => answer(2.35, 1)],
    ['a yield of 0', () => answer('0.00')],
    ['no content', () => ({ retcode: 0 })],
  ])('keeps its placeholder after %s', async (_, service) => {
    host.server.services[QUERY] = service
    await showColumn()
    await pass(0)
    expect(shown()).toEqual(['活期', '天天有收益', '最高7日年化', '低风险', '转入'])
    // The placeholder has no text, so it is looked up by its size.
    host.find(({ props: { style } }) => style.width === 128 && style.height === 28)
  })
})
