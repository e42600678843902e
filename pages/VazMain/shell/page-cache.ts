// What the page may keep for itself: some values as long as it runs, and one record in the host.
import { pageLife } from '@/vrn-api/common/page-life'
import { PAGE_PATH } from './page'
import { hostAsyncStore, memoryStore } from './storage'

interface Entry {
  value: unknown
  /** Valid up to this time. */
  expire: number
}

const LIFETIME = 180000
const NAMESPACE = PAGE_PATH.split('/').filter(Boolean).join('-')
const DISK_KEY = `MBP_LOCAL_CACHE_${NAMESPACE}`

/** A page that has begun anew, perhaps for somebody else, finds none of the former one's. */
const toMemoryKey = (key: string) => `MBP_MEMORY_CACHE_${NAMESPACE}_${pageLife.value}_${key}`

const valueOf = (entry?: Entry | null) => (entry && entry.expire >= Date.now() ? entry.value : null)

export const memoryCache = {
  set(key: string, value: unknown, lifetime = LIFETIME) {
    memoryStore.setItem(toMemoryKey(key), { value, expire: Date.now() + lifetime })
  },
  get: (key: string) => valueOf(memoryStore.getItem(toMemoryKey(key))),
}

let onDisk: Entry | null | undefined

export const diskCache = {
  async read() {
    const stored = await hostAsyncStore.getItem(DISK_KEY)
    // The page may have written a newer one in the meantime.
    onDisk ??= stored
    return valueOf(onDisk)
  },
  /** Null until it was read. */
  known: () => valueOf(onDisk),
  update(value: unknown, lifetime = LIFETIME) {
    onDisk = { value, expire: Date.now() + lifetime }
    hostAsyncStore.setItem(DISK_KEY, onDisk)
  },
}
