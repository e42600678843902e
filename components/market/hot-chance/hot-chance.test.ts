/*
 * Mounts the list or the single card on a simulated host and checks texts, colours, pictures,
 * requests, reports and opened pages. `topic` builds the operators' material, `quote` and
 * `refuseQuotes` set how the next request for rates is answered, and `open` mounts a card and
 * gives it its first show. A changed answer has no effect until the card loads again, so it is set
 * before `open` or before a further show. Shows that follow each other within four seconds may
 * load nothing, which the tests have to wait out.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { h, provide, ref } from 'vue'
import { host } from '@/host/test/ios'
import { shownPictures } from '@/tools/checks/fixtures/community'
import { look, opened, pass, reported, sent } from '@/tools/checks/fixtures/feed'
import { showAlone, shown, viewOf } from '@/tools/checks/fixtures/feed'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { INIT_PARAMS_KEY } from '@/vrn-api/constants/storage-keys'
import CHotChanceList from './c-hot-chance-list.vue'
import CHotChanceSingle from './c-hot-chance-single.vue'

type Values = Record<string, unknown>

const QUOTES = 'QueryIndexRealtimeQuote'
const COLUMN = { tg_id: 9, sub_type2: '55', tg_md: 'm' }
const RED = 0xffed5454
const GREEN = 0xff43a047
const BLACK = 0xff000000

/**
 * The material is JSON within JSON: `product_data` holds `materialContent` as a string, and that
 * holds `content` as a string again. Each level can be broken on its own, as with "{broken".
 */
const pooled = (materialContent: string) => ({ product_data: JSON.stringify({ materialContent }) })

/** Its industry and its index have the same code. */
const topic = (code: string, fields?: Values) =>
  pooled(
    JSON.stringify({
      content: JSON.stringify({
        hotTopic: { extract: `话题${code}` },
        industry: `${code}-电子`,
        correlationIndex: [`${code}-sh`],
        shopPageUrl: '/pages/shop',
        ...fields,
      }),
    }),
  )

/**
 * Shared by all tests, which is why `open` sets them back.
 */
const shows = { index_onShow: ref(0), advanced_onShow: ref(0) }

async function open(card: typeof CHotChanceList, itemData: unknown[], base?: Values) {
  const contentBaseData = { title: '热点', ...base }
  const toufangData = { dpId: 9, opId: '55', qvsColumnData: { tg_md: 'm' }, contentBaseData }
  const page = {
    setup() {
      for (const [key, count] of Object.entries(shows)) {
        // Set back before it is provided, so that the card starts at 0 and sees the show that
        // `open` gives as the first.
        count.value = 0
        provide(key, count)
      }
      return () => h(card, { toufangData: { ...toufangData, itemData: itemData as object[] } })
    },
  }
  await showAlone(page, {})
  await showAgain()
}

/**
 * Ten milliseconds let the answers arrive and hardly count against the four seconds between loads.
 */
function showAgain(signal: keyof typeof shows = 'index_onShow') {
  shows[signal].value++
  return pass(10)
}

/**
 * An empty rate makes an index that has a name but no rate of today.
 */
const quote = (rates: Values) =>
  host.serve(QUOTES, () => ({
    retcode: '0',
    realtime_quota_list: Object.entries(rates).map(([index_code, realtime_rise_rate]) => ({
      index_code,
      index_name: `指数${index_code}`,
      realtime_rise_rate,
    })),
  }))
const refuseQuotes = () => host.serve(QUOTES, () => ({ retcode: '1' }))

/**
 * Makes the number unsigned. As a signed 32-bit number, 0xffed5454 would be -1223596 and never
 * equal `RED`.
 */
const colourOf = (text: string) => host.find(text).props.style.color >>> 0
const tap = (view: Parameters<typeof host.tap>[0]) => host.tap(view).then(() => pass(1000))
const seen = (stat: string) => reported('exposure', `c-hot-chance-${stat}`)
/**
 * Pictures drawn in code have `data:` addresses and are left out. Of the others the file name
 * remains: "/d.png" becomes "d.png".
 */
const pictures = () =>
  shownPictures()
    .filter((address) => !address.startsWith('data:'))
    .map((address) => address.replace(/.*\//, ''))

beforeEach(() => {
  // Cleared, because the test of dropped topics reads the logged calls and must not meet those of
  // an earlier test.
  vi.spyOn(console, 'log').mockReturnValue().mockClear()
  // B has no rate of today, so the card has to take its -0.3 from the index materials below, which
  // it shows as yesterday's -0.30%.
  quote({ A: '1.5', B: '', C: '0.00' })
  host.serve('BatchQueryIndexMaterialInfo', () => ({
    retcode: '0',
    records: [{ index_code: 'B', indicator_data: '{"nvr_daily_growth_rate_dsp":"-0.3"}' }],
  }))
})

describe('the list', () => {
  const openList = (items: unknown[], base?: Values) => open(CHotChanceList, items, base)
  const rows = () =>
    host
      .findAll({ 'data-stat': 'c-hot-chance-list.rd_entrance' })
      .map((view) => host.text(view).replaceAll('\n', ' '))

  it('numbers the first usable topics of three industries, each with its latest rate', async () => {
    // One material that can't be parsed, one without data, and three that each lack one field the
    // list needs.
    const useless = [
      pooled('{broken'),
      {},
      ...['industry', 'hotTopic', 'correlationIndex'].map((name) => topic('X', { [name]: null })),
    ]
    // Has another name for its industry but the same code, A, so it must not take a second row.
    const again = topic('X', { industry: 'A-芯片' })
    // Four industries are left after A's double, and D is the one too many.
    await openList([...useless, topic('A'), again, ...[...'BCD'].map((code) => topic(code))])
    expect(rows()).toEqual([
      '1 话题A 指数A 今日 +1.50%',
      '2 话题B 指数B 昨日 -0.30%',
      '3 话题C 指数C 今日 0.00%',
    ])
    expect(['+1.50%', '-0.30%', '0.00%'].map(colourOf)).toEqual([RED, GREEN, BLACK])
    const logged = vi.mocked(console.log).mock.calls
    const dropped = logged.filter(([line]) => line === '热点机会解析素材池json失败')
    // Just the unusable materials are logged. The double and the surplus topic are dropped without
    // a word.
    expect(dropped.map(([, , item]) => item)).toEqual(useless)
  })

  it('reads what the pool has escaped or named otherwise, and needs no index or rate', async () => {
    quote({ A: '' })
    const content = '{"hot_topic":{"extract":"旧名"},"industry":"B","correlationIndex":[]}'
    // The backslash and space before the inner string make this invalid JSON, which the card has
    // to mend before it can parse it.
    const escaped = pooled(`{"content":\\ ${JSON.stringify(content)}}`)
    // With both names present the newer one, `hotTopic`, counts, and its quotation marks and tab
    // must come through unchanged.
    const both = { hotTopic: { extract: '"芯\t片"' }, hot_topic: { extract: '旧名' } }
    await openList([topic('A', both), escaped])
    expect(rows()).toEqual(['1 "芯\t片" 指数A', '2 旧名'])
    // The second topic has no index, so its row stands without one and the request names A alone.
    expect(sent(QUOTES)).toMatchObject([{ index_code_list: ['A'] }])
  })

  // An `imageMap` that can't be parsed is ignored. In one that can, an entry without an address
  // still hides our own picture: 801080 falls back to the default.
  it.each([
    ['ours', {}, ['industry_801080', 'industry_default', 'industry_default']],
    ['a default', { defaultImage: '/d.png', imageMap: 'x' }, ['industry_801080', 'd', 'd']],
    [
      'those of the operators',
      { imageMap: '{"801080":{},"300":{"imageUrl":"/own.png"}}' },
      ['industry_default', 'industry_default', 'own'],
    ],
  ])('has as pictures %s', async (_case, base, names) => {
    await openList([topic('801080'), topic('801160'), topic('300')], base)
    expect(pictures()).toEqual(names.map((name) => `${name}.png`))
  })

  it('keeps its rows without quotes, and a tap on a chip is one on its row, too', async () => {
    refuseQuotes()
    // The industry's code differs from the index's here, so that the reports show which of the two
    // each one carries: the chip A, the row 801080.
    await openList([topic('A', { industry: '801080-电子' })])
    expect(shown()).toEqual(['热点', '1', '话题A'])
    await tap(viewOf('c-hot-chance-list.index_rd'))
    expect(reported('click', 'c-hot-chance-list.index_rd')).toMatchObject([{ ...COLUMN, v1: 'A' }])
    expect(reported('click', 'c-hot-chance-list.rd_entrance')).toMatchObject([{ v1: '801080' }])
    // Two reports but one page: the tap on the chip opens what its row opens.
    expect(opened()).toEqual([expect.stringContaining('/shop/hot-chance-index/index?code=801080')])
  })

  it('reports its link, rows and chips as seen', async () => {
    await openList([topic('A', { industry: '801080' }), topic('B')], { moreLink: '/pages/more' })
    await look()
    expect(seen('list.more_rd')).toMatchObject([COLUMN])
    expect(seen('list.rd_entrance')).toMatchObject([{ ...COLUMN, v1: '801080' }, { v1: 'B' }])
    expect(seen('list.index_rd')).toMatchObject([{ ...COLUMN, v1: 'A' }, { v1: 'B' }])
  })

  it('reloads on later shows, each signal at most every four seconds', async () => {
    await openList([topic('A')])
    const loads = [sent(QUOTES).length]
    quote({ A: '2' })
    // The first round loads at once, although the show in `open` came just before. Two seconds
    // later the same signal is too early, while the other one, with a limit of its own, loads.
    // After 3 s more the first signal is over 5 s old and loads again.
    for (const [wait, signal] of [[0], [2000], [0, 'advanced_onShow'], [3000]] as const) {
      // Takes this counter from 0 to 1 in the first round, so that its signal in the third goes
      // from 1 to 2, as a repeated show.
      shows.advanced_onShow.value ||= 1
      await pass(wait)
      await showAgain(signal)
      loads.push(sent(QUOTES).length)
    }
    expect(loads).toEqual([1, 2, 2, 3, 4])
    expect(shown()).toContain('+2.00%')
  })
})

describe('the single card', () => {
  const openSingle = (fields?: Values, base?: Values) =>
    open(CHotChanceSingle, [topic('A', fields), topic('B')], base)
  const mainArea = () => viewOf('c-hot-chance-single.rd_entrance_b')

  it('shows the first topic with its features and its latest rate, whatever fails later', async () => {
    // The empty feature is left out, and both placeholders become 电子, the part of "A-电子" after the
    // hyphen.
    await openSingle({}, { featureTextOne: '', featureTextTwo: '{行业名称}回升，看好{行业名称}' })
    quote({ A: '0.00' })
    await showAgain()
    refuseQuotes()
    // Waits out the limit. Otherwise the refused request would not be sent, and the test would not
    // show that the last rate stays.
    await pass(4000)
    await showAgain()
    expect(shown().join(' ')).toBe(
      '热点 查看更多 话题A 电子回升，看好电子 指数A +0.00% 实时涨跌幅 查看详情',
    )
    // The single card writes a rate of zero with a plus and in red, unlike the list, where it is a
    // black 0.00%.
    expect(colourOf('+0.00%')).toBe(RED)
    expect(pictures()).toEqual(['feature-growth.png'])
    expect(sent(QUOTES)).toMatchObject(Array(3).fill({ index_code_list: ['A'] }))
  })

  // What follows the last mark inside the text is red. A mark at the very end parts nothing, so a
  // text of one clause is black throughout.
  it.each([
    ['政策利好，', '板块走强。'],
    ['政策利好！资金流入，', '板块走强'],
    ['板块走强。', ''],
  ])('writes %s in black and "%s" in red', async (normal, red) => {
    await openSingle({ hotTopic: { extract: normal + red } })
    expect(colourOf(normal)).toBe(BLACK)
    if (red) expect(colourOf(red)).toBe(RED)
  })

  // A `jumpUrlType` picks the link, which is then opened as it is. Without one, the more link goes
  // before the shop page and gets the topic's code, joined with "?" or, after an existing query,
  // with "&".
  it.each([
    [{ moreLink: '/pages/more', jumpUrlType: 'moreLink' }, '/pages/shop', '/pages/more'],
    [{ moreLink: '/pages/more', jumpUrlType: 'shopPage' }, '/pages/shop', '/pages/shop'],
    [{ moreLink: '/pages/more' }, '/pages/shop', '/pages/more?code=A'],
    [{}, '/pages/shop?id=1', '/pages/shop?id=1&code=A'],
    [{}, undefined, undefined],
  ])('with %j and the shop page %s leads to %s', async (base, shopPageUrl, link) => {
    await openSingle({ shopPageUrl }, base)
    await tap(mainArea())
    // The lazy match ends before the first `stat_` parameter, so those added on opening don't
    // enter the comparison.
    expect(opened().map((url) => /\/pages\/.*?(?=[?&]stat_|$)/.exec(url)![0])).toEqual(
      link ? [link] : [],
    )
  })

  it.each([
    [{ moreLink: '/pages/more' }, '/pages/more'],
    [{}, '/pages/shop'],
  ])('with %j has a head that leads to %s', async (base, link) => {
    await openSingle({}, base)
    await tap(host.find('查看更多'))
    expect(opened()).toEqual([expect.stringContaining(link)])
  })

  it('is reported as seen, also an index that comes after the page has measured', async () => {
    // Holds the quotes back until the first look is over, so that the index appears on a page that
    // has already been measured.
    let answer!: (quotes: object) => void
    host.serve(QUOTES, () => new Promise((resolve) => (answer = resolve)))
    await openSingle({ industry: '801080' })
    await look()
    expect(seen('single.more_rd_b')).toMatchObject([COLUMN])
    expect(seen('single.rd_entrance_b')).toMatchObject([{ ...COLUMN, v1: '801080' }])

    // There is no rate in this answer: a name is enough for the index to be shown and reported.
    answer({ retcode: '0', realtime_quota_list: [{ index_code: 'A', index_name: '指数A' }] })
    await pass(10)
    await look()
    expect(seen('single.index_rd_b')).toMatchObject([{ ...COLUMN, v1: 'A' }])
  })

  it('reports its button twice and opens the index once', async () => {
    await openSingle()
    await tap(host.find('查看详情'))
    // The two names differ in their first letter alone, and both reports carry the index and the
    // column's fields.
    for (const name of ['a-hot-chance-single.index_rd_b', 'c-hot-chance-single.index_rd_b'])
      expect(reported('click', name)).toMatchObject([{ v1: 'A', tg_id: 9, tg_md: 'm' }])
    // One page in all: the tap must not open that of the area around the button as well.
    expect(opened()).toEqual([expect.stringContaining('stock-index/detail?indexCode=A&market=1')])
  })

  // With an empty rate, name and button remain, as the index materials know B but not A. Without a
  // quote the whole box goes.
  it.each([
    ['a rate', () => quote({ A: '' }), ['指数A', '查看详情']],
    ['a quote', refuseQuotes, []],
  ])('leaves out what it can’t say without %s', async (_case, prepare, box) => {
    prepare()
    await openSingle()
    expect(shown()).toEqual(['热点', '查看更多', '话题A', ...box])
  })

  it('shows an operator an invented index in place of a refused one', async () => {
    host.serve(QUOTES, () => {
      // Stored while the request is being answered, so the flag is there when the card handles the
      // refusal.
      sessionStorageAlias.setItem(INIT_PARAMS_KEY, { isExpDps: '1' })
      return { retcode: '1' }
    })
    await openSingle()
    expect(shown().slice(3, 5)).toEqual(['模拟指数0', '+0.2%'])
  })
})

it.each([CHotChanceList, CHotChanceSingle])(
  'card %# asks nothing for a topic without an index',
  async (card) => {
    await open(card, [topic('A', { correlationIndex: [] })])
    expect([shown().includes('话题A'), sent(QUOTES)]).toEqual([true, []])
  },
)

it.each([CHotChanceList, CHotChanceSingle])(
  'without a usable topic card %# draws and asks nothing',
  async (card) => {
    // Neither a null item nor an empty industry may break the card; it stays empty, without even
    // its heading.
    await open(card, [null, topic('A', { industry: '' })])
    expect([shown(), sent(QUOTES)]).toEqual([[], []])
  },
)
