import { buildQueryString, parseQueryString, type Query } from './query'

const SCHEME =
  /^(?:https?|vrn|plugin|store|yaxle|samsungapps|(?:app|honor|mi|vivo|oppo)?market):\/\//i

/** True for web addresses, app links and store links. */
export const isAbsoluteUrl = (url = '') => SCHEME.test(url)

/** Puts "/" in front of a page path that lacks it. */
export const normalizePagePath = (path = '') =>
  !path || path.startsWith('/') || isAbsoluteUrl(path) ? path : `/${path}`

/** Adds to an address what is ready for it, such as "a=1". */
export const addQuery = (url: string, query: string) =>
  query ? `${url}${/\?/.test(url) ? '&' : '?'}${query}` : url

export function parseUrlPath(url = ''): { path: string; search: Query } {
  const [path] = url.split('?', 1)
  return { path: normalizePagePath(path), search: parseQueryString(url.slice(path.length + 1)) }
}

interface UrlInfo {
  path?: string
  query?: string | Query
  /** Lets `query` win over what the path itself carries. */
  isOverwrite?: boolean
}

/** Joins path and query. Nothing is encoded here. */
export function parseInfoToUrl({ path, query, isOverwrite = false }: UrlInfo): string {
  if (!path || typeof path !== 'string') {
    console.warn('参数错误')
    return ''
  }
  const url = parseUrlPath(path.trim())
  const given = parseQueryString(query)
  const search = buildQueryString(
    isOverwrite ? { ...url.search, ...given } : { ...given, ...url.search },
  )
  return search ? `${url.path}?${search}` : url.path
}
