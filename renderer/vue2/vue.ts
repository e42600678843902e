// What 'vue' means in a bundle of the previous generation.
import { getCurrentInstance, inject as injectFromParents } from 'vue2/src/v3/index'

export * from 'vue2/src/v3/index'

/** The root component has no parent to ask, but gets what its app provides too. */
export function inject(key: PropertyKey, ...fallback: unknown[]) {
  const provided = getCurrentInstance()?.proxy.$options.providedByApp
  return provided && key in provided ? provided[key] : injectFromParents(key, ...fallback)
}

// The store library asks for these.
export const isVue2 = true
export const hasInjectionContext = () => !!getCurrentInstance()
