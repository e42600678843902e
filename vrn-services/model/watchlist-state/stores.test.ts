/*
 * Runs the watchlist stores against a test host and compares what they show, store and send.
 * Before each test the mocks and the host are reset, a login is made and a new pinia is set up.
 * The variable `store` belongs to all tests and is replaced by every `startApp`, which is how a
 * restart is played. Requests are read back by name with `sent`, and single answers are replaced,
 * refused or held back to bring about failures and overlaps.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { host } from '@/host/test/ios'
import { createApp } from '@/renderer'
import { proxyLogin } from '@/vrn-api/app/login'
import { persistence } from '@/vrn-api/base/persistence'
import { showModal, showToast } from '@/vrn-api/common/notices'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import type { FavorEntry } from '../../request/favourites'
import { fetchVtools } from '../../request/service-fund'
import {
  answer,
  holdBack,
  NO_ANSWER,
  refuse,
  sent,
  setTime,
  startAfresh,
} from '@/tools/checks/fixtures/favourites'
import { useChosenBaseStore } from './base-store'
import { readCurveCache } from './curves'
import { queryListPage } from './queries'
import { useChosenListStore, useChosenManageStore } from './stores'

// With `spy` the real functions still run and their calls are recorded; a test replaces an answer
// only where it has to.
vi.mock('@/vrn-api/common/notices', { spy: true })
vi.mock('../../request/service-fund', { spy: true })

let store: ReturnType<typeof useChosenListStore>

function startApp(tab = 'chosen') {
  const pinia = createPinia().use(persistence)
  // Pinia applies plugins only once it is installed in an app; without this line `persistence`
  // would do nothing.
  createApp({}).use(pinia)
  setActivePinia(pinia)
  // The tab is set before the list store is created, so that store finds it from its first moment.
  useChosenBaseStore().setTab(tab)
  store = useChosenListStore()
}

beforeEach(async () => {
  // Replaced answers and recorded calls must not reach the next test.
  vi.resetAllMocks()
  await startAfresh()
  await proxyLogin()
  startApp()
})

/**
 * The default is read at each call, so it follows the store after a restart.
 */
const keys = (rows = store.dataList) => rows.map(({ key }) => key)
/**
 * Holdings are asked for under another name and don't show up here.
 */
const offsets = () => sent('queryFavorList').map(({ offset }) => offset)

function reload() {
  store.resetDataList()
  return store.fetchData()
}

async function open(tab: string) {
  useChosenBaseStore().setTab(tab)
  await store.fetchData()
}

describe('paging', () => {
  it('sends one request for two loads at once, skips nothing after a delete, and ends', async () => {
    await Promise.all([store.fetchData(), store.fetchData()])
    expect([offsets(), store.isChosenOver]).toEqual([[0], false])
    // Of 20 rows 19 are left, so the next page must start at 19; starting at 20 would skip one.
    await store.deleteFromChosenList(2)
    expect(host.store.get('INIT_CHOSEN_DATA_STORAGE')).toHaveLength(19)
    for (let more = 0; more < 3; more++) await store.fetchData()

    // The loads start at 0, 19 and 39. The last one ends the list, and the third round of the loop
    // sends nothing.
    expect([offsets(), store.isChosenOver]).toEqual([[0, 19, 39], true])
    // As many different keys as the server's total: no row is missing and none came twice.
    expect(String(new Set(keys()).size)).toBe(store.totalInfo.CHOSEN)
  })

  it('keeps a gray product last of all pages, once', async () => {
    // The gray file names the product twice on purpose, yet it may appear only once. Two pages
    // make 40 places, so the last has the index 39.
    const gray = { fundcode: '910201', spid: '1900000301' }
    vi.mocked(fetchVtools).mockResolvedValue({ my_chosen_fund_gray: [gray, gray] })
    await store.fetchData()
    await store.fetchData()
    expect(store.dataList.filter((row) => row.fundCode === '910201')).toMatchObject([
      { index: 39, isBlackz: true },
    ])
  })

  it('keeps the order of the server without the gray file', async () => {
    vi.mocked(fetchVtools).mockRejectedValueOnce(new Error('offline'))
    await store.fetchData()
    // Without the gray file nothing is moved, and no row is given an index.
    expect(store.dataList.map(({ index }) => index)).toEqual(Array(20).fill(undefined))
    expect([store.totalInfo.CHOSEN, store.isListLoading.CHOSEN]).toEqual(['0', false])
  })

  it.each([
    [{ retcode: '7', retmsg: '' }, ['[7]系统繁忙，请稍后重试']],
    [NO_ANSWER, []],
  ] as const)('keeps rows and caches when the first page gives %j', async (body, dialogs) => {
    await store.fetchData()
    const before = keys(store.sessionFirstPageList.CHOSEN)
    // `answer` returns a function that takes the replacement back.
    const mend = answer('queryFavorList', body)
    await reload()

    // The shown list and both stored first pages must outlive a failed reload.
    for (const rows of [store.list, store.sessionFirstPageList, store.localFirstPageList]) {
      expect(keys(rows.CHOSEN)).toEqual(before)
    }
    // A refusal opens one dialog, with the general text because `retmsg` is empty; a request
    // without an answer opens none.
    expect(vi.mocked(showModal).mock.calls.map(([{ content }]) => content)).toEqual(dialogs)
    mend()
    await store.fetchData()
    // The failed load hasn't moved the paging on, so the next one asks for the first page again.
    expect(offsets().at(-1)).toBe(0)
  })

  it('can be read by others, who may ask for no page, and for no dialog', async () => {
    expect(await queryListPage('HOLD', { offset: 1 })).toMatchObject({ isEnd: true })
    refuse('queryFavorList')
    expect(await queryListPage('STOCK', {}, true)).toMatchObject({ rows: [], isCgiError: true })
    // The caller's offset replaces the standard one, while the limit of 30 stays.
    expect(sent('queryPositionList')).toMatchObject([{ offset: 1, limit: 30 }])
    expect(sent('queryFavorList')).toMatchObject([{ offset: 0, limit: 30, type: 1 }])
    expect(showModal).not.toHaveBeenCalled()
  })

  it('begins anew when it is reset during a load', async () => {
    await store.fetchData()
    const held = holdBack('queryFavorList')
    const loading = store.fetchData()
    // Waiting here makes sure that the second page is under way before the filter changes.
    const release = await held
    store.setProductType([3])
    await reload()
    // The old page arrives after the filtered one; its rows must not be added to the single row
    // shown.
    release()
    await loading
    expect(store.dataList).toMatchObject([{ productName: '岚舟黄金' }])
  })

  it('brings no row back that was deleted during a load', async () => {
    await store.fetchData()
    const held = holdBack('queryFavorList')
    const loading = reload()
    const release = await held
    // The rows remain readable during a reload, so one can be deleted while the request is held
    // back.
    const { key } = store.dataList[2]
    await store.deleteFromChosenList(2)
    release()
    await loading
    expect(store.dataList).toHaveLength(20)
    // The stored first page is checked too, since it would bring the row back at the next start.
    expect([...keys(), ...keys(store.localFirstPageList.CHOSEN)]).not.toContain(key)
  })

  it('clears the filter and loads the first page, in the size that is set', async () => {
    store.setProductType([3])
    await store.fetchData()
    store.setLimit(5)
    await store.onClearFilter()
    await store.fetchData()
    // Clearing the filter loads the first page by itself, so the following load begins at 5, and
    // two pages of 5 make 10 rows.
    expect([offsets(), store.dataList.length]).toEqual([[0, 0, 5], 10])
  })

  it('shows the unfiltered first page at the next start, to the same account only', async () => {
    await store.fetchData()
    store.setProductType([3])
    await reload()
    // The session's copy follows the filter and has one row; the copy for the next start must
    // still have all 20.
    expect(store.sessionFirstPageList.CHOSEN).toHaveLength(1)
    // Gives the persistence time to write before the restart.
    await nextTick()

    // With the session's copy removed and the server refusing, the 20 rows can come only from the
    // copy that outlasts the session.
    sessionStorageAlias.removeItem('chosenList')
    startApp()
    refuse('queryFavorList')
    await store.fetchData()
    expect(store.dataList).toHaveLength(20)

    host.choose({ user: 'second' })
    await proxyLogin()
    startApp()
    await store.fetchData()
    // The server still refuses, so any row here would be the first account's.
    expect(store.dataList).toEqual([])
  })

  it('carries notices over to the next page', async () => {
    // An empty gray file keeps the rows in the server's order, which the marks below depend on.
    vi.mocked(fetchVtools).mockResolvedValue({})
    await store.fetchData()
    store.setNoticeBatch(30, 20)
    await store.fetchData()
    store.setNotice(0, false)
    const marks = store.dataList.map(({ showNotice }) => Number(showNotice)).join('')
    // Of 40 rows the first was unmarked by hand, the next 29 are marked and the last 10 are not.
    // Ten of the 30 marks thus fall on rows that weren't loaded when the batch was set.
    expect(marks).toBe(`0${'1'.repeat(29)}${'0'.repeat(10)}`)
  })
})

it('sorts by a label until a column or a filter takes over; the manage list by neither', async () => {
  store.setSortLableId('hot', 2)
  await reload()
  // Three taps on one column give the orders 1 and 2 and then none. After the third the label
  // doesn't come back, as the fourth request shows.
  for (let taps = 0; taps < 3; taps++) {
    store.setSortInfo('year1RiseRate', 8)
    await reload()
  }
  store.setSortInfo('year1RiseRate', 8)
  store.setPositionType([1])
  await reload()
  // The column and the filter are still set here, yet the manage list is requested without them.
  await store.fetchManageData()

  const by = (sort_order: number) => ({ sort_option: 8, sort_order })
  expect(sent('queryFavorList').map((body) => [body.sort_info, body.filter_condition])).toEqual([
    [{ sort_order: 1, sort_type: 3, sort_label_id: 'hot', sort_label_type: 2 }, undefined],
    [by(1), undefined],
    [by(2), undefined],
    [undefined, undefined],
    [by(1), { product_type: [], position_type: [1] }],
    [undefined, undefined],
  ])
})

// prettier-ignore
it.each<[string, FavorEntry, object]>([
  ['chosen', { favor_item: { fund_code: '1', spid: '2', partner_nickname: '一二三四五六七八九十一二三' }, alarm_type: '2' }, { productNameSlice: '一二三四五六七八九十一二...', showNotice: true, isSmartAlarm: true, isSelfAlarm: false }],
  ['stock', { profit_date: '20261224', self_defined_alarm: {} }, { isNetBothDay: false, showNotice: false, isSelfAlarm: true }],
  ['hold', { estimate_profit: 0, estimate_date: '20261225' }, { estimateIncome: '0.00', isShowEstPercent: true, isShowEstRate: true }],
  ['hold', { profit_date: '20261225', estimate_date: '20261225' }, { isShowEstPercent: false, isShowEstRate: true }],
])('reads for the %s tab %j', async (tab, entry, fields) => {
  // Highlighted funds are named by `spid` and then fund code, so "2_1" is the fund "1" of the
  // first case.
  const page = { favor_out_list: [entry], highlighted_funds: ['2_1'] }
  answer(tab === 'hold' ? 'queryPositionList' : 'queryFavorList', page)
  await open(tab)
  expect(store.dataList).toMatchObject([fields])
})

describe('moving and removing', () => {
  it('moves an index to the top by its two codes, and a dragged one between two', async () => {
    await open('stock')
    const [first, second, third] = store.dataList
    expect(await store.moveTopFromList(2)).toBe(true)
    // The moved row leads, and the two before it keep their order.
    expect(keys().slice(0, 3)).toEqual(keys([third, first, second]))
    // `toEqual` also proves that no further field is sent for an index.
    expect(sent('updateFavorFund')[0].favor_change).toEqual({
      fund_code: third.fundCode,
      spid: third.spid,
    })

    // The arguments are the row in front, the moved one and the row behind. The reload then shows
    // that the server has taken over the order.
    await store.adjustFundList(first, third, second)
    await reload()
    expect(keys().slice(0, 3)).toEqual(keys([first, third, second]))
  })

  it('changes nothing when refused, and removes no holding', async () => {
    await open('hold')
    const before = keys()
    refuse('updatePosition')
    expect(await store.moveTopFromList(1)).toBe(false)
    expect(await store.deleteFromChosenList(1)).toBe(false)
    // The refused move leaves the order alone, and the deletion is turned down before any request
    // is made.
    expect([keys(), sent('cancelFavorFund')]).toEqual([before, []])
  })

  it("works on the manage sheet's tab while that is open", async () => {
    // The page itself stays on CHOSEN, so the type 1 in the request can come only from the sheet's
    // tab.
    useChosenManageStore().setManageTab('STOCK')
    useChosenBaseStore().togglePopManage()
    expect(await store.deleteBatchFromManageList([], true)).toBe(true)
    await store.fetchManageData()
    expect(sent('cancelFavorFund')).toMatchObject([{ delete_all: 1, type: 1 }])
    expect(store.manageDataList).toEqual([])
  })
})

describe('smart sort', () => {
  it('is switched on by one update, reloads both lists and says so', async () => {
    const manager = useChosenManageStore()
    await store.fetchData()
    // Two switches at once must not cancel each other out; the second adds no update.
    await Promise.all([manager.switchIntelSort(), manager.switchIntelSort()])
    // The switch may resolve before the list has been loaded again.
    await vi.waitUntil(() => !store.isListLoading.CHOSEN)

    expect(sent('updateFavorSceneSwitch')).toMatchObject([{ switch_status: 1 }])
    // Three first pages: the opening load, the list's reload and the manage list.
    expect([offsets(), store.manageDataList.length]).toEqual([[0, 0, 0], 20])
    expect(vi.mocked(showToast).mock.calls).toEqual([
      [{ content: expect.stringMatching(/^已打开智能排序/), duration: 2000 }],
    ])

    // A new store learns the state through `checkIntelSortStatus`.
    startApp()
    await useChosenManageStore().checkIntelSortStatus()
    expect(useChosenManageStore().intelSort).toBe(true)
  })

  it('stays off after a failure, and can be tried again', async () => {
    const manager = useChosenManageStore()
    for (const body of [NO_ANSWER, { retcode: '7' }] as const) {
      answer('updateFavorSceneSwitch', body)
      await manager.switchIntelSort()
    }
    // A failed try must not block the next, so more than one update has to go out.
    expect(sent('updateFavorSceneSwitch').length).toBeGreaterThan(1)
    // Without the server's consent neither list is loaded again.
    expect([manager.intelSort, manager.switchInit, offsets()]).toEqual([false, true, []])
  })
})

describe('estimates', () => {
  it.each([
    ['chosen', /^\d\.\d{4}$/],
    ['stock', /^\d+\.\d\d$/],
  ])('of the %s tab follow the market', async (tab, form) => {
    await open(tab)
    await setTime('2026-12-28T14:00')
    await store.refreshEstimate()
    const [{ sEstimationValue, sDayRiseRateDesc, estimateDate }] = store.dataList
    // Funds show four decimals and indices two, while the date is cut to month and day.
    expect([sEstimationValue, estimateDate]).toEqual([expect.stringMatching(form), '12-28'])
    await reload()
    // The list's own rate text must equal the one from the refresh, or the figure would jump at a
    // reload.
    expect(store.dataList[0]).toMatchObject({ sDayRiseRateDesc })
  })

  it('are gone from every row after a failure', async () => {
    await store.fetchData()
    answer('QueryFundLastEstimate', NO_ANSWER)
    await store.refreshEstimate()
    // No row may keep an old estimate beside others that have none.
    expect(new Set(store.dataList.map((row) => row.sEstimationValue))).toEqual(new Set(['--']))
  })
})

it('keeps the labels of each tab: the last tip, and two short ones by the tag key', async () => {
  const item = { fund_code: '1', spid: '2' }
  // Carrier 1 makes short labels and carrier 2 long ones. With three icons and two tips there is
  // one more than is kept of each.
  const icons = [1, 2, 3].map((label_show_color) => ({ label_carrier: 1, label_show_color }))
  const tips = [1, 5].map((label_show_type) => ({ label_carrier: 2, label_show_type }))
  const labels = [...icons, ...tips].map((label) => ({ ...label, label_text: '低估' }))
  answer('queryFavorList', { favor_out_list: [{ favor_item: { ...item, product_code: 'p' } }] })
  answer('queryFundLabelList', {
    fund_label_out_list: [{ base_item_one: item, fund_label_info_list: labels }],
  })
  await store.fetchData()
  // The labels are fetched beside the list and can arrive after `fetchData` has resolved.
  await vi.waitUntil(() => store.showTags['12p'])

  const longLabel = { tagClass: 'label-icon-xh' }
  // "12" is the fund code and `spid`; "12p" has the product code added. The first entry keeps all
  // three short labels, the second is cut to two, and both have the last tip.
  expect(store.showTags).toMatchObject({
    12: { longLabel, shortLabel: [{}, {}, {}] },
    '12p': { longLabel, shortLabel: [{ theme: 'pink' }, { theme: 'green' }] },
  })
  useChosenBaseStore().setTab('hold')
  // The labels of CHOSEN must not show through on another tab.
  expect(store.showTags).toEqual({})
})

describe('curves', () => {
  it('begin with the last close, and come with the stored page', async () => {
    await open('stock')
    await vi.waitUntil(() => store.miniCurveList['000701'])
    // A copy, so that later changes to the list can't alter what is expected.
    const curve = [...store.miniCurveList['000701']]
    expect(curve.length).toBeGreaterThan(10)

    refuse('queryFavorList')
    await reload()
    // The list was refused, so this row is the stored one, with its curve taken from the cache.
    expect(store.dataList[0].realTimeCurve).toEqual(curve)
  })

  it('leave the cache by age, also where codes are numbers', async () => {
    // The codes fall from 900000, so an order by number would be the reverse of their age and the
    // wrong ones would be dropped.
    const codes = Array.from({ length: 28 }, (_, place) => String(900000 - place))
    for (const some of [codes.slice(0, 25), codes.slice(25)]) {
      const data = some.map((index_code) => ({
        data: { index_code, pricePoint: [2], preClose: 1 },
      }))
      answer('GeneralMinutePoints', { data })
      // One row is enough to send the request; the replaced answer brings the curves of the whole
      // group.
      await store.setCurveData([{ indexCode: some[0] }])
    }
    // The first write leaves 25 curves. The second keeps the last 20 of them and adds 3, so the
    // five oldest are gone and 23 remain.
    expect([...readCurveCache()]).toEqual(codes.slice(5).map((code) => [code, [1, 2]]))
  })
})

it('knows that a Saturday is no trading time', async () => {
  await setTime('2026-12-26T10:00')
  // No component is mounted in this test, so the times have to be loaded by hand.
  await useChosenBaseStore().setTransInfo()
  expect(useChosenBaseStore()).toMatchObject({ isTransTime: false, timeDesc: '已休市' })
})
