// Marking all messages as read, from the question to the toast.
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { showModal, showToast } from '@/vrn-api/common/notices'
import { setMsgRead } from './requests'
import { msgCategoryStore } from './store'

/** The toolbar's message to page and rows. */
export const CLEAR_ALL = 'clearAllUnreadMsg'

/**
 * The server comes first and the store second, so a refusal ends in a toast with all marks kept.
 * Success is reported only after the store has changed.
 */
async function clearAll() {
  const store = msgCategoryStore()
  if (!(await setMsgRead({ seq: store.msgAllData.seqNum }))) {
    return showToast({ type: 'fail', content: '清除失败' })
  }
  store.clearAllUnreadCategoryBreif()
  showToast({ type: 'success', content: '清除成功' })
  clickQvs('toast.clear_unread_finish', { evt: 'brow' })
}

/**
 * With nothing unread a toast is the whole answer, and no request is made.
 */
export function confirmClearAll() {
  if (msgCategoryStore().msgAllData.noUnread) return showToast({ content: '暂无未读消息' })
  showModal({
    type: 'message_clear',
    content: '确定将全部未读消息标为已读吗？',
    showCancelButton: true,
    // clearAll handles only a refusal itself; anything thrown goes to the app's error handler
    // here.
    onConfirm: () => void clearAll().catch(appErrorHandler),
  })
}
