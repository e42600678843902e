// The watchlist over a sample market, by a clock that stands until it is told to go on.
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

export interface WatchlistVisit {
  dist: string
  platform: Platform
  bundle: Bundle
  tab: 'chosen' | 'index'
  /** So many are loaded, in pages of 20. */
  rows: number
}

function openWatchlist({ dist, platform, bundle, tab }: WatchlistVisit) {
  const { market, fetch } = createMarket()
  const circumstances = { startParams: { tab } }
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

  const tap = (text: string) => fire(shows(text), 'click')
  const loadMore = () => fire(({ name }) => name === 'ListView', 'endreached')

  return { market, engine, views, pass, fire, tap, loadMore, count }
}

export const shows = (text: string) => (view: NativeView) => view.props.text === text

/** Measures something once the rows are there. Time stands still but where `pass` lets it go on. */
export async function visitWatchlist<Result>(
  visit: WatchlistVisit,
  measure: (page: ReturnType<typeof openWatchlist>) => Promise<Result>,
) {
  mock.timers.enable({ apis: ['setTimeout', 'setInterval', 'Date'], now: Date.now() })
  try {
    const page = openWatchlist(visit)
    const { engine, views, pass, loadMore } = page
    await pass(3000)
    engine.receive({ type: 'app-event', name: 'onShow', params: {} })
    for (let loaded = PAGE; loaded < visit.rows; loaded += PAGE) {
      loadMore()
      await pass(2500)
    }
    // Both halves of a row hold its name.
    const loaded = views().filter(({ props }) => /^指数\d/.test(props.text)).length / 2
    if (loaded !== visit.rows) throw new Error(`${loaded} rows are loaded, not ${visit.rows}`)
    return await measure(page)
  } finally {
    mock.timers.reset()
  }
}
