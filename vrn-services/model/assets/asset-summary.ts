import { NO_AMOUNT, type Cents } from './amounts'
import { useAssetStore } from './asset-store'

/** The whole account, as the asset calls of all pages answer it. */
export interface AssetSummary {
  total_money?: Cents
  yday_profit?: Cents
  today_profit?: Cents
  /** How far today's profit is: 0 not begun, 6 under way, 1 done. */
  profit_show_type?: string | number
}

/** What an answer leaves out is unknown now: an older figure must not pass for it. */
export function applyAssetSummary(summary: AssetSummary, isDegraded?: unknown) {
  const toProfit = (count?: Cents) => ({
    count: count ?? NO_AMOUNT,
    state: summary.profit_show_type,
  })
  useAssetStore().updateAssetInfo('accountAllInfo', {
    totalMoney: summary.total_money ?? NO_AMOUNT,
    ...(isDegraded
      ? { profitState: 'DEGRADED' }
      : { ydayProfit: toProfit(summary.yday_profit), todayProfit: toProfit(summary.today_profit) }),
  })
}
