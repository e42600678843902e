import { defineStore } from 'pinia'
import { requireLogin } from '@/vrn-api/app/request/login-gate'
import { currentAccount, isOwnAccount } from '@/vrn-api/common/account'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import { parseJSON, safeStringify } from '@/vrn-api/utils/json'
import { createLoad } from '@/vrn-api/utils/loads'
import { platform } from './platform'
import { getCategoryBrief } from './requests'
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

/** An answer whose rows can't be built is a failed load. */
const list = createLoad(
  async () => {
    const answer = await getCategoryBrief(platform.query)
    return { answer, rows: answer?.retcode === '0' ? toCategoryRows(answer) : undefined }
  },
  ({ rows }) => rows,
)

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
     * Loads the rows, and answers whether they have come; with `useCache` those of the last visit
     * show meanwhile. A failure leaves them.
     */
    async getCategoryBreif(useCache = false) {
      let isOver = true
      try {
        if (useCache) {
          await requireLogin()
          this.msgAllContent = readCachedRows()
        }
        const loaded = await list.load()
        // Otherwise a newer load is under way, or has answered.
        isOver = Boolean(loaded)
        if (!loaded?.rows) return false
        const { seq, unread_num, unread_type } = loaded.answer!
        this.setRows(loaded.rows)
        this.msgAllData = {
          isFeatchOver: true,
          hasAnswer: true,
          seqNum: seq,
          noUnread: unread_num === 0,
          unreadNum: unread_num ?? 0,
          unreadType: unread_type ?? 0,
        }
        return true
      } finally {
        this.msgAllData.isFeatchOver ||= isOver
      }
    },

    /** They show at the next visit, too. */
    setRows(rows: MessageCategoryRow[]) {
      this.msgAllContent = rows
      localStorageAlias.setItem(CACHE_KEY, safeStringify(rows))
      localStorageAlias.setItem(ACCOUNT_KEY, currentAccount.value)
    },

    /** Once the servers have done the same. */
    changeRows(rows: MessageCategoryRow[]) {
      list.noteChange()
      this.setRows(rows)
      this.msgAllData.noUnread ||= !rows.some(({ hasUnread }) => hasUnread)
    },

    deleteCategoryBreif(id: string) {
      this.changeRows(this.msgAllContent.filter((row) => row.id !== id))
    },

    clearUnreadCategoryBreif({ id }: MessageCategoryRow) {
      this.changeRows(this.msgAllContent.map((row) => (row.id === id ? asRead(row) : row)))
    },

    clearAllUnreadCategoryBreif() {
      this.changeRows(this.msgAllContent.map(asRead))
    },
  },
})
