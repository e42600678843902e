// For how long a product is held, in words.
import { isNumeric } from '../../signed-rate'
import { getHoldingPeriodParts, type TermItem } from '../texts'

const CASH_TYPE = 13

/** Length, unit and remark apart, as in 90, "天"; a period without a length is one part. */
export function getHoldingPieces(item: TermItem): string[] {
  if (item.Fdetail_duration_text) return [item.Fdetail_duration_text]
  if (Number(item.ui_type) === CASH_TYPE && !Number(item.duration)) return ['转出最快秒到账']
  const { period, remark } = getHoldingPeriodParts(item)
  const [, length, unit] = /^([\d.]+)(.+)$/.exec(period) ?? ['', period]
  return [length, unit, remark].filter(Boolean)
}

const DAYS_TO_MONTHS: Record<string, number | undefined> = {
  30: 1,
  90: 3,
  180: 6,
  365: 12,
  730: 24,
}

/** The recommended time comes as one of a few day counts, or in months. */
export function getSuggestedHoldingParts(time?: string | number | null): string[] {
  if (!isNumeric(time)) return time ? [String(time)] : []
  // None is recommended.
  if (!Number(time)) return []
  return [String(DAYS_TO_MONTHS[Number(time)] ?? Number(time)), '个月+']
}

export function getSuggestedHoldingText(time?: string | number | null) {
  const parts = getSuggestedHoldingParts(time)
  return (parts.length > 1 ? '建议持有' : '') + parts.join('')
}
