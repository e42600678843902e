// Some hosts fetch a page's data before they start the page. It answers the page's first queries.
import { sendError } from '@/vrn-api/app/send-error'
import { getCache, removeCache, setCache } from '@/vrn-api/common/timed-cache'
import { LogType } from '@/vrn-api/constants/reports'
import { asRecord, isPlainObject } from '@/vrn-api/utils/records'
import { parseJSON } from '@/vrn-api/utils/json'

interface PrefetchingHost {
  getBackgroundFetchData(options: {
    fetchType: 'pre'
    /** `fetchedData` is a JSON text, `timeStamp` when the host fetched it, in ms. */
    success(result: { fetchedData?: string; timeStamp?: number }): void
  }): void
}

const findHost = () =>
  'getBackgroundFetchData' in (globalThis.uni ?? {})
    ? (globalThis.uni as unknown as PrefetchingHost)
    : undefined

/** In ms after the host has fetched it. */
const LIFETIME = 6000
const PARTS = ['asset_index', 'dp_data', 'short_cut_data']

const toCacheKey = (key: string) => `prefetch-${key}`

function keep(fetchedData: string | undefined, age: number) {
  const data = asRecord(parseJSON(fetchedData))
  for (const name of PARTS) {
    const part = data[name]
    if (!isPlainObject(part)) continue
    const key = name === 'dp_data' && part.dp_page ? `${name}-${part.dp_page}` : name
    // It reads as a good answer of the servers.
    const answer = { ...part, retcode: 0, result: 0, fetchType: 0 }
    setCache(toCacheKey(key), answer, LIFETIME - age)
  }
  console.log('prefetch', data, age)
}

/** Takes over what the host has fetched. To be called once, when the page starts. */
export function pullPrefetchData() {
  findHost()?.getBackgroundFetchData({
    fetchType: 'pre',
    success({ fetchedData, timeStamp }) {
      const age = Date.now() - (timeStamp || 0)
      if (Math.abs(age) < LIFETIME) keep(fetchedData, age)
    },
  })
}

/** An empty record when there is nothing fresh. Each answer serves one query, unless it is to stay. */
export function getPrefetchData(key: string, remove = true): Record<string, any> {
  const answer = findHost() && key && getCache(toCacheKey(key))
  if (!answer) return {}
  if (remove) removeCache(toCacheKey(key))
  const desc = `use preFech data -${key} -${answer.fetchType}`
  console.log(desc)
  sendError({ logtype: LogType.BUSINESS, logcode: 'mpPrefetch', desc })
  return answer
}
