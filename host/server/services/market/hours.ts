// When the sample market trades: on every weekday, for it knows no holidays.
import { AHEAD_OF_UTC } from '../clock'

const MINUTE = 60000
const DAY = 86400000
/** Days are counted from this one, the first Monday of 1970. */
const FIRST_MONDAY = 4 * DAY

/** From 09:30 to 11:30 and from 13:00 to 15:00, by the minute of the day at which each begins. */
const SESSIONS = [570, 780]
const SESSION_LENGTH = 120
export const MINUTES_A_DAY = SESSIONS.length * SESSION_LENGTH

export interface MarketTime {
  /** Counts the trading days. Until the market opens it is still the last one. */
  day: number
  /** How long that day has traded, with fractions. */
  minutes: number
}

export function marketTimeAt(now: number): MarketTime {
  const passed = now + AHEAD_OF_UTC - FIRST_MONDAY
  const date = Math.floor(passed / DAY)
  const weekday = date % 7
  const day = Math.floor(date / 7) * 5 + Math.min(weekday, 5)
  const minuteOfDay = (passed % DAY) / MINUTE
  if (weekday > 4 || minuteOfDay < SESSIONS[0]) return { day: day - 1, minutes: MINUTES_A_DAY }
  const traded = SESSIONS.map((start) => Math.min(Math.max(minuteOfDay - start, 0), SESSION_LENGTH))
  return { day, minutes: traded[0] + traded[1] }
}

/** The way back, to the ms of `Date.now()`. */
export function momentOf({ day, minutes }: MarketTime) {
  const date = Math.floor(day / 5) * 7 + (day % 5)
  const minuteOfDay =
    minutes > SESSION_LENGTH ? SESSIONS[1] + minutes - SESSION_LENGTH : SESSIONS[0] + minutes
  return FIRST_MONDAY + date * DAY + minuteOfDay * MINUTE - AHEAD_OF_UTC
}

/** Whether it trades today, or has done so. */
export const hasOpened = (now: number) =>
  now - momentOf({ day: marketTimeAt(now).day, minutes: 0 }) < DAY - SESSIONS[0] * MINUTE
