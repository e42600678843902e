import { defineStore } from 'pinia'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import { createLoad } from '@/vrn-api/utils/loads'
import { platform } from './platform'
import { getCategoryBrief } from './requests'
import { asRead, toCategoryRows, type MessageCategoryRow } from './rows'

const CACHE_KEY = 'catListLocal'
/** Whose rows they are. */
const ACCOUNT_KEY = 'catListLocalVruin'

/** Older versions know the rows as a bare list. */
const storage = {
  getItem() {
    const rows = localStorageAlias.getItem(CACHE_KEY)
    const vruin = JSON.stringify(localStorageAlias.getItem(ACCOUNT_KEY))
    return rows && `{"msgAllContent":${rows},"vruin":${vruin}}`
  },
  setItem(_key: string, text: string) {
    const { msgAllContent, vruin } = JSON.parse(text)
    localStorageAlias.setItem(CACHE_KEY, JSON.stringify(msgAllContent))
    localStorageAlias.setItem(ACCOUNT_KEY, vruin)
  },
}

const areRows = (rows: unknown) => Array.isArray(rows) && rows.every((row) => row?.operateFlag)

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
    /** Loads the rows, and answers whether they have come. A failure leaves those that stand. */
    async getCategoryBreif() {
      let isOver = true
      try {
        const loaded = await list.load()
        // Otherwise a newer load is under way, or has answered.
        isOver = Boolean(loaded)
        if (!loaded?.rows) return false
        const { seq, unread_num, unread_type } = loaded.answer!
        this.msgAllContent = loaded.rows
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

    /** Once the servers have done the same. */
    changeRows(rows: MessageCategoryRow[]) {
      list.noteChange()
      this.msgAllContent = rows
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

  // They show at the next visit before any answer.
  persist: [
    {
      paths: ['msgAllContent'],
      storage,
      perAccount: true,
      revive: ({ msgAllContent: rows }) => ({ msgAllContent: areRows(rows) ? rows : [] }),
    },
  ],
})
