import type { HostModules } from './modules'
import { toPlain } from './plain'

/** The ways in which a script calls the host modules. */
export function createBridge(modules: HostModules, trace: (name: string, args: unknown[]) => void) {
  let lastCallbackId = 0

  function call(form: 'async' | 'sync', module: string, name: string, given: unknown[]) {
    const args = toPlain(given)
    trace(`${module}.${name}`, args)
    const method = modules[module]?.[form][name]
    if (!method) throw new Error(`The host has no ${module}.${name}`)
    return method(...args)
  }

  const callNativeWithPromise = async (module: string, name: string, ...args: unknown[]) =>
    call('async', module, name, args)

  function callNative(module: string, name: string, ...args: unknown[]) {
    callNativeWithPromise(module, name, ...args).catch((error: Error) =>
      console.warn(error.message),
    )
  }

  function callNativeWithCallbackId(module: string, name: string, ...args: unknown[]) {
    callNative(module, name, ...args)
    return ++lastCallbackId
  }

  const getTurboModule = (module: string) =>
    Object.fromEntries(
      Object.keys(modules[module]?.sync ?? {}).map((name) => [
        name,
        (...args: unknown[]) => call('sync', module, name, args),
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
