import { TREND_CLASS, trendOf } from '@/vrn-services/model/signed-rate'

type Figure = string | number

export interface RatedProduct {
  /** In percent. */
  profit_rate?: Figure
  /** As it is shown, though some texts lack their sign: "3.5%", or a range such as "3.2%~4.1%". */
  profit_rate_format?: string
}

const SIGNS = { rise: '+', fall: '-', flat: '' }

export const isRange = (rate?: Figure) => String(rate).includes('~')

/** Sign and colour are those of the figure that people see: "0.00%" and "--" have neither. */
export function describeRate({ profit_rate, profit_rate_format }: RatedProduct) {
  const text = String(profit_rate_format ?? '')
  if (!text) return { rate: 0, rateFormat: '0.00%', rateShown: '0.00%', rateClass: '' }
  const figure = parseFloat(text)
  if (isRange(text)) {
    const rateClass = TREND_CLASS[trendOf(profit_rate || figure)]
    return { rate: profit_rate, rateFormat: text, rateShown: text, rateClass }
  }
  const trend = figure > 0 && trendOf(profit_rate) === 'fall' ? 'fall' : trendOf(figure)
  return {
    rate: text.replace(/%/g, ''),
    rateFormat: text,
    rateShown: SIGNS[trend] + text.replace(/^[+-](?=\d)/, ''),
    rateClass: TREND_CLASS[trend],
  }
}
