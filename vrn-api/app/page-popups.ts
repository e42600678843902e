// How often and when the popups of a page have shown. The host keeps a record for each under a key
// that the page has chosen, and the servers have a copy. What the records say is the page's affair.
import { localStorageAlias } from '../common/local-storage'
import { sessionStorageAlias } from '../common/session-storage'
import { PAGE_POPUP_WRITE_PATH } from '../constants/settings'
import { isPlainObject, toRecords } from '../utils/records'
import { hasSucceeded, request } from './request'
import { fetchServerTime } from './server-time'

interface PagePopRecord {
  page_key?: string
  other?: number | string
  times?: number | string
  expire_time?: number | string
  latest_time?: number | string
}

interface Answer {
  retcode?: number | string
  pop_info?: PagePopRecord[]
  data?: unknown
}

const QUERY_PATH = '/app/v2.0/vrn_comm_get_page_pop_info.cgi'
const QUIETLY = { ignore_error: true, hideLoading: true }

/** Says of each key whether the servers have yet to hear of its record, and since when. */
const UPDATES_KEY = 'vrn_page_pop_updates'

type Updates = Record<string, { isNeedUpdate: boolean; updateTime: string } | undefined>

const readUpdates = (): Updates => localStorageAlias.getItem(UPDATES_KEY) || {}

async function noteUpdates(keys: string[], isNeedUpdate = false) {
  const { SERVER_TIME_STR: updateTime } = await fetchServerTime()
  const noted = keys.map((key) => [key, { isNeedUpdate, updateTime }])
  localStorageAlias.setItem(UPDATES_KEY, { ...readUpdates(), ...Object.fromEntries(noted) })
}

/** Never rejects: a record that didn't arrive is sent again when it is next read. */
async function send(record: PagePopRecord): Promise<Answer | Error> {
  const answer = await request<Answer>(
    PAGE_POPUP_WRITE_PATH,
    { ...record, ...QUIETLY },
    { method: 'post' },
  ).catch((error: Error) => error)
  if (record.page_key) await noteUpdates([record.page_key], !hasSucceeded(answer as Answer))
  return answer
}

/** Answers what the servers say, or why they said nothing. */
export async function uploadPagePopInfo(record: PagePopRecord) {
  if (record.page_key && sessionStorageAlias.getItem(record.page_key)) return
  const answer = await send(record)
  return answer instanceof Error ? answer : answer?.data
}

/** Sends a stored record that the servers don't know yet. */
export async function syncPagePopRecord(pageKey: string, record?: PagePopRecord | '') {
  if (!pageKey || !record || readUpdates()[pageKey]?.isNeedUpdate === false) return
  await send({ ...record, page_key: pageKey })
}

function toFields(value: unknown): PagePopRecord {
  if (value === true) return { other: 1 }
  if (typeof value === 'string') return { other: value }
  if (!isPlainObject(value)) return {}
  const { other, times, expire_time, latest_time } = value
  const given = Object.entries({ other, times, expire_time, latest_time })
  return Object.fromEntries(given.filter(([, field]) => field))
}

/** Keeps what a page says of a popup: true, a text or the fields of its record. */
export async function setPagePopInfo(pageKey: string, value: unknown, toServer = true) {
  if (!value) return
  const record = { page_key: pageKey, ...toFields(value) }
  localStorageAlias.setItem(pageKey, record)
  return toServer ? uploadPagePopInfo(record) : { retcode: 0, retmsg: 'OK' }
}

interface PopQuery {
  /** One key, or several joined by ",". */
  page_key: string
}

export const queryPagePopInfo = (params: PopQuery) => request<Answer>(QUERY_PATH, params)

/** Answers the error when there is no answer. Good ones are kept for ever, for those who ask for them. */
export async function queryPagePopInfoCached(
  useCache: boolean,
  params: PopQuery,
): Promise<Answer | Error> {
  const cacheKey = `${QUERY_PATH}_${JSON.stringify(params)}`
  const kept = useCache && localStorageAlias.getItem(cacheKey)
  if (kept) return kept
  try {
    const answer = await queryPagePopInfo({ ...params, ...QUIETLY })
    if (hasSucceeded(answer)) localStorageAlias.setItem(cacheKey, answer)
    return answer
  } catch (error) {
    console.log('error!', error)
    return error as Error
  }
}

/** The records by their keys, with `retcode` 0; or the servers' answer when they have refused. */
export async function getPagePopInfo(pageKeys: string, fromServer = true) {
  const keys = pageKeys.split(',')
  const found: Record<string, PagePopRecord> = {}
  for (const key of keys) {
    const record = localStorageAlias.getItem(key)
    if (record) found[key] = record
  }
  await Promise.all(Object.entries(found).map(([key, record]) => syncPagePopRecord(key, record)))
  const result = () => ({ ...found, retcode: 0, retmsg: 'OK' })
  if (!fromServer || keys.every((key) => found[key])) return result()

  const answer = await queryPagePopInfoCached(false, { page_key: pageKeys })
  if (answer instanceof Error || !hasSucceeded(answer)) return answer
  // The host's record is the newer one while the servers haven't taken it.
  const updates = readUpdates()
  const settled = keys.filter((key) => !updates[key]?.isNeedUpdate)
  for (const { page_key = '', ...record } of toRecords<PagePopRecord>(answer.pop_info)) {
    // Under keys that nobody asked for lies something else, such as the login.
    if (!settled.includes(page_key)) continue
    found[page_key] = record
    localStorageAlias.setItem(page_key, record)
  }
  await noteUpdates(settled)
  return result()
}
