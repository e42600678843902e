/*
 * Runs the import of holdings from question to refreshed list. Setting the window flag opens the
 * dialog. Either button clears the flag, and confirming also sends the import, reports its result,
 * waits and loads anew.
 */
import { watch } from 'vue'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { showModal, showToast } from '@/vrn-api/common/notices'
import { wait } from '@/vrn-api/utils/timing'
import { fetchBatchInsertPosition } from '@/vrn-services/model/watchlist/changes'
import { useCurrentList } from '../stores/lists'
import { useWindowStore } from '../stores/windows'

/** Until the server's lists have the holdings, in ms. */
const SETTLING = 2000

/** Asks whenever the window "confirm" opens, and then makes favourites of all holdings. */
export function useHoldingsImport(refreshAll: () => void) {
  const windows = useWindowStore()
  const close = () => windows.setWindow('confirm', false)

  async function confirmImportHoldings() {
    // The watcher fires only on a change, so with the flag left on, the next opening would ask
    // nothing.
    close()
    const { icon, txt } = await fetchBatchInsertPosition()
    showToast({ type: icon, content: txt })
    await wait(SETTLING)
    // Looked up after the wait, not before it.
    useCurrentList().resetAll()
    refreshAll()
  }

  const ask = () =>
    showModal({
      type: 'import_hold_list',
      title: '一键导入持仓产品',
      content:
        '您当前未在基金、指数/板块列表中的持仓产品将被加入自选，如您想修改顺序或删除部分产品，可通过页面右上角管理操作。',
      confirmText: '确认导入',
      cancelText: '取消',
      onCancel: close,
      onConfirm: () => void confirmImportHoldings().catch(appErrorHandler),
    })

  watch(
    () => windows.confirm,
    (isOn) => isOn && ask(),
  )
}
