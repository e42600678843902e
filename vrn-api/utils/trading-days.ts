import { CLOSED_DAYS, FIRST_DAY, LAST_DAY } from './trading-days-data'

const CLOSING_HOUR = 15

const TRADING_DAYS = listTradingDays()

function listTradingDays(): string[] {
  const days: string[] = []
  const last = new Date(LAST_DAY)
  for (const day = new Date(FIRST_DAY); day <= last; day.setUTCDate(day.getUTCDate() + 1)) {
    const isWeekend = day.getUTCDay() % 6 === 0
    const text = day.toISOString().slice(0, 10).replace(/-/g, '')
    if (!isWeekend && !CLOSED_DAYS.includes(text)) days.push(text)
  }
  return days
}

const warnRetiring = (name: string) =>
  console.warn(`${name}下线中、不要使用，请业务接口返回tday字段使用！`)

/** True when the date of a server time ("20251205140000") is a trading day. */
export function isTday(moment?: string | null): boolean {
  warnRetiring('isTday')
  return TRADING_DAYS.includes(moment?.slice(0, 8) ?? '')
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
  const index = TRADING_DAYS.findIndex((tradingDay) => tradingDay >= day)
  if (index < 0) return 0
  const isClosed = TRADING_DAYS[index] === day && !isBeforeCutoff(moment)
  return tdayAt(index + offset + (isClosed && advanceAfterClose ? 1 : 0))
}

/** The trading day at a place of the calendar, -1 outside it. */
export const tdayAt = (position: number) => Number(TRADING_DAYS[position] ?? -1)
