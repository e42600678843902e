import { defineStore } from 'pinia'
import { getToday } from '@/vrn-api/common/server-clock'
import { createLocalCacheStore } from '@/vrn-api/common/timed-cache'
import { isPlainObject } from '@/vrn-api/utils/records'
import { NO_AMOUNT, type Cents } from './amounts'

const LIFETIME = 30 * 86400000

type ProfitState = 'NULL' | 'FINISHED' | 'CALCULATING'

export interface ProfitEntry {
  count: Cents
  /** Unset when the servers name a state that we don't know. */
  state?: ProfitState
  /** The day on which the entry was written. */
  date: string
}

export interface AssetRecord {
  totalMoney: Cents
  ydayProfit: ProfitEntry
  todayProfit: ProfitEntry
  /** Degraded: the servers can't work out the profits now. */
  profitState: 'NORMAL' | 'DEGRADED'
  /** A category's share of the whole. */
  proportion: string
  hasBuyCategoryProduct: boolean
}

interface ProfitPatch {
  count?: Cents | null
  state?: string | number
}

type AssetPatch = Partial<
  Omit<AssetRecord, 'ydayProfit' | 'todayProfit'> &
    Record<'ydayProfit' | 'todayProfit', ProfitPatch>
>

const PROFIT_STATE_MAP: Record<string, ProfitState | undefined> = {
  0: 'NULL',
  1: 'FINISHED',
  6: 'CALCULATING',
  NULL: 'NULL',
  FINISHED: 'FINISHED',
  CALCULATING: 'CALCULATING',
}

/** The whole account, and its categories. */
const RECORD_NAMES = [
  'accountAllInfo',
  'accountCurrentInfo',
  'accountShortInfo',
  'accountMidInfo',
  'assetCurrentInfo',
  'assetSteadyInfo',
  'assetAdvancedInfo',
] as const

type AssetRecordName = (typeof RECORD_NAMES)[number]

const emptyRecord = (): AssetRecord => ({
  totalMoney: NO_AMOUNT,
  ydayProfit: { date: '', state: 'NULL', count: NO_AMOUNT },
  todayProfit: { date: '', state: 'NULL', count: NO_AMOUNT },
  profitState: 'NORMAL',
  proportion: '',
  hasBuyCategoryProduct: true,
})

const toEntry = ({ count, state }: ProfitPatch = {}): ProfitEntry | undefined =>
  count == null
    ? undefined
    : {
        count: count || count === 0 ? count : NO_AMOUNT,
        state: PROFIT_STATE_MAP[state ?? 'NULL'],
        date: getToday(),
      }

/** The last amounts that the servers have named. Home page and mine page keep them for each other. */
export const useAssetStore = defineStore('useAssetStore', {
  state: () =>
    Object.fromEntries(RECORD_NAMES.map((name) => [name, emptyRecord()])) as Record<
      AssetRecordName,
      AssetRecord
    >,

  actions: {
    /** What the patch lacks stays, but a record is degraded only while each patch says so. */
    updateAssetInfo(name: AssetRecordName, patch: AssetPatch) {
      const changes = Object.entries({
        ...patch,
        ydayProfit: toEntry(patch.ydayProfit),
        todayProfit: toEntry(patch.todayProfit),
      }).filter(([, value]) => value != null)
      this[name] = { ...this[name], profitState: 'NORMAL', ...Object.fromEntries(changes) }
    },
  },

  persist: [
    {
      paths: [...RECORD_NAMES],
      storage: createLocalCacheStore(LIFETIME),
      perAccount: true,
      isShared: true,
      revive: (saved) =>
        Object.fromEntries(Object.entries(saved).filter(([, record]) => isPlainObject(record))),
    },
  ],
})
