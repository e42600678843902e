/*
 * Turns a product, or the bare rate of the cash product, into the tag, rate text, colour class and
 * caption of a card.
 */
import { RiskLevel } from '@/vrn-api/constants/risk-levels'
import { fromMillionths } from '@/vrn-api/utils/amounts'
import {
  getRateColorClass,
  RateValueUnit,
  translateRateNumber,
} from '@/vrn-services/model/fund/rates'
import { getRiskText } from '@/vrn-services/model/fund/texts'
import { isNumeric, signedRate, TREND_CLASS } from '@/vrn-services/model/signed-rate'
import { MORVIT, type Product } from '../face/product'

const RISK_THEMES: Record<string, string | undefined> = { 'dan-l': 'pink', 'dan-m': 'orange' }

export function describeFund(product: Product) {
  const { risk_level = '', rate_key_val_unit: unit } = product
  // A range keeps its format whole. Otherwise the percent sign comes off before the figure is
  // translated and is put back after, so "3.2%" and "3.2" are treated alike.
  const isRange = Number(unit) === RateValueUnit.PeriodUnit
  const format = String(product.profit_rate_format ?? '')
  const figure = isRange ? format : format.replace('%', '')
  // An unknown risk level, or a class that the table lacks, ends up blue.
  const theme = RISK_THEMES[RiskLevel[risk_level]?.resultClass ?? ''] ?? 'blue'
  return {
    tags: [{ text: getRiskText(risk_level), theme }],
    rate: translateRateNumber(figure, unit) + (isRange ? '' : '%'),
    rateClass: getRateColorClass(figure, unit) || TREND_CLASS.flat,
    isRange,
    caption: product.profit_rate_key_text,
  }
}

/** The rate is in millionths of a percent. */
export const describeMorvit = (rate: unknown) => ({
  name: MORVIT.name,
  tags: [{ text: getRiskText(MORVIT.riskLevel), theme: 'orange' }],
  rate: signedRate(isNumeric(rate) ? fromMillionths(rate) : undefined).text,
  rateClass: TREND_CLASS.rise,
  caption: MORVIT.caption,
})
