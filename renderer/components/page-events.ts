import { getCurrentInstance } from 'vue'
import { isListenedTo } from '../instance'

/**
 * Events of a component that declares none. Declared ones would no longer be among the attributes,
 * which pass them on to the native view and tell whether the page listens.
 */
export function usePageEvents() {
  const component = getCurrentInstance()!.proxy!
  return {
    hears: (name: string) => isListenedTo(component, name),
    tell: (name: string, ...args: unknown[]) => component.$emit(name, ...args),
  }
}
