import { getOrigin } from '../../common/environment'
import { IS_APP_IOS } from '../../common/flags'
import { buildQueryString, encodeQueryValues } from '../../utils/query'
import { appendBiStat } from '../reports/bi-stat'
import { isRpcUrl } from './endpoints'
import { getCookiesAsStr, getToken, mayGetLoginData } from './login-data'
import type { Call, Params, RequestOptions } from './options'

const encode = (params: Params) => buildQueryString(encodeQueryValues(params))

const addQuery = (url: string, query: string) =>
  query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url

function toAddress(url: string, adaptiveOrigin = false): string {
  if (adaptiveOrigin) return toAddress(url.replace(/^(?:https?:)?\/\/[^/?#]*/i, ''))
  if (/^https?:\/\//i.test(url)) return url
  if (url.startsWith('//')) return `https:${url}`
  return `${getOrigin()}${url.startsWith('/') ? '' : '/'}${url}`
}

/** A random number keeps caches on the way from answering. */
function refresh(url: string, isOptional = false): string {
  const random = Math.floor(Math.random() * 1e8)
  const refreshed = url.replace(/([?&]_=)\d+/, (_, name: string) => name + random)
  return refreshed !== url || isOptional ? refreshed : addQuery(url, `_=${random}`)
}

const toHeaders = (own: RequestOptions['headers'], hasLoginData: boolean) => ({
  'content-type': 'application/x-www-form-urlencoded',
  ...own,
  Accept: 'application/json',
  'X-Requested-With': 'XMLHttpRequest',
  // Android sends the host's own cookies.
  ...(IS_APP_IOS && hasLoginData && { cookie: getCookiesAsStr() }),
})

/** Foreign servers never see the login, nor do our own when the page keeps it back. */
export const carriesLogin = ({ url, options }: Call) =>
  options.withCredentials !== false && mayGetLoginData(toAddress(url, options.adaptiveOrigin))

/** Brings a call into the form that the servers expect. */
export function prepareRequest(call: Call) {
  const { url, params, options } = call
  const isRpc = isRpcUrl(url)
  const method = isRpc ? 'POST' : (options.method ?? 'get').toUpperCase()
  const isPost = method === 'POST'

  const hasLoginData = carriesLogin(call)
  const hasToken = hasLoginData && (isPost || !options.skipRandomToken)
  const fields = {
    ...(options.useJson !== false && { OutPutType: 'JSON' }),
    ...appendBiStat(url, params),
    ...(hasToken && { g_tk: getToken() }),
  }

  const address = addQuery(toAddress(url, options.adaptiveOrigin), 'report_platform=app')
  const target = refresh(address, options.skipRandomToken)
  const headers = toHeaders(options.headers, hasLoginData)
  if (!isPost) return { url: addQuery(target, encode(fields)), method, headers, body: '' }
  const body = isRpc || options.shouldStringify ? JSON.stringify(fields) : encode(fields)
  return { url: target, method, headers, body }
}
