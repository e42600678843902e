// What the users hold. Their asset totals are worked out from it, so every page says the same.
import type { User } from '../../../circumstances'
import { FUNDS } from '../funds/funds'
import { hasOpened, marketTimeAt, MINUTES_A_DAY, type MarketTime } from '../market/hours'
import { estimateAt } from './figures'
import { findProduct, OTHERS, type Product } from './products'

interface Holding {
  product: Product
  /** In cents. */
  money: number
}

/** In cents: the existing user's and the second one's, who holds no advanced assets. */
const AMOUNTS: [{ code: string }, number, number][] = [
  [FUNDS.technology, 2862140, 0],
  [FUNDS.bond, 7204815, 4204815],
  [FUNDS.dividend, 1418066, 0],
  [FUNDS.abroad, 1450932, 0],
  [OTHERS.longName, 876409, 0],
  [OTHERS.gold, 1768147, 0],
  [OTHERS.fundSet, 2540871, 0],
  [OTHERS.cash, 5254496, 3835352],
  // Nobody follows these two at first, so there is something to import.
  [FUNDS.monthBond, 2504236, 1504236],
  [FUNDS.yearBond, 2754740, 1050492],
]

const COLUMNS: Partial<Record<User, 1 | 2>> = { existing: 1, second: 2 }

export function holdingsOf(user: User): Holding[] {
  const column = COLUMNS[user]
  if (!column) return []
  return AMOUNTS.filter((row) => row[column]).map((row) => ({
    product: findProduct(row[0].code)!,
    money: row[column],
  }))
}

/** Current, steady or advanced assets. */
const categoryOf = ({ category, swing }: Product) =>
  category === '货币基金' ? 0 : swing < 0.5 ? 1 : 2

export const inCategory = (holdings: Holding[], index: number) =>
  holdings.filter(({ product }) => categoryOf(product) === index)

/** In cents, by the estimate of that time. */
const profitAt = ({ product, money }: Holding, time: MarketTime) =>
  Math.round(money * Number(estimateAt(product, time).estimate_rate))

export const profitToday = (holding: Holding, now: number) => profitAt(holding, marketTimeAt(now))

/** As the asset calls name them. Without trading, today brings no profit. */
export function sumUp(holdings: Holding[], now: number) {
  const sum = (centsOf: (holding: Holding) => number) =>
    String(holdings.reduce((total, holding) => total + centsOf(holding), 0))
  const latest = marketTimeAt(now)
  const isToday = hasOpened(now)
  const yesterday = { day: latest.day - (isToday ? 1 : 0), minutes: MINUTES_A_DAY }
  return {
    total_money: sum(({ money }) => money),
    yday_profit: sum((holding) => profitAt(holding, yesterday)),
    today_profit: sum((holding) => (isToday ? profitAt(holding, latest) : 0)),
  }
}
