// The servers name every answer by a trace id. Reports carry it, so that what people saw and did
// can be put down to the placement, activity or experiment that an answer brought.
import { getCookie } from '../../common/login-info'
import { sessionStorageAlias } from '../../common/session-storage'
import { ACCOUNT_SUFFIXES } from '../../constants/settings'

/** Placements, recommendations and activities. */
type Kind = 'tf' | 'tj' | 'act'

/** Servers send the same id now as a text, now as a number. */
type Id = string | number

type TraceData = Partial<Record<`${Kind}_trace_map`, Record<Id, string | undefined>>>

const TRACE_DATA = 'trace_data'

const getTraceData = (): TraceData => sessionStorageAlias.getItem(TRACE_DATA) || {}

const findTraceId = (kind: Kind, id: Id) => getTraceData()[`${kind}_trace_map`]?.[id] ?? ''

/** The empty text takes their trace ids away. */
export function setTraceIds(kind: Kind, ids: Id[], traceId: string) {
  const data = getTraceData()
  const map = (data[`${kind}_trace_map`] ??= {})
  for (const id of ids) if (traceId || map[id]) map[id] = traceId
  sessionStorageAlias.setItem(TRACE_DATA, data)
}

/** The empty text when no answer brought the placement. */
export const getTraceIdByTgId = (id: Id) => findTraceId('tf', id) || findTraceId('tj', id)

export const getTraceIdInTraceData = ({ tgId, actId = '' }: { tgId?: Id; actId?: Id }) =>
  tgId ? findTraceId('tf', tgId) : findTraceId('act', actId)

const PLATFORM = '04'

/** With a time given, calls of the same moment get the same id. */
export function createTraceId({ timestamp = 0 } = {}): string {
  const random = timestamp ? 0 : Math.floor(Math.random() * 9999)
  const account = Object.values(ACCOUNT_SUFFIXES).reduce(
    (rest, suffix) => rest.replace(suffix, ''),
    getCookie('vruin'),
  )
  return `10${PLATFORM}00${timestamp || Date.now()}${String(random).padStart(4, '0')}${account}`
}

/** Gives activities, named in a list such as "a,b", one trace id. */
export function setActTraceMapInTraceData(actIds: string, given?: string): string {
  if (!actIds) return ''
  const traceId = given || createTraceId()
  setTraceIds('act', actIds.split(','), traceId)
  return traceId
}

let hasAnswered = false

/** A new id each time, but for the first: the activity may have been opened with one. */
export function getActTraceId(actId: string): string {
  const known = hasAnswered ? '' : findTraceId('act', actId)
  hasAnswered = true
  const traceId = setActTraceMapInTraceData(actId)
  return known || traceId
}

const kept = new Map<string, { traceId: string; expires: number }>()

/** For calls whose answer may come from a cache: as long as that lives, they carry the same id. */
export function createTraceIdWithCache(key: string, lifetime = 60000): string | undefined {
  if (!key) return
  const now = Date.now()
  const last = kept.get(key)
  if (last && last.expires >= now) return last.traceId
  const traceId = createTraceId({ timestamp: now })
  kept.set(key, { traceId, expires: now + lifetime })
  return traceId
}

/** For columns that the servers describe, which call functions by name. */
export const traceMod = {
  createTraceId,
  getActTraceId,
  getTraceIdInTraceData,
  setActTraceMapInTraceData,
  createTraceIdWithCache,
}
