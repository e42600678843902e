import type { DravoEvent } from './event'

export type EventCallback = (event: DravoEvent) => unknown

export interface ListenerOptions {
  once?: boolean
  thisArg?: unknown
  [option: string]: unknown
}

interface Listener {
  callback: EventCallback
  options?: ListenerOptions
}

/** "touchstart, touchmove" names two events. */
export const splitNames = (names: string) => names.split(',').map((name) => name.trim())

function sameOptions(a: ListenerOptions = {}, b: ListenerOptions = {}) {
  const keys = Object.keys(a)
  return keys.length === Object.keys(b).length && keys.every((key) => a[key] === b[key])
}

export class DravoEventTarget {
  private listeners?: Map<string, Listener[]>

  addEventListener(names: string, callback: EventCallback, options?: ListenerOptions) {
    this.listeners ??= new Map()
    for (const name of splitNames(names)) {
      const list = this.listeners.get(name)
      if (list) list.push({ callback, options })
      else this.listeners.set(name, [{ callback, options }])
    }
  }

  removeEventListener(names: string, callback?: EventCallback, options?: ListenerOptions) {
    for (const name of splitNames(names)) {
      const list = this.listeners?.get(name)
      if (!list) continue
      const at = list.findIndex(
        (entry) => entry.callback === callback && (!options || sameOptions(entry.options, options)),
      )
      if (at >= 0) list.splice(at, 1)
      if (!callback || !list.length) this.listeners!.delete(name)
    }
  }

  /** Listeners added last run first. */
  emitEvent(event: DravoEvent) {
    for (const { callback, options } of [...(this.listeners?.get(event.type) ?? [])].reverse()) {
      if (options?.once) this.removeEventListener(event.type, callback, options)
      callback.call(options?.thisArg, event)
    }
  }

  hasListener(name: string) {
    return !!this.listeners?.has(name)
  }
}
