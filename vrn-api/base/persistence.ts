import type { PiniaPlugin, StateTree, StoreGeneric } from 'pinia'
import { watch } from 'vue'
import { currentAccount, isOwnAccount } from '../common/account'
import { isPlainObject, pickFields } from '../utils/records'

interface Persisted {
  /** The fields to keep. */
  paths: string[]
  storage: { getItem(key: string): unknown; setItem(key: string, text: string): void }
  /**
   * The store holds what is one person's. Its fields come back, and are written, only once the
   * host's login is read; with another login the whole store starts afresh.
   */
  perAccount?: boolean
  /** Other living pages save it too, so a write leaves alone the fields that this one hasn't changed. */
  isShared?: boolean
  /** Chooses what of the saved fields comes back. */
  revive?(saved: StateTree): StateTree
}

declare module 'pinia' {
  // eslint-disable-next-line @typescript-eslint/no-unused-vars -- must repeat the original's parameters
  interface DefineStoreOptionsBase<S extends StateTree, Store> {
    persist?: Persisted[]
  }
}

function persist(store: StoreGeneric, persisted: Persisted) {
  const { paths, storage, perAccount, isShared, revive = (saved) => saved } = persisted
  /** Of a shared store: its fields as texts, when this page has last read or written them. */
  let known: StateTree = {}

  /** Nothing when it was never written, or can't be read any more. */
  function read(): StateTree | undefined {
    try {
      const saved = JSON.parse(storage.getItem(store.$id) as string)
      return isPlainObject(saved) ? saved : undefined
    } catch {
      return undefined
    }
  }

  const isOwn = (saved?: StateTree): saved is StateTree =>
    Boolean(saved) && (!perAccount || isOwnAccount(saved!.vruin))

  /** The fields that are as they were at the last call. What never comes back is no change. */
  function findUnchanged() {
    const before = known
    const fields = revive(pickFields(store.$state, paths))
    known = Object.fromEntries(paths.map((name) => [name, JSON.stringify(fields[name])]))
    return paths.filter((name) => known[name] === before[name])
  }

  function write() {
    const vruin = perAccount ? currentAccount.value : undefined
    if (vruin === '') return
    const fields = pickFields(store.$state, paths)
    if (isShared) {
      const unchanged = findUnchanged()
      const saved = read()
      if (isOwn(saved)) Object.assign(fields, pickFields(saved, unchanged))
    }
    storage.setItem(store.$id, JSON.stringify({ ...fields, vruin }))
  }

  function restore() {
    const saved = read()
    try {
      if (isOwn(saved)) store.$patch(revive(pickFields(saved, paths)))
    } catch {
      // Starts afresh.
    }
    if (isShared) findUnchanged()
    // What names no account is this one's from now on, and another one's is gone.
    if (perAccount && saved && saved.vruin !== currentAccount.value) write()
  }

  if (perAccount) {
    // Not `$reset`: stores with a setup function have none.
    const empty = JSON.stringify(store.$state)
    const takeOver = (_account: string, former: string) => {
      if (former) Object.assign(store.$state, JSON.parse(empty))
      restore()
    }
    watch(currentAccount, takeOver, { flush: 'sync' })
  }
  if (!perAccount || currentAccount.value) restore()
  // Any change of the state writes, so that the fields of a store in use don't grow old.
  // Not `$subscribe`: it misses what changes in the same tick after a patch.
  watch(store.$state, write)
}

/** Gives stores back the fields that they name under `persist`, and keeps every change of them. */
export const persistence: PiniaPlugin = ({ store, options }) => {
  for (const persisted of options.persist ?? []) persist(store, persisted)
}
