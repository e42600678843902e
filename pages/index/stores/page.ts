import { defineStore } from 'pinia'
import type { GridEntry } from '@/components/shortcuts/grid-entry'
import { takeOldValue } from '@/vrn-api/common/old-values'
import { createLocalCacheStore } from '@/vrn-api/common/timed-cache'
import { toRecords } from '@/vrn-api/utils/records'
import type { TrialData } from '../assets/trial-card'

const storage = createLocalCacheStore(90 * 86400000)

export const useIndexPageStore = defineStore('useIndexPageStore', {
  state: () => ({
    /** "1" is a new user, "2" an existing one; empty until the asset answer has said. */
    indexUserType: takeOldValue('VRN_USER_TYPE', (value) => value === 'is_vrn_user') && '2',
    entryListIndex: [] as GridEntry[],
    trialData: {} as TrialData,
    /** The servers' time when the trial card last came forward as a reminder. */
    trialSwiperDate: takeOldValue('REMIND_TYJ_INDEX_SWIPER_DATE'),
    /** The day on which the profit has last rolled. */
    profitAnimationDate: takeOldValue('SHOW_ASSET_ANIMATION_INDEX'),
    /** The assistant's strip is open; and the plan of the last tip that has opened it by itself. */
    showNuvik: false,
    nuvikDpId: takeOldValue('index_nuvik_area_show'),
    /** The last feed was the full one alone. */
    isCompleteVersion: false,
  }),

  getters: {
    isNewUser: ({ indexUserType }) => indexUserType === '1',
    codeList: ({ entryListIndex }) => entryListIndex.map(({ code }) => code),
  },

  persist: [
    {
      paths: [
        'indexUserType',
        'trialSwiperDate',
        'profitAnimationDate',
        'nuvikDpId',
        'isCompleteVersion',
      ],
      storage,
    },
    // Operators choose the shortcuts for one person; the rest serves whoever is there.
    {
      paths: ['entryListIndex'],
      key: 'useIndexPageStore.shortcuts',
      storage,
      perAccount: true,
      revive: (saved) => ({ entryListIndex: toRecords(saved.entryListIndex) }),
    },
  ],
})
