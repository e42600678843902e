/*
 * Drives the whole page against a simulated host and server, to check what it suggests while
 * somebody has few or no funds and indices. A test usually sets the services, visits, taps and
 * lets time pass, then compares the visible text, the requests sent and the reports. The helpers
 * at the top and between the groups read those requests or build answers for them. Services needed
 * by the first load must be set in `prepare`; those set after a visit only meet later requests.
 */
import { describe, expect, it } from 'vitest'
import type { Service } from '@/host/server/service'
import {
  calls,
  comeBack,
  fail,
  fire,
  hold,
  host,
  longPress,
  names,
  never,
  pass,
  refuse,
  reports,
  rows,
  sent,
  serve,
  tap,
  visit,
  type Visit,
} from '@/tools/checks/fixtures/watchlist-page'

/**
 * The same button text stands under the recommended funds, the top list and the related card on
 * Android.
 */
const ADD_ALL = '加自选 看涨跌'
const NO_FUNDS = '你还没有添加基金'

/** Of two equal texts: the second row's, or the sheet's. */
const tapLast = (text: string) => tap((view) => view === host.findAll(text).at(-1))

/**
 * The bubble of actions must be open before its delete button can be tapped.
 */
async function deleteFirstRow() {
  await longPress(0)
  await tap('删除')
}

const listLoads = () => sent('queryFavorList').length
const added = () => sent('addFavorFund').at(-1)
/**
 * Throws when nothing has been sent yet, so a test that expects no add looks at `sent` itself.
 */
const addedCodes = () => added().favor_item_list.map((item: any) => item.fund_code)

describe('recommended funds', () => {
  it('are added with one tap, and the list reloads 2 s later', async () => {
    await visit({ user: 'new' })
    expect(host.text()).toContain('大家都在关注\n远汀科技创新混合\n中高风险\n+28.64%\n近1年涨跌幅')

    await tap(ADD_ALL)
    expect(addedCodes()).toEqual(['910201', '910202', '910101'])
    // Only indices are sent with a type; funds go without one.
    expect(added()).not.toHaveProperty('type')
    expect(added().favor_item_list[0]).toMatchObject({ product_code: '', union_id: '' })
    expect(reports('c-chosen-column-fundlist.btn')).toHaveLength(1)
    expect(host.text()).toContain('添加成功')

    // Brackets the wait of 2000 ms in `add`: no reload at 1999, one at 2000. The first load is the
    // page's own.
    await pass(1999)
    expect(listLoads()).toBe(1)
    await pass(1)
    expect(listLoads()).toBe(2)
    expect(names()).toHaveLength(3)
    expect(host.text()).not.toContain(NO_FUNDS)
  })

  // The recommendations were emptied as soon as the list had rows, so to be seen again they have
  // to be loaded again. Three funds were added, hence nothing shows after two deletions and
  // everything after the third.
  it('come back when the last fund is deleted', async () => {
    await visit({ user: 'new' })
    await tap(ADD_ALL)
    await pass(2000)
    await deleteFirstRow()
    await deleteFirstRow()
    expect(host.text()).not.toContain(ADD_ALL)
    await deleteFirstRow()
    expect(host.text()).toContain('大家都在关注')
  })

  it('open their pages', async () => {
    await visit({ user: 'new' })
    await tap('岚舟中证红利指数A')
    expect(reports('c-chosen-column-fundlist.item')).toMatchObject([{ item: 2, fu_cd: '910202' }])
    await pass(1000)
    expect(JSON.stringify(calls('yg.navigateTo'))).toContain('910202')
  })

  // A refusal makes `add` return false and a failure makes it reject. Neither may show a notice,
  // since funds pass no `onAnswer`, nor start a reload after the usual 2 s.
  it.each([refuse, fail])('stay, without a word, when the add fails (%#)', async (service) => {
    await visit({ user: 'new', prepare: () => serve('addFavorFund', service) })
    const before = host.text()
    await tap(ADD_ALL)
    expect(sent('addFavorFund')).not.toEqual([])
    expect(host.text()).toBe(before)
    await pass(2000)
    expect(listLoads()).toBe(1)
  })

  it('give way to the plain notice when there are none', async () => {
    await visit({ user: 'new', prepare: () => serve('furecom_unified_query_dp_message', fail) })
    expect(host.text()).toContain(`${NO_FUNDS}\n前往导入自选`)
    expect(host.text()).not.toContain(ADD_ALL)
  })
})

/**
 * `more` is spread last, so a `startParams` in it replaces the whole object, tab included.
 */
const visitIndices = (more: Visit = {}) =>
  visit({ user: 'new', startParams: { tab: 'stock' }, ...more })

/**
 * Ten codes, one more than the nine rows that are kept, so that the cut can be tested.
 */
const CODES = '000701 399702 399703 HXI 000705 000706 000707 000708 399709 399710'.split(' ')

/** So many indices, "I1" and on; the first relates to a holding. */
const relate =
  (count: number, is_topn: unknown = 0): Service =>
  () => ({
    retcode: '0',
    is_topn,
    related_index: CODES.slice(0, count).map((index_code, place) => ({
      index_code,
      partner_nickname: `I${place + 1}`,
      product_id: 'p',
      position_type: place ? '0' : '1',
      related_item: { partner_nickname: `F${place + 1}` },
      year1_rise_rate: 1.5 - place * 2,
    })),
  })

/**
 * A `prepare` in `more` would replace the one that serves these indices.
 */
const visitRelated = (count: number, more?: Visit) =>
  visitIndices({ prepare: () => serve('queryMyRelatedIndex', relate(count)), ...more })

/**
 * Matches whole lines only, so an "I1" inside a longer text doesn't count. With card and sheet
 * both open a name comes twice, which lets tests notice a sheet that has stayed.
 */
const shownNames = () => host.text().match(/^I\d+$/gm) ?? []
const isOurs = ({ scene_key }: { scene_key: string }) => scene_key === 'user_favorite_recom_index'
const showings = () => sent('reportPopup').filter(isOurs)
/**
 * One request may ask about several scenes, so it counts when any of them is this one.
 */
const limitChecks = () => sent('queryPopup').filter(({ popup_req }) => popup_req.some(isOurs))

describe('the top list', () => {
  it.each([
    ['ios', '热门指数\n数据为实时涨跌幅\n华岳300', 1],
    ['android', '指数热搜榜\n华岳300', 0],
  ] as const)('adds what is ticked, on %s', async (platform, head, popupCalls) => {
    // Android has no limit: it neither asks whether the list may show nor reports that it did,
    // hence 0 calls there and 1 each on iOS.
    await visitIndices({ platform })
    expect(host.text()).toContain(`你还没有添加自选指数/板块\n${head}`)
    expect(sent('queryMyRelatedIndex')).toMatchObject([{ offset: 0, limit: 10 }])
    expect([limitChecks().length, showings().length]).toEqual([popupCalls, popupCalls])

    // Rows of the top list all start ticked, so this tap unticks one. The report carries the state
    // before the tap, which is why v2 is 1. Nine rows are kept, and eight remain to be added.
    await tap('电子')
    expect(reports('hot.list')).toMatchObject([{ v1: '801080', v2: 1 }])
    await tap(ADD_ALL)
    expect(added().type).toBe(1)
    expect(addedCodes()).toHaveLength(8)
    expect(addedCodes()).not.toContain('801080')
    expect(reports('hot.add_result')).toMatchObject([{ v1: 1 }])

    await pass(2000)
    expect(names()).toHaveLength(8)
    // The limit of 10 belongs to the load for an empty list; with indices of one's own the request
    // goes without it.
    expect(sent('queryMyRelatedIndex')[1]).not.toHaveProperty('limit')
    // Only on iOS does it give way to one's own indices.
    expect(host.text().includes(ADD_ALL)).toBe(platform === 'android')
    // The load after the add must not count as another showing.
    expect(showings()).toHaveLength(popupCalls)
  })

  it("gives way to the first index of one's own on iOS", async () => {
    await visitIndices({ prepare: () => serve('queryMyRelatedIndex', relate(3, true)) })
    // Unticks two of three, so only I1 is added. `markChosen` then leaves the list up, as I2 is
    // not chosen; it is the reloaded list with its one row, 1 > 0, that takes it down.
    for (const text of ['I2', 'I3', ADD_ALL]) await tap(text)
    await pass(2000)
    expect([names(), shownNames()]).toEqual([['华岳综指'], []])
  })

  it('only reports a tap on its button while nothing is ticked', async () => {
    // Here `is_topn` is the text "1", elsewhere true or 0: `fetchMyRelatedIndex` has to read them
    // all.
    await visitIndices({ prepare: () => serve('queryMyRelatedIndex', relate(2, '1')) })
    for (const text of ['I1', 'I2', ADD_ALL]) await tap(text)
    expect(reports('hot.btn_add')).toHaveLength(1)
    expect(sent('addFavorFund')).toEqual([])
  })
})

const noIndices: Service = () => ({ retcode: '0', related_index: [] })

describe('related indices', () => {
  it('take the place of the top list once a fund is followed', async () => {
    await visit({ user: 'new' })
    await tap(ADD_ALL)
    await pass(2000)
    await tap('指数/板块')
    expect(host.text()).toContain('根据你自选的"远汀科技创新混合"推荐')
    expect(host.text()).not.toContain('热门指数')
  })

  it('are added one by one on iOS, until the card has none left', async () => {
    // The card holds two rows on iOS, so I3 is left to the sheet.
    await visitRelated(3)
    expect(host.text()).toContain(
      '与你相关的指数\n查看更多\nI1\n近1年涨跌幅\n+1.50%\n加自选\n根据你持有的"F1"推荐\nI2',
    )
    expect(shownNames()).toEqual(['I1', 'I2'])

    // Each row has its own button here, so the last one is that of I2, code 399702.
    await tapLast('加自选')
    expect(added()).toMatchObject({
      favor_item_list: [{ fund_code: '399702', spid: 'p' }],
      type: 1,
    })
    expect(reports('relevance.add_result')).toMatchObject([{ v1: 1, v2: '399702' }])
    // One index of one's own is not yet enough to hide related ones (1 > 1 is false). I2 stays and
    // is marked as added, with its rate of 1.5 - 2 = -0.50, and the related indices aren't
    // requested again.
    await pass(2000)
    expect(names()).toEqual(['南湾成指'])
    expect(host.text()).toContain('-0.50%\n已加自选')
    expect([sent('queryMyRelatedIndex').length, showings().length]).toEqual([1, 1])

    // Now both rows of the card are chosen, and `markChosen` hides it at once, without waiting for
    // the reload.
    await tap('加自选')
    expect(shownNames()).toEqual([])
  })

  it('are ticked and added together on Android, where the card stays', async () => {
    // Three rows fit the card on Android and start ticked; I4 is only in the sheet and starts
    // unticked.
    await visitRelated(4, { platform: 'android' })
    expect(host.text()).toContain('与我相关的指数\n查看更多\nI1\n我的持有 | F1\n+1.50%')
    expect(shownNames()).toEqual(['I1', 'I2', 'I3'])

    // What is ticked in the sheet shows in the card, whose button adds only its own rows.
    await tap('查看更多')
    await tapLast('I2')
    await tap('I4')
    await fire('Modal', 'requestclose')
    await tap(ADD_ALL)
    // I2 was unticked and I4 ticked in the sheet. I4 is still left out, as it isn't a row of the
    // card.
    expect(addedCodes()).toEqual(['000701', '399703'])
    expect(reports('relevance.add_result')).toMatchObject([{ v1: 1 }])

    await pass(2000)
    expect(sent('queryMyRelatedIndex')).toHaveLength(2)
    expect(names()).toEqual(['华岳综指', '新创板指'])
    expect(shownNames()).toHaveLength(3)
  })

  // The counts are the lengths of the card: with no more rows than that, a sheet would add
  // nothing.
  it.each([
    ['ios', 2],
    ['android', 3],
  ] as const)('have no sheet on %s while %i are all', async (platform, count) => {
    await visitRelated(count, { platform })
    expect(shownNames()).toHaveLength(count)
    expect(host.text()).not.toContain('查看更多')
  })

  it('stand in a sheet, nine at most', async () => {
    await visitRelated(10)
    await tap('查看更多')
    await fire('Modal', 'show')
    // Nine rows come from ten entries. The first two, those of the card, are ticked beforehand.
    expect(reports('relevance_more.list').map(({ v2 }) => v2)).toEqual([1, 1, 0, 0, 0, 0, 0, 0, 0])

    // The card behind the sheet shows the same names, so the sheet's row is the last match. I9 is
    // in the sheet alone and needs no such care.
    await tapLast('I1')
    await tapLast('I2')
    await tap('加入自选')
    // With both ticks taken away there is nothing to add, so the button sends no request.
    expect(sent('addFavorFund')).toEqual([])
    await tap('I9')
    expect(reports('relevance_more.list').at(-1)).toMatchObject({ v1: '399709', v2: 1 })
    await tap('加入自选')
    expect(addedCodes()).toEqual(['399709'])
    expect(reports('relevance_more.add_result')).toMatchObject([{ v1: 1 }])
    // Each name once: the sheet has closed. The card stays, since neither of its rows was the one
    // added.
    expect(shownNames()).toEqual(['I1', 'I2'])

    // No tick outlasts an add.
    await tap('查看更多')
    await tap('加入自选')
    // Still the one request from before, as `resetAll` has cleared the tick on I9.
    expect(sent('addFavorFund')).toHaveLength(1)
  })

  it('say so when an add is refused, and stay', async () => {
    await visitRelated(2)
    // Set after the visit, so that the page has loaded normally before the add is refused.
    serve('addFavorFund', refuse)
    await tap('加自选')
    expect(host.text()).toContain('添加失败')
    expect(reports('relevance.add_result')).toMatchObject([{ v1: 0, v2: '000701' }])
    await pass(2000)
    // Both rows keep their buttons, and no reload follows a refused add.
    expect([host.findAll('加自选').length, listLoads()]).toEqual([2, 1])
  })

  // The first three make `fetchMyRelatedIndex` return undefined, which leaves the former rows. An
  // empty list is a real answer and replaces them.
  it.each<[string, Service, number]>([
    ['stay when their request fails', fail, 3],
    ['stay when it is refused', refuse, 3],
    ['stay when its answer has no list', () => ({ retcode: '0' }), 3],
    ['go when none are left', noIndices, 0],
  ])('%s', async (_, service, left) => {
    await visitRelated(3, { platform: 'android', user: 'existing' })
    expect(shownNames()).toHaveLength(3)
    // Deleting a row makes the page ask for related indices again, and that request meets the new
    // service.
    serve('queryMyRelatedIndex', service)
    await deleteFirstRow()
    expect(shownNames()).toHaveLength(left)
  })

  it('leave no row behind when an index has come twice', async () => {
    const naming = (...codes: string[]) =>
      serve('queryMyRelatedIndex', () => ({
        retcode: '0',
        related_index: codes.map((code) => ({ index_code: code, partner_nickname: `I${code}` })),
      }))
    await visitIndices({
      platform: 'android',
      user: 'existing',
      // Code 1 comes twice. The keys stay distinct because they begin with the place: "0 1" and "1
      // 1".
      prepare: () => naming('1', '1', '2'),
    })
    // Another order and one new code, so a row kept by mistake would show as an extra or misplaced
    // name.
    naming('2', '1', '3')
    await deleteFirstRow()
    expect(shownNames()).toEqual(['I2', 'I1', 'I3'])
  })

  it('take their sheet along when they go, for good', async () => {
    await visitRelated(4, { platform: 'android' })
    await tap(ADD_ALL)
    // Opened within the 2 s before the reload, so the rows vanish while the sheet is up.
    await tap('查看更多')
    const service = serve('queryMyRelatedIndex', noIndices)
    await pass(2000)
    // Puts the four indices back. Were the sheet still open, its names would come on top of the
    // three in the card.
    serve('queryMyRelatedIndex', service)
    await deleteFirstRow()
    expect(shownNames()).toEqual(['I1', 'I2', 'I3'])
  })

  it('take the rule from under the last row', async () => {
    const isLastRuled = () => Boolean(rows().at(-1)!.props.style.borderBottomWidth)
    await visitRelated(3, { user: 'existing' })
    expect(isLastRuled()).toBe(false)
    // The visits differ only in the number of related indices: with none, the last row has its
    // rule.
    await visitRelated(0, { user: 'existing' })
    expect(isLastRuled()).toBe(true)
  })

  it('are hidden under a filter', async () => {
    await visitRelated(3, { platform: 'android' })
    const { useIndexList } = await import('../stores/lists')
    // Sets the filter through the store, without going through the window for it.
    useIndexList().select([99])
    await useIndexList().reload()
    await pass()
    expect(shownNames()).toEqual([])
    await tap('查看全部自选')
    expect(shownNames()).toHaveLength(3)
  })

  it('show no "undefined" for what an entry lacks', async () => {
    // An entry may be null or have no fields; names then become empty and the rate a dash.
    const service = () => ({ retcode: '0', related_index: [null, {}] })
    await visitIndices({ prepare: () => serve('queryMyRelatedIndex', service) })
    expect(host.text()).toContain('近1年涨跌幅\n--\n加自选')
    expect(host.text()).not.toMatch(/undefined|NaN|根据你/)
  })
})

describe('another login', () => {
  // Both the new user and the expired login must be in place before the page is shown again, for
  // the return is what makes it notice.
  async function comeBackAsNewUser() {
    host.choose({ user: 'new' })
    host.server.setFault('expired')
    await pass(30_001)
    await comeBack()
  }

  it("sees none of the former's indices", async () => {
    await visitRelated(3, { platform: 'android', user: 'existing' })
    await tap('基金')
    // This request never ends, so no answer can overwrite the old rows: they are gone only if the
    // change of login itself clears them.
    serve('queryMyRelatedIndex', never)
    await comeBackAsNewUser()
    await tap('指数/板块')
    expect(host.text()).toContain('你还没有添加自选指数/板块')
    expect(shownNames()).toEqual([])
  })

  // The former user has indices, which hid the suggestions. That decision must not pass on to
  // somebody who has none.
  it('has a limit of its own on iOS', async () => {
    await visitIndices({ user: 'existing' })
    await comeBackAsNewUser()
    expect(host.text()).toContain('热门指数')
  })
})

describe('what is suggested is reported as seen, also when it comes late', () => {
  /** After the page has measured what it had, and before the call gives up. */
  const LATE = 2500
  const FUND = 'c-chosen-column-fundlist'

  /** Lays out the views of these report names, and answers what is then reported of each. */
  async function see(...stats: string[]) {
    // Finds the views by report name, so it must run after the late answer has rendered them.
    const views = host.findAll(({ props }) => stats.includes(props['data-stat']))
    for (const view of views) await host.layout(view, { x: 0, y: 300, width: 100, height: 50 })
    await pass(3000)
    // Keeps the order of `stats`, and leaves out taps by taking only the "brow" events.
    return stats.map((stat) => reports(stat).filter(({ evt }) => evt === 'brow'))
  }

  async function visitLate(method: string, more: Visit) {
    // `pass` is merely a callable start value; `prepare` puts the real release in its place during
    // the visit.
    let release = pass
    await visit({
      user: 'new',
      ...more,
      // Stands after `...more` and so hides the caller's `prepare`, which is why it calls that one
      // itself.
      prepare() {
        more.prepare?.()
        release = hold(method)
      },
    })
    await host.appEvent('onShow')
    await pass(LATE)
    await release()
  }

  it('the recommended funds', async () => {
    await visitLate('furecom_unified_query_dp_message', { isFromTab: true })
    expect(await see(`${FUND}.item`, `${FUND}.btn`, 'import_button')).toMatchObject([
      [{ item: 1, fu_cd: '910201', v1: '28.64' }, { item: 2 }, { item: 3 }],
      [{}],
      [{}],
    ])
  })

  // The same shape as `choiceStat`: a code and a 0 or 1.
  const row = (place: number, v2: number) => ({ v1: CODES[place], v2 })

  // The grid and the Android card report ticks, 1 from the start. The iOS card reports 0 although
  // the sheet gives 1 for the same first rows, so its v2 is not the tick.
  it.each([
    ['the grid', 'ios', relate(2, true), 'hot.list', [row(0, 1), row(1, 1)], 'hot.btn_add'],
    ['the card', 'ios', relate(3), 'relevance.list', [row(0, 0), row(1, 0)], 'relevance.more'],
    ['the card', 'android', relate(1), 'relevance.list', [row(0, 1)], 'relevance.btn_add'],
  ] as const)('%s on %s', async (_, platform, service, rowStat, seen, buttonStat) => {
    await visitLate('queryMyRelatedIndex', {
      platform,
      isFromTab: true,
      startParams: { tab: 'stock' },
      prepare: () => serve('queryMyRelatedIndex', service),
    })
    expect(await see(rowStat, buttonStat)).toMatchObject([seen, [{}]])
  })
})

describe('the limit on iOS', () => {
  // An answer that leaves the scene out means no. Without a usable answer `checkLimitFrequency`
  // falls back to true, and the list shows.
  it.each<[string, Service, boolean]>([
    ['hides what the servers have not allowed', () => ({ retcode: '0', popup_resp: [] }), false],
    ['shows it when they refuse to decide', refuse, true],
    ['shows it when they fail', fail, true],
  ])('%s', async (_, service, isShown) => {
    await visitIndices({ prepare: () => serve('queryPopup', service) })
    expect(host.text().includes('热门指数')).toBe(isShown)
    // A showing is counted only when the list was really visible.
    expect(showings()).toMatchObject(isShown ? [{ unique_key: 'v2' }] : [])
  })

  // Whichever comes last, the permission or the list, the length is checked again then, so the
  // card may neither appear nor be counted as shown.
  it.each(['queryPopup', 'queryFavorList'])(
    'hides the card from who has indices, also when %s is slow',
    async (method) => {
      let release = pass
      await visitIndices({ user: 'existing', prepare: () => (release = hold(method)) })
      await release()
      expect(sent('queryMyRelatedIndex')).toHaveLength(1)
      expect(host.text()).not.toContain('相关的指数')
      expect(showings()).toEqual([])
    },
  )
})
