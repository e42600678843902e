/*
 * Mounts three cards one at a time on a fake host: the speech bubble, the assistant's card and the
 * service card. Each test feeds a card its record, reads the texts it shows, taps one of them
 * where that matters, and compares the addresses opened with the reports sent. The tables vary the
 * record to show which gaps hide a card, which only disable its link and which are reported.
 */
import { describe, expect, it, onTestFinished } from 'vitest'
import { host } from '@/host/test/ios'
import { actions, changeFeed, opened, pass, reported, sent } from '@/tools/checks/fixtures/feed'
import { showAlone, shown, viewOf } from '@/tools/checks/fixtures/feed'
import { useNightMode } from '@/ui/theme'
import CFinancialAssistant from './c-financial-assistant.vue'
import CNuvikToufangDialog from './c-nuvik-toufang-dialog.vue'
import CServiceStrategyInfo from './c-service-strategy-info.vue'

const PLACED = { dpId: 5, opId: '71' }
const SITE = 'https://www.kelmorawm.example.com/h5/v6'

describe('the speech bubble', () => {
  const BRIEF_INFO = 'FcabqaQryUserBriefInfo'

  // The product travels as JSON text inside a list, as the card expects it; without a product
  // there is no list at all. "Hi" is the text that the taps below look for.
  const inputs = (base: object, strategy?: object, product?: object) => ({
    ...PLACED,
    contentBaseData: { text: 'Hi', ...base },
    thirdData: { service_strategy: strategy },
    itemData: product && [{ product_data: JSON.stringify(product) }],
  })

  // The title stands in for the user's name, too. A profit of 0 leaves its place empty, while a
  // mark the card doesn't know stays as written. Tags in the text disappear, but those in a value
  // are shown as characters. With `is_real_time` and no name, nothing appears, and the name isn't
  // asked for.
  it.each<[string, object, string[]]>([
    ['$username$/$surnameTitle$', { surnameTitle: '欧阳先生' }, ['欧阳先生/欧阳先生']],
    ['$profit$|$riseDays$|$other$', { profit: 0, riseDays: 3, other: 1 }, ['|3|$other$']],
    ['<span class="a">$profit$</span>', { profit: '<i>1</i>' }, ['<i>1</i>']],
    ['$username$', { is_real_time: 1 }, []],
  ])('fills %j from %j alone', async (text, strategy, texts) => {
    await showAlone(CNuvikToufangDialog, inputs({ text }, strategy))
    expect([shown(), sent(BRIEF_INFO)]).toEqual([texts, []])
    // The exposure is reported even in the row that shows no text.
    expect(reported('exposure', 'c-nuvik-toufang-dialog.test')).toMatchObject([{ tg_id: 5 }])
  })

  it('does without a name that fails or comes too late, and keeps one that has come', async () => {
    const say = (text: string) => changeFeed(inputs({ text })).then(() => pass(0))
    await showAlone(CNuvikToufangDialog, inputs({}))
    const service = host.serve(BRIEF_INFO, () => new Response('', { status: 500 }))
    await say('$username$你好')
    // A failed request removes only the mark, not the sentence around it.
    expect(shown()).toEqual(['你好'])

    let refuse!: (answer: object) => void
    // Holds the answer back until `refuse` is called, by which time the card already has another
    // text.
    host.serve(BRIEF_INFO, () => new Promise((resolve) => (refuse = resolve)))
    await say('$username$慢')
    await say('Later')
    refuse(new Response('', { status: 500 }))
    await pass(0)
    expect(shown()).toEqual(['Later'])

    host.serve(BRIEF_INFO, service)
    await say('$username$早')
    await say('$username$好')
    expect(shown()).toEqual(['林女士好'])
    const asked = { user_id: expect.stringMatching(/./) }
    // Four texts wanted the name, but there are only three requests: the last one uses the name
    // that had come for the text before it.
    expect(sent(BRIEF_INFO)).toMatchObject([asked, asked, asked])
  })

  const FUND = { fund_code: '1', spid: '2', product_code: 'P3' }

  // An empty `link_type` leads to the product's own page, and 1, as text or number, to the given
  // address. There $n$ becomes 4, $none$ becomes nothing, and the product's parameters are added
  // at the end. Type 0, type 1 without an address, and an address without a type open nothing.
  it.each<[object, object | undefined, string?]>([
    [{ link_type: '' }, FUND, '/pages/hold/detail/index?fund_code=1&partner_id=2&spid=2'],
    [
      { link_type: '1', jump_url: '/pages/a?n=$n$$none$' },
      FUND,
      '/pages/a?n=4&fund_code=1&spid=2&partner_id=2',
    ],
    [{ link_type: 1, jump_url: '/pages/b$n$' }, undefined, '/pages/b4'],
    [{ link_type: 0 }, undefined],
    [{ link_type: 1 }, FUND],
    [{ jump_url: '/pages/c' }, FUND],
  ])('follows %j with the product %j', async (base, product, path) => {
    await showAlone(CNuvikToufangDialog, inputs(base, { n: 4 }, product))
    await host.tap(host.find('Hi'))
    expect(opened()).toEqual(path ? [expect.stringContaining(SITE + path)] : [])
    // The plan's action is sent only when a page opens, whereas both click reports below are made
    // in every row.
    expect(actions()).toMatchObject(path ? [{ dp_id: 5, dp_position: '71', action: 2 }] : [])
    for (const name of ['c-dialog-nuvik.nv', 'c-dialog-box.nv']) {
      expect(reported('click', name)).toMatchObject([{ tg_id: 5, sub_type2: '71' }])
    }
  })

  // A `dpId` of 0 means that there is no plan, so the tap submits no action. The mini program
  // opens although `link_type` is 0, and it goes through a host call of its own, which is why
  // `opened()` stays empty.
  it('waits for its data, and opens a mini program without a plan to report', async () => {
    const given = inputs({ mpLink: 'pages/a', appId: 'vrn0000000000002', link_type: 0 }, {}, FUND)
    await showAlone(CNuvikToufangDialog, { ...given, dpId: 0, isDataReady: false })
    expect(shown()).toEqual([])
    await changeFeed({ isDataReady: true, pageName: 'index' })
    await host.tap(host.find('Hi'))
    expect(host.calls.filter(([name]) => name === 'yg.openMiniApp')).toHaveLength(1)
    expect([opened(), actions()]).toEqual([[], []])
    expect(reported('exposure', 'index_index.c-nuvik-toufang-dialog.test')).toMatchObject([
      { fpath: '/h5/v6/pages/index/index' },
    ])
  })
})

describe("the assistant's card", () => {
  const values = { service_strategy: { n: 0, id: 's' }, label_data: { a: [{ labelValue: 'L' }] } }
  // The first trial fund has a usable id, so a row that opened "first" would show that the wrong
  // one was taken.
  const trials = (last: string) => ({
    ...values,
    trial_fund_of_fund_code: { a: '{"spid":"1","id":"first"}', b: last },
  })

  // The last trial fund's id wins over the strategy's. When it has none, the card doesn't fall
  // back on "s" or "first": the title stays, the tap opens nothing and an exception is reported. A
  // gap in the title hides the card and is reported as well. Unreadable or blank records hide it
  // without an exception.
  it.each<[string, object, number, string[], string[], number]>([
    ['its values', values, 1, ['L 0'], ['s'], 0],
    ['the last trial fund', trials('{"spid":"1","id":"t"}'), 1, ['L 0'], ['t'], 0],
    ['a gap in the address', trials('{"spid":"1"}'), 1, ['L 0'], [], 1],
    ['an unreadable trial fund', trials('x'), 1, [], [], 0],
    ['a gap in the title', { service_strategy: { id: 's' } }, 1, [], [], 1],
    ['a blank record', {}, 428, [], [], 0],
  ])('with %s', async (_, thirdData, componentId, texts, ids, exceptions) => {
    // The marks are in braces here, not between dollar signs as in the bubble.
    const contentBaseData = { title: '{tag_a} {n}', url: '/pages/fund-{id}', left_content: 'left' }
    const toufangData = { ...PLACED, componentId, contentBaseData, thirdData }
    await showAlone(CFinancialAssistant, { toufangData })
    expect(shown()).toEqual(texts)
    for (const text of texts) await host.tap(host.find(text))
    expect(opened()).toEqual(ids.map((id) => `${SITE}/pages/fund-${id}`))
    // A row without texts has no taps, so this then demands that there are no click reports.
    expect(reported('click', 'c-financial-assistant.all-area')).toMatchObject(
      texts.map((v2) => ({ tg_id: 5, v2, v3: 'left' })),
    )
    expect(reported('exposure', 'c-financial-assistant.exception')).toHaveLength(exceptions)
    expect(actions()).toEqual([])
  })
})

describe('the service card', () => {
  const config = { title: 'Title', left_content: 'left', right_content: '', url: '/pages/service' }

  it('keeps its first settings, and reports a tap on its strip twice', async () => {
    await showAlone(CServiceStrategyInfo, { config, strategy: { strategy_id: 's1' } })
    // The new title must not appear, since the card keeps the settings it was mounted with.
    await changeFeed({ config: { title: 'Other' } })
    // The empty `right_content` is replaced by the card's own wording, which the reports carry as
    // `v4`.
    expect(shown()).toEqual(['Title', 'left', '去看看'])
    await host.tap(host.find('left'))
    expect(opened()).toEqual([`${SITE}/pages/service`])
    // One tap opens the page once but is reported for the strip and for the whole card.
    for (const area of ['banner', 'all-area']) {
      expect(reported('click', `c-service-strategy-info.${area}`)).toMatchObject([
        { v1: 's1', v2: 'Title', v3: 'left', v4: '去看看' },
      ])
    }
  })

  it("gives up the operators' colours by night", async () => {
    const back_color = 'linear-gradient(90deg, #fff3e3 0%, #ffd5aa 100%)'
    const colours = { title_font_color: '#333333', left_font_color: '#845837', back_color }
    await showAlone(CServiceStrategyInfo, { config: { ...config, ...colours } })
    // Reads both text colours and whether the strip has a gradient, told by an "angle" in its
    // properties. Colours arrive as numbers with the opacity first: #333333 is 0xff333333.
    const look = () => [
      ...['Title', 'left'].map((text) => host.find(text).props.style.color),
      JSON.stringify(viewOf('c-service-strategy-info.banner').children[0].props).includes('angle'),
    ]
    expect(look()).toEqual([0xff333333, 0xff845837, true])
    useNightMode().updateNightMode(true)
    // Night mode is shared by all cards. It is switched back even when the test fails, or later
    // tests would run in the dark.
    onTestFinished(() => useNightMode().updateNightMode(false))
    await pass(0)
    expect(look()).toEqual([0xccffffff, 0xccffffff, false])
  })

  it('shows a banner in place of its strip', async () => {
    const back_picture = 'https://img.cdn.example.com/banner.png'
    await showAlone(CServiceStrategyInfo, { config: { ...config, back_picture } })
    // The strip's texts are gone, and only the title remains beside the picture.
    expect(shown()).toEqual(['Title'])
    const pictures = host.findAll({ name: 'Image' }).map(({ props }) => props)
    expect(JSON.stringify(pictures)).toContain(back_picture)
  })
})
