// The products' values and rates, all worked out from the sample market.
import { toBeijingText } from '../clock'
import { marketTimeAt, MINUTES_A_DAY, momentOf, type MarketTime } from '../market/hours'
import { WITHOUT_REAL_TIME } from '../market/indices'
import { priceAt, quoteOf } from '../market/prices'
import type { Product } from './products'

const YEAR = 250
/** Net values come out at 20:00. */
const AFTER_CLOSE = 5 * 3600000
/** Around which the market moves what it doesn't list. */
const UNLISTED_LEVEL = 1000

/** In trading days. */
const PERIODS = {
  week1_rise_rate: 5,
  month1_rise_rate: 21,
  month3_rise_rate: 63,
  month6_rise_rate: 126,
  this_year_rise_rate: 243,
  year1_rise_rate: YEAR,
  year2_rise_rate: 2 * YEAR,
  year3_rise_rate: 3 * YEAR,
  year5_rise_rate: 5 * YEAR,
  setup_rise_rate: 6 * YEAR,
}

const closeOf = (day: number): MarketTime => ({ day, minutes: MINUTES_A_DAY })

/** A trading day's eight digits. */
export const dateOf = (day: number) =>
  toBeijingText(momentOf(closeOf(day)))
    .slice(0, 10)
    .replaceAll('-', '')

const valueAt = ({ code, level, swing }: Product, time: MarketTime) =>
  level * (1 + (priceAt(code, time) / UNLISTED_LEVEL - 1) * swing)

/**
 * A fund's value in the course of a day, and its change since the last close as a fraction. It is
 * estimated once a minute.
 */
export function estimateAt(product: Product, time: MarketTime) {
  const value = valueAt(product, { ...time, minutes: Math.floor(time.minutes) })
  return {
    estimate_date: dateOf(time.day),
    estimate_value: value.toFixed(product.level > 100 ? 2 : 4),
    estimate_rate: (value / valueAt(product, closeOf(time.day - 1)) - 1).toFixed(4),
  }
}

const ratesBy = (percentOver: (days: number) => number, daysFollowed: number) =>
  Object.fromEntries(
    Object.entries({ ...PERIODS, profit_after_add: daysFollowed }).map(([field, days]) => [
      field,
      percentOver(days).toFixed(2),
    ]),
  )

function fundFigures(product: Product, now: number, daysFollowed: number) {
  const { code, rate, swing, isLate } = product
  if (rate === undefined) return { profit_date: '--', estimate_date: '--', estimate_rate: '' }
  const time = marketTimeAt(now)
  const isOut = now >= momentOf(closeOf(time.day)) + AFTER_CLOSE
  const day = time.day - (isOut ? 0 : 1) - (isLate ? 1 : 0)
  const netValue = valueAt(product, closeOf(day))
  // The year's rate is the one that every card tells.
  const noise = (days: number) => quoteOf(code, momentOf(closeOf(day)), days).percent * swing
  const percentOver = (days: number) => (rate * days) / YEAR + (days < YEAR / 2 ? noise(days) : 0)
  return {
    net_value: netValue.toFixed(4),
    profit_date: dateOf(day),
    day1_rise_rate: ((netValue / valueAt(product, closeOf(day - 1)) - 1) * 100).toFixed(2),
    ...estimateAt(product, time),
    ...ratesBy(percentOver, daysFollowed),
  }
}

function indexFigures({ code }: Product, now: number, daysFollowed: number) {
  const { day } = marketTimeAt(now)
  const lastClose = momentOf(closeOf(day - 1))
  const isLive = code !== WITHOUT_REAL_TIME
  const [closed, latest] = [quoteOf(code, lastClose), quoteOf(code, isLive ? now : lastClose)]
  return {
    net_value: closed.price.toFixed(2),
    profit_date: dateOf(day - 1),
    day1_rise_rate: closed.percent.toFixed(2),
    estimate_date: dateOf(isLive ? day : day - 1),
    estimate_value: latest.price.toFixed(2),
    estimate_rate: latest.percent.toFixed(2),
    ...ratesBy((days) => quoteOf(code, lastClose, days).percent, daysFollowed),
  }
}

/** The figures of a list's entry, by their names there. */
export const figuresOf = (product: Product, now: number, daysFollowed = 0): Record<string, any> =>
  (product.market ? indexFigures : fundFigures)(product, now, daysFollowed)
