// Where the subscription period of a product stands. Moments and durations are in ms.
import { strToDate } from '@/vrn-api/utils/dates'

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** Of a time written like "2024-03-05 09:30:00". */
export const toMoment = (time?: string) => strToDate(time)?.getTime()

type TimeState = 'unSaleTime' | 'endMore3' | 'endBetween1to3' | 'endLess1' | 'endSaleTime'

/** None when one of the moments is no number. */
export function getTimeState(now: number, start: number, end: number): TimeState | undefined {
  if (![now, start, end].every(Number.isFinite)) return undefined
  const left = end - now
  if (left < 0) return 'endSaleTime'
  if (start > now) return 'unSaleTime'
  if (left > 3 * DAY) return 'endMore3'
  return left >= DAY ? 'endBetween1to3' : 'endLess1'
}

/** "endOnly1" is an open sale with nothing to count down: it lasts a day at most, or has no end. */
export type SaleTimeState = TimeState | 'endOnly1'

/** For a new fund's card. Here a sale is over at the moment of its end. */
export function getSaleTimeState(now: number, start = 0, end?: number): SaleTimeState {
  if (end === undefined) return start > now ? 'unSaleTime' : 'endOnly1'
  const state = end > now ? getTimeState(now, start, end) : undefined
  return state === 'endLess1' && end - start <= DAY ? 'endOnly1' : (state ?? 'endSaleTime')
}

const toFigure = (count: number) => String(Math.floor(count)).padStart(2, '0')

const UNITS = ['day', 'hour', 'min', 'sec'] as const
type TimeUnit = (typeof UNITS)[number]

/**
 * The figures of a countdown, each of two digits at least, and zeros when it is over. The largest unit
 * counts all that is above it.
 */
export function splitDuration(left: number, largest: TimeUnit = 'day') {
  const duration = Math.max(0, left)
  const rest = (unit: TimeUnit, limit: number) =>
    UNITS.indexOf(unit) > UNITS.indexOf(largest) ? limit : Infinity
  return {
    day: toFigure(duration / DAY),
    hour: toFigure((duration / HOUR) % rest('hour', 24)),
    min: toFigure((duration / MINUTE) % rest('min', 60)),
    sec: toFigure((duration / SECOND) % rest('sec', 60)),
  }
}

/** The figures that an open sale counts down, by their units. */
export function getCountdown(state: 'endBetween1to3' | 'endLess1', left: number) {
  const { day, hour, min, sec } = splitDuration(left)
  const figures: Record<string, string> =
    state === 'endLess1' ? { 时: hour, 分: min, 秒: sec } : { 天: day, 时: hour, 分: min }
  return figures
}

/** "2024-03-05 09:30:00" reads "03月05日 09:30"; what is written in another way gives none. */
export function date2str(time: string) {
  const [, month, day, clock] = /^\d{4}-(\d\d)-(\d\d) (\d\d:\d\d)/.exec(time) ?? []
  return month ? `${month}月${day}日 ${clock}` : ''
}
