/**
 * Keeps listeners by name and calls them in the order they were added.
 */
type Listener = (...args: any[]) => void

export function createEmitter() {
  const listeners = new Map<string, Listener[]>()
  return {
    on(name: string, listener: Listener) {
      // A new array, so that an `emit` under way keeps to the list it began with.
      listeners.set(name, [...(listeners.get(name) ?? []), listener])
    },
    /** Without a listener, every listener of that name goes. */
    off(name: string, listener?: Listener) {
      listeners.set(name, listener ? (listeners.get(name) ?? []).filter((l) => l !== listener) : [])
    },
    emit(name: string, ...args: unknown[]) {
      listeners.get(name)?.forEach((listener) => listener(...args))
    },
  }
}
