import { CLOSED_DAYS, FIRST_DAY, LAST_DAY } from './trading-days-data'

const CLOSING_HOUR = 15
const DAY = 86400000

function listTradingDays(): string[] {
  const days: string[] = []
  const last = Date.parse(LAST_DAY)
  for (let time = Date.parse(FIRST_DAY); time <= last; time += DAY) {
    const day = new Date(time)
    const isWeekend = day.getUTCDay() % 6 === 0
    const month = day.getUTCFullYear() * 100 + day.getUTCMonth() + 1
    const text = String(month * 100 + day.getUTCDate())
    if (!isWeekend && !CLOSED_DAYS.includes(text)) days.push(text)
  }
  return days
}

let tradingDays: string[] | undefined

/** Made when it is first needed: scripts are loaded before anything shows. */
const getTradingDays = () => (tradingDays ??= listTradingDays())

const warnRetiring = (name: string) =>
  console.warn(`${name}下线中、不要使用，请业务接口返回tday字段使用！`)

/** True when the date of a server time ("20251205140000") is a trading day. */
export function isTday(moment?: string | null): boolean {
  warnRetiring('isTday')
  return getTradingDays().includes(moment?.slice(0, 8) ?? '')
}

/** True until the exchanges close, and for a date without an hour. */
export const isBeforeCutoff = (moment: string) => Number(moment.slice(8, 10)) < CLOSING_HOUR

/**
 * The trading day that a server time counts towards, as a number such as 20251205, moved by
 * `offset` trading days. Out of the calendar it is -1, after its last day 0.
 */
export function getTday(moment?: string | null, offset = 0, advanceAfterClose = true): number {
  warnRetiring('getTday')
  if (!moment) return -1
  const day = moment.slice(0, 8)
  const days = getTradingDays()
  const index = days.findIndex((tradingDay) => tradingDay >= day)
  if (index < 0) return 0
  const isClosed = days[index] === day && !isBeforeCutoff(moment)
  return tdayAt(index + offset + (isClosed && advanceAfterClose ? 1 : 0))
}

/** A day itself, or else the trading day before it; both are written like "20251205". */
export const getLastTradingDay = (day: string) =>
  getTradingDays()
    .filter((tradingDay) => tradingDay <= day)
    .pop() ?? day

/** The trading day at a place of the calendar, -1 outside it. */
export const tdayAt = (position: number) => Number(getTradingDays()[position] ?? -1)
