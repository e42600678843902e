// What cards say of a product: its risk, how long it is held, and the least that can be bought.
import { RiskLevel } from '@/vrn-api/constants/risk-levels'

type Value = string | number | null

/** Each source has its own name for the level. */
export interface RiskedItem {
  sp_risk_type?: Value
  sSPRiskType?: Value
  iRiskLevel?: Value
  risk_level?: Value
}

export function getRiskText(level?: Value): string {
  const name = RiskLevel[String(level)]?.name
  return name ? `${name}风险` : ''
}

export const getItemRiskText = (item: RiskedItem) =>
  getRiskText(item.sp_risk_type || item.sSPRiskType || item.iRiskLevel || item.risk_level)

export interface TermItem {
  ui_type?: Value
  duration?: Value
  /** 3 years, 2 months, otherwise days. */
  duration_type?: Value
  /** The share of a unit-linked insurance that can be borrowed: 0.8 is 80 %. */
  unit_linked_percent?: Value
  /** The servers' own words for the period. */
  Fdetail_duration_text?: string
}

const DurationType = { Months: 2, Years: 3 }
const LONG_TERM_TYPES = [17, 38]
const UNIT_LINKED = 18

export function getPeriodUnitText(durationType?: Value) {
  if (Number(durationType) === DurationType.Years) return '年'
  return Number(durationType) === DurationType.Months ? '个月' : '天'
}

function getPeriod({ ui_type, duration, duration_type }: TermItem) {
  const [type, length] = [Number(ui_type), Number(duration)]
  if (LONG_TERM_TYPES.includes(type)) return '建议长期持有'
  if (!length) return '灵活申赎'
  const isWholeYears = length % 365 === 0 && Number(duration_type) !== DurationType.Months
  if (type === UNIT_LINKED && isWholeYears) return `${length / 365}年`
  return length + getPeriodUnitText(duration_type)
}

/** The period, and a remark that follows it in smaller letters. */
export function getHoldingPeriodParts(item: TermItem): { period: string; remark: string } {
  if (item.Fdetail_duration_text) return { period: item.Fdetail_duration_text, remark: '' }
  const share = Number(item.ui_type) === UNIT_LINKED && Number(item.unit_linked_percent)
  const remark = share ? `(${Number((share * 100).toFixed(6))}%可贷款取出）` : ''
  return { period: getPeriod(item), remark }
}

export function getHoldingPeriodText(item: TermItem) {
  const { period, remark } = getHoldingPeriodParts(item)
  return period + remark
}

/** Amounts in fen: from which one on a unit is used, and how much it is. */
const BUY_UNITS = [
  { from: 1000000, size: 1000000, name: '万元' },
  { from: 100000, size: 100000, name: '千元' },
  { from: 10, size: 100, name: '元' },
  { from: 1, size: 1, name: '分' },
]

export function getBuyThresholdText(fen?: Value) {
  const amount = Number(fen)
  const unit = BUY_UNITS.find(({ from }) => amount >= from)
  return unit ? `${amount / unit.size}${unit.name}起购` : ''
}
