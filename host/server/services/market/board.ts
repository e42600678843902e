import type { Service } from '../../service'
import { toBeijingText } from '../clock'
import { marketTimeAt, momentOf } from './hours'
import { findListing, INDICES } from './listings'
import { chanceOf, quoteOf } from './prices'

const SERVICE = '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.tool.ao.facade.FuaplToolAoService.'

const WEATHERS = ['SUNNY', 'SUNNY', 'OVERCAST', 'RAINY']
const BOND_DAYS = 5
const Prize = { None: 1, ToCollect: 2 }

function stockQuote(code: string, now: number) {
  const { price, change, percent } = quoteOf(code, now)
  return {
    stock_code: code,
    stock_name: findListing(code)?.name,
    price: price.toFixed(2),
    price_rise: change.toFixed(2),
    rise_rate: percent.toFixed(2),
  }
}

/** The last trading days, the latest first. */
const bondDays = (now: number) =>
  Array.from({ length: BOND_DAYS }, (_, ago) => {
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
      .filter(findListing)
      .map((code) => stockQuote(code, now())),
    bond_quotes: bondDays(now()),
    recv_prize_status: circumstances.user === 'existing' ? Prize.ToCollect : Prize.None,
  })

export const board: Record<string, Service> = {
  [`${SERVICE}initStockRealTimeQuotes`]: answer(() => INDICES.slice(0, 4).map(({ code }) => code)),
  [`${SERVICE}refreshStockRealTimeQuotes`]: answer((params) => params.stock_code_list ?? []),
}
