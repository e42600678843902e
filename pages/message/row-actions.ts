// What people do with a row, from the question to the toast.
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { showModal, showToast } from '@/vrn-api/common/notices'
import { deleteMsg, setMsgRead } from './requests'
import { MsgOperateType, reportButton, type RowButton } from './row-buttons'
import { useRowSlides } from './row-slides'
import type { MessageCategoryRow } from './rows'
import { msgCategoryStore } from './store'

/**
 * Ties row taps to the server commands, the slides and the shared store. The store changes only
 * after the server has agreed. Once the page has begun anew a command never settles, so nothing
 * behind its await runs, neither a toast nor a change of rows.
 */
export function useCategoryRowActions() {
  const store = msgCategoryStore()
  const slides = useRowSlides()

  async function confirmSetMsgRead(row: MessageCategoryRow) {
    const { category, categoryDetailId: category_detail_id, seq } = row
    if (!(await setMsgRead({ category, category_detail_id, seq }))) {
      return showToast({ type: 'fail', content: '标记失败' })
    }
    // Its button goes with the mark, and an open row would jump.
    await slides.closeAndSettle()
    store.clearUnreadCategoryBreif(row)
  }

  async function deleteRow(row: MessageCategoryRow) {
    const { category, categoryDetailId: category_detail_id } = row
    if (!(await deleteMsg({ category, category_detail_id }))) {
      return showToast({ type: 'fail', content: '删除失败' })
    }
    // If this row lies open, the slides hold its element and must let go of it before the row
    // disappears.
    slides.resetCurrLeftSlideItem()
    store.deleteCategoryBreif(row.id)
    showToast({ type: 'success', content: '删除成功' })
  }

  const confirmDeleteMsg = (row: MessageCategoryRow) =>
    showModal({
      type: 'message_delete',
      title: '确定删除吗',
      content: '将删除并清空本消息中所有记录',
      commonStatConf: { v6: row.category, v7: row.categoryName, v8: row.categoryDetailId },
      showCancelButton: true,
      onConfirm: () => void deleteRow(row).catch(appErrorHandler),
    })

  // An unsupported deletion matches neither branch and is only reported. A mark is reported after
  // its answer, even a failed one, but a deletion as soon as the question is put, whatever people
  // then choose.
  async function handleButtonClick(row: MessageCategoryRow, button: RowButton) {
    if (button.type === MsgOperateType.SetRead) await confirmSetMsgRead(row)
    if (button.type === MsgOperateType.Delete) confirmDeleteMsg(row)
    reportButton(row, button)
  }

  /** The link of a row opens by itself. */
  function handleItemClick({ category, isSetReadOnNavigation }: MessageCategoryRow) {
    slides.resetCurrLeftSlideItem()
    // Nothing waits for the answer, so opening the row isn't held up.
    if (isSetReadOnNavigation) setMsgRead({ category }).catch(appErrorHandler)
  }

  return { ...slides, handleButtonClick, handleItemClick }
}
