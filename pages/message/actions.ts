// What people do with their messages, from the question to the toast.
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { showModal, showToast } from '@/vrn-api/common/notices'
import { deleteMsg, setMsgRead } from './requests'
import { MsgOperateType, reportButton, type RowButton } from './row-buttons'
import { closeRow } from './row-slides'
import type { MessageCategoryRow } from './rows'
import { useCategories } from './store'

/**
 * The server is asked first and the store changes only on success, so a refusal leaves the mark in
 * place.
 */
async function markRead(row: MessageCategoryRow) {
  const { category, categoryDetailId: category_detail_id, seq } = row
  if (!(await setMsgRead({ category, category_detail_id, seq }))) {
    return showToast({ type: 'fail', content: '标记失败' })
  }
  // Its button goes with the mark, and the row would jump.
  await closeRow()
  useCategories().markRead(row)
}

async function deleteRow(row: MessageCategoryRow) {
  const { category, categoryDetailId: category_detail_id } = row
  if (!(await deleteMsg({ category, category_detail_id }))) {
    return showToast({ type: 'fail', content: '删除失败' })
  }
  // Not awaited, unlike in markRead: the whole row goes away, so there is no jump to avoid.
  closeRow()
  useCategories().remove(row)
  showToast({ type: 'success', content: '删除成功' })
}

const confirmDelete = (row: MessageCategoryRow) =>
  showModal({
    type: 'message_delete',
    title: '确定删除吗',
    content: '将删除并清空本消息中所有记录',
    commonStatConf: { v6: row.category, v7: row.categoryName, v8: row.categoryDetailId },
    showCancelButton: true,
    onConfirm: () => deleteRow(row),
  })

/**
 * The press is reported before anything is done, so it counts even when the person cancels the
 * question or the server refuses. Neither action is awaited.
 */
export function pressButton(row: MessageCategoryRow, button: RowButton) {
  reportButton(row, button)
  if (button.type === MsgOperateType.SetRead) markRead(row)
  if (button.type === MsgOperateType.Delete) confirmDelete(row)
}

/** The link of a row opens by itself. */
export function tapRow({ category, isSetReadOnNavigation }: MessageCategoryRow) {
  // An open row closes with the tap. The request that may follow names only the category, and its
  // result isn't looked at, so a failure shows no toast.
  closeRow()
  if (isSetReadOnNavigation) setMsgRead({ category })
}

/**
 * Names no category, only the seq of the store. Marks, toast and report follow once the server has
 * agreed; on a refusal all marks stay.
 */
async function markAllRead() {
  const store = useCategories()
  if (!(await setMsgRead({ seq: store.seq }))) {
    return showToast({ type: 'fail', content: '清除失败' })
  }
  store.markAllRead()
  showToast({ type: 'success', content: '清除成功' })
  clickQvs('toast.clear_unread_finish', { evt: 'brow' })
}

/**
 * An open row closes in either case. With nothing unread a toast is the whole answer, and neither
 * question nor request follows.
 */
export function confirmMarkAllRead() {
  closeRow()
  if (useCategories().noUnread) return showToast({ content: '暂无未读消息' })
  showModal({
    type: 'message_clear',
    content: '确定将全部未读消息标为已读吗？',
    showCancelButton: true,
    onConfirm: markAllRead,
  })
}
