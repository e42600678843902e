import { parseLabelInfo } from '@/vrn-services/model/fund/labels'
import { getRiskText } from '@/vrn-services/model/fund/texts'
import { isNumeric, TREND_CLASS } from '@/vrn-services/model/signed-rate'
import type { UnionRate } from '@/vrn-services/request/service-fund'
import { MORVIT } from '../face/product'
import type { NewUserProduct } from './content'

const NO_RATE = '--'
const MOST_LABELS = 3

const riskTag = (level?: string | number) => ({ text: getRiskText(level), theme: 'blue' })

/** The orange tags. They begin with the risk once more, and without one there are none. */
function getLabels({ risk_level, label_info }: NewUserProduct) {
  const risk = getRiskText(risk_level)
  if (!risk) return []
  return [risk, ...parseLabelInfo(label_info).map((label) => label.label_value_show)]
    .slice(0, MOST_LABELS)
    .map((text) => ({ text: text ?? '', theme: 'orange' }))
}

export function describeProduct(product: NewUserProduct, hasLabels: boolean) {
  const rises = Number(product.profit_rate) > 0
  const figure = String(product.profit_rate_format ?? '')
  return {
    tags: [riskTag(product.risk_level), ...(hasLabels ? getLabels(product) : [])],
    rate: figure ? figure.replace(/^\+?/, rises ? '+' : '') : NO_RATE,
    rateClass: TREND_CLASS[figure ? (rises ? 'rise' : 'fall') : 'flat'],
    caption: product.profit_rate_key_text,
    holdingMonths: product.recommended_holding_time,
  }
}

/** Its rate is empty until there is an answer. */
export function describeMorvit(answer?: UnionRate) {
  const rate = answer?.max_fund_rate_info?.i_7day_profit_rate
  return {
    name: MORVIT.name,
    tags: [riskTag(MORVIT.riskLevel)],
    rate: answer ? (isNumeric(rate) ? `${rate}%` : NO_RATE) : '',
    rateClass: TREND_CLASS.rise,
    caption: MORVIT.caption,
  }
}
