import { defineStore } from 'pinia'
import { shallowRef } from 'vue'
import { countHides } from '@/vrn-api/app/request/login-gate'
import { isRecent } from '@/vrn-api/utils/timing'
import { useListStore } from '../stores/lists'
import { LONGEST_LOADING, usePageStore } from '../stores/page'
import { useTabStore } from '../stores/tab'
import { useWindowStore } from '../stores/windows'
import { NO_SHARE_DATA } from './share-record'

/** The card takes the loading layer down when it is captured; else it goes after so many ms. */
const LONGEST_CAPTURE = 3000

export const useShareStore = defineStore('shareStore', () => {
  const page = usePageStore()
  const shareData = shallowRef(NO_SHARE_DATA)

  const hideLoading = () => page.showLoading(false)

  /** Makes the picture of the shown tab's marked rows. A share that fails says nothing. */
  async function getShareData(): SafePromise {
    const hidesBefore = countHides()
    const tappedAt = Date.now()
    const tab = useTabStore().currentTab
    const { list, shareList } = useListStore(tab)
    const isAll = shareList.length === list.length
    page.showLoading(true)
    try {
      const { fetchShareData } = await import('./share-data')
      shareData.value = await fetchShareData(tab, shareList, isAll)
    } catch (error) {
      console.error('Nothing was shared', error)
      shareData.value = NO_SHARE_DATA
    }
    // By now the person may have left, or gone on with something else.
    const isAwaited = countHides() === hidesBefore && isRecent(tappedAt, LONGEST_LOADING)
    if (!isAwaited) shareData.value = NO_SHARE_DATA
    if (!shareData.value.qrCode) return void hideLoading()
    useWindowStore().setWindow('picture', true)
    setTimeout(hideLoading, LONGEST_CAPTURE)
  }

  function closePicture() {
    shareData.value = NO_SHARE_DATA
    hideLoading()
  }

  return { shareData, getShareData, closePicture }
})
