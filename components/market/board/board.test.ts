/*
 * Mounts the board on a simulated host and checks what it shows, asks for, reports and opens. The
 * service's answers are set with `serve`, normally before `showBoard`, because that ends with the
 * first show and so with the first load. After that a test moves things on by a signal, a changed
 * feed or passing time, and reads the requests sent so far. Those add up within a test, so later
 * expectations include earlier calls.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { h, provide, reactive, ref } from 'vue'
import { host } from '@/host/test/ios'
import { changeFeed, opened, pass, reported, sent } from '@/tools/checks/fixtures/feed'
import { showAlone, shown, viewOf } from '@/tools/checks/fixtures/feed'
import { TRADING_DAY } from '@/host/circumstances'
import { getDomain } from '@/vrn-api/app/domains'
import { loadServerTime } from '@/vrn-api/app/server-time'
import { getCurrentApp } from '@/vrn-api/common/current-app'
import BoardIndex from './board-index.vue'

const SERVICE = '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.tool.ao.facade.FuaplToolAoService.'
const INIT = 'initStockRealTimeQuotes'
const REFRESH = 'refreshStockRealTimeQuotes'

const QUOTE = {
  stock_code: 'a',
  stock_name: '甲指',
  price: '3000.10',
  price_rise: '12.5',
  rise_rate: '0.42',
}
const BONDS = [
  { day: '03', weather: 'SUNNY' },
  { day: '02', weather: 'CLOUDY' },
]

/**
 * The answer is spread last, so that a test can replace the good retcode with one that refuses.
 */
const serve = (method: string, answer: object) =>
  (host.server.services[SERVICE + method] = () => ({ retcode: '0', ...answer }))

const placed = (theme: string, more?: object) => ({
  toufangData: { dpId: 7, opId: '55', contentBaseData: { theme }, ...more },
})

/**
 * Replaced in every `showBoard`. A test must therefore name them at the moment it signals and not
 * keep a copy from before.
 */
let [shows, hides] = [ref(1), ref(0)]
const signal = (counter: typeof shows) => (counter.value++, pass(0))

/**
 * The counters start at 0 and go up only once the page is mounted, so a board begins with exactly
 * one show.
 */
async function showBoard(inputs: Record<string, unknown>, time = TRADING_DAY) {
  ;[shows, hides] = [ref(0), ref(0)]
  host.choose({ time })
  // The board injects its signals, so they need a parent that provides them. Vue would also pass
  // the inputs on to the single root by itself; with that switched off, they arrive by `h` alone.
  const page = {
    inheritAttrs: false,
    setup(_: unknown, { attrs }: { attrs: object }) {
      provide('index_onShow', shows)
      provide('index_onHide', hides)
      return () => h(BoardIndex, { ...attrs })
    },
  }
  // The clock is asked for once in a bundle's life, and these pages share one.
  await loadServerTime(false)
  await showAlone(page, inputs)
  await signal(shows)
}

beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}))

// The last column counts the loads: theme 2 asks although it shows nothing, theme 1 doesn't ask.
// With points to collect, the latest day reads 领积分 in place of 3日.
test.each([
  ['4', ['债市晴雨', '2日', '领积分', '股市行情', '甲指', '3000.10', '+0.42%'], 1],
  ['5', ['债市晴雨', '2日', '领积分'], 1],
  ['6', ['股市行情', '甲指', '3000.10', '+0.42%'], 1],
  ['2', [], 1],
  ['1', [], 0],
])('theme %s shows %j', async (theme, texts, loads) => {
  serve(INIT, { stock_quote_list: [QUOTE], bond_quotes: BONDS, recv_prize_status: 2 })
  await showBoard(placed(theme))
  expect(shown()).toEqual(texts)
  expect(sent(INIT)).toMatchObject(Array(loads).fill({ scene: 1 }))
})

// The change in points decides the colour, even when the price is missing. An empty change
// converts to 0 and gives 0.00%, whereas an undefined one is no number, so no rate is shown.
test.each([
  [{ price_rise: '-3', rise_rate: '-0.10' }, ['3000.10', '-0.10%'], 0xff43a047],
  [{ price_rise: '0.01', rise_rate: '0.00' }, ['3000.10', '+0.00%'], 0xffed5454],
  [{ price_rise: '', price: '0' }, ['--', '0.00%'], 0xff000000],
  [{ price_rise: undefined }, ['3000.10'], 0xff000000],
  [{ rise_rate: undefined, price: undefined }, ['--'], 0xffed5454],
])('a quote with %j reads %j', async (fields, figures, color) => {
  serve(INIT, { stock_quote_list: [{ ...QUOTE, ...fields }] })
  await showBoard(placed('6'))
  // The heading and the name of the index come first and are skipped.
  expect(shown().slice(2)).toEqual(figures)
  expect(host.find(figures[0]).props.style.color).toBe(color)
})

// The times lie on both sides of each edge of the quiet hours. Outside them, 10 s hold two
// refreshes, one every 5 s.
test.each([
  ['05:58', 2],
  ['06:00', 0],
  ['08:50', 0],
  ['08:51', 2],
  ['16:14', 2],
  ['16:15', 0],
  ['21:00', 0],
  ['21:01', 2],
])('at %s it refreshes %i times in 10 s', async (time, count) => {
  await showBoard(placed('4'), `2026-12-25T${time}`)
  for (let round = 0; round < 2; round++) await pass(5000)
  expect(sent(REFRESH)).toHaveLength(count)
})

test('a refresh asks for what is shown; what it lacks, or a failure, changes nothing', async () => {
  serve(INIT, { stock_quote_list: [QUOTE], bond_quotes: BONDS })
  // The refused answer carries a price of its own, so that it would be noticed if the board took
  // it.
  serve(REFRESH, { retcode: '7', stock_quote_list: [{ ...QUOTE, price: '1' }] })
  await showBoard(placed('4'))
  await pass(5000)
  expect(sent(REFRESH)).toMatchObject([{ stock_code_list: ['a'] }])
  expect(shown()).toContain('3000.10')
  expect(JSON.stringify([host.calls, host.reports])).toContain(
    `url: ${SERVICE}${REFRESH}, code: 7, msg: 系统繁忙，请稍后重试`,
  )

  // This answer has no bond days, so 3日 must still stand from the first load.
  serve(REFRESH, { stock_quote_list: [{ ...QUOTE, price: '3001.00' }] })
  await pass(5000)
  expect(shown()).toEqual(expect.arrayContaining(['3001.00', '3日']))

  // An empty list is a good answer, but it replaces neither the rows nor the codes to ask for.
  serve(REFRESH, { stock_quote_list: [] })
  await pass(5000)
  expect(shown()).toContain('3001.00')
})

test('an outage is reported once, and the next one again', async () => {
  const reports = () => host.reports.filter(([text]) => text.includes('行情CGI请求异常'))
  // Five rounds of polling, so that an outage reported on each failure would give more than one
  // report.
  const wait = async () => {
    for (let round = 0; round < 5; round++) await pass(5000)
  }
  await showBoard(placed('6'))
  // The numbers are running totals: one report after the first outage, two after the second.
  for (const outages of [1, 2]) {
    host.server.services[SERVICE + REFRESH] = () => new Response('', { status: 500 })
    await wait()
    expect(reports()).toHaveLength(outages)
    // A good answer in between ends the outage, which makes the next failure a new one.
    serve(REFRESH, { stock_quote_list: [QUOTE] })
    await wait()
  }
})

test('a hide stops it, also for a placement that comes later; a show begins one chain', async () => {
  await showBoard(placed('4'))
  await signal(hides)
  // The new placement loads although the page is hidden, but its load must not start the poller.
  await changeFeed(placed('6'))
  await pass(20000)
  expect(sent(REFRESH)).toEqual([])

  await signal(shows)
  await signal(shows)
  await pass(5000)
  // Four loads: the first show, the new placement and the two shows. Each load stops the poller
  // first, and one that finds a later stop doesn't start it, so 5 s bring a single refresh.
  expect([sent(INIT).length, sent(REFRESH).length]).toEqual([4, 1])

  await changeFeed(undefined)
  await pass(20000)
  expect(sent(REFRESH)).toHaveLength(1)
})

test('after a failed load the kept rows stand, and nothing is sent until a show or a pull-down', async () => {
  // Plays the page that owns the rows: the board gets them as an input and hands new ones back
  // through the update event.
  const kept = reactive({ stocks: [{ name: '旧指', num: '1.00', color: '' }] })
  host.server.services[SERVICE + INIT] = () => new Response('', { status: 500 })
  await showBoard({ ...placed('6'), ...kept, 'onUpdate:stocks': (s: any) => (kept.stocks = s) })
  // Counted after the failed load, so that it is included and anything further would show.
  const before = host.requests.filter(({ url }) => url.includes(SERVICE)).length
  await pass(20000)
  expect(shown()).toEqual(['股市行情', '旧指', '1.00'])
  expect(host.requests.filter(({ url }) => url.includes(SERVICE))).toHaveLength(before)
  expect(JSON.stringify([host.calls, host.reports])).toContain('行情CGI请求异常')

  serve(INIT, { stock_quote_list: [QUOTE] })
  // A pull-down loads here because no load has been answered since the last show.
  await host.appEvent('onPullDownRefresh')
  await pass(0)
  expect(kept.stocks).toMatchObject([{ name: '甲指' }])

  // Now there are codes to refresh.
  serve(INIT, { retcode: '7' })
  // The codes of the last good load are still there, yet a refused load leaves the poller stopped.
  await signal(shows)
  await pass(20000)
  expect(sent(REFRESH)).toEqual([])
})

test('a load that is answered after the board has gone starts no polling', async () => {
  let answer = (_: object) => {}
  // Keeps the request open until the test calls `answer`, which is the promise's own `resolve`
  // from then on.
  host.server.services[SERVICE + INIT] = () => new Promise((resolve) => (answer = resolve))
  await showBoard(placed('6'))
  // Taking the board away counts as a stop, by which the late answer knows that it must not start
  // the poller.
  await changeFeed(undefined)
  answer({ retcode: '0', stock_quote_list: [QUOTE] })
  await pass(0)
  await pass(20000)
  expect([sent(INIT).length, sent(REFRESH).length]).toEqual([1, 0])
})

test('each row reports its tap and opens its page, whatever the first theme was', async () => {
  await showBoard(placed('1'))
  // The column brings a v1 of 9, but the row's own 0 has to win, while tg_md and the report info
  // pass through.
  await changeFeed(placed('4', { qvsColumnData: { tg_md: 'bi', v1: 9 }, reportInfo: '{"a":1}' }))
  for (const row of ['bond_entrance', 'hq']) {
    await host.tap(viewOf(`board-index.${row}`))
    await pass(1000)
    expect(reported('click', `board-index.${row}`)).toMatchObject([
      { tg_id: 7, sub_type2: '55', tg_md: 'bi', v1: 0, report_info: { a: 1 } },
    ])
  }
  expect(opened()).toEqual([
    expect.stringContaining('/h5/v6/pages/finance-tools/market/bond/index'),
    expect.stringContaining('/h5/v6/pages/hangqing/index/index?stat_data_i=Izy73p00f9020'),
  ])
})

test.each([
  ['bravik', 'bravik'],
  ['ehowbuy', 'kelmorawm'],
])('a page on the host of %s asks that of %s', async (own, asked) => {
  // Theme 1 asks nothing at its first show, so the first request found below is the one made under
  // the replaced host.
  await showBoard(placed('1'))
  const getHost = vi.spyOn(getCurrentApp(), 'getHost').mockReturnValue(getDomain(own))
  await signal(shows)
  getHost.mockRestore()
  const { url } = host.requests.find(({ url }) => url.includes(INIT))!
  expect(url).toContain(`https://${getDomain(asked)}${SERVICE}`)
})

test('a control group sees nothing and loads nothing', async () => {
  await showBoard(placed('4', { isBlankTest: true }))
  await signal(shows)
  expect([shown(), sent(INIT)]).toEqual([[], []])
  expect(viewOf('fprom.blank.data')).toBeDefined()
})
