import { defineStore } from 'pinia'
import { createLocalCacheStore } from '@/vrn-api/common/timed-cache'
import type { TrialData } from '../assets/trial-card'

const LIFETIME = 90 * 86400000

export const useIndexPageStore = defineStore('useIndexPageStore', {
  state: () => ({
    /** "1" is a new user, "2" an existing one; empty until the asset answer has said. */
    indexUserType: '',
    trialData: {} as TrialData,
    /** The servers' time when the trial card last came forward as a reminder. */
    trialSwiperDate: '',
    /** The day on which the profit has last rolled. */
    profitAnimationDate: '',
  }),

  persist: [
    {
      paths: ['indexUserType', 'trialSwiperDate', 'profitAnimationDate'],
      storage: createLocalCacheStore(LIFETIME),
    },
  ],
})
