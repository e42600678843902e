import { Native } from '@/renderer'

export { localStorageAlias as hostSyncStore } from '@/vrn-api/common/local-storage'
export { sessionStorageAlias as memoryStore } from '@/vrn-api/common/session-storage'

function isText(key: unknown): key is string {
  const isIt = typeof key === 'string'
  if (!isIt) console.warn('key is not String type')
  return isIt
}

/** The host's storage of texts, which other pages don't use. */
export const hostAsyncStore = {
  /** Null when there is nothing. Rejects when what is stored is no JSON. */
  async getItem(key: string): Promise<any> {
    const text = isText(key) && (await Native.AsyncStorage.getItem(key))
    return text ? (JSON.parse(text)?.data ?? null) : null
  },
  /** Doesn't wait for the host. */
  async setItem(key: string, value: unknown): SafePromise<boolean> {
    if (!isText(key)) return false
    Native.AsyncStorage.setItem(key, JSON.stringify({ data: value })).catch(console.error)
    return true
  },
  async removeItem(key: string): SafePromise<boolean> {
    if (!isText(key)) return false
    Native.AsyncStorage.removeItem(key).catch(console.error)
    return true
  },
}
