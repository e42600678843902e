import { showModal } from '@/vrn-api/common/notices'
import {
  GRAY_FILE,
  type FavorListQuery,
  type Figure,
  type GrayFile,
} from '../../request/favourites'
import { isGood } from '../../request/index-quotes'
import { fetchVtools } from '../../request/service-fund'
import { formatIncome, getRiseClass } from '../watchlist/formats'
import { NO_FACTS, readFacts } from '../watchlist/list-page'
import { fetchMarketDates } from '../watchlist/market-times'
import { toListRows } from './list-rows'
import { factsOf, TAB_OF, type TabKey } from './tab-keys'

const describeTotal = (cents?: Figure) => ({
  estimateTotalmoney: cents,
  estimateTotalmoneyStr: formatIncome(cents),
  estimateTotalmoneyClass: getRiseClass(cents),
})

const FIRST_PAGE = { offset: 0, limit: 30 }

/**
 * A refusal opens a dialog and gives no page, or, if it is to be quiet, an empty one. Rejects
 * without an answer.
 */
export async function queryListPage(
  key: TabKey,
  query: Partial<Omit<FavorListQuery, 'type'>>,
  isQuiet = false,
) {
  const { queryList, type } = factsOf(key)
  const dates = await fetchMarketDates()
  const answer = await queryList({ ...FIRST_PAGE, ...query, ...(type > 0 && { type }) })
  if (!isGood(answer)) {
    if (isQuiet) {
      return { ...NO_FACTS, rows: [], total: '', lastDayEstimateDate: '', isCgiError: true }
    }
    const content = `[${answer?.retcode ?? -1}]${answer?.retmsg || '系统繁忙，请稍后重试'}`
    showModal({ title: '网络异常', content, onConfirm() {}, onCancel() {} })
    return undefined
  }
  const rows = toListRows(key, answer, dates)
  return {
    ...readFacts(TAB_OF[key], answer),
    rows,
    /** Empty when the server doesn't say. */
    total: String(answer.total_count ?? ''),
    lastDayEstimateDate: answer.lastday_estimate_date ?? '',
    ...(key === 'HOLD' && rows.length > 0 && describeTotal(answer.estimate_totalmoney)),
  }
}

export type QueriedPage = NonNullable<Awaited<ReturnType<typeof queryListPage>>>

/** It is asked for again after three minutes. Rejects without an answer. */
export const fetchGrayFile = () => fetchVtools<GrayFile>(GRAY_FILE)
