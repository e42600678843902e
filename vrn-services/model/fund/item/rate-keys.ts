// What lists call the rates, by the keys that the servers have for them.
import { getRate } from '../rates'

const CHANGES = {
  week1: '近1周',
  month1: '近1月',
  month3: '近3月',
  month6: '近6月',
  year1: '近1年',
  year2: '近2年',
  year3: '近3年',
  setup: '成立以来',
}

export const rateKeyTexts: Record<string, string | undefined> = {
  ...Object.fromEntries(
    Object.entries(CHANGES).flatMap(([span, text]) =>
      [`${span}_rise_rate`, `${span}_profit_rate`].map((key) => [key, `${text}涨跌幅`]),
    ),
  ),
  day1_rise_rate: '日涨跌幅',
  day7_profit_rate: '近7日年化',
  profit_rate: '预计年化收益率',
  expected_one_year_profit_rate: '预计年化收益率',
  setup_annual_huibao: '成立以来年化回报',
  setup_annual_profit: '成立以来年化净值增长',
}

export interface KeyedItem {
  rate_key?: string
  /** 1: the rate is that since the fund was set up, whatever the key says. */
  is_set_up_rate?: string | number
}

export function getRateKeyText(item: KeyedItem, defaults?: { rate_key?: string }) {
  const key = Number(item.is_set_up_rate) === 1 ? 'setup_rise_rate' : item.rate_key
  return rateKeyTexts[key || defaults?.rate_key || ''] ?? ''
}

/** A rate as the servers have scaled it, in percent but without the sign for it. */
export const formatRateByKey = (value?: string | number | null, rate_key = 'day7_profit_rate') =>
  getRate({ profit_rate: value === '--' ? value : parseInt(String(value), 10) || 0, rate_key })
