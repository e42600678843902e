import type { PiniaPlugin, StateTree, StoreGeneric } from 'pinia'
import { watch } from 'vue'
import { currentAccount, isOwnAccount } from '../common/account'

interface Persisted {
  /** The fields to keep. */
  paths: string[]
  storage: { getItem(key: string): unknown; setItem(key: string, text: string): void }
  /**
   * The store holds what is one person's. Its fields come back, and are written, only once the
   * host's login is read; with another login the whole store starts afresh.
   */
  perAccount?: boolean
  /** Chooses what of the saved fields comes back. */
  revive?(saved: StateTree): StateTree
}

declare module 'pinia' {
  // eslint-disable-next-line @typescript-eslint/no-unused-vars -- must repeat the original's parameters
  interface DefineStoreOptionsBase<S extends StateTree, Store> {
    persist?: Persisted[]
  }
}

const pick = (state: StateTree, paths: string[]) =>
  Object.fromEntries(paths.filter((name) => name in state).map((name) => [name, state[name]]))

function write({ $id, $state }: StoreGeneric, { paths, storage, perAccount }: Persisted) {
  const vruin = perAccount ? currentAccount.value : undefined
  if (vruin !== '') storage.setItem($id, JSON.stringify({ ...pick($state, paths), vruin }))
}

/** What was never written, or can't be read any more, leaves the store as it is. */
function restore(store: StoreGeneric, persisted: Persisted) {
  const { paths, storage, perAccount, revive = (saved) => saved } = persisted
  try {
    const saved = JSON.parse(storage.getItem(store.$id) as string)
    if (perAccount && !isOwnAccount(saved.vruin)) return
    store.$patch(revive(pick(saved, paths)))
    // From now on it is this account's.
    if (perAccount && !saved.vruin) write(store, persisted)
  } catch {
    // Starts afresh.
  }
}

function followAccount(store: StoreGeneric, persisted: Persisted) {
  // Not `$reset`: stores with a setup function have none.
  const empty = JSON.stringify(store.$state)
  function takeOver(_account: string, former: string) {
    if (former) Object.assign(store.$state, JSON.parse(empty))
    restore(store, persisted)
  }
  watch(currentAccount, takeOver, { flush: 'sync' })
}

/** Gives stores back the fields that they name under `persist`, and keeps every change of them. */
export const persistence: PiniaPlugin = ({ store, options }) => {
  for (const persisted of options.persist ?? []) {
    if (persisted.perAccount) followAccount(store, persisted)
    if (!persisted.perAccount || currentAccount.value) restore(store, persisted)
    // Any change of the state writes, so that the fields of a store in use don't grow old.
    // Not `$subscribe`: it misses what changes in the same tick after a patch.
    watch(store.$state, () => write(store, persisted))
  }
}
