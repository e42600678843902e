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

/** How `callStorage` names a key. */
export const toKey = (key: string) => (IS_APP_ANDROID ? toHostRecord({ key }) : key)

const writtenKeys = new Set<string>()

/** The host's storage, which outlives the page. What is missing reads as the empty text. */
export const localStorageAlias = {
  getItem: (key: string): any => callStorage('getStorageSync', toKey(key), unwrap) ?? '',
  setItem(key: string, value: unknown) {
    writtenKeys.add(key)
    callStorage('setStorageSync', toHostRecord({ key, data: wrap(value) }))
  },
  removeItem(key: string) {
    writtenKeys.delete(key)
    callStorage('removeStorageSync', toKey(key))
  },
  /** Those that this page has written. */
  getAllKeys: () => writtenKeys,

  // These let the page go on while the host works.

  async getItemAsync(key: string): Promise<any> {
    try {
      const { data, v } = await Native.callNativeWithPromise('yg', 'getStorage', { key })
      return (IS_APP_ANDROID ? unwrap(data) : (data ?? v)) ?? ''
    } catch (error) {
      console.error('>>> getStorageSync err', error)
      return ''
    }
  },
  setItemAsync(key: string, value: unknown) {
    writtenKeys.add(key)
    Native.callNativeWithPromise('yg', 'setStorage', { key, data: wrap(value) })
      .then((answer) => {
        if (answer?.retcode === -1) throw new Error(answer.retmsg)
      })
      .catch((error) => console.error('>>> setStorage err', error))
  },
}
