import { getCache, setCache } from '../../common/timed-cache'
import { CachePolicy, type Params, type RequestOptions } from './options'

const keyOf = (url: string, params: Params) =>
  Object.keys(params).length ? url + JSON.stringify(params) : url

export const readAnswer = (url: string, params: Params) => getCache(keyOf(url, params))

const isGood = ({ retcode, ret }: Params) =>
  [retcode, ret].some((code) => code !== undefined && Number(code) === 0)

/** Texts and numbers are always kept, for later calls that ask the cache. */
export function keepAnswer(url: string, params: Params, answer: any, options: RequestOptions) {
  const { cache, forceCache, cachePolicy, cacheTime = 180000 } = options
  if (!answer || cachePolicy === CachePolicy.Readonly) return
  const isWanted = typeof answer !== 'object' || (cache && (forceCache || isGood(answer)))
  if (isWanted) setCache(keyOf(url, params), answer, cacheTime)
}
