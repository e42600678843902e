// The invented funds, so that all cards and lists say the same of each.
import { AHEAD_OF_UTC } from '../clock'

/** The servers' codes. */
const Risk = { low: 1, lowMedium: 4, medium: 2, mediumHigh: 5, high: 3 }
const Kind = { bond: 1, mixed: 3, index: 4, abroad: 50, fixedTerm: 14, stock: 28, fof: 35 }

/** The fund companies; the pages of their funds lie on three hosts. */
const Partner = { lanzhou: '1800007030', qinghe: '1617836676', yuanting: '1900000301' }

export interface Fund {
  code: string
  name: string
  spid: string
  kind: number
  risk: number
  /** Over the last year, in percent. A fund that is being issued has neither. */
  rate?: number
  drawdown?: number
  /** The least that can be bought, in fen. */
  least: number
  /** For how long it can't be sold. */
  closedDays?: number
}

const fund = (
  code: string,
  name: string,
  partner: keyof typeof Partner,
  kind: keyof typeof Kind,
  risk: keyof typeof Risk,
  more?: Partial<Fund>,
): Fund => ({
  code,
  name,
  spid: Partner[partner],
  kind: Kind[kind],
  risk: Risk[risk],
  least: 1000,
  ...more,
})

// prettier-ignore
export const FUNDS = {
  bond: fund('910101', '岚舟稳健增利债券A', 'lanzhou', 'bond', 'lowMedium', { rate: 4.86, drawdown: 0.72 }),
  shortBond: fund('910102', '青禾90天持有短债', 'qinghe', 'bond', 'low', { rate: 3.12, drawdown: 0.18, least: 100, closedDays: 90 }),
  monthBond: fund('910103', '岚舟30天滚动持有债券', 'lanzhou', 'bond', 'lowMedium', { rate: 3, drawdown: 0.11, least: 100, closedDays: 30 }),
  halfYearBond: fund('910104', '远汀半年定开债券', 'yuanting', 'fixedTerm', 'lowMedium', { rate: 3.58, drawdown: 0.35, closedDays: 180 }),
  yearBond: fund('910105', '青禾一年定开债券', 'qinghe', 'fixedTerm', 'lowMedium', { rate: 4.25, drawdown: 0.54, closedDays: 365 }),
  fof: fund('910106', '岚舟安泰稳健配置FOF', 'lanzhou', 'fof', 'medium', { rate: 6.42, drawdown: 2.16 }),
  technology: fund('910201', '远汀科技创新混合', 'yuanting', 'mixed', 'mediumHigh', { rate: 28.64, drawdown: 14.2 }),
  dividend: fund('910202', '岚舟中证红利指数A', 'lanzhou', 'index', 'medium', { rate: 12.37, drawdown: 8.65 }),
  health: fund('910203', '青禾医药健康股票', 'qinghe', 'stock', 'high', { rate: -3.05, drawdown: 21.48, least: 10000 }),
  abroad: fund('910204', '远汀全球精选QDII', 'yuanting', 'abroad', 'mediumHigh', { rate: 16.9, drawdown: 11.32 }),
  newIssue: fund('910301', '远汀先进制造混合A', 'yuanting', 'mixed', 'mediumHigh'),
  secondIssue: fund('910302', '青禾消费优选混合A', 'qinghe', 'mixed', 'medium'),
}

const DAY = 86400000

/** When the sale of the first new fund ends: two days on, at 15:00 in Beijing. */
export const endOfIssue = (now: number) =>
  Math.floor((now + AHEAD_OF_UTC) / DAY + 2) * DAY + 7 * 3600000

/** A fund as the `product_data` of a placement, with `more` laid over it. */
const toProductData = (
  { code, name, spid, kind, risk, rate, drawdown, least, closedDays = 0 }: Fund,
  more?: Record<string, unknown>,
) => ({
  fund_code: code,
  spid,
  fund_brief_name: name,
  ui_type: String(kind),
  risk_level: risk,
  buy_lower_limit: least,
  duration: closedDays,
  duration_type: 1,
  ...(rate !== undefined && {
    profit_rate: rate,
    profit_rate_format: `${rate.toFixed(2)}%`,
    profit_rate_key_text: '近一年涨跌幅',
    rate_key_val_unit: 1,
    max_retreat_info: { i_1year_max_retreat: drawdown },
  }),
  ...more,
})

/** A fund as one of the `items` of a sample. */
export const toFundItem = (fund: Fund, more?: Record<string, unknown>) => ({
  id: `${fund.spid}_${fund.code}`,
  data: toProductData(fund, more),
})
