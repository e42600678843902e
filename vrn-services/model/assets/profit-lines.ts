import { readCents } from './amounts'
import type { AssetRecord } from './asset-store'

export interface ProfitLine {
  /**
   * "degraded" stands for yesterday's profit while the servers can't name it, "updating" for
   * today's while it still grows.
   */
  kind: 'yesterday' | 'degraded' | 'updating' | 'today'
  /** Nothing when it is unknown. */
  cents?: number
}

/**
 * What an asset card says of the profits. Two lines roll from yesterday's to today's; the page
 * keeps the day on which they have, as `rolledOn`, and gets only today's line from then on.
 */
export function getProfitLines(record: AssetRecord, today: string, rolledOn: string): ProfitLine[] {
  const { totalMoney, ydayProfit, todayProfit, profitState } = record
  if (readCents(totalMoney) === undefined) return [{ kind: 'yesterday' }]
  const yesterday: ProfitLine = { kind: 'yesterday', cents: readCents(ydayProfit?.count) }
  if (profitState === 'DEGRADED' && yesterday.cents === undefined) return [{ kind: 'degraded' }]

  const { count, state, date } = todayProfit ?? {}
  const cents = readCents(count)
  const hasBegun = date === today && (state === 'CALCULATING' || state === 'FINISHED')
  if (!hasBegun || cents === undefined) return [yesterday]
  const line: ProfitLine = { kind: state === 'FINISHED' ? 'today' : 'updating', cents }
  return rolledOn === today ? [line] : [yesterday, line]
}
