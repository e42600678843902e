import { defineStore } from 'pinia'
import { getInitParams } from '@/vrn-api/common/environment'
import type { SearchWord } from '../header/search'

export const usePageStore = defineStore('chosenPage', {
  state: () => ({
    /** Otherwise it lies over another page. */
    isTabPage: Boolean(getInitParams().isFromTab),
    hotWords: [] as SearchWord[],
    /** The loading layer. One flag for all: what ends first takes it down. */
    loading1: false,
    /** The first load has failed, and no retry has succeeded since. */
    isNetWorkError: false,
    /** Between a hide and the next show. Nothing is polled then. */
    isHidden: false,
  }),
})
