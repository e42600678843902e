import { defineStore } from 'pinia'
import { markRaw } from 'vue'
import { createLocalCacheStore } from '@/vrn-api/common/timed-cache'
import { isPlainObject } from '@/vrn-api/utils/records'
import type { RealTimeCacheEntry } from './real-time'
import type { StockIndexRenderItem } from './rows'
import type { StockIndexTabConfig } from './settings'

export interface StockIndexColumnEntry {
  showColumn: boolean
  renderList: StockIndexRenderItem[]
  tabMetaList: StockIndexTabConfig[]
  /** Empty for a column without tabs. */
  curTabIndex: number | string
  /** By index code. */
  realTimeDataListCache: Record<string, RealTimeCacheEntry | undefined>
}

/** Counts the writes: keys that look like numbers don't keep their order. */
type Entries = Record<string, StockIndexColumnEntry & { turn: number }>

const MOST_COLUMNS = 50

/** What each index column showed last, by its key. Only ever replaced whole, so it isn't tracked. */
export const useCStockIndexListStore = defineStore('useCStockIndexListStore', {
  state: () => ({ compGlobalList: markRaw<Entries>({}) as Entries }),

  actions: {
    updateCompGlobalList(key: string, entry: StockIndexColumnEntry) {
      const others = Object.entries(this.compGlobalList)
        .filter(([name, other]) => name !== key && isPlainObject(other))
        .sort(([, one], [, other]) => other.turn - one.turn)
        .slice(0, MOST_COLUMNS - 1)
      const turn = (others[0]?.[1].turn || 0) + 1
      this.compGlobalList = markRaw({ ...Object.fromEntries(others), [key]: { ...entry, turn } })
    },
  },

  persist: [
    {
      paths: ['compGlobalList'],
      storage: createLocalCacheStore(),
      revive: (saved) => (isPlainObject(saved.compGlobalList) ? saved : {}),
    },
  ],
})
