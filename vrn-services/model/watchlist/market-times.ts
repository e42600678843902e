import { fetchServerTime } from '@/vrn-api/app/server-time'
import { formatDate } from '@/vrn-api/utils/dates'
import { getTday, isTday } from '@/vrn-api/utils/trading-days'
import { toMonthDay } from './formats'

/** From then on the day's net values are expected. */
const NET_VALUES_DUE = '2000'
const OPENING = '0930'

/** Days have eight digits. */
export interface MarketDates {
  today: string
  /** Hour and minute, such as "0930". */
  time: string
  isTradingDay: boolean
  /** Today, or else the next trading day. */
  estimateDay: string
  /** Of the latest net values that should be out. */
  netValueDay: string
}

/** Those of one minute: the calendar logs every question. */
let latest: MarketDates | undefined

export async function fetchMarketDates(): Promise<MarketDates> {
  const now = (await fetchServerTime()).SERVER_TIME_STR
  const [today, time] = [now.slice(0, 8), now.slice(8, 12)]
  if (latest?.today === today && latest.time === time) return latest
  const isTradingDay = isTday(now)
  const tradingDay = (offset: number) => {
    const day = getTday(now, offset, false)
    return day > 0 ? String(day) : ''
  }
  return (latest = {
    today,
    time,
    isTradingDay,
    estimateDay: tradingDay(0),
    netValueDay: isTradingDay && time >= NET_VALUES_DUE ? today : tradingDay(-1),
  })
}

interface TransTime {
  /** From 09:30 of a trading day to its end. */
  isTransTime: boolean
  /** The date of the estimated income, or why there is none. */
  transDesc: string
}

export interface MarketTimeInfo extends TransTime {
  /** Eight digits. */
  today: string
  netValueTime: string
  /** Of the estimates: on rest days the last ones stay. */
  netEvaValueTime: string
  /** Why the market rests, or else the time. */
  timeDesc: string
}

const RESTS = [
  ['0000', '0915', '未开盘'],
  ['1200', '1300', '午间休市'],
  ['1600', '2359', '已收盘'],
]

const describeTime = (time: string) =>
  RESTS.find(([from, to]) => from <= time && time <= to)?.[2] ??
  formatDate(new Date(), '%Y-%MM-%dd %hh:%mm')

function describeTransTime({ today, time, isTradingDay }: MarketDates): TransTime {
  const isTransTime = isTradingDay && time >= OPENING
  const whyNoIncome = isTradingDay ? '9:30后展示' : '非交易日不展示'
  return { isTransTime, transDesc: isTransTime ? toMonthDay(today) : whyNoIncome }
}

export const getTransTimeDesc = async () => describeTransTime(await fetchMarketDates())

export async function getMarketTimeInfo(): Promise<MarketTimeInfo> {
  const dates = await fetchMarketDates()
  const { today, time, isTradingDay, netValueDay } = dates
  return {
    today,
    ...describeTransTime(dates),
    netValueTime: toMonthDay(netValueDay),
    netEvaValueTime: toMonthDay(isTradingDay ? today : netValueDay),
    timeDesc: isTradingDay ? describeTime(time) : '已休市',
  }
}
