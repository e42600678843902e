// What 'vue' means in a bundle of the previous generation.
import { handleError } from 'vue2/src/core/util/error'
import {
  defineAsyncComponent as defineLoaded,
  getCurrentInstance,
  inject as injectFromParents,
} from 'vue2/src/v3/index'

export * from 'vue2/src/v3/index'

/** The root component has no parent to ask, but gets what its app provides too. */
export function inject(key: PropertyKey, ...fallback: unknown[]) {
  const provided = getCurrentInstance()?.proxy.$options.providedByApp
  return provided && key in provided ? provided[key] : injectFromParents(key, ...fallback)
}

/** The framework would keep a failed load to itself. */
export const defineAsyncComponent = (source: object) =>
  defineLoaded({
    onError(error: Error, _retry: unknown, fail: () => void) {
      handleError(error, null, 'async component loader')
      fail()
    },
    ...(typeof source === 'function' ? { loader: source } : source),
  })

// The store library asks for these.
export const isVue2 = true
export const hasInjectionContext = () => !!getCurrentInstance()
