/**
 * Keeps listeners by event name and calls them in the order they were added. `on` and `off`
 * replace a list instead of changing it, so an `emit` under way finishes the list it began.
 */
type Listener = (...args: any[]) => void

let lastId = 0

/** Between a page and the one that opened it. */
export function createEventChannel(events: Record<string, Listener> = {}) {
  const listeners = new Map(Object.entries(events).map(([name, one]) => [name, [one]]))
  const listenersOf = (name: string) => listeners.get(name) ?? []

  const channel = {
    id: ++lastId,
    on: (name: string, listener: Listener) => {
      listeners.set(name, [...listenersOf(name), listener])
    },
    once(name: string, listener: Listener) {
      const once: Listener = (...args) => {
        // Taken off first, so that a listener which emits the same event isn't run again.
        channel.off(name, once)
        listener(...args)
      }
      channel.on(name, once)
    },
    off(name: string, listener?: Listener) {
      listeners.set(name, listener ? listenersOf(name).filter((one) => one !== listener) : [])
    },
    emit(name: string, ...args: unknown[]) {
      for (const listener of listenersOf(name)) listener(...args)
    },
  }
  return channel
}

export type EventChannel = ReturnType<typeof createEventChannel>
