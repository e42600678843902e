/*
 * Keeps named values inside one stored object: every write reads the whole record, changes it and
 * stores all of it again through `update`.
 */
import { BASE_DATA_KEY } from '../constants/storage-keys'
import { localStorageAlias } from './local-storage'

/** Named entries of the one stored record that all page bundles share. */
export const vrnSession = {
  getAll: (): Record<string, any> => localStorageAlias.getItem(BASE_DATA_KEY) || {},
  // A stored 0, false or empty text also comes back as null.
  getItem: (name: string): any => vrnSession.getAll()[name] || null,
  setItem<T>(name: string, value: T): T {
    vrnSession.update({ ...vrnSession.getAll(), [name]: value })
    return value
  },
  removeItem(name: string): Record<string, any> {
    const record = vrnSession.getAll()
    // The name stays in the record with null, which `getItem` answers like an unknown name.
    if (name in record) record[name] = null
    vrnSession.update(record)
    return record
  },
  update: (record: Record<string, unknown> = {}) =>
    localStorageAlias.setItem(BASE_DATA_KEY, record),
  clear: () => vrnSession.update(),
}
