import { localStorageAlias } from './local-storage'

/** A value that older versions kept under a key of its own, and a store keeps now. The key goes. */
export function takeOldValue(key: string, isWanted = (value: unknown) => Boolean(value)) {
  const value = localStorageAlias.getItem(key)
  if (!isWanted(value)) return ''
  localStorageAlias.removeItem(key)
  return String(value)
}
