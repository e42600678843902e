// Counts the view records that the host gets from the watchlist. What a change costs must not grow
// with the list.
import type { Bundle, Platform } from '../../host/bundles'
import { shows, visitWatchlist, type Records } from './watchlist'

const ROUND = 61_000

/** By what has happened, on the index tab with so many rows loaded. */
export const countViewRecords = (dist: string, platform: Platform, bundle: Bundle, rows: number) =>
  visitWatchlist({ dist, platform, bundle, tab: 'index', rows }, async (page) => {
    const { market, pass, fire, tap, loadMore, count } = page
    const slide = () =>
      fire(({ props }) => props.nestedScrollPriority, 'scroll', { contentOffset: { x: 150, y: 0 } })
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
  })
