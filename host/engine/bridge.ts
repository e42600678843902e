/*
 * Leads a script's calls to the host modules: with a promise, without an answer, with a callback
 * id, or at once through `getTurboModule`. The first three share one path to the async methods;
 * the last uses the sync ones. Arguments are made plain before they are traced and passed on.
 */
import type { HostModules } from './modules'
import { toPlain } from './plain'
import type { Trace } from './trace'

/** The ways in which a script calls the host modules. */
export function createBridge(modules: HostModules, trace: Trace, warn: (text: string) => void) {
  let lastCallbackId = 0

  function callNativeWithPromise(module: string, name: string, ...given: unknown[]) {
    const args = toPlain(given)
    const follow = trace('call', `${module}.${name}`, args)
    return follow(answer(module, name, args))
  }

  // Being async, it turns a missing method or a throw into a rejection. The lookup happens at each
  // call, so a method taken away later is missed.
  async function answer(module: string, name: string, args: unknown[]) {
    const method = modules[module]?.async[name]
    if (!method) throw new Error(`The host has no ${module}.${name}`)
    return method(...args)
  }

  function callNative(module: string, name: string, ...args: unknown[]) {
    // No one else holds this promise, so a failure ends as a warning instead of an unhandled
    // rejection.
    callNativeWithPromise(module, name, ...args).catch((error: Error) => warn(error.message))
  }

  function callNativeWithCallbackId(module: string, name: string, ...args: unknown[]) {
    callNative(module, name, ...args)
    return ++lastCallbackId
  }

  const getTurboModule = (module: string) =>
    Object.fromEntries(
      Object.entries(modules[module]?.sync ?? {}).map(([name, method]) => [
        name,
        (...given: unknown[]) => {
          const args = toPlain(given)
          const follow = trace('call', `${module}.${name}`, args)
          return follow(method(...args))
        },
      ]),
    )

  return {
    bridge: { callNative, callNativeWithPromise, callNativeWithCallbackId },
    getTurboModule,
    /** Tells a script which methods there are; the calls go over the bridge. */
    NativeModules: Object.fromEntries(
      Object.entries(modules).map(([name, module]) => [name, module.async]),
    ),
  }
}
