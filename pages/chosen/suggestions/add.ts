// Adding what is suggested. Each function answers whether the list is due for a reload, and rejects
// without the server's answer.
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { hasSucceeded } from '@/vrn-api/app/request'
import { showToast } from '@/vrn-api/common/notices'
import { wait } from '@/vrn-api/utils/timing'
import { toFavorItemRef } from '@/vrn-services/model/watchlist/rows'
import { TABS } from '@/vrn-services/model/watchlist/tabs'
import { addFavorFund, type FavorAddition } from '@/vrn-services/request/favourites'
import { useChosenList, useIndexList, type ListStore } from '../stores/lists'
import type { RelatedIndexRow } from './related-indices'

/** Until the server's lists have what was added, in ms. */
const SETTLING = 2000

async function add(store: ListStore, body: FavorAddition, onAnswer?: (isAdded: boolean) => void) {
  const isAdded = hasSucceeded(await addFavorFund(body))
  onAnswer?.(isAdded)
  if (!isAdded) return false
  showToast({ type: 'success', content: '添加成功' })
  store.resetAll()
  await wait(SETTLING)
  return true
}

export function addRecommendedFunds() {
  const store = useChosenList()
  return add(store, { favor_item_list: store.columnData.list.map(toFavorItemRef) })
}

export interface AddRequest {
  rows: RelatedIndexRow[]
  /** How reports name the grid, the card and the sheet. */
  area: 'hot' | 'relevance' | 'relevance_more'
  /** By a row's own button. */
  isOneTap?: boolean
}

export function addIndices({ rows, area, isOneTap }: AddRequest) {
  const store = useIndexList()
  const codes = rows.map((row) => row.indexCode)
  const favor_item_list = rows.map((row) => ({ fund_code: row.indexCode, spid: row.productId }))

  return add(store, { favor_item_list, type: TABS.index.type }, (isAdded) => {
    if (isAdded) store.markChosen(codes)
    else showToast({ type: 'fail', content: '添加失败' })
    const result = { evt: 'brow', v1: Number(isAdded), ...(isOneTap && { v2: codes[0] }) }
    clickQvs(`${area}.add_result`, result)
  })
}
