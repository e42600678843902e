// What a long press on a row offers.
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { showToast } from '@/vrn-api/common/notices'
import { wait } from '@/vrn-api/utils/timing'
import { TABS, type Tab } from '@/vrn-services/model/watchlist/tabs'
import { keepScreen } from '../loading/stored-screen'
import { useShareStore } from '../share/store'
import { useChosenList, useIndexList, useListStore } from '../stores/lists'
import { usePageStore } from '../stores/page'
import { useWindowStore } from '../stores/windows'

/** The toast waits for the loading layer to be gone, in ms. */
const TOAST_DELAY = 300

export interface RowAction {
  /** Also the name of its icon. */
  key: string
  label: string
  isOffered(tab: Tab, index: number): boolean
  run(tab: Tab, index: number): Promise<void>
}

/** A change that is refused, or gets no answer, says nothing: the rows show that nothing has changed. */
async function change(tab: Tab, send: () => Promise<boolean>, content: string) {
  const page = usePageStore()
  page.showLoading(true)
  const isDone = await send().catch(console.log)
  page.showLoading(false)
  if (!isDone) return
  keepScreen(tab)
  await wait(TOAST_DELAY)
  showToast({ type: 'success', content })
}

function moveRow(tab: Tab, index: number) {
  const store = useListStore(tab)
  return store.moveToFront(store.list[index])
}

async function deleteRow(tab: Tab, index: number) {
  const store = useListStore(tab)
  if (!(await store.deleteRow(store.list[index]))) return false
  if (tab === 'index') useIndexList().refreshRelatedIndex().catch(appErrorHandler)
  else if (!store.list.length) useChosenList().getTfColumn().catch(appErrorHandler)
  return true
}

export const ROW_ACTIONS: RowAction[] = [
  {
    key: 'first',
    label: '移至最前',
    isOffered: (_, index) => index > 0,
    run: (tab, index) => change(tab, () => moveRow(tab, index), '移至最前成功'),
  },
  {
    key: 'delete',
    label: '删除',
    isOffered: (tab) => TABS[tab].canDelete,
    run: (tab, index) => change(tab, () => deleteRow(tab, index), '删除成功'),
  },
  {
    key: 'share',
    label: '分享',
    isOffered: () => true,
    async run(tab, index) {
      useListStore(tab).setShareData([index])
      // People may want to hide their income first.
      if (tab === 'holding') useWindowStore().setWindow('share', true)
      else await useShareStore().getShareData()
    },
  },
]
