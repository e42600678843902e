import { defineStore } from 'pinia'
import { toRecords } from '@/vrn-api/utils/records'
import type { IndustryRankRow } from './rows'

interface TabSetting {
  tab_name?: string
  /** Orders the tabs. */
  tab_index?: number | string
  /** The ranking type that it shows. */
  tab_type?: number | string
  tab_desc?: string
}

export interface RankingSettings {
  title?: string
  capsType?: number | string
  moreJumpUrl?: string
  tab?: TabSetting[]
  /** How many tabs at most; none without it. */
  tab_num?: number | string
}

interface IndustryTab {
  tabName: string
  tabIndex: number
  tabDesc?: string
  rankRenderItem: IndustryRankRow[]
}

/** Which tabs there are follows from the settings' order; `tab_index` only arranges those. */
export const buildTabs = (
  { tab, tab_num }: RankingSettings,
  groups: Map<number, IndustryRankRow[]>,
): IndustryTab[] =>
  toRecords(tab)
    .flatMap(({ tab_name: tabName, tab_index, tab_type, tab_desc: tabDesc }) => {
      const rankRenderItem = groups.get(Number(tab_type))
      if (!tabName || !rankRenderItem) return []
      return { tabName, tabIndex: Number(tab_index) || 0, tabDesc, rankRenderItem }
    })
    .slice(0, Number(tab_num) || 0)
    .sort((one, other) => one.tabIndex - other.tabIndex)

interface ColumnEntry {
  tabListRender: IndustryTab[]
  /** Its place in the row, from 0. */
  curTabIndex: number
}

/** What each ranking showed last, so that it leaves no gap in the feed when it is created anew. */
export const useCTabBigDataIndStore = defineStore('useCTabBigDataIndStore', {
  state: () => ({ compGlobalList: {} as Record<string, ColumnEntry | undefined> }),

  actions: {
    updateCompGlobalList(key: string, entry: ColumnEntry) {
      this.compGlobalList = { ...this.compGlobalList, [key]: entry }
    },
  },
})
