import { defineStore } from 'pinia'
import type { PlacementData } from '@/vrn-services/model/toufang/records'

export const useIndexToufangStore = defineStore('useIndexToufangStore', {
  state: () => ({
    /** The next show loads the feed again. */
    isNeedFetchColumnData: true,
    /** What operators offer as trial gold. */
    virtualActData: {} as Partial<PlacementData> | null,
  }),
})
