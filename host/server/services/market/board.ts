/*
 * Answers two calls with benchmark quotes, a weather for each recent trading day and a prize
 * state. Both share one answer function and differ only in their codes: the first takes all
 * benchmarks, the second those the caller names. Everything is worked out from the time of the
 * call.
 */
import type { Service } from '../../service'
import { toBeijingText } from '../clock'
import { marketTimeAt, momentOf } from './hours'
import { INDICES } from './listings'
import { chanceOf, quoteOf } from './prices'

const SERVICE = '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.tool.ao.facade.FuaplToolAoService.'

/** This service has its own codes for the first four indices; the watchlist knows them by heart. */
const BENCHMARKS = ['sh000001', 'sz399001', 'sz399006', 'hkHSI']

const WEATHERS = ['SUNNY', 'SUNNY', 'OVERCAST', 'RAINY']
const BOND_DAYS = 5
const Prize = { None: 1, ToCollect: 2 }

function stockQuote(stock_code: string, now: number) {
  // The place in BENCHMARKS is also the place in INDICES, so the two must keep the same order. An
  // unknown code would give -1 and throw here, hence the filter in answer.
  const { code, name } = INDICES[BENCHMARKS.indexOf(stock_code)]
  const { price, change, percent } = quoteOf(code, now)
  return {
    stock_code,
    stock_name: name,
    price: price.toFixed(2),
    price_rise: change.toFixed(2),
    rise_rate: percent.toFixed(2),
  }
}

/** The last trading days, the latest first. */
const bondDays = (now: number) =>
  Array.from({ length: BOND_DAYS }, (_, ago) => {
    // Steps back by trading days, so Monday is followed by Friday. The date seeds the weather,
    // which thus stays the same all day.
    const date = toBeijingText(momentOf({ day: marketTimeAt(now).day - ago, minutes: 0 }))
    return {
      day: date.slice(8, 10),
      weather: WEATHERS[Math.floor(chanceOf(date) * WEATHERS.length)],
    }
  })

const answer =
  (codesOf: (params: Record<string, any>) => string[]): Service =>
  (params, _request, { now, circumstances }) => ({
    retcode: '0',
    retmsg: 'ok',
    stock_quote_list: codesOf(params)
      .filter((code) => BENCHMARKS.includes(code))
      .map((code) => stockQuote(code, now())),
    bond_quotes: bondDays(now()),
    recv_prize_status: circumstances.user === 'existing' ? Prize.ToCollect : Prize.None,
  })

export const board: Record<string, Service> = {
  [`${SERVICE}initStockRealTimeQuotes`]: answer(() => BENCHMARKS),
  [`${SERVICE}refreshStockRealTimeQuotes`]: answer((params) => params.stock_code_list ?? []),
}
