import { readCents } from './amounts'
import type { AssetRecord, ProfitEntry } from './asset-store'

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
 * What an asset card says of the profits; nothing while the total is unknown. Two lines roll from
 * yesterday's to today's; the page keeps the day on which they have, as `rolledOn`, and gets only
 * today's line from then on.
 */
export function getProfitLines(record: AssetRecord, today: string, rolledOn: string): ProfitLine[] {
  const { totalMoney, ydayProfit, todayProfit, profitState } = record
  if (readCents(totalMoney) === undefined) return []
  // What was written on another day names the profits of other days.
  const read = (entry?: ProfitEntry) => (entry?.date === today ? readCents(entry.count) : undefined)

  const yesterday: ProfitLine = { kind: 'yesterday', cents: read(ydayProfit) }
  if (profitState === 'DEGRADED' && yesterday.cents === undefined) return [{ kind: 'degraded' }]

  const cents = read(todayProfit)
  const state = todayProfit?.state
  const hasBegun = state === 'CALCULATING' || state === 'FINISHED'
  if (!hasBegun || cents === undefined) return [yesterday]
  const line: ProfitLine = { kind: state === 'FINISHED' ? 'today' : 'updating', cents }
  return rolledOn === today ? [line] : [yesterday, line]
}
