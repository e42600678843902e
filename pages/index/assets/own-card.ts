import { formatAssetAmount, readCents } from '@/vrn-services/model/assets/amounts'
import type { AssetRecord } from '@/vrn-services/model/assets/asset-store'
import type { ProfitLine } from '@/vrn-services/model/assets/profit-lines'
import { AssetFontClass, DEFAULT_ASSET_CARD, UPDATING, YESTERDAY, type AssetCard } from './card'

const LABELS = {
  yesterday: YESTERDAY,
  degraded: YESTERDAY,
  updating: UPDATING,
  today: '今日收益(元)',
}

/** In fen: from these on the figures are set smaller. */
const LARGE_TOTAL = 10_000_000
const LARGE_PROFIT = 100_000
/** Of total and profit: more characters would run into each other in the small font. */
const MOST_CHARACTERS = 22

const toProfit = ({ kind, cents }: ProfitLine) => ({
  desc: LABELS[kind],
  profit: kind === 'degraded' ? '计算中' : formatAssetAmount(cents, true),
})

/** The card of the person's own assets. */
export function buildMyAssetCard(record: AssetRecord, lines: ProfitLine[]): AssetCard {
  const total = readCents(record.totalMoney)
  if (total === undefined || !lines.length) return DEFAULT_ASSET_CARD
  const card = {
    assetTitle: DEFAULT_ASSET_CARD.assetTitle,
    assetNumber: formatAssetAmount(total),
    profitArray: lines.map(toProfit),
  }
  if (lines[0].kind === 'degraded') return { ...card, assetClass: 'num-degraded' }
  if (card.profitArray.some(({ profit }) => (card.assetNumber + profit).length > MOST_CHARACTERS)) {
    return { ...card, fontClass: AssetFontClass.MINI }
  }
  // Yesterday's counts also once it has rolled away, so that the size stays all day.
  const profits = [readCents(record.ydayProfit?.count), ...lines.map(({ cents }) => cents)]
  const isLarge = total >= LARGE_TOTAL || profits.some((cents = 0) => cents >= LARGE_PROFIT)
  return { ...card, fontClass: isLarge ? AssetFontClass.SMALL : undefined }
}
