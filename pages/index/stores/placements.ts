import { defineStore } from 'pinia'
import { markRaw } from 'vue'
import type { BondDay, StockRow } from '@/components/market/board/rows'
import { getCurrentApp, mergeGlobalData } from '@/vrn-api/common/current-app'
import { createLocalCacheStore } from '@/vrn-api/common/timed-cache'
import { asRecord, toRecords } from '@/vrn-api/utils/records'
import type { DpRecord, PlacementData } from '@/vrn-services/model/toufang/records'

const LIFETIME = 7 * 86400000
/** About a screen. */
const CACHED_COLUMNS = 3
const TEMPLATE_COLUMN = 312

type Placed = Partial<PlacementData> | undefined

/** Its reports will say that it was drawn from the storage. */
function toCached(record: DpRecord): DpRecord {
  const copy = JSON.parse(JSON.stringify(record))
  const { reportInfoObj, qvsColumnData } = copy.data
  const stat = (Number(copy.component_id) === TEMPLATE_COLUMN && reportInfoObj) || qvsColumnData
  if (stat) stat.v9 = 1
  return copy
}

/** What an older version has stored doesn't say when. */
const withAge = (record: DpRecord) =>
  ({ ...record, data: record.data && { askedAt: 0, ...record.data } }) as DpRecord

/** The app knows which pages have had a feed from the servers. */
function tellOfFeed() {
  const { getPath, globalData } = getCurrentApp()
  const path = getPath?.() ?? ''
  mergeGlobalData({ columnOnlineData: { ...globalData?.columnOnlineData, [path]: true } })
}

/** What operators have placed on the page for this person. */
export const useIndexToufangStore = defineStore('useIndexToufangStore', {
  state: () => ({
    liveList: [] as DpRecord[],
    /** The start of the last feed, for the first screen of the next visit. */
    componentsListCache: [] as DpRecord[],
    /** The next show loads the feed again. */
    isNeedFetchColumnData: true,
    /** The banners. */
    bottomUnionTfData: [] as DpRecord[],
    discussionTfData: {} as Placed,
    /** The assistant's tip. */
    nuvikTfData: {} as Placed,
    /** What operators offer as trial gold. */
    virtualActData: {} as Placed,
    /** The market board, and its last rows. */
    storeHangqingTfData: {} as Partial<PlacementData>,
    storeStockList: [] as StockRow[],
    storeBondList: [] as BondDay[],
  }),

  getters: {
    componentsList: (state) => (state.liveList.length ? state.liveList : state.componentsListCache),
  },

  actions: {
    updateComponentsList(list: DpRecord[]) {
      this.liveList = markRaw(list)
      tellOfFeed()
      if (list.length < CACHED_COLUMNS) return
      this.componentsListCache = markRaw(list.slice(0, CACHED_COLUMNS).map(toCached))
    },

    /** A control group gets no theme. */
    updateStoreHangqingTfData(data: Placed = {}) {
      const { isBlankTest, dpId, opId, reportInfo, itemData } = data
      this.storeHangqingTfData = isBlankTest
        ? { isBlankTest, dpId, opId, reportInfo: reportInfo || {}, itemData }
        : data
    },
  },

  persist: [
    {
      paths: ['componentsListCache', 'storeHangqingTfData', 'storeStockList', 'storeBondList'],
      storage: createLocalCacheStore(LIFETIME),
      perAccount: true,
      revive: (saved) => ({
        componentsListCache: markRaw(toRecords<DpRecord>(saved.componentsListCache).map(withAge)),
        storeHangqingTfData: asRecord(saved.storeHangqingTfData),
        storeStockList: toRecords(saved.storeStockList),
        storeBondList: toRecords(saved.storeBondList),
      }),
    },
  ],
})
