import { success, type HostModulePart } from '../module'

const GLOBAL_DATA = 'app.globalData'

/** iOS names a key by itself, Android in a record. */
const keyOf = (arg: string | { key: string }) => (typeof arg === 'string' ? arg : arg.key)

export const storage: HostModulePart = ({ platform, store }) => {
  /** Texts that all pages of the app share. */
  const globalData = () => (store.get(GLOBAL_DATA) ?? {}) as Record<string, string>

  return {
    async: {
      getStorage({ key }) {
        const data = store.get(key)
        return data === undefined ? { retcode: -1, retmsg: 'no data', data: '' } : success(data)
      },
      setStorage({ key, data }) {
        // Android's storage holds texts.
        const isWritten = platform === 'android' && Array.isArray(data)
        store.set(key, isWritten ? JSON.stringify(data) : data)
        return success()
      },
    },
    sync: {
      getStorageSync: (arg) => store.get(keyOf(arg)) ?? '',
      setStorageSync: ({ key, data }) => store.set(key, data),
      removeStorageSync: (arg) => store.remove(keyOf(arg)),
      getGlobalData: ({ key }) => globalData()[key] ?? '',
      setGlobalData: (entries) => store.set(GLOBAL_DATA, { ...globalData(), ...entries }),
    },
  }
}
