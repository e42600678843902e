// The servers name every answer by a trace id. Reports carry it, so that what people saw and did
// can be put down to the placement, activity or experiment that an answer brought.
import { getCookie } from '../../common/login-info'
import { ACCOUNT_SUFFIXES } from '../../constants/settings'

/** Placements, recommendations and activities. */
type Kind = 'tf' | 'tj' | 'act'

const traceIds: Record<Kind, Map<string, string>> = {
  tf: new Map(),
  tj: new Map(),
  act: new Map(),
}

export function setTraceIds(kind: Kind, ids: string[], traceId: string) {
  for (const id of ids) traceIds[kind].set(id, traceId)
}

/** The empty text when no answer brought the placement. */
export const getTraceIdByTgId = (id: string) => traceIds.tf.get(id) || traceIds.tj.get(id) || ''

export const getTraceIdInTraceData = ({ tgId = '', actId = '' }) =>
  (tgId ? traceIds.tf.get(tgId) : traceIds.act.get(actId)) ?? ''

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
export function setActTraceMapInTraceData(actIds: string, traceId = createTraceId()): string {
  if (!actIds) return ''
  setTraceIds('act', actIds.split(','), traceId)
  return traceId
}

let hasAnswered = false

/** A new id each time, but for the first: the activity may have been opened with one. */
export function getActTraceId(actId: string): string {
  const known = hasAnswered ? undefined : traceIds.act.get(actId)
  hasAnswered = true
  const traceId = setActTraceMapInTraceData(actId)
  return known ?? traceId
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
