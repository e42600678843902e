import { formatDate, toBeijingTime } from '../utils/dates'

interface Clock {
  /** Its local fields show what the server's clock in Beijing showed. */
  readonly serverTime: Date
  /** The device's time at that moment, in ms. */
  readonly loadedAt: number
}

let clock: Clock | undefined

export const isServerClockSet = () => Boolean(clock)

export function setServerClock(serverTime: Date) {
  clock = { serverTime, loadedAt: Date.now() }
}

/** Until the server's time is known, the device's clock stands in. */
const readClock = () =>
  clock ? new Date(clock.serverTime.getTime() + Date.now() - clock.loadedAt) : toBeijingTime()

/** The server's time now: in ms, as text in a format or with 17 digits ("full"), else as a date. */
export function getServerNow(kind: 'time'): number
export function getServerNow(kind: 'string' | 'full', format?: string): string
export function getServerNow(kind?: ''): Date
export function getServerNow(kind = '', format = '%Y-%MM-%dd %hh:%mm:%ss') {
  const now = readClock()
  if (kind === 'time') return now.getTime()
  if (kind === 'string') return formatDate(now, format)
  return kind === 'full' ? formatDate(now, '%Y%MM%dd%hh%mm%ss%cds') : now
}

/**
 * The servers' day at a moment of the device's clock, such as "20261225". What came before the servers
 * had told the time gets its day by this, too.
 */
export const getDayAt = (moment: number) =>
  formatDate(new Date(getServerNow('time') + moment - Date.now()), '%Y%MM%dd')

export const getToday = () => getDayAt(Date.now())
