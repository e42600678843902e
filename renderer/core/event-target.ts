import type { DravoEvent } from './event'
import { remember } from './remember'

export type EventCallback = (event: DravoEvent) => unknown

export interface ListenerOptions {
  once?: boolean
  thisArg?: unknown
  [option: string]: unknown
}

interface Listener {
  name: string
  callback: EventCallback
  options?: ListenerOptions
}

/** "touchstart, touchmove" names two events. */
export const splitNames = remember((names: string) => names.split(',').map((name) => name.trim()))

function isEqual(a: any, b: any): boolean {
  if (a === b) return true
  if (!a || !b || typeof a !== 'object' || typeof b !== 'object') return false
  const keys = Object.keys(a)
  return keys.length === Object.keys(b).length && keys.every((key) => isEqual(a[key], b[key]))
}

export class DravoEventTarget {
  /** Options count only when they are given. */
  static indexOfListener(list: Listener[], callback: EventCallback, options?: ListenerOptions) {
    return list.findIndex(
      (known) => known.callback === callback && (!options || isEqual(known.options, options)),
    )
  }

  /** One list for all names: most elements that listen at all listen to one event. */
  private listeners: Listener[] | null = null

  addEventListener(names: string, callback: EventCallback, options?: ListenerOptions) {
    for (const name of splitNames(names)) {
      ;(this.listeners ??= []).push({ name, callback, options })
    }
  }

  /** All listeners of a name go when no callback is given. */
  removeEventListener(names: string, callback?: EventCallback, options?: ListenerOptions) {
    for (const name of splitNames(names)) {
      const named = this.listenersOf(name)
      const gone = callback
        ? [named[DravoEventTarget.indexOfListener(named, callback, options)]]
        : named
      this.listeners &&= this.listeners.filter((listener) => !gone.includes(listener))
    }
  }

  /** Listeners added last run first. */
  emitEvent(event: DravoEvent) {
    for (const { name, callback, options } of this.listenersOf(event.type).reverse()) {
      if (options?.once) this.removeEventListener(name, callback, options)
      callback.call(options?.thisArg, event)
    }
  }

  /** By the names of their events. */
  getEventListenerList() {
    const names = (this.listeners ?? []).map(({ name }) => name)
    return Object.fromEntries(names.map((name) => [name, this.listenersOf(name)]))
  }

  protected listenersOf(name: string) {
    return this.listeners?.filter((listener) => listener.name === name) ?? []
  }
}
