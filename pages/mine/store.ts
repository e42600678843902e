import { defineStore } from 'pinia'
import { isAppVersionAtLeast } from '@/vrn-api/common/host-version'
import { takeOldValue } from '@/vrn-api/common/old-values'
import { createLocalCacheStore } from '@/vrn-api/common/timed-cache'
import { MemberLevel } from '@/vrn-api/constants/member-levels'
import { isPlainObject, toRecords } from '@/vrn-api/utils/records'
import type { PlacementData } from '@/vrn-services/model/toufang/records'
import { MINE_CONFIG } from './facts/config'

const LIFETIME = 14 * 86400000

/** The member levels that have a look of their own. */
const STYLED_LEVELS = [
  MemberLevel.huangjin,
  MemberLevel.bojin,
  MemberLevel.zuanshi,
  MemberLevel.heijin,
]
export type StyleKey = (typeof STYLED_LEVELS)[number] | 'default'

export const toStyleKey = (level: unknown): StyleKey =>
  STYLED_LEVELS.find((styled) => styled === level) ?? 'default'

const emptyState = () => ({
  /** Older hosts get the blue layout. */
  isMinePageNewVersion: isAppVersionAtLeast('3.2.6'),
  /** The day on which the profit has last slid. */
  profitAnimationDate: takeOldValue('SHOW_ASSET_ANIMATION_MINE'),

  /** The look of the page, and the member card's title: empty until a first screen was applied. */
  mineVipInfo: { styleKey: 'default' as StyleKey, desc: '' },
  headerVipBubbleInfo: { vipLevel: 0 as number | string, vipBubbleType: 0, vipBubbleDesc: '' },
  vipPrivilegeInfo: { ...MINE_CONFIG.VIP_PRIVILEGE_INFO },
  /** A guide is placed; it is open; and what its reports name. */
  mineMaskInfo: { hasMineMask: false, showMineMask: false, opId: '', dpId: 0, qvsStat: '' },
  /** The guide has been open once. */
  hasShowMineMask: false,

  assistantToufang: null as PlacementData | null,
  assetAnalysisList: MINE_CONFIG.ASSET_ANALYSIS,
  /** Once set, these two stay. */
  isAssetAnalysisThreeCol: false,
  isSavingBillGray: false,
  scoreInfo: { ...MINE_CONFIG.SCORE_INFO },
  toolData: {
    firstLineToolList: MINE_CONFIG.TOOL_INFO.FIRST_LINE,
    secondLineToolList: MINE_CONFIG.TOOL_INFO.SECOND_LINE,
  },
  privilegeList: MINE_CONFIG.PRIVILEGE_INFO,
  communityInfo: MINE_CONFIG.COMMUNITY_INFO,
})

/** What was saved as null keeps its default, and a list holds only records. */
function withoutGaps(saved: object): object {
  const clean = (value: unknown) =>
    Array.isArray(value) ? toRecords(value) : isPlainObject(value) ? withoutGaps(value) : value
  const fields = Object.entries(saved).filter(([, value]) => value != null)
  return Object.fromEntries(fields.map(([name, value]) => [name, clean(value)]))
}

export const useMinePageStore = defineStore('useMinePageStore', {
  state: emptyState,

  getters: {
    isDiamondVip: ({ mineVipInfo }) => mineVipInfo.styleKey === MemberLevel.zuanshi,
    /** Of the page as a whole. */
    look(): 'old' | 'gray' | 'diamond' {
      if (!this.isMinePageNewVersion) return 'old'
      return this.isDiamondVip ? 'diamond' : 'gray'
    },
  },

  actions: {
    closeMask() {
      this.mineMaskInfo.showMineMask = false
    },
  },

  persist: [
    {
      paths: [
        'profitAnimationDate',
        'mineVipInfo',
        'headerVipBubbleInfo',
        'vipPrivilegeInfo',
        'hasShowMineMask',
        'assetAnalysisList',
        'isAssetAnalysisThreeCol',
        'isSavingBillGray',
        'scoreInfo',
        'toolData',
        'privilegeList',
        'communityInfo',
      ],
      storage: createLocalCacheStore(LIFETIME),
      perAccount: true,
      revive: withoutGaps,
    },
  ],
})
