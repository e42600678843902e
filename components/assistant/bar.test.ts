/*
 * Mounts the bar alone, and then the strip that holds it, on a fake host, and checks the texts
 * shown, the requests and reports sent and the animations started. `record` builds the data both
 * are fed, and `changeFeed` swaps their inputs while they are mounted. The strip's tests step
 * through time with `pass`, right up to the millisecond at which something must change.
 */
import { describe, expect, it } from 'vitest'
import { h, provide } from 'vue'
import { host } from '@/host/test/ios'
import { actions, changeFeed, opened, pass, reported, sent } from '@/tools/checks/fixtures/feed'
import { PLACEMENT_SERVICE, showAlone, shown, SUBMIT } from '@/tools/checks/fixtures/feed'
import CNuvikEmbedBar from './c-nuvik-embed-bar.vue'
import PNuvikContainer from './p-nuvik-container.vue'

const UNIFIED = 'furecom_unified_query_dp_message'

/**
 * Sends the app to the background and back, then lets what that set off finish.
 */
async function comeBack() {
  await host.appEvent('onHide')
  await host.appEvent('onShow')
  await pass(0)
}

/**
 * The text and the address share $days$, so a record without it leaves a gap in both. $tag_risk$
 * is filled from the label "risk".
 */
const BASE = { text: '$tag_risk$ up $days$', jump_url: '/pages/chat?d=$days$', actInfo: '9' }
const label_data = { risk: [{ labelValue: 'calm' }] }

/**
 * `third` replaces the strategy as a whole: `record({})` still has its labels but no days.
 */
const record = (third: object = { service_strategy: { days: 0 } }, base: object = BASE) => ({
  dpId: 5,
  opId: '71',
  componentId: 1004,
  contentBaseData: base,
  thirdData: { label_data, ...third },
})

describe('the bar', () => {
  // A value of 0 fills its gap like any other. Of several funds the first counts, even when its
  // values come as JSON text. A gap, unreadable values or a lacking address hide the bar, but a
  // fixed text with its own link needs none of them.
  it.each<[string, Record<string, unknown>, string[]]>([
    ['a strategy', { toufangData: record() }, ['calm up 0']],
    [
      "the first fund's strategy",
      { toufangData: record({ service_strategy_with_fund: { a: '{"days":2}', b: { days: 3 } } }) },
      ['calm up 2'],
    ],
    ['a missing value', { toufangData: record({}) }, []],
    ['unreadable values', { toufangData: record({ service_strategy_with_fund: { a: 'x' } }) }, []],
    ['no address', { toufangData: record({}, { text: 'plain' }) }, []],
    ['a fixed text and link', { toufangData: record({}), content: 'own', link: '/a' }, ['own']],
    ['nothing', { toufangData: null }, []],
  ])('with %s', async (_, inputs, texts) => {
    await showAlone(CNuvikEmbedBar, inputs)
    expect(shown()).toEqual(texts)
    // An input that is given, even as null, keeps the bar from asking for a record itself.
    expect(sent('furecom')).toEqual([])
  })

  // With this start parameter the sentence appears although the days are unknown; other users see
  // nothing, as the table above shows.
  it('shows an operator the sentence with its gap', async () => {
    host.choose({ startParams: { isExpDps: '1' } })
    await showAlone(CNuvikEmbedBar, { toufangData: record({}) })
    expect(shown()).toEqual(['calm up'])
  })

  it('reports a tap once and opens its address, though the report fails', async () => {
    // The failing answer proves that opening the page doesn't depend on the report.
    host.server.services[PLACEMENT_SERVICE + SUBMIT] = () => new Response('', { status: 500 })
    await showAlone(CNuvikEmbedBar, { toufangData: record() })
    await host.tap(host.find('calm up 0'))
    expect(actions()).toEqual([{ dp_id: 5, dp_position: '71', dp_channel: 8, action: 2 }])
    expect(opened()).toEqual([expect.stringContaining('/h5/v6/pages/chat?d=0')])
    expect(reported('click', 'c-nuvik-embed-bar.whole')).toMatchObject([
      { tg_id: 5, sub_type2: '71', act_id: '9', v1: 'calm up 0', comp_name: 'c-nuvik-embed-bar' },
    ])
  })

  it('keeps its record until another plan comes, and reports a blank one', async () => {
    await showAlone(CNuvikEmbedBar, { toufangData: record() })
    // An empty plan doesn't count as another one, so the text stays. The next record has a new
    // `dpId` and does replace it.
    await changeFeed({ toufangData: {} })
    expect(shown()).toEqual(['calm up 0'])
    await changeFeed({ toufangData: { ...record({}), dpId: 6, componentId: 428 } })
    expect(shown()).toEqual([])
    // The report carries the text with its marks unfilled.
    expect(reported('exposure', 'fprom.blank.data')).toMatchObject([{ tg_id: 6, v1: BASE.text }])
  })

  it("asks for its own record where an ancestor says, for the page's fund, until it has come", async () => {
    host.choose({ startParams: { fund_code: 'F', spid: '3' } })
    const option = { pageCode: '100000000109', positionCode: '1000000001090110', listid: 'L' }
    // The bar gets no inputs here, so all it knows of its place comes from what the ancestor
    // provides.
    const setup = () => (provide('embedNuvikOption', option), () => h(CNuvikEmbedBar))
    // `serve` hands back the service it replaces, which is put in again below.
    const service = host.serve(UNIFIED, () => new Response('', { status: 500 }))
    await showAlone({ setup }, {})
    expect(shown()).toEqual([])
    host.serve(UNIFIED, service)
    await comeBack()
    expect(host.text()).toContain('远汀科技创新混合已连涨5天')
    // Once the record has come, a further return to the app must not ask again.
    const asked = sent(UNIFIED).length
    await comeBack()
    expect(sent(UNIFIED)).toHaveLength(asked)
    const [query] = sent(UNIFIED)
    expect(query.dp_positions).toEqual([option.positionCode])
    // "3_F" joins the `spid` and the `fund_code` of the start parameters.
    expect(JSON.parse(query.extra_info)).toMatchObject({
      filterProductList: ['3_F'],
      thirdDataCarryParam: { listid: 'L' },
    })
  })
})

describe('the strip', () => {
  const showStrip = (showNuvik: boolean) =>
    showAlone(PNuvikContainer, { showNuvik, nuvikTfData: record() })

  async function turn(showNuvik: boolean, ms: number) {
    await changeFeed({ showNuvik })
    await pass(ms)
  }

  /** Of each animation that was started, from where to where it runs. */
  function played() {
    // A start names only an id, so the values are looked up in the creation with the same id.
    const called = (name: string) => host.calls.filter(([call]) => call === `animation.${name}`)
    return called('start').map(([, { id }]) => {
      const [, { options }] = called('create').find(([, created]) => created.id === id)!
      return `${options.startValue}-${options.toValue}`
    })
  }

  // The content is there at once, but its two animations start only after 100 ms. Switched off,
  // they run backwards while the content stays, until it goes at 550 ms.
  it('grows in, and leaves its place 550 ms after it is switched off', async () => {
    await showStrip(false)
    expect(shown()).toEqual([])
    await turn(true, 99)
    expect([shown(), played()]).toEqual([['calm up 0'], []])
    await pass(1)
    expect(played()).toEqual(['0-1', '0-1'])

    await turn(false, 549)
    expect([shown(), played().slice(2)]).toEqual([['calm up 0'], ['1-0', '1-0']])
    await pass(1)
    expect(shown()).toEqual([])
  })

  it('acts only on changes, and stays when it is switched off and on again', async () => {
    await showStrip(true)
    await pass(1000)
    // Being on from the start isn't a change, so nothing shows until it has been off and on again.
    expect(shown()).toEqual([])
    await turn(false, 1000)
    await turn(true, 1000)
    // 300 ms is less than the 550 it takes to leave. If the pending removal weren't dropped, the
    // strip would vanish during the next 1000 ms.
    await turn(false, 300)
    await turn(true, 1000)
    expect([shown(), played().slice(-2)]).toEqual([['calm up 0'], ['0-1', '0-1']])
  })

  it('starts nothing once it is gone', async () => {
    await showStrip(false)
    // 50 ms falls before the start at 100, so the strip is removed while its animations are still
    // due.
    await turn(true, 50)
    await changeFeed(undefined)
    await pass(1000)
    expect(played()).toEqual([])
  })
})
