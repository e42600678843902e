import type { PiniaPlugin, StateTree, StoreGeneric } from 'pinia'
import { watch } from 'vue'

interface Persisted {
  /** The fields to keep. */
  paths: string[]
  storage: { getItem(key: string): unknown; setItem(key: string, text: string): void }
}

declare module 'pinia' {
  // eslint-disable-next-line @typescript-eslint/no-unused-vars -- must repeat the original's parameters
  interface DefineStoreOptionsBase<S extends StateTree, Store> {
    persist?: Persisted[]
  }
}

const pick = (state: StateTree, paths: string[]) =>
  Object.fromEntries(paths.filter((name) => name in state).map((name) => [name, state[name]]))

/** What was never written, or can't be read any more, leaves the store as it is. */
function restore({ $id, $patch }: StoreGeneric, { paths, storage }: Persisted) {
  try {
    $patch(pick(JSON.parse(storage.getItem($id) as string), paths))
  } catch {
    // Starts afresh.
  }
}

/** Any change of the state writes, so that the fields of a store in use don't grow old. */
function keep({ $id, $state }: StoreGeneric, { paths, storage }: Persisted) {
  // Not `$subscribe`: it misses what changes in the same tick after a patch.
  watch($state, () => storage.setItem($id, JSON.stringify(pick($state, paths))))
}

/** Gives stores back the fields that they name under `persist`, and keeps every change of them. */
export const persistence: PiniaPlugin = ({ store, options }) => {
  for (const persisted of options.persist ?? []) {
    restore(store, persisted)
    keep(store, persisted)
  }
}
