import { Native } from '@/renderer'
import { getInitParams } from '@/vrn-api/common/environment'

const HOST_MODULE = 'yg'

/** A host call as such a host reads it: "vrnbridge://yg/getStorage?params=…". */
function toAddress(method: string, params?: object) {
  const query = Object.keys(params ?? {}).length
    ? `?params=${encodeURIComponent(JSON.stringify(params))}`
    : ''
  return `vrnbridge://${HOST_MODULE}/${method}${query}`
}

/** On a "zentra" host the calls of its own module become addresses, whoever makes them. */
export function writeCallsAsAddresses() {
  const adapt =
    <Answer>(call: (module: string, method: string, ...args: any[]) => Answer) =>
    (module: string, method: string, ...args: any[]) =>
      module === HOST_MODULE && getInitParams().nativeType === 'zentra'
        ? call(module, 'callNative', toAddress(method, args[0]))
        : call(module, method, ...args)

  Native.callNative = adapt(Native.callNative)
  Native.callNativeWithPromise = adapt(Native.callNativeWithPromise)
}
