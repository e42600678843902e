// Counts the view records that the host gets from the watchlist. What a change costs must not grow
// with the list.
import type { Bundle, Platform } from '../../host/bundles'
import { createOccasion, TRADING_DAY } from '../../host/circumstances'
import { createServer } from '../../host/server'
import type { Service } from '../../host/server/service'
import type { NativeView } from '../../host/tree'
import { runBundle } from '../checks/run-bundle'

export type Records = Record<'create' | 'update' | 'move' | 'delete', number>

const PAGE = 20
const OK = { retcode: '0' }

// The test runner doesn't know this module as an import.
const { mock } = process.getBuiltinModule('node:test')

/** An endless list of like indices, in a market that moves only when told to. */
function createMarket() {
  const { services, answer } = createServer()
  const { circumstances, now } = createOccasion({ time: TRADING_DAY })
  const market = { time: now(), firstLevel: 1000 }
  const levelOf = (code: string) => (code === '0' ? market.firstLevel : 1000)

  function serve(method: string, service: Service) {
    services[Object.keys(services).find((path) => path.endsWith(method))!] = service
  }

  serve('queryFavorList', ({ offset }) => ({
    ...OK,
    is_end: '0',
    need_update_estimateval: '1',
    favor_out_list: Array.from({ length: PAGE }, (_, place) => {
      const code = String(offset + place)
      const names = { fund_code: code, index_code: code, partner_nickname: `指数${code}` }
      return { favor_item: { ...names, spid: '1' }, estimate_value: '1000.00', estimate_rate: 1 }
    }),
  }))
  serve('QueryIndexRealtimeQuote', ({ index_code_list }) => ({
    ...OK,
    realtime_quota_list: index_code_list.map((index_code: string) => ({
      index_code,
      realtime_price: levelOf(index_code),
      realtime_rise_rate: levelOf(index_code) / 1000,
    })),
  }))
  serve('GeneralMinutePoints', ({ index_code }) => ({
    ...OK,
    data: index_code.map(({ index_code }: { index_code: string }) => ({
      data: { index_code, pricePoint: [990, levelOf(index_code)] },
    })),
  }))
  serve('cancelFavorFund', () => OK)

  const occasion = { circumstances, now: () => market.time }
  return { market, fetch: (request: Parameters<typeof answer>[0]) => answer(request, occasion) }
}

function openWatchlist(dist: string, platform: Platform, bundle: Bundle) {
  const { market, fetch } = createMarket()
  const circumstances = { startParams: { tab: 'stock' } }
  const { context, engine, messages, views } = runBundle(dist, platform, bundle, {
    circumstances,
    fetch,
    frame: { x: 0, y: 300, width: 375, height: 66 },
  })
  context.Date = Date
  const records: Records = { create: 0, update: 0, move: 0, delete: 0 }

  /** Lets so many ms pass, and all happen that they bring. */
  async function pass(time: number) {
    for (let left = time; left > 0; left -= 100) {
      await new Promise((resolve) => setImmediate(resolve))
      mock.timers.tick(100)
      for (const message of messages.splice(0)) {
        if (message.type !== 'scene') continue
        for (const op of message.ops) if ('nodes' in op) records[op.op] += op.nodes.length
      }
    }
  }

  function fire(isWanted: (view: NativeView) => unknown, name: string, params = {}) {
    const view = views().filter(isWanted).pop()
    if (!view) throw new Error(`No view for "${name}": ${isWanted}`)
    engine.receive({ type: 'event', id: view.id, name, params })
  }

  /** The records of an action, and of the ms after it. */
  async function count(act: () => unknown, time = 5000) {
    Object.assign(records, { create: 0, update: 0, move: 0, delete: 0 })
    act()
    await pass(time)
    return { ...records }
  }

  return { market, engine, views, pass, fire, count }
}

const shows = (text: string) => (view: NativeView) => view.props.text === text

async function measure(page: ReturnType<typeof openWatchlist>, rows: number) {
  const { market, engine, views, pass, fire, count } = page
  const tap = (text: string) => fire(shows(text), 'click')
  const loadMore = () => fire(({ name }) => name === 'ListView', 'endreached')
  const slide = () =>
    fire(({ props }) => props.nestedScrollPriority, 'scroll', { contentOffset: { x: 150, y: 0 } })
  const ROUND = 61_000

  await pass(3000)
  engine.receive({ type: 'app-event', name: 'onShow', params: {} })
  for (let loaded = PAGE; loaded < rows; loaded += PAGE) await count(loadMore, 2500)
  const curves = views().filter(({ name }) => name === 'F2ChartView').length
  if (curves !== rows) throw new Error(`${curves} rows are loaded, not ${rows}`)
  // The first round renames the curves of later pages.
  await pass(ROUND)

  const counts: Record<string, Records> = {
    'a sideways scroll event': await count(slide),
    'a quote tick': await count(() => (market.time += 5000)),
    'a minute round that changes nothing': await count(() => {}, ROUND),
    'a minute round that changes one row': await count(() => (market.firstLevel += 10), ROUND),
  }
  await count(() => tap('持仓'))
  counts['a switch to a loaded tab'] = await count(() => tap('指数/板块'))
  counts['one further page'] = await count(loadMore)
  await count(() => fire(shows('指数0'), 'longclick'), 1000)
  counts['deleting the first row'] = await count(() => tap('删除'))
  return counts
}

/** By what has happened, on the index tab with so many rows loaded. */
export async function countViewRecords(
  dist: string,
  platform: Platform,
  bundle: Bundle,
  rows: number,
) {
  mock.timers.enable({ apis: ['setTimeout', 'setInterval', 'Date'], now: Date.now() })
  try {
    return await measure(openWatchlist(dist, platform, bundle), rows)
  } finally {
    mock.timers.reset()
  }
}
