import { defineStore } from 'pinia'
import { requireLogin } from '@/vrn-api/app/request/login-gate'
import { currentAccount, isOwnAccount } from '@/vrn-api/common/account'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import { hideLoading, showLoading } from '@/vrn-api/common/notices'
import { parseJSON, safeStringify } from '@/vrn-api/utils/json'
import { platform } from './platform'
import { getCategoryBrief, type CategoryBriefResponse } from './requests'
import { asRead, toCategoryRows, type MessageCategoryRow } from './rows'

const CACHE_KEY = 'catListLocal'
/** Whose rows they are. */
const ACCOUNT_KEY = 'catListLocalVruin'

function readCachedRows(): MessageCategoryRow[] {
  const owner = localStorageAlias.getItem(ACCOUNT_KEY)
  if (!isOwnAccount(owner)) return []
  // Rows that name no account are this one's from now on.
  if (!owner) localStorageAlias.setItem(ACCOUNT_KEY, currentAccount.value)
  const rows = parseJSON(localStorageAlias.getItem(CACHE_KEY))
  return Array.isArray(rows) && rows.every((row) => row?.operateFlag) ? rows : []
}

/** The rows of the page, and what the server says of all messages together. */
export const msgCategoryStore = defineStore('msgCategoryStore', {
  state: () => ({
    msgAllContent: [] as MessageCategoryRow[],
    msgAllData: {
      /** Whether a load has ended, well or not. */
      isFeatchOver: false,
      /** Whether one has ended well: then no rows means no messages. */
      hasAnswer: false,
      /** Stamps the list; names all messages when they are marked as read. */
      seqNum: '' as unknown,
      noUnread: false,
      unreadNum: 0,
      unreadType: 0,
    },
  }),

  actions: {
    /**
     * Loads the rows; with `useCache` those of the last visit show meanwhile. After a failure they
     * stay as they are, since the cache knows nothing of what was read or deleted since.
     */
    async getCategoryBreif(useCache = false) {
      try {
        if (useCache) {
          await requireLogin()
          this.msgAllContent = readCachedRows()
          if (!this.msgAllContent.length) showLoading({})
        }
        const answer = await getCategoryBrief(platform.query)
        if (answer?.retcode === '0') this.takeAnswer(answer)
      } finally {
        hideLoading()
        this.msgAllData.isFeatchOver = true
      }
    },

    takeAnswer(answer: CategoryBriefResponse) {
      // First: an answer whose rows can't be built is a failed load, and leaves nothing behind.
      this.msgAllContent = toCategoryRows(answer)
      this.msgAllData = {
        isFeatchOver: true,
        hasAnswer: true,
        seqNum: answer.seq,
        noUnread: answer.unread_num === 0,
        unreadNum: answer.unread_num ?? 0,
        unreadType: answer.unread_type ?? 0,
      }
      localStorageAlias.setItem(CACHE_KEY, safeStringify(this.msgAllContent))
      localStorageAlias.setItem(ACCOUNT_KEY, currentAccount.value)
    },

    deleteCategoryBreif(id: string) {
      this.msgAllContent = this.msgAllContent.filter((row) => row.id !== id)
    },

    clearUnreadCategoryBreif({ id }: MessageCategoryRow) {
      this.msgAllContent = this.msgAllContent.map((row) => (row.id === id ? asRead(row) : row))
      this.msgAllData.noUnread ||= !this.msgAllContent.some(({ hasUnread }) => hasUnread)
    },

    clearAllUnreadCategoryBreif() {
      this.msgAllContent = this.msgAllContent.map(asRead)
      this.msgAllData.noUnread = true
    },
  },
})
