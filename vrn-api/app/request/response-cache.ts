import { getCookie } from '../../common/login-info'
import { pageLife } from '../../common/page-life'
import { getCache, removeCache, setCache } from '../../common/timed-cache'
import { CachePolicy, type Call, type Params } from './options'

/** An answer belongs to the account that asked: for another one the cache is empty. */
const keyOf = (url: string, params: Params, account = getCookie('vruin')) =>
  JSON.stringify([account, url, params])

/** A page that begins anew asks for everything anew. */
export function getResponseCache({ url, params }: Call) {
  const kept = getCache(keyOf(url, params))
  return kept?.life === pageLife.value ? kept.answer : null
}

/** For an answer that has turned out to be of no use. */
export const removeResponseCache = (url: string, params: Params = {}) =>
  removeCache(keyOf(url, params))

const isGood = ({ retcode, ret }: Params) =>
  [retcode, ret].some((code) => code !== undefined && Number(code) === 0)

/** Texts and numbers are always kept, for later calls that ask the cache. */
export function setResponseCache({ url, params, options }: Call, answer: any, account: string) {
  const { cache, forceCache, cachePolicy, cacheTime = 180000 } = options
  if (!answer || cachePolicy === CachePolicy.Readonly) return
  const isWanted = typeof answer !== 'object' || (cache && (forceCache || isGood(answer)))
  const kept = { answer, life: pageLife.value }
  if (isWanted) setCache(keyOf(url, params, account), kept, cacheTime)
}
