// The quotes of the market board. Neither call rejects.
import { checkEntityDomain, getDomain } from '@/vrn-api/app/domains'
import { messageOf } from '@/vrn-api/app/dravo-bridge'
import { getHost } from '@/vrn-api/common/environment'
import { createServiceCall, NO_ANSWER } from './service-call'

const SERVICE = '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.tool.ao.facade.FuaplToolAoService.'

type Figure = string | number | null

export interface StockQuoteRecord {
  stock_code?: string
  stock_name?: string
  price?: Figure
  /** In points. */
  price_rise?: Figure
  /** In percent; a rise has no sign. */
  rise_rate?: Figure
}

export interface BondQuote {
  /** Of the month. */
  day?: Figure
  weather?: string
}

export interface BoardQuotes {
  stock_quote_list: StockQuoteRecord[]
  /** The latest day first. */
  bond_quotes: BondQuote[]
  recv_prize_status: Figure
}

/** It is polled all the same, but reported once. */
let isDown = false

function reportOnce(logcode: string, msg: string) {
  if (isDown) return undefined
  isDown = true
  return { logcode, msg }
}

const call = createServiceCall({
  defaultMessage: '系统繁忙，请稍后重试',
  fallback: NO_ANSWER,
  logRefusal: (path, { retcode, retmsg }) =>
    reportOnce('行情CGI返回错误码不为0', `url: ${path}, code: ${retcode}, msg: ${retmsg}`),
  logFailure: (path, error) =>
    reportOnce('行情CGI请求异常', `url: ${path},  error: ${messageOf(error)}`),
})

/** Partners' hosts don't serve quotes. */
async function requestQuoteRpc(method: string, body: object) {
  const isOwn = ['kelmorawm', 'bravik'].some((entity) =>
    checkEntityDomain(entity, { shouldReport: false }),
  )
  const origin = `https://${isOwn ? getHost() : getDomain('kelmorawm')}`
  const answer = await call<BoardQuotes>(SERVICE + method, body, { origin })
  if (answer.retcode === 0) isDown = false
  return answer
}

export const requestInitStockQuotes = (body: { scene: number }) =>
  requestQuoteRpc('initStockRealTimeQuotes', body)

export const requestRefreshStockQuotes = (body: { stock_code_list: unknown[] }) =>
  requestQuoteRpc('refreshStockRealTimeQuotes', body)
