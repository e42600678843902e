// A price follows from its code and the time alone, so all services agree without keeping anything.
import { marketTimeAt, MINUTES_A_DAY, type MarketTime } from './hours'
import { findListing } from './listings'

/** Each swing's length in trading minutes and its share of the level; the last shows in every poll. */
const SWINGS = [
  [91000, 0.12],
  [7300, 0.035],
  [830, 0.008],
  [170, 0.0025],
  [37, 0.001],
  [7, 0.0004],
  [0.47, 0.0002],
]

/** A number from 0 to 1 that is always the same for one text. */
export function chanceOf(text: string) {
  const seed = [...text].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 1000003, 7)
  return Math.abs(Math.sin(seed) * 10000) % 1
}

/** Also for a code that isn't listed, such as a single stock's. */
export function priceAt(code: string, { day, minutes }: MarketTime) {
  const time = day * MINUTES_A_DAY + minutes
  const swing = SWINGS.reduce(
    (sum, [length, share]) =>
      sum + share * Math.sin(2 * Math.PI * (time / length + chanceOf(`${code}/${length}`))),
    0,
  )
  return Number(((findListing(code)?.level ?? 1000) * (1 + swing)).toFixed(2))
}

/** The change counts from the last close, or from the one so many trading days ago. */
export function quoteOf(code: string, now: number, days = 1) {
  const time = marketTimeAt(now)
  const price = priceAt(code, time)
  const close = priceAt(code, { day: time.day - days, minutes: MINUTES_A_DAY })
  return { price, close, change: price - close, percent: (price / close - 1) * 100 }
}
