/*
 * Runs the list stores without a page against the test host's server, and checks the rows they
 * hold and the requests they sent. Most of the tests are about overlap: holdBack stops a request's
 * answer, the test lets something else happen, and the release then delivers the late answer.
 * refuse makes a method fail until the function it returned is called. Every test begins with a
 * fresh server and fresh stores, as rows, offsets and sent requests would otherwise carry over.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { holdBack, refuse, sent, startAfresh } from '@/tools/checks/fixtures/favourites'
import { fetchListPage } from '@/vrn-services/model/watchlist/list-page'
import { useListStore, type ListStore } from './lists'
import { useToolStore } from './tool'

// With `spy` the real module still runs, but its calls are recorded. One paging test needs that to
// see when a page has settled.
vi.mock('@/vrn-services/model/watchlist/list-page', { spy: true })

beforeEach(async () => {
  await startAfresh()
  // Pinia keeps a store per active instance, so a new instance gives each test stores that have
  // loaded nothing.
  setActivePinia(createPinia())
})

/**
 * Leaves out the holdings, which are asked for by queryPositionList.
 */
const offsets = () => sent('queryFavorList').map(({ offset }) => offset)
const keysOf = (store: ListStore) => store.list.map(({ key }) => key)

/**
 * Called twice for one tab within a test, it gets the same store and reloads it.
 */
async function loaded(tab: Parameters<typeof useListStore>[0]) {
  const store = useListStore(tab)
  await store.reload()
  return store
}

describe('paging', () => {
  it('skips and repeats no product after a delete, and ends with the last page', async () => {
    const store = await loaded('chosen')
    const total = store.meta.totalCount
    await store.deleteRow(store.list[3])
    // The first page sets the offset to 20 and the delete lowers it to 19. The next page starts
    // there and leads to 39, and the one after it is the last, so the third round asks for
    // nothing. In each pair the second call finds a page already on its way and returns.
    for (let more = 0; more < 3; more++) await Promise.all([store.loadMore(), store.loadMore()])

    expect(offsets()).toEqual([0, 19, 39])
    expect(store.list).toHaveLength(total - 1)
    expect(new Set(keysOf(store)).size).toBe(total - 1)
  })

  it('asks for no next page of stored rows, or while a reload runs', async () => {
    const store = useListStore('chosen')
    // Offset 0 marks the rows as stored, and loadMore then has no place to go on from.
    store.setList((await store.reload())!, 0)
    await store.loadMore()
    await store.reload()
    // The order counts: reload notes that it is running before it first waits, so loadMore already
    // sees it.
    await Promise.all([store.reload(), store.loadMore()])
    expect(offsets()).toEqual([0, 0, 0])
  })

  it('goes on after a failed refresh, page or sort, in the order of the rows', async () => {
    const store = await loaded('chosen')
    let mend = refuse('queryFavorList')
    expect(await store.reload()).toMatchObject({ isError: true })
    await store.loadMore()
    mend()
    await store.loadMore()
    // The failed page has left the offset at 20, and the same page is asked for again.
    expect(offsets()).toEqual([0, 0, 20, 20])

    mend = refuse('queryFavorList')
    store.setOrder(8, 'year1RiseRate')
    await store.reload()
    mend()
    // The failed sort is forgotten: the heading goes back to no column, and the 40 rows keep their
    // place. The next page must be unsorted like them, or products would repeat and go missing.
    expect([store.columnHighLight, store.meta.offset]).toEqual(['', 40])
    await store.loadMore()
    expect(sent('queryFavorList').at(-1)).not.toHaveProperty('sort_info')
    expect(store.list.length).toBeGreaterThan(40)
  })

  it('shows a good answer, and how it is sorted, after a newer load has failed', async () => {
    const store = useListStore('chosen')
    const held = holdBack('queryFavorList')
    store.setOrder(8, 'year1RiseRate')
    const slow = store.reload()
    // Resolves once the request has been made, so the next sort is sure to be the newer one.
    const release = await held
    const mend = refuse('queryFavorList')
    store.setOrder(10, 'year3RiseRate')
    await store.reload()
    // With no rows to fall back on, the heading stays at the failed sort, which is what a retry
    // would ask for.
    expect([store.isNetWorkError, store.columnHighLight]).toEqual([true, 'year3RiseRate'])
    mend()
    release()
    await slow
    expect([store.isNetWorkError, store.list.length]).toEqual([false, 20])
    // The rows that came are sorted by the older wish, and the heading must name their order, not
    // that of the failed load.
    expect(store.columnHighLight).toBe('year1RiseRate')
  })

  it.each(['reload', 'loadMore'] as const)('drops a %s that a sort overtakes', async (load) => {
    const store = await loaded('chosen')
    const held = holdBack('queryFavorList')
    const slow = store[load]()
    const release = await held
    store.setOrder(8, 'year1RiseRate')
    await store.reload()
    const sorted = keysOf(store)
    release()

    // Tells something for reload alone, since loadMore has no result in any case. For that one the
    // keys and the offset count: 20 and not 40 means that the late page wasn't appended.
    expect(await slow).toBeUndefined()
    expect(keysOf(store)).toEqual(sorted)
    expect(store.meta.offset).toBe(20)
  })
})

describe('the query', () => {
  it('sorts down, up and not at all; another column starts down', async () => {
    const store = useListStore('chosen')
    // On one column the taps go 1, 2, none and 1 again. Column 10 starts at 1, whatever state
    // column 8 was in.
    for (const sortType of [8, 8, 8, 8, 10]) {
      store.setOrder(sortType, `column${sortType}`)
      await store.reload()
    }
    const by = (sort_option: number, sort_order: number) => ({ sort_option, sort_order })
    expect(sent('queryFavorList').map(({ sort_info }) => sort_info)).toEqual([
      by(8, 1),
      by(8, 2),
      undefined,
      by(8, 1),
      by(10, 1),
    ])
    expect(store.columnHighLight).toBe('column10')
    // Checks that order 1 really puts the highest first. Row 5 is compared rather than a
    // neighbour, which could be equal.
    expect(Number(store.list[0].year3RiseRate)).toBeGreaterThan(Number(store.list[5].year3RiseRate))
  })

  // The chosen tab sends position_type even when it is empty; the other two must not send it at
  // all.
  it.each([
    ['chosen', 'queryFavorList', 0, { product_type: [3], position_type: [] }, ['岚舟黄金']],
    ['index', 'queryFavorList', 1, { product_type: [10] }, ['港湾科技', '西岸科技100']],
    ['holding', 'queryPositionList', 0, { product_type: [4] }, ['攒钱稳步走组合']],
  ] as const)('filters the %s tab', async (tab, method, type, filter_condition, names) => {
    const store = useListStore(tab)
    store.select([...filter_condition.product_type])
    await store.reload()
    expect(sent(method)).toEqual([expect.objectContaining({ limit: 20, type, filter_condition })])
    expect(store.list.map(({ productName }) => productName)).toEqual(names)
    expect(store.meta.isEnd).toBe(true)
  })
})

describe('a row action', () => {
  it.each([
    ['chosen', 'updateFavorFund', { update_type: 0 }],
    ['index', 'updateFavorFund', { update_type: 0, type: 1 }],
    ['holding', 'updatePosition', {}],
  ] as const)('moves a row of the %s tab, here and on the server', async (tab, method, fields) => {
    const store = await loaded(tab)
    const [first, second, third, ...rest] = keysOf(store)
    expect(await store.moveToFront(store.list[2])).toBe(true)

    expect(keysOf(store)).toEqual([third, first, second, ...rest])
    const { update_type, type } = sent(method)[0]
    // toEqual treats an undefined field like an absent one, so the empty object says that holdings
    // send neither.
    expect({ update_type, type }).toEqual(fields)
    // Loads again, so this is the server's order and not the one the store made for itself.
    expect(keysOf(await loaded(tab))).toEqual([third, first, second, ...rest])
  })

  it('changes nothing when it is refused, and deletes no holding', async () => {
    const [store, holdings] = [await loaded('chosen'), await loaded('holding')]
    const before = keysOf(store)
    expect(await holdings.deleteRow(holdings.list[0])).toBe(false)
    expect(sent('cancelFavorFund')).toEqual([])

    refuse('cancelFavorFund')
    refuse('updateFavorFund')
    const row = store.list[1]
    expect([await store.deleteRow(row), await store.moveToFront(row)]).toEqual([false, false])
    // The offset drops only when a row has really been taken out.
    expect([keysOf(store), store.meta.offset]).toEqual([before, 20])
  })

  it('finds the pressed row after a reload has put it elsewhere', async () => {
    const store = await loaded('index')
    const [row] = store.list
    // Does nothing until the request arrives and puts the real release in its place.
    let release = () => {}
    host.serve('cancelFavorFund', () => new Promise((end) => (release = () => end({ retcode: 0 }))))
    const deleting = store.deleteRow(row)
    store.setOrder(8, 'year1RiseRate')
    // The reload replaces the row objects, so the pressed one can no longer be found by identity,
    // and tagKey and issue must find its successor.
    await store.reload()
    const sorted = keysOf(store)
    // Makes sure that the row has moved; at its old place the delete would hit another product.
    expect(sorted.indexOf(row.key)).toBeGreaterThan(0)
    release()
    await deleting
    expect(keysOf(store)).toEqual(sorted.filter((key) => key !== row.key))
  })

  it.each(['deleteRow', 'moveToFront'] as const)('%s outlasts an older reload', async (change) => {
    const store = await loaded('chosen')
    const held = holdBack('queryFavorList')
    const reloading = store.reload()
    const release = await held
    await store[change](store.list[3])
    const shown = keysOf(store).slice(0, 10)
    release()
    await reloading
    // The late answer belongs to a request older than the change, and taken as it is it would undo
    // it. Ten rows are compared because the lengths differ after a delete: 19 are left here, while
    // a reload brings a full page again.
    expect(keysOf(store).slice(0, 10)).toEqual(shown)
  })

  it.each(['before', 'after'])('skips no product of a page that comes %s it', async (when) => {
    const store = await loaded('chosen')
    const total = store.meta.totalCount
    // Either way the server has deleted the row by the time that it is asked for the page.
    const heldDelete = holdBack('cancelFavorFund')
    const deleting = store.deleteRow(store.list[3])
    const answerDelete = await heldDelete
    // Stops the page halfway: its list has been answered, its labels have not.
    const heldLabels = holdBack('queryFundLabelList')
    const loading = store.loadMore()
    const finishPage = await heldLabels
    if (when === 'before') {
      finishPage()
      // Waits until the page is complete while the delete is still unanswered. loadMore must then
      // wait for the delete before it uses the page.
      await vi.waitUntil(() => vi.mocked(fetchListPage).mock.settledResults.at(-1)?.value)
    }
    answerDelete()
    await deleting
    finishPage()
    await loading
    await store.loadMore()

    // A skipped product would make the list too short, and a repeated one would make the set
    // smaller than the list.
    expect([store.list.length, new Set(keysOf(store)).size]).toEqual([total - 1, total - 1])
  })

  it('loses its bubble when the rows are replaced', async () => {
    useToolStore().set({ top: 300, index: 2 })
    await loaded('chosen')
    expect(useToolStore().show).toBe(false)
  })
})

it('points out the row that a link names, in either order', async () => {
  const store = await loaded('chosen')
  // flatMap drops the empty arrays but keeps a place of 0.
  const marked = () => store.list.flatMap((row, place) => (row.rowClass ? place : []))
  store.setRowHighLight(store.list[1].fundCode, store.list[1].spid)
  store.setRowHighLight(store.list[4].spid, store.list[4].fundCode)
  expect(marked()).toEqual([1, 4])
  store.resetRowHighLight()
  expect(marked()).toEqual([])
})

describe('a minute round', () => {
  // The curve is stored as JSON text. It must have been loaded first: reload doesn't draw any.
  const pointsOf = (store: ListStore) => JSON.parse(store.list[0].lineData!).data.length

  it('lets levels move and curves grow, and keeps what a failure can not refresh', async () => {
    const store = await loaded('index')
    await store.loadCurves()
    const [level, points] = [store.list[0].sEstimationValue, pointsOf(store)]
    host.choose({ time: '2026-12-25T11:00' })
    await store.updateRealtimeCurve()
    expect(store.list[0].sEstimationValue).not.toBe(level)
    expect(pointsOf(store)).toBeGreaterThan(points)

    // Kept as text because a round writes into the rows themselves; a kept reference would be
    // compared with itself.
    const before = JSON.stringify(store.list)
    host.server.setFault('error-500')
    await store.updateRealtimeCurve()
    expect(JSON.stringify(store.list)).toBe(before)
  })

  it('asks for 40 rows at a time, and brings no deleted row back', async () => {
    const store = useListStore('index')
    const page = (await store.reload())!
    // One row more than fits into a request. The copies share a fund code, and their keys tell
    // them apart.
    const rows = Array.from({ length: 41 }, (_, place) => ({ ...page.list[0], key: `${place}` }))
    store.setList({ ...page, list: rows }, 60)
    const held = holdBack('QueryIndexRealtimeQuote')
    const round = store.updateRealtimeCurve()
    const release = await held
    // Deleted while the first 40 are being asked for. The round goes through its own copy of the
    // rows, so the 41st is still asked for, but it writes into the list as it stands by then.
    await store.deleteRow(store.list[7])
    release()
    await round

    const asked = sent('QueryIndexRealtimeQuote').map((body) => body.index_code_list.length)
    expect(asked).toEqual([40, 1])
    expect(keysOf(store)).not.toContain('7')
    // From 41 rows and offset 60, the delete has taken one each.
    expect([store.list.length, store.meta.offset]).toEqual([40, 59])
  })
})
