import { getCurrentInstance, useAttrs } from 'vue'
import { toNativeEventName } from '../core/text'

/**
 * Events of a component that declares none. Declared ones would no longer be among the attributes,
 * which pass them on to the native view and tell whether the page listens.
 */
export function usePageEvents() {
  const attrs = useAttrs()
  const { proxy } = getCurrentInstance()!
  return {
    hears: (name: string) => toNativeEventName(name) in attrs,
    tell: (name: string, ...args: unknown[]) => proxy!.$emit(name, ...args),
  }
}
