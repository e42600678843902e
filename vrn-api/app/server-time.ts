import { getCurrentApp } from '../common/current-app'
import { getServerNow, isServerClockSet, setServerClock } from '../common/server-clock'
import { sessionStorageAlias } from '../common/session-storage'
import { SERVER_TIME_KEY } from '../constants/storage-keys'
import { formatDate, strToDate } from '../utils/dates'
import { isRecent } from '../utils/timing'
import { request } from './request'

const TIME_FILE = '/static/inc/time.shtml'
const TIMEOUT = 2000
/** Visitors learn it, too. */
const OPTIONS = { withCredentials: false, timeout: TIMEOUT }
const HOUR = 3600000

export interface ServerTimeInfo {
  /** 14 digits, from year to second. */
  SERVER_TIME_STR: string
  /** Its local fields show the server's time. */
  SERVER_TIME: Date
  /** Such as "2025-12-01 09:30:05". */
  SERVER_TIME_FORMAT: string
  /** The device's time at that moment, in ms. */
  LOAD_SERVER_TIME_CURTIME: number
}

function describeNow(): ServerTimeInfo {
  const now = getServerNow()
  return {
    SERVER_TIME_STR: formatDate(now, '%Y%MM%dd%hh%mm%ss'),
    SERVER_TIME: now,
    SERVER_TIME_FORMAT: formatDate(now, '%Y-%MM-%dd %hh:%mm:%ss'),
    LOAD_SERVER_TIME_CURTIME: Date.now(),
  }
}

/** Answers whether the server has told the time. */
async function askServerTime() {
  const answer = await request(TIME_FILE, { hideLoading: true }, OPTIONS).catch(() => '')
  const text = String(answer).trim()
  const isTold = /^\d{14}$/.test(text)
  if (isTold) {
    setServerClock(strToDate(text, '%Y%M%d%h%m%s')!)
    storeServerTime(describeNow())
  }
  return isTold
}

/** Only where the device's clock shows about the same, as it does in Beijing's time zone. */
function storeServerTime(time: ServerTimeInfo) {
  const difference = Math.abs(time.SERVER_TIME.getTime() - time.LOAD_SERVER_TIME_CURTIME)
  if (difference < HOUR) sessionStorageAlias.setItem(SERVER_TIME_KEY, time)
}

let loading: Promise<boolean> | undefined
let askedAt = 0
/** Once it has stayed away, nobody waits for it. */
let hasAsked = false

/** Asks even if it is known. Answers whether the server has told it. Never rejects. */
export function renewServerTime(): SafePromise<boolean> {
  // A call from before the phone slept keeps nobody waiting.
  if (loading && isRecent(askedAt, TIMEOUT)) return loading
  askedAt = Date.now()
  const own = askServerTime().finally(() => {
    if (loading === own) loading = undefined
    hasAsked = true
  })
  return (loading = own)
}

/**
 * The server's time. It is asked for once, then the device's clock moves it on; without an answer
 * that stands in. Never rejects.
 */
export async function loadServerTime(useCache = true) {
  if (!useCache || !(isServerClockSet() || hasAsked)) await renewServerTime()
  return describeNow()
}

/** The same, kept on the app for its pages. */
export async function fetchServerTime(useCache?: boolean) {
  const time = await loadServerTime(useCache)
  getCurrentApp().setServerTime?.(time)
  return time
}
