// Each function answers whether the server has agreed, and rejects without an answer.
import { cancelFavorFund } from '../../request/favourites'
import { isGood } from '../../request/index-quotes'
import { toFavorItemRef } from '../watchlist/rows'
import type { ListRow } from './list-rows'
import { factsOf, type TabKey } from './tab-keys'

/** Puts `moved` between the other two. */
export async function moveFundToTop(
  front: ListRow | undefined,
  moved: ListRow,
  back: ListRow | undefined,
  key: TabKey,
) {
  function toRef(row?: ListRow) {
    const ref = toFavorItemRef(row ?? {})
    return key === 'STOCK' ? { fund_code: ref.fund_code, spid: ref.spid } : ref
  }
  const { send, body } = factsOf(key).move
  const places = { favor_change: toRef(moved), favor_back: toRef(back) }
  return isGood(await send({ ...places, ...(front && { favor_front: toRef(front) }), ...body }))
}

/** Holdings can't be deleted. */
export async function deleteRows(rows: ListRow[], isAll: boolean, key: TabKey) {
  const { canDelete, type } = factsOf(key)
  const which = isAll ? { delete_all: 1 } : { favor_item_list: rows.map(toFavorItemRef) }
  return canDelete && isGood(await cancelFavorFund({ ...which, type }))
}
