import { isPlainObject } from '../../utils/records'
import { send } from './client'
import { toLogName, type Params, type RequestOptions } from './options'
import { takePrefetched } from './prefetched'
import { keepAnswer, readAnswer } from './response-cache'

export { CachePolicy, type RequestOptions } from './options'
export { showErrorBox, type ErrorBoxOptions } from './error-box'

const mark = (answer: any, fromCache: boolean) =>
  isPlainObject(answer) ? { ...answer, fromCache } : answer

/**
 * Calls the product's servers. The answer keeps the servers' form, whatever its return code; only
 * a call that got no answer, or no login, rejects.
 */
export async function request<T = any>(
  url: string,
  params: Params = {},
  options: RequestOptions = {},
): Promise<T> {
  const kept = options.cache && readAnswer(url, params)
  if (kept) return mark(kept, true)
  try {
    const prefetched = await takePrefetched(url, params).catch(() => undefined)
    if (prefetched) return prefetched as T
    const answer = await send({ url, params, options })
    keepAnswer(url, params, answer, options)
    return mark(answer, false)
  } catch (error) {
    console.error(toLogName(url), (error as Error).message)
    throw error
  }
}
