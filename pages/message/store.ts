import { defineStore } from 'pinia'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import { parseJSON, safeStringify } from '@/vrn-api/utils/json'
import { getCategoryBrief, type CategoryBriefResponse } from './requests'
import { asRead, toRows, type MessageCategoryRow } from './rows'

const CACHE_KEY = 'catListLocal'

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
    /** Until the server has answered. */
    showLastVisit() {
      const rows = parseJSON(localStorageAlias.getItem(CACHE_KEY))
      if (Array.isArray(rows)) this.rows = rows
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
      this.rows = toRows(answer)
      this.hasAnswer = true
      this.seq = answer.seq
      this.noUnread = answer.unread_num === 0
      this.unreadNum = answer.unread_num ?? 0
      this.unreadType = answer.unread_type ?? 0
      localStorageAlias.setItem(CACHE_KEY, safeStringify(this.rows))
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
