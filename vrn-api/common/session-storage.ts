import { BASE_DATA_KEY } from '../constants/storage-keys'
import { callStorage, toHostRecord } from './host-storage'
import { largeThanSdkVersion } from './host-version'

const values = new Map<string, unknown>()

/** The host keeps this one entry for all pages, from a certain version on. */
const isShared = (key: string) => key === BASE_DATA_KEY && largeThanSdkVersion('2.1.1')

const readShared = (key: string) =>
  callStorage('getGlobalData', toHostRecord({ key }), (text) => text && JSON.parse(text).v)

const writeShared = (key: string, value: unknown) =>
  callStorage('setGlobalData', toHostRecord({ [key]: JSON.stringify({ v: value, t: Date.now() }) }))

/** Lives as long as the page bundle. What is missing or empty reads as the empty text. */
export const sessionStorageAlias = {
  getItem: (key: string): any => (isShared(key) ? readShared(key) : values.get(key)) || '',
  setItem(key: string, value: unknown) {
    values.set(key, value)
    if (isShared(key)) writeShared(key, value)
  },
  removeItem(key: string) {
    values.delete(key)
  },
  /** Those that this page has written. */
  getAllKeys: () => new Set(values.keys()),
}
