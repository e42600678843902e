import { CACHE_KEY_PREFIX } from '../constants/storage-keys'
import { localStorageAlias } from './local-storage'
import { sessionStorageAlias } from './session-storage'

const DAY = 86400000

/** "local" outlives the page; else an entry goes with it. */
type Place = 'local' | undefined

const storeIn = (place: Place) => (place === 'local' ? localStorageAlias : sessionStorageAlias)

export function setCache(key: string, value: unknown, lifetime = 0, place?: Place) {
  const time = Date.now()
  const entry = lifetime ? { value, time, expires: time + lifetime } : { value, time }
  storeIn(place).setItem(CACHE_KEY_PREFIX + key, entry)
}

/** Null when there is nothing, or nothing as young as both writer and reader want it. */
export function getCache(key: string, maxAge?: number | null, place?: Place): any {
  const { value, time, expires = Infinity } = storeIn(place).getItem(CACHE_KEY_PREFIX + key) || {}
  if (!value) return null
  const now = Date.now()
  const isYoung = now <= Math.min(expires, time + (maxAge || Infinity))
  // A clock that was set back can't tell how old it is; only what outlives the page stays all the same.
  if (isYoung && (place || now >= time)) return value
  removeCache(key, place)
  return null
}

export function removeCache(key: string, place?: Place) {
  storeIn(place).removeItem(CACHE_KEY_PREFIX + key)
}

/** Where app-wide stores persist their fields, each for a time of its own. */
export const createLocalCacheStore = (defaultLifetime = 7 * DAY) => ({
  getItem(key: string) {
    // Older versions stored under the bare key, for ever.
    localStorageAlias.removeItem(key)
    return getCache(key, undefined, 'local')
  },
  setItem: (key: string, value: unknown, lifetime?: number) =>
    setCache(key, value, lifetime || defaultLifetime, 'local'),
  removeItem: (key: string) => removeCache(key, 'local'),
})
