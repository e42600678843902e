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

function sameOptions(a: ListenerOptions = {}, b: ListenerOptions = {}) {
  const keys = Object.keys(a)
  return keys.length === Object.keys(b).length && keys.every((key) => a[key] === b[key])
}

export class DravoEventTarget {
  private listeners: Listener[] | null = null

  addEventListener(names: string, callback: EventCallback, options?: ListenerOptions) {
    for (const name of splitNames(names)) {
      ;(this.listeners ??= []).push({ name, callback, options })
    }
  }

  /** All listeners of a name go when no callback is given. */
  removeEventListener(names: string, callback?: EventCallback, options?: ListenerOptions) {
    for (const name of splitNames(names)) {
      const listeners = this.listeners ?? []
      const meant = listeners.find(
        (listener) =>
          listener.name === name &&
          listener.callback === callback &&
          (!options || sameOptions(listener.options, options)),
      )
      this.listeners = listeners.filter((listener) =>
        callback ? listener !== meant : listener.name !== name,
      )
    }
  }

  /** Listeners added last run first. */
  emitEvent(event: DravoEvent) {
    for (const { name, callback, options } of [...(this.listeners ?? [])].reverse()) {
      if (name !== event.type) continue
      if (options?.once) this.removeEventListener(name, callback, options)
      callback.call(options?.thisArg, event)
    }
  }

  hasListener(name: string) {
    return !!this.listeners?.some((listener) => listener.name === name)
  }
}
