// From ticking rows to the card's data. What becomes of the card: picture/.
import { describe, expect, it } from 'vitest'
import {
  comeBack,
  fail,
  fire,
  hold,
  host,
  isLoading,
  longPress,
  LIST,
  names,
  pass,
  refuse,
  reports,
  revisit,
  sent,
  serve,
  shows,
  tap,
  visit,
} from '@/tools/checks/fixtures/watchlist-page'

/**
 * Parts of the three addresses, in the order in which the calls depend on each other. As asked()
 * keeps the order of the requests, CHAIN.slice(0, 2) means that the share stopped at the short
 * link.
 */
const CHAIN = ['genShareList', 'to_short_v2', 'GenShareQrCode']
/**
 * Stands on the card, and so tells whether one is open.
 */
const CARD = '长按扫描二维码'

const sheet = () => host.find({ name: 'Modal' })
const asked = () => host.requests.flatMap(({ url }) => CHAIN.filter((call) => url.includes(call)))
const sharedCodes = () =>
  sent('genShareList').map(({ item_list }) => item_list.map((item: any) => item.fund_code))

async function openSheet(tab = '基金') {
  await tap(tab)
  await tap({ accessibilityLabel: '分享' })
  await tap(({ props }) => /^分享..产品$/.test(props.text))
  await pass(300)
}

/**
 * A name can stand in the page's table and again in the sheet over it. The last match is the one
 * in the sheet.
 */
async function tick(...rows: string[]) {
  for (const name of rows) await host.tap(host.findAll(name).at(-1)!)
}

/**
 * The button carries a number only while something is ticked, so this finds nothing without a
 * tick.
 */
const confirm = () => tap(({ props }) => /^分享\(\d+\)$/.test(props.text))

describe('the sheet', () => {
  it('shares nothing without a tick, and all with "全选"', async () => {
    await visit()
    await openSheet()
    await tap('分享')
    // From one tick the first "全选" marks all rows and the second clears them, so the plain "分享"
    // before and the missing number after both stand for an empty choice.
    await tick(names()[1])
    await tap('全选')
    await tap('全选')
    expect([asked(), shows('分享(')]).toEqual([[], false])

    await tap('全选')
    await tap('分享(20)')
    expect(asked()).toEqual(CHAIN)
    expect(sent('genShareList')).toMatchObject([{ is_all: true, is_position: false, type: 0 }])
    // Twenty rows are more than the two that get large curves, so no fund is asked for its
    // estimates.
    expect(sent('QueryFundEstimate')).toEqual([])
  })

  it('keeps its ticks with their products when a refresh turns the list round', async () => {
    await visit()
    await openSheet()
    const [first] = names()
    await tick(first)
    // What serve returns is the answer given until now. The new one calls it and turns its rows
    // round, which keeps the sample data otherwise whole.
    const sample = serve(LIST, async (...question) => {
      const answer: any = await sample(...question)
      return { ...answer, favor_out_list: answer.favor_out_list.reverse() }
    })
    await pass(31_000)
    await comeBack()
    // Makes sure that the order has really changed. Without it the test would also pass on a list
    // that never refreshed.
    expect(names()[0]).not.toBe(first)
    await confirm()
    expect(sharedCodes()).toEqual([['910201']])
  })

  it('ticks one of two holdings of the same fund', async () => {
    await visit()
    const sample = serve('queryPositionList', async (...question) => {
      const answer: any = await sample(...question)
      const [first] = answer.favor_out_list
      // The two rows differ in nothing but their purpose. Marks kept by fund code alone would tick
      // both and show "分享(2)".
      return { ...answer, favor_out_list: [first, { ...first, purpose: 9 }] }
    })
    await openSheet('持仓')
    await tick(names()[1])
    expect([names().length, shows('分享(1)')]).toEqual([2, true])
  })

  it.each([
    ['基金', 'zx', [], { is_position: false, type: 0 }],
    ['指数/板块', 'zs', [], { is_position: false, type: 1 }],
    ['持仓', 'asset', [{ v1: '1' }], { is_position: true, type: 0 }],
  ])('names the tab %s in its reports and to the server', async (tab, prefix, eye, fields) => {
    await visit()
    await openSheet(tab)
    await fire('Modal', 'show')
    await tick(names()[0])
    await confirm()
    await pass(5000)
    expect(reports(`optional-list.${prefix}_share_pdlist`)).toHaveLength(1)
    // An empty list is a check too: toMatchObject compares the lengths of arrays, so the tabs
    // without an eye must not send this report.
    expect(reports('pop-list.asset_showearning')).toMatchObject(eye)
    expect(sent('genShareList')).toMatchObject([fields])
  })

  it('opens with the marks of the last share, and forgets them when it is closed', async () => {
    // The refusal keeps the card from opening, so that the sheet can be opened again with its
    // marks. Only closing the sheet itself clears them.
    await visit({ prepare: () => serve('genShareList', refuse) })
    await openSheet()
    await tick(...names().slice(0, 2))
    await confirm()
    await openSheet()
    expect(shows('分享(2)')).toBe(true)
    await fire('Modal', 'requestclose')
    await openSheet()
    expect(shows('分享(')).toBe(false)
  })

  it('has a pressed holding ticked, and an eye that stays closed', async () => {
    await visit()
    await tap('持仓')
    await longPress(1)
    await tap('分享')
    // For a holding the menu's "分享" opens the sheet with that row ticked and asks the server
    // nothing yet. In the fund tab the same tap shares at once, which shareFirstRow uses.
    expect([shows('分享(1)'), shows('****'), asked()]).toEqual([true, false, []])
    await tap('展示收益')
    await fire('Modal', 'requestclose')
    await openSheet('持仓')
    // The label tells the present state: once the amounts are stars it reads "隐藏收益". Closing the
    // sheet changes neither.
    expect([shows('隐藏收益'), shows('****')]).toEqual([true, true])
  })

  // Income shows only in trading hours and the estimate only on Android here. The net value of a
  // holding gives way when both show, so Android has no "净值" at 10:30 but has it back at 09:00.
  it.each([
    ['ios', '10:30', '持仓', ['最新收益(元)', '净值']],
    ['ios', '09:00', '持仓', ['净值']],
    ['android', '10:30', '持仓', ['收益估算(元)', '净值估算']],
    ['android', '09:00', '持仓', ['净值估算', '净值']],
    ['android', '10:30', '基金', ['净值估算', '净值']],
    ['ios', '10:30', '指数/板块', ['实时曲线', '实时涨跌']],
  ] as const)('on %s at %s, %s has %j', async (platform, hour, tab, titles) => {
    await visit({ platform, time: `2026-12-25T${hour}` })
    await openSheet(tab)
    const texts = host.text(sheet()).split('\n')
    expect(texts.filter((text) => /^(净值|实时|最新收益|收益估算)/.test(text))).toEqual(titles)
    expect(texts.includes('展示收益')).toBe(titles[0].endsWith('(元)'))
  })

  // A row prints its own day only where the heading's day is another. The quote is of 12-25, so a
  // heading of 20261225 needs no note, while 20261224 or none at all does.
  it.each([
    [{ today_estimate_date: '20261225' }, ''],
    [{ today_estimate_date: '20261224' }, '12-25\n'],
    [{}, '12-25\n'],
  ])('shows an index that has begun to trade since it was loaded, %j', async (day, note) => {
    await visit({ time: '2026-12-25T09:29:30' })
    const index = { fund_code: 'A', spid: '7', partner_nickname: '指数A', index_code: 'A' }
    const figures = { estimate_rate: 1, estimate_value: '1000', estimate_date: '20261224' }
    const favor_out_list = [{ favor_item: index, ...figures }]
    const answer = { retcode: '0', need_update_estimateval: '1', ...day, favor_out_list }
    serve(LIST, () => answer)
    const quote = { realtime_price: '1010', realtime_rise_rate: '2' }
    const as_of_time = '2026-12-25 09:30:30'
    const realtime_quota_list = [{ index_code: 'A', as_of_time, ...quote }]
    serve('QueryIndexRealtimeQuote', () => ({ retcode: '0', realtime_quota_list }))
    await openSheet('指数/板块')
    expect(host.text(sheet())).toContain('--\n--')
    // Moves the clock from 09:29:30 to 09:30:30, past the opening, so the dashes must give way to
    // the quote without a new visit.
    await pass(60_000)
    expect(host.text(sheet())).toContain(`+2.00%\n1010.00\n${note}全选`)
  })

  it('shows the last levels on a rest day, and whose day is another than that of the heading', async () => {
    await visit({ time: '2026-12-26T10:30' })
    await openSheet('指数/板块')
    // Code, no curve, then a level with two decimals. The next product's name must follow
    // directly, except where the row has a day of its own in between.
    const level = String.raw`\n\w+\n--\n\d+\.\d\d\n`
    expect(host.text(sheet())).toMatch(RegExp(`新创板指${level}电子${level}港湾科技`))
    expect(host.text(sheet())).toMatch(RegExp(`红利优选${level}12-24\n医药创新`))
  })

  it('shows no estimates of another day', async () => {
    await visit({ platform: 'android' })
    await tap('持仓')
    // With a silent server the second visit has only what the first one left, and those figures
    // are of an earlier day. The headings then carry 12-28 over cells without a number.
    const prepare = () => host.server.setFault('silent')
    await revisit({ platform: 'android', time: '2026-12-28T10:30', prepare })
    await openSheet('持仓')
    expect(host.text(sheet())).toMatch(/收益估算\(元\)\n12-28\n净值估算\n12-28\n/)
    expect(host.text(sheet())).not.toMatch(/\d\.\d\d/)
  })

  it('says when there is nothing to share', async () => {
    await visit({ user: 'new' })
    await openSheet('持仓')
    expect(host.text(sheet())).toBe('选择分享的持仓产品\n当前暂无可分享的持仓产品')
  })
})

describe('the data', () => {
  async function shareFirstRow() {
    await longPress(0)
    await tap('分享')
  }

  it('hands each answer of the chain to the next call', async () => {
    await visit()
    // Each made-up answer can be recognised in the next request. The image has "_", "-" and "%3D"
    // in it, so that every step of its decoding shows in the result.
    serve('genShareList', () => ({ retcode: '0', share_id: 'S1' }))
    serve('to_short_v2', () => ({ retcode: '0', short_link: 'https://s.example.com/a' }))
    serve('GenShareQrCode', () => ({ retcode: '0', qrcode_image: '_9j-A%3D' }))
    host.answer('yg.getUserInfo', { retcode: 0, data: { nick_name: '阿岚', imag_url: 'a.png' } })
    await shareFirstRow()

    expect(sent('genShareList')).toMatchObject([
      { yg_name: '阿岚', yg_avatar: 'a.png', is_all: false, item_list: [{ fund_code: '910201' }] },
    ])
    expect(sent('to_short_v2')[0].text_value).toBe(
      'https://www.kelmorawm.example.com/h5/v6/pages/entry/my-chosen/checkShare?share_id=S1&sharefm=app&vrnfrom=share&stat_data=oqh80p008w00141',
    )
    expect(sent('GenShareQrCode')[0].link_url).toBe('https://s.example.com/a')
    expect(JSON.stringify(host.flushes)).toContain('data:image/jpeg;base64,/9j+A=')
    expect(shows('阿岚的自选')).toBe(true)
  })

  // The number counts the calls made, with the one that gives nothing. The last case succeeds but
  // lacks its image, which must end the share just as a refusal does.
  it.each([
    ['genShareList', refuse, 1],
    ['genShareList', fail, 1],
    ['to_short_v2', refuse, 2],
    ['GenShareQrCode', () => ({ retcode: '0' }), 3],
  ])('stops without a card where %s gives nothing', async (call, answer, count) => {
    await visit()
    serve(call, answer)
    await shareFirstRow()
    expect([asked(), shows(CARD), isLoading()]).toEqual([CHAIN.slice(0, count), false, false])
  })

  it('draws the rows that were shared, though a refresh has replaced them since', async () => {
    await visit()
    await pass(31_000)
    const [first] = names()
    // Holds the last answer back while a refresh empties the list. The card can then show the row
    // only if the share kept its own rows from the tap on.
    const release = hold('GenShareQrCode')
    await shareFirstRow()
    serve(LIST, () => ({ retcode: '0', favor_out_list: [], is_end: true }))
    await fire('PullHeaderView', 'headerreleased')
    expect(names()).toEqual([])
    await release()
    expect([shows(CARD), shows(first)]).toEqual([true, true])
  })

  // Either one is enough to give up a share: the page was hidden since the tap, or the loading
  // layer's longest time is over.
  it.each([
    ['left the page', comeBack],
    ['waited 20 s', () => pass(20_000)],
  ])('opens no card once people have %s', async (_, act) => {
    await visit()
    const release = hold('GenShareQrCode')
    await shareFirstRow()
    await act()
    await release()
    expect([shows(CARD), isLoading()]).toEqual([false, false])
  })

  it.each([
    [0, 1],
    [1, 0],
  ])(
    'leaves card and loading layer to the later of two shares (answered first: %i)',
    async (...order) => {
      await visit()
      const releases: (() => Promise<void>)[] = []
      const sample = serve('GenShareQrCode', async (...question) => {
        // Collects one release for each share, in the order of asking, so that the answers can be
        // let go in either order. The earlier share must find that it is no longer the latest and
        // touch nothing.
        await new Promise<void>((resolve) => releases.push(async () => (resolve(), pass())))
        return sample(...question)
      })
      await shareFirstRow()
      // The layer has taken the taps so long.
      await pass(20_000)
      await shareFirstRow()
      for (const place of order) await releases[place]()
      expect([shows(CARD), isLoading()]).toEqual([true, true])
    },
  )

  it("goes on without a fund's curve, and without the person's name", async () => {
    await visit()
    serve('QueryFundEstimate', fail)
    host.answer('yg.getUserInfo', { retcode: -1 })
    await shareFirstRow()
    expect([shows(CARD), shows('Varnelo用户的自选')]).toEqual([true, true])
  })

  it('draws a curve under the index whose code it carries', async () => {
    await visit()
    await openSheet('指数/板块')
    const [first, second] = names()
    // Answers with the curve of the second index only. Matched by place it would land under the
    // first, so the axis label "11:30/13:00" has to come after both names, and just once.
    serve('GeneralMinutePoints', ({ index_code }) => ({
      data: [{ data: { ...index_code[1], pricePoint: [1, 2] } }],
    }))
    await tick(first, second)
    await confirm()
    const drawn = host.findAll(({ props }) => [first, second, '11:30/13:00'].includes(props.text))
    expect(drawn.slice(-3).map(({ props }) => props.text)).toEqual([first, second, '11:30/13:00'])
    expect(host.findAll('11:30/13:00')).toHaveLength(1)
  })
})
