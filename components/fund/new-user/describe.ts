/*
 * Turns what is known of a product into the tags, rate, caption and holding time that a card
 * shows. An ordinary product is described from its own fields, the cash product from constants and
 * the answer of a rate query. Neither function keeps any state.
 */
import { parseLabelInfo } from '@/vrn-services/model/fund/labels'
import { getRiskText } from '@/vrn-services/model/fund/texts'
import { isNumeric, TREND_CLASS, withPlus } from '@/vrn-services/model/signed-rate'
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
  // The limit includes the risk, so at most two labels of the product's own are shown.
  return [risk, ...parseLabelInfo(label_info).map((label) => label.label_value_show)]
    .slice(0, MOST_LABELS)
    .map((text) => ({ text: text ?? '', theme: 'orange' }))
}

/** Here a rate of 0 is drawn as a fall. */
function describeRate({ profit_rate, profit_rate_format }: NewUserProduct) {
  const figure = String(profit_rate_format ?? '')
  if (!figure) return { rate: NO_RATE, rateClass: TREND_CLASS.flat }
  // A rate of 3.5 with the text "3.5%" becomes "+3.5%". A missing or unreadable profit_rate
  // becomes NaN, which is not above 0, so its text is drawn as a fall.
  return Number(profit_rate) > 0
    ? { rate: withPlus(figure), rateClass: TREND_CLASS.rise }
    : { rate: figure, rateClass: TREND_CLASS.fall }
}

export function describeProduct(product: NewUserProduct, hasLabels: boolean) {
  // Missing, 0 and unreadable months are all falsy here and leave the holding time out.
  const months = Number(product.recommended_holding_time)
  return {
    tags: [riskTag(product.risk_level), ...(hasLabels ? getLabels(product) : [])],
    ...describeRate(product),
    caption: product.profit_rate_key_text,
    holding: months ? { figure: months, unit: '个月+', caption: '建议持有时长' } : undefined,
  }
}

/** Its rate is empty until there is an answer. */
export function describeMorvit(answer?: UnionRate) {
  // Three cases follow from this: no answer gives empty text, an answer without a usable figure
  // gives "--", and 2.5 gives "2.5%". The rate gets no plus, though its class is that of a rise.
  const rate = answer?.max_fund_rate_info?.i_7day_profit_rate
  return {
    name: MORVIT.name,
    tags: [riskTag(MORVIT.riskLevel)],
    rate: answer ? (isNumeric(rate) ? `${rate}%` : NO_RATE) : '',
    rateClass: TREND_CLASS.rise,
    caption: MORVIT.caption,
  }
}
