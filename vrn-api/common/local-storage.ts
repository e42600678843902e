import { Native } from '@/renderer'
import { IS_APP_ANDROID } from './flags'
import { callStorage, toHostRecord } from './host-storage'

// Android's storage holds texts, so values are wrapped and written as JSON there.

const wrap = (value: unknown) => (IS_APP_ANDROID ? JSON.stringify({ data: value }) : value)

function unwrap(stored: any): unknown {
  if (!stored || !IS_APP_ANDROID) return stored?.v ?? stored
  const { data, v } = JSON.parse(stored)
  return data ?? v
}

const toKey = (key: string) => (IS_APP_ANDROID ? toHostRecord({ key }) : key)

/** The host's storage, which outlives the page. What is missing reads as the empty text. */
export const localStorageAlias = {
  getItem: (key: string): any => callStorage('getStorageSync', toKey(key), unwrap) ?? '',
  setItem(key: string, value: unknown) {
    callStorage('setStorageSync', toHostRecord({ key, data: wrap(value) }))
  },
  /** Lets the page go on while the host writes. */
  setItemAsync(key: string, value: unknown) {
    Native.callNative('yg', 'setStorage', { key, data: wrap(value) })
  },
  removeItem(key: string) {
    callStorage('removeStorageSync', toKey(key))
  },
}
