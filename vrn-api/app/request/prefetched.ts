import { pageLife } from '../../common/page-life'
import { toLogName, type Params } from './options'

/** An answer that the host fetched before the page asked for it. */
interface Prefetched {
  /** What it was asked with, and which of that plays no part. */
  data: Params
  ignoreKeys?: string[]
  used?: boolean
  result: unknown
}

const isRecord = (value: unknown): value is Params => typeof value === 'object' && value !== null

function isSame(a: unknown, b: unknown): boolean {
  if (a === b || !isRecord(a) || !isRecord(b)) return a === b
  const keys = Object.keys(a)
  return (
    keys.length === Object.keys(b).length && keys.every((key) => key in b && isSame(a[key], b[key]))
  )
}

const without = (params: Params = {}, keys: string[] = []) =>
  Object.fromEntries(Object.entries(params).filter(([key]) => !keys.includes(key)))

/**
 * Each answer serves once. They lie in a global list, named by the address that pages call. A page
 * that has begun anew is another day's, or another person's.
 */
export async function usePrefetchData(url: string, params: Params): Promise<unknown> {
  if (pageLife.value) return
  const list: unknown = (globalThis as Record<string, unknown>)[url]
  if (!Array.isArray(list)) return
  const entries: Prefetched[] = list
  const fits = ({ data, ignoreKeys }: Prefetched) =>
    isSame(without(data, ignoreKeys), without(params, ignoreKeys))

  const unused = entries.filter(({ used }) => !used)
  const found = unused.find(fits)
  if (found?.result) {
    console.warn(`${toLogName(url)} is answered from the prefetch`)
    for (const entry of entries) entry.used = fits(entry)
    return found.result
  }
  if (unused.length) {
    console.error(`${toLogName(url)}接口prefetch没生效，参数没和业务代码对齐。`)
  }
}
