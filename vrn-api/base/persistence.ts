import type { PiniaPlugin, StoreGeneric } from 'pinia'

interface Persisted {
  /** The fields to keep. */
  paths: string[]
  storage: { getItem(key: string): unknown; setItem(key: string, text: string): void }
}

declare module 'pinia' {
  interface DefineStoreOptionsBase<S extends StateTree, Store> {
    persist?: Persisted[]
  }
}

/** What was never written, or can't be read any more, leaves the store as it is. */
function restore({ $id, $patch }: StoreGeneric, { storage }: Persisted) {
  try {
    $patch(JSON.parse(storage.getItem($id) as string))
  } catch {
    // Starts afresh.
  }
}

function keep({ $id, $subscribe }: StoreGeneric, { paths, storage }: Persisted) {
  $subscribe((_, state) => {
    const fields = Object.fromEntries(paths.map((name) => [name, state[name]]))
    storage.setItem($id, JSON.stringify(fields))
  })
}

/** Gives stores back the fields that they name under `persist`, and keeps every change of them. */
export const persistence: PiniaPlugin = ({ store, options }) => {
  for (const persisted of options.persist ?? []) {
    restore(store, persisted)
    keep(store, persisted)
  }
}
