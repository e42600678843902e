import type { PiniaPlugin, StateTree, StoreGeneric } from 'pinia'
import { watch } from 'vue'
import { currentAccount, followOwner, isOwnAccount } from '../common/account'
import { isPlainObject, pickFields } from '../utils/records'

interface Persisted {
  /** The fields to keep. */
  paths: string[]
  /** Where; by default the store's id. */
  key?: string
  storage: { getItem(key: string): unknown; setItem(key: string, text: string): void }
  /**
   * The store holds what is one person's. Its fields come back, and are written, only once the
   * host's login is read. Another login has stores of its own: the page begins anew.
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
    /** The app's own: it stays when the page begins anew. */
    outlivesPage?: boolean
  }
}

function persist(store: StoreGeneric, persisted: Persisted) {
  const { paths, storage, perAccount, isShared } = persisted
  const { key = store.$id, revive = (saved) => saved } = persisted
  /** Of a shared store: its fields as texts, when this page has last read or written them. */
  let known: StateTree = {}
  const owner = perAccount && followOwner()

  /** Nothing when it was never written, or can't be read any more. */
  function read(): StateTree | undefined {
    try {
      const saved = JSON.parse(storage.getItem(key) as string)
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
    if (owner && (!owner.value || owner.value !== currentAccount.value)) return
    const fields = pickFields(store.$state, paths)
    if (isShared) {
      const unchanged = findUnchanged()
      const saved = read()
      if (isOwn(saved)) Object.assign(fields, pickFields(saved, unchanged))
    }
    storage.setItem(key, JSON.stringify({ ...fields, ...(owner && { vruin: owner.value }) }))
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

  if (!owner || owner.value) restore()
  else watch(owner, restore, { flush: 'sync' })
  // Any change of the state writes, so that the fields of a store in use don't grow old.
  // Not `$subscribe`: it misses what changes in the same tick after a patch.
  watch(store.$state, write)
}

const ofPage = new Set<() => void>()

/** Gives stores back the fields that they name under `persist`, and keeps every change of them. */
export const persistence: PiniaPlugin = ({ pinia, store, options }) => {
  for (const persisted of options.persist ?? []) persist(store, persisted)
  if (options.outlivesPage) return
  ofPage.add(() => {
    store.$dispose()
    delete pinia.state.value[store.$id]
  })
}

/** Whoever asks for a store from now on gets a new one, with what was kept. */
export function disposeStores() {
  for (const dispose of ofPage) dispose()
  ofPage.clear()
}
