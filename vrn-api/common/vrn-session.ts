import { BASE_DATA_KEY } from '../constants/storage-keys'
import { localStorageAlias } from './local-storage'

/** Named entries of the one stored record that all page bundles share. */
export const vrnSession = {
  getAll: (): Record<string, any> => localStorageAlias.getItem(BASE_DATA_KEY) || {},
  getItem: (name: string): any => vrnSession.getAll()[name] || null,
  setItem: (name: string, value: unknown) =>
    vrnSession.update({ ...vrnSession.getAll(), [name]: value }),
  removeItem(name: string) {
    if (name in vrnSession.getAll()) vrnSession.setItem(name, null)
  },
  update: (record: Record<string, unknown> = {}) =>
    localStorageAlias.setItem(BASE_DATA_KEY, record),
  clear: () => vrnSession.update(),
}
