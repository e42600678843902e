// From the asset store's records to what the asset card shows.
import { formatAssetAmount, NO_AMOUNT, readCents } from '@/vrn-services/model/assets/amounts'
import type { AssetRecord } from '@/vrn-services/model/assets/asset-store'
import type { ProfitLine } from '@/vrn-services/model/assets/profit-lines'
import { ASSET_CATEGORY_LIST } from '../facts/categories'
import { PROFIT_ANALYSIS } from '../facts/links'
import { MINE_STAT_CONFIG } from '../facts/stats'

/** Without records: the card before anything is known. */
type Categories = Partial<Record<(typeof ASSET_CATEGORY_LIST)[number]['record'], AssetRecord>>

/**
 * Walks the category list, not the records, so the result keeps its order and length whatever the
 * store holds. `record` serves only to find the entry and, like `type`, is left out of the result.
 */
export const buildThreeMoneyList = (records: Categories = {}) =>
  ASSET_CATEGORY_LIST.map(({ record, type: _, ...category }) => {
    // The default covers only an undefined flag: a missing one counts as bought, while null or 0
    // becomes false in `hasAsset`.
    const { totalMoney, proportion, hasBuyCategoryProduct = true } = records[record] ?? {}
    const isKnown = readCents(totalMoney) !== undefined
    // A share counts only beside a known amount. A missing proportion parses to NaN and gives
    // NO_AMOUNT before the percent sign; '35.20' passes and is shown as it came, '35.20%'.
    const hasShare = isKnown && !Number.isNaN(parseFloat(String(proportion)))
    return {
      ...category,
      total: formatAssetAmount(totalMoney),
      percent: `${hasShare ? proportion : NO_AMOUNT}%`,
      hasAsset: !isKnown || Boolean(hasBuyCategoryProduct),
      stat: MINE_STAT_CONFIG.ThreeMoney[category.key],
    }
  })

export type MoneyItem = ReturnType<typeof buildThreeMoneyList>[number]

/** All three categories; none while no category has a share. */
export function buildRatioList(records: Categories) {
  // `|| 0` catches the NaN of a missing proportion and Math.max lifts a negative one: '60',
  // undefined and '-5' give 60, 0 and 0.
  const shares = ASSET_CATEGORY_LIST.map(({ key, color, record }) => ({
    key,
    color,
    percent: Math.max(parseFloat(String(records[record]?.proportion)) || 0, 0),
  }))
  return shares.some(({ percent }) => percent) ? shares : []
}

export type Ratio = ReturnType<typeof buildRatioList>[number]

/** Only a gain has a sign in front; 0 has none. */
const formatSignedProfit = (cents?: number) => formatAssetAmount(cents, Number(cents) > 0)

export interface ProfitChip {
  desc: string
  profit: string
  link: string
  statConf?: string
}

/** Label, and the number by which reports know the line. */
const CHIPS = {
  yesterday: { desc: '昨日收益', type: 0 },
  updating: { desc: '今日收益更新中', type: 1 },
  today: { desc: '今日收益', type: 2 },
}

export const UNKNOWN_PROFIT: ProfitChip = {
  desc: CHIPS.yesterday.desc,
  profit: NO_AMOUNT,
  link: `${PROFIT_ANALYSIS}?index=0`,
}

function toChip({ kind, cents }: ProfitLine): ProfitChip {
  // Must come before the lookup, since CHIPS has no entry for 'degraded'. The chip keeps
  // yesterday's label and gets no `statConf`.
  if (kind === 'degraded') return { ...UNKNOWN_PROFIT, profit: '计算中' }
  const { desc, type } = CHIPS[kind]
  const profit = formatSignedProfit(cents)
  // From the spread only the link remains; `v1` repeats the profit as shown, sign included.
  return { ...UNKNOWN_PROFIT, desc, profit, statConf: JSON.stringify({ v1: profit, type }) }
}

export const buildProfitArray = (lines: ProfitLine[]) =>
  lines.length ? lines.map(toChip) : [UNKNOWN_PROFIT]
