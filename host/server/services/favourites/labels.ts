/*
 * Attaches fixed labels to the products that a caller names. `LABELS` is looked up by code, for
 * funds and indices alike, and `labelsOf` returns each item beside its labels, under the field
 * name that the caller chooses. A code without labels gets an empty list.
 */
import { FUNDS } from '../funds/funds'
import { OTHERS } from './products'

const Colour = { pink: 1, green: 2, blue: 3 }
const Tip = { disruption: 1, highlight: 2, opportunity: 3, attention: 4, signal: 5 }

const icon = (colour: keyof typeof Colour, label_text: string) => ({
  label_carrier: 1,
  label_show_color: Colour[colour],
  label_text,
})

/**
 * Differs from an icon by its carrier, 2, and by a type in place of a colour.
 */
const tip = (type: keyof typeof Tip, label_text: string) => ({
  label_carrier: 2,
  label_show_type: Tip[type],
  label_text,
})

const LABELS: Record<string, object[]> = {
  [FUNDS.technology.code]: [icon('pink', '连涨5天'), tip('highlight', '近1年同类排名前10%')],
  [FUNDS.dividend.code]: [icon('pink', '高股息'), icon('green', '低估')],
  [FUNDS.bond.code]: [icon('blue', '定投中')],
  [FUNDS.health.code]: [tip('attention', '基金经理近期有变更')],
  [FUNDS.shortBond.code]: [icon('blue', '低波动')],
  [OTHERS.gold.code]: [icon('pink', '创新高')],
  '000705': [icon('pink', '放量上涨')],
  '801080': [icon('pink', '热门'), tip('disruption', '连涨3天，成交放大')],
  '399710': [tip('opportunity', '估值低于近5年平均')],
  '801780': [tip('signal', '短期均线向上突破')],
}

/** The two calls name the product by different fields. */
export const labelsOf = (items: { fund_code: string }[] = [], productField: string) =>
  items.map((item) => ({
    [productField]: item,
    fund_label_info_list: LABELS[item.fund_code] ?? [],
  }))
