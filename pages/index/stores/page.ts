import { defineStore } from 'pinia'
import type { GridEntry } from '@/components/shortcuts/grid-entry'
import { createLocalCacheStore } from '@/vrn-api/common/timed-cache'
import type { TrialData } from '../assets/trial-card'

const LIFETIME = 90 * 86400000

export const useIndexPageStore = defineStore('useIndexPageStore', {
  state: () => ({
    /** "1" is a new user, "2" an existing one; empty until the asset answer has said. */
    indexUserType: '',
    entryListIndex: [] as GridEntry[],
    trialData: {} as TrialData,
    /** The servers' time when the trial card last came forward as a reminder. */
    trialSwiperDate: '',
    /** The day on which the profit has last rolled. */
    profitAnimationDate: '',
  }),

  getters: {
    codeList: ({ entryListIndex }) => entryListIndex.map(({ code }) => code),
  },

  persist: [
    {
      paths: ['entryListIndex', 'indexUserType', 'trialSwiperDate', 'profitAnimationDate'],
      storage: createLocalCacheStore(LIFETIME),
    },
  ],
})
