import { defineStore } from 'pinia'
import { ref, shallowRef } from 'vue'
import { getInitParams } from '@/vrn-api/common/environment'
import type { SearchWord } from '../header/search'

/** The loading layer takes the taps on the page, so it goes after so many ms whatever happens. */
export const LONGEST_LOADING = 20_000

export const usePageStore = defineStore('chosenPage', () => {
  /** Otherwise it lies over another page. */
  const isTabPage = ref(Boolean(getInitParams().isFromTab))
  const hotWords = shallowRef<SearchWord[]>([])
  /** The loading layer. One flag for all: what ends first takes it down. */
  const loading1 = ref(false)
  /** Between a hide and the next show. Nothing is polled then. */
  const isHidden = ref(false)

  let layerTimer: unknown
  let isGuided = false

  return {
    isTabPage,
    hotWords,
    loading1,
    isHidden,

    showLoading(isShown: boolean) {
      clearTimeout(layerTimer)
      loading1.value = isShown
      if (isShown) layerTimer = setTimeout(() => (loading1.value = false), LONGEST_LOADING)
    },

    show() {
      isHidden.value = isGuided = false
    },
    hide() {
      isHidden.value = true
    },
    /** For what opens by itself: once a show. What is refused waits for a later one. */
    mayGuide() {
      if (isHidden.value || isGuided) return false
      return (isGuided = true)
    },
  }
})
