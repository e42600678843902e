import { plainFields } from '@/vrn-api/utils/records'
import type { FavorList, FavorListQuery } from '../../request/favourites'
import { isGood } from '../../request/index-quotes'
import { fetchBlackList, sortListByBlackList } from './gray-list'
import { fillLabels } from './labels'
import { fetchMarketDates, type MarketDates } from './market-times'
import { toRows, type ChosenRow } from './rows'
import { TABS, type Tab } from './tabs'

export const PAGE_SIZE = 20

/** What a page says about its list. */
interface ListFacts {
  totalCount: number
  isEnd: boolean
  /** The estimate system is out of service. */
  estimateDisasterState: boolean
  /** The server wants the estimates kept fresh while the page is open. */
  needUpdateEstimateval: boolean
  /** Of the index tab: eight digits, or empty. */
  todayEstimateDate: string
}

export interface ListPage extends ListFacts {
  list: ChosenRow[]
  isError: boolean
}

export const NO_FACTS: ListFacts = {
  totalCount: 0,
  isEnd: true,
  estimateDisasterState: false,
  needUpdateEstimateval: false,
  todayEstimateDate: '',
}

export function readFacts(tab: Tab, answer: FavorList): ListFacts {
  const facts = plainFields(answer)
  return {
    totalCount: Number(facts.total_count) || 0,
    isEnd: String(facts[TABS[tab].endField]) === '1',
    estimateDisasterState: Boolean(facts.estimate_disaster_state),
    needUpdateEstimateval: String(facts.need_update_estimateval) === '1',
    todayEstimateDate: String(facts.today_estimate_date ?? ''),
  }
}

/** So long a list may take, and then its labels, in ms. A login on the way doesn't count. */
const PATIENCE = { timeout: 20_000 }

async function fetchLabelledRows(tab: Tab, query: FavorListQuery, asked: Promise<MarketDates>) {
  const [answer, dates] = await Promise.all([TABS[tab].queryList(query, PATIENCE), asked])
  if (!isGood(answer)) throw new Error(`The list was refused: ${answer?.retcode}`)
  const rows = toRows(tab, answer, dates)
  await fillLabels(tab, rows, PATIENCE)
  return { rows, facts: readFacts(tab, answer) }
}

/** Never rejects: without its list, its labels or the gray file a page is empty and `isError`. */
export async function fetchListPage(
  tab: Tab,
  query: FavorListQuery,
  dates = fetchMarketDates(),
): Promise<ListPage> {
  try {
    const [gray, page] = await Promise.all([
      fetchBlackList(PATIENCE),
      fetchLabelledRows(tab, query, dates),
    ])
    return { list: sortListByBlackList(page.rows, gray), ...page.facts, isError: false }
  } catch (error) {
    console.error(`The watchlist's ${tab} tab failed to load`, error)
    return { list: [], ...NO_FACTS, isError: true }
  }
}
