// The indices that belong to what somebody holds or follows; without any, the top list.
import { hasSucceeded } from '@/vrn-api/app/request'
import { plainFields, toRecords } from '@/vrn-api/utils/records'
import { rateFields } from '@/vrn-services/model/watchlist/formats'
import { queryMyRelatedIndex, type RelatedIndexEntry } from '@/vrn-services/request/favourites'

const MOST = 9

const toRow = (entry: RelatedIndexEntry, place: number, isTopn: boolean) => ({
  /** Two products may lead to one index. */
  key: `${place} ${entry.index_code}`,
  /** The same on all rows of an answer. */
  isTopn,
  indexCode: entry.index_code || entry.related_item?.fund_code || '',
  indexName: entry.partner_nickname ?? '',
  productId: entry.product_id ?? '',
  /** The person's product that has led to it, and how they stand to that. */
  productName: entry.related_item?.partner_nickname ?? '',
  relation: Number(entry.position_type) ? '持有' : '自选',
  ...rateFields('sDayRiseRate', entry.estimate_rate),
  ...rateFields('year1RiseRate', entry.year1_rise_rate),
  /** Ticked, to be added with others. */
  isActive: false,
  /** Added since it was loaded. */
  isChosen: false,
})

export type RelatedIndexRow = ReturnType<typeof toRow>

export type RelatedIndexQuery = Parameters<typeof queryMyRelatedIndex>[0]

/** Nothing when the service fails, or answers without a list. */
export async function fetchMyRelatedIndex(query: RelatedIndexQuery) {
  const answer = await queryMyRelatedIndex(query)
  if (!answer || !hasSucceeded(answer) || !Array.isArray(answer.related_index)) return undefined
  const isTopn = Boolean(Number(answer.is_topn))
  return toRecords(answer.related_index)
    .slice(0, MOST)
    .map((entry, place) => toRow(plainFields(entry, ['related_item']), place, isTopn))
}

/** How reports name a row that can be ticked. */
export const choiceStat = (row: RelatedIndexRow) => ({
  v1: row.indexCode,
  v2: Number(row.isActive),
})
