/** Where the host keeps texts from one start of a page to the next; `localStorage` is one. */
export type HostStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>

export type HostStore = ReturnType<typeof createStore>

export const createMemoryStorage = (entries: Record<string, string> = {}): HostStorage => ({
  getItem: (key) => entries[key] ?? null,
  setItem(key, text) {
    entries[key] = text
  },
  removeItem(key) {
    delete entries[key]
  },
})

/** Values of any kind over a storage of texts. */
export function createStore(storage: HostStorage) {
  return {
    get(key: string): unknown {
      const text = storage.getItem(key)
      return text === null ? undefined : JSON.parse(text)
    },
    set(key: string, value: unknown) {
      // What has no JSON form, such as an absent value, leaves nothing to keep.
      const text = JSON.stringify(value)
      if (text === undefined) storage.removeItem(key)
      else storage.setItem(key, text)
    },
    remove: (key: string) => storage.removeItem(key),
  }
}
