import { isPlainObject } from '../../utils/records'
import { messageOf } from '../dravo-bridge'
import { send } from './client'
import { toLogName, type Params, type RequestOptions } from './options'
import { usePrefetchData } from './prefetched'
import { getResponseCache } from './response-cache'

export { CachePolicy, type RequestOptions } from './options'
export type { ExperimentGroup } from './experiments'
export { removeResponseCache } from './response-cache'
export { showErrorBox } from './error-box'

const mark = (answer: any, fromCache: boolean) =>
  isPlainObject(answer) ? { ...answer, fromCache } : answer

/**
 * Calls the product's servers. The answer keeps the servers' form, whatever its return code; only
 * a call that got no answer, or no login, rejects.
 */
export async function request<T = any>(
  url: string,
  params?: Params | null,
  options?: RequestOptions,
): Promise<T> {
  // Copies: the call leaves later, maybe twice, and the page may go on to change its records.
  const call = { url, params: { ...params }, options: { ...options } }
  const log = (error: unknown) => console.error(toLogName(url), toLogName(messageOf(error)))

  const kept = call.options.cache && getResponseCache(call)
  if (kept) return mark(kept, true)
  const prefetched = await usePrefetchData(url, call.params).catch(log)
  if (prefetched) return prefetched as T
  try {
    return mark(await send(call), false)
  } catch (error) {
    log(error)
    throw error
  }
}

/** Its code is 0, as a number or a text. An empty or missing code is no success. */
export const hasSucceeded = (answer?: { retcode?: unknown } | null) =>
  String(answer?.retcode) === '0'
