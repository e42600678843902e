/*
 * Remembers which tab is shown, the fund tab at first, for all callers.
 */
import { defineStore } from 'pinia'
import type { Tab } from '@/vrn-services/model/watchlist/tabs'

export const useTabStore = defineStore('tabStore', {
  state: () => ({ currentTab: 'chosen' as Tab }),

  actions: {
    setCurrentTab(tab: Tab) {
      this.currentTab = tab
    },
  },
})
