import { defineStore } from 'pinia'
import { shallowRef } from 'vue'
import { countHides } from '@/vrn-api/app/request/login-gate'
import { isRecent } from '@/vrn-api/utils/timing'
import { useListStore } from '../stores/lists'
import { LONGEST_LOADING, usePageStore } from '../stores/page'
import { useTabStore } from '../stores/tab'
import { useWindowStore } from '../stores/windows'
import { NO_SHARE_DATA, type ShareData } from './share-record'

/** The card takes the loading layer down when it is captured; else it goes after so many ms. */
const LONGEST_CAPTURE = 3000

export const useShareStore = defineStore('shareStore', () => {
  const page = usePageStore()
  /** That of the latest share. An earlier one has no say any more in card and loading layer. */
  const shareData = shallowRef(NO_SHARE_DATA)

  /** Makes the picture of the shown tab's marked rows. A share that fails says nothing. */
  async function getShareData(): SafePromise {
    const pending = (shareData.value = { ...NO_SHARE_DATA })
    const hidesBefore = countHides()
    const tappedAt = Date.now()
    const tab = useTabStore().currentTab
    const { list, shareList } = useListStore(tab)
    const isAll = shareList.length === list.length
    page.showLoading(true)
    let data: ShareData = pending
    try {
      const { fetchShareData } = await import('./share-data')
      data = await fetchShareData(tab, shareList, isAll)
    } catch (error) {
      console.error('Nothing was shared', error)
    }
    if (shareData.value !== pending) return
    // By now the person may have left, or gone on with something else.
    const isAwaited = countHides() === hidesBefore && isRecent(tappedAt, LONGEST_LOADING)
    if (!data.qrCode || !isAwaited) return page.showLoading(false)
    shareData.value = data
    useWindowStore().setWindow('picture', true)
    setTimeout(() => {
      if (shareData.value === data) page.showLoading(false)
    }, LONGEST_CAPTURE)
  }

  function closePicture() {
    shareData.value = NO_SHARE_DATA
    page.showLoading(false)
  }

  return { shareData, getShareData, closePicture }
})
