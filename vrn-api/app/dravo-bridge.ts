import { Native } from '@/renderer'
import { IS_APP_ANDROID } from '../common/flags'
import { largeThanSdkVersion } from '../common/host-version'

/** The host's own module, which most calls are for. */
const HOST_MODULE = 'yg'

interface FetchOptions {
  method?: string
  headers?: Record<string, string>
  body?: string
  /** In ms. */
  timeout?: number
}

interface FetchResponse {
  status: number
  headers: Record<string, string>
  body: string
}

type Fetch = (url: string, options?: FetchOptions) => Promise<FetchResponse>

/** Why a call failed. Hosts say so in an error or in a plain text. */
export const messageOf = (failure: unknown) =>
  String((failure as Error | undefined)?.message ?? failure ?? '')

const hostHas = (module: string, method: string) =>
  typeof globalThis.NativeModules?.[module]?.[method] === 'function'

const methods = {
  async invokeWithPromise(module = HOST_MODULE, method: string, params?: unknown): Promise<any> {
    const answer = Native.callNativeWithPromise(module, method, params)
    const show = (res: unknown) => DravoBridge.emitJsbData({ module, method, params, res })
    answer.then(show, show)
    return answer
  },

  invokeWithoutResult(module = HOST_MODULE, method: string, params?: unknown) {
    Native.callNative(module, method, params)
  },

  /** For methods that not every host has: never rejects. */
  async safeInvokeWithPromise(module = HOST_MODULE, method = '', params?: unknown): Promise<any> {
    try {
      // Android doesn't answer a call that it doesn't know.
      if (!IS_APP_ANDROID || hostHas(module, method)) {
        return await methods.invokeWithPromise(module, method, params)
      }
    } catch {
      // Answered like a method that is missing.
    }
    return { data: null, retcode: -1, retmsg: `${method}在目前原生版本没有。` }
  },

  /** A host method that answers at once. In the place of a missing "func" stands one that does nothing. */
  invokeSync(module = HOST_MODULE, method: string, kind?: 'func'): any {
    if (typeof globalThis.getTurboModule !== 'function') {
      return console.log('global has not getTurboModule function')
    }
    const found = globalThis.getTurboModule(module)?.[method]
    if (found) return found
    console.log(`${module} ${method} has no implemented in native`)
    return kind === 'func' ? () => {} : {}
  },

  async request(url: string, options?: FetchOptions): Promise<FetchResponse> {
    const { fetch } = globalThis as { fetch?: unknown }
    if (!fetch) throw new Error('fetch has no implemented in native')
    return (fetch as Fetch)(url, options)
  },

  largeThanSdkVersion,

  /** Replace it to see every call that answers with a promise, and the answer. */
  emitJsbData(_call: { module: string; method: string; params: unknown; res: unknown }) {},
}

/** Everything that a page can ask of the host. Getters stay getters: the screen may turn. */
export const DravoBridge = Object.create(null, {
  ...Object.getOwnPropertyDescriptors(Native),
  ...Object.getOwnPropertyDescriptors(methods),
}) as typeof Native & typeof methods
