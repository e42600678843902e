import { getOrigin } from '../../common/environment'
import { IS_APP_IOS } from '../../common/flags'
import { isLogin } from '../../common/login-info'
import { traits } from '../../common/traits'
import { buildQueryString, encodeQueryValues, flattenForForm } from '../../utils/query'
import { addQuery } from '../../utils/url'
import { addBiStat } from '../reports/bi-stat'
import { isRpcUrl } from './endpoints'
import { getCookiesAsStr, getToken, mayGetLoginData } from './login-data'
import type { Call, Params } from './options'
import type { HttpRequest } from './transport'

const encode = (params: Params) =>
  buildQueryString(encodeQueryValues(traits.hasOlderRequests ? flattenForForm(params) : params))

/** Where a call goes, without what is added on the way. */
export function toAddress({ url, options }: Call): string {
  const path = url.replace(/^(?:https?:)?\/\/[^/?#]*/i, '')
  if (path !== url && !options.adaptiveOrigin) return url.replace(/^\/\//, 'https://')
  return `${getOrigin()}${path.startsWith('/') ? '' : '/'}${path}`
}

const CACHE_BUSTER = /([?&]_=)\d+/

/** A random number keeps caches on the way from answering. */
function refresh(url: string, isOptional = false): string {
  const random = Math.floor(Math.random() * 1e8)
  if (CACHE_BUSTER.test(url)) return url.replace(CACHE_BUSTER, (_, name: string) => name + random)
  return isOptional ? url : addQuery(url, `_=${random}`)
}

/** Later ones win, however they spell a name. */
function mergeHeaders(...all: (Record<string, string> | undefined)[]) {
  const headers = all.flatMap((some) => Object.entries(some ?? {}))
  const byName = new Map(headers.map((header) => [header[0].toLowerCase(), header]))
  return Object.fromEntries(byName.values())
}

/** The servers take JSON under this name, too. */
const FORM = { 'content-type': 'application/x-www-form-urlencoded' }
const AJAX = { Accept: 'application/json', 'X-Requested-With': 'XMLHttpRequest' }

const methodOf = ({ options }: Call) => (options.method || options.type || 'get').toUpperCase()

/** Fields travel in the body of a POST, else in the query. */
function attach(fields: Params, request: Omit<HttpRequest, 'body'>, isJson: boolean): HttpRequest {
  if (request.method === 'POST') {
    return { ...request, body: isJson ? JSON.stringify(fields) : encode(fields) }
  }
  return { ...request, url: addQuery(request.url, encode(fields)), body: '' }
}

/** Foreign servers never see the login, nor do our own when the page keeps it back. */
export const carriesLogin = (call: Call) =>
  call.options.withCredentials !== false &&
  !call.options.ignoreLoginInfo &&
  mayGetLoginData(toAddress(call))

/** Brings a call into the form that the servers expect. */
export function prepareRequestConfig(call: Call): HttpRequest {
  const { params, options } = call
  if (options.ignoreLoginInfo) {
    const headers = mergeHeaders(FORM, options.headers)
    return attach(params, { url: toAddress(call), method: methodOf(call), headers }, true)
  }

  const isRpc = isRpcUrl(call.url)
  const method = isRpc ? 'POST' : methodOf(call)
  const url = refresh(addQuery(toAddress(call), 'report_platform=app'), options.skipRandomToken)

  const { hasOlderRequests } = traits
  const hasLoginData = carriesLogin(call) && (!hasOlderRequests || isLogin())
  // Android sends the host's own cookies.
  const cookie =
    (IS_APP_IOS || hasOlderRequests) && hasLoginData ? { cookie: getCookiesAsStr() } : undefined
  const headers = mergeHeaders(FORM, options.headers, AJAX, cookie)
  const hasToken = hasLoginData && (method === 'POST' || !options.skipRandomToken)
  const fields = {
    ...(options.useJson !== false && { OutPutType: 'JSON' }),
    ...addBiStat(call.url, params),
    ...(hasToken && { g_tk: getToken() }),
  }
  return attach(fields, { url, method, headers }, isRpc || Boolean(options.shouldStringify))
}
