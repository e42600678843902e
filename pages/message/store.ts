import { defineStore } from 'pinia'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import { parseJSON, safeStringify } from '@/vrn-api/utils/json'
import { getCategoryBrief, type CategoryBriefResponse } from './requests'
import { asRead, toRows, type MessageCategoryRow } from './rows'

const CACHE_KEY = 'catListLocal'

function readCachedRows(): MessageCategoryRow[] {
  const rows = parseJSON(localStorageAlias.getItem(CACHE_KEY))
  return Array.isArray(rows) ? rows : []
}

/** The rows of the page, and what the server says of all messages together. */
export const useCategories = defineStore('msgCategoryStore', {
  state: () => ({
    rows: [] as MessageCategoryRow[],
    /** Whether a load has ended, well or not, and whether the server has ever sent rows. */
    isLoaded: false,
    hasAnswer: false,
    /** Stamps the list; names all messages when they are marked as read. */
    seq: '' as unknown,
    noUnread: false,
    unreadNum: 0,
    unreadType: 0,
  }),

  actions: {
    /** Shows what the last visit left until the server has answered. */
    loadFromCache() {
      this.rows = readCachedRows()
      return this.load()
    },

    /** Without a good answer the rows stay as they are. */
    async load() {
      try {
        const answer = await getCategoryBrief()
        if (answer.retcode === '0') this.take(answer)
      } finally {
        this.isLoaded = true
      }
    },

    take(answer: CategoryBriefResponse) {
      const { seq, unread_num: unreadNum = 0, unread_type: unreadType = 0 } = answer
      const rows = toRows(answer)
      const noUnread = answer.unread_num === 0
      Object.assign(this, { rows, seq, unreadNum, unreadType, noUnread, hasAnswer: true })
      localStorageAlias.setItem(CACHE_KEY, safeStringify(rows))
    },

    remove({ id }: MessageCategoryRow) {
      this.rows = this.rows.filter((row) => row.id !== id)
    },

    markRead({ id }: MessageCategoryRow) {
      this.rows = this.rows.map((row) => (row.id === id ? asRead(row) : row))
      this.noUnread ||= !this.rows.some(({ hasUnread }) => hasUnread)
    },

    markAllRead() {
      this.rows = this.rows.map(asRead)
      this.noUnread = true
    },
  },
})
