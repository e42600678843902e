// What people change in their lists. Each function rejects without an answer.
import { hasSucceeded } from '@/vrn-api/app/request'
import { currentAccount } from '@/vrn-api/common/account'
import { cancelFavorFund, importPositionFavors } from '../../request/favourites'
import { toFavorItemRef, type ChosenRow } from './rows'
import { TABS, type Tab } from './tabs'

/** False when the server refuses. */
export async function moveFirst(tab: Tab, row: ChosenRow, first: ChosenRow) {
  const { send, body } = TABS[tab].move
  return hasSucceeded(
    await send({ favor_change: toFavorItemRef(row), favor_back: toFavorItemRef(first), ...body }),
  )
}

/** False when the server refuses. */
export async function deleteItem(tab: Tab, row: ChosenRow) {
  const { canDelete, type } = TABS[tab]
  return (
    canDelete &&
    hasSucceeded(await cancelFavorFund({ favor_item_list: [toFavorItemRef(row)], type }))
  )
}

/** The server goes on importing for a while after its answer. */
const IMPORT_TIME = 5000
const IMPORTING = { icon: '', txt: '持仓产品导入中，您可稍后刷新自选列表，即可展示持仓产品' }
const ALL_FAILED = '全部导入失败'

/** Whose holdings are being imported. */
let importing: string | undefined

/** Makes favourites of all holdings, and answers the toast that tells how it went. */
export async function fetchBatchInsertPosition(): Promise<{ icon: string; txt: string }> {
  const account = currentAccount.value ?? ''
  if (importing === account) return IMPORTING
  const answer = await importPositionFavors({ type: 2 })
  if (!hasSucceeded(answer)) return { icon: 'fail', txt: ALL_FAILED }

  const imported = (Number(answer.succ_num) || 0) + (Number(answer.index_succ_num) || 0)
  const failed = answer.fail_favor_item?.length ?? 0
  if (failed) {
    const txt = imported ? `已成功导入${imported}只，剩余${failed}只导入失败` : ALL_FAILED
    return { icon: '', txt }
  }
  if (!imported) return { icon: 'success', txt: '您的持仓产品已全部加入自选' }

  importing = account
  setTimeout(() => (importing = undefined), IMPORT_TIME)
  return IMPORTING
}
