type Listener = (...args: any[]) => void

interface Entry {
  listener: Listener
  context?: unknown
  /** The caller's function, when `listener` is the wrapper that `$once` made of it. */
  original?: Listener
}

const entries = new Map<string, Entry[]>()

const namesOf = (name: string | string[]) => (Array.isArray(name) ? name : [name])

function add(name: string, entry: Entry) {
  entries.set(name, [...(entries.get(name) ?? []), entry])
}

function remove(name: string, listener: Listener) {
  const list = entries.get(name) ?? []
  const first = list.find((entry) => entry.listener === listener || entry.original === listener)
  const others = list.filter((entry) => entry !== first)
  entries.set(name, others)
}

/** Events of the app, from the host and from page code. */
export const EventBus = {
  $on(name: string | string[], listener: Listener, context?: unknown) {
    for (const each of namesOf(name)) add(each, { listener, context })
    return EventBus
  },

  $once(name: string, listener: Listener, context?: unknown) {
    const once: Listener = (...args) => {
      EventBus.$off(name, once)
      listener.apply(context, args)
    }
    add(name, { listener: once, original: listener })
    return EventBus
  },

  /** Lists are replaced, never changed in place, so what is added meanwhile waits for the next time. */
  $emit(name: string, ...args: any[]) {
    for (const { listener, context } of entries.get(name) ?? []) listener.apply(context, args)
    return EventBus
  },

  $off(name?: string | string[], listener?: Listener) {
    if (name === undefined) entries.clear()
    for (const each of namesOf(name ?? [])) {
      if (listener) remove(each, listener)
      else entries.delete(each)
    }
    return EventBus
  },
}
