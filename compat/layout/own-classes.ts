import { getCurrentInstance } from 'vue'
import { givenClasses } from '@/renderer'

/** The class names that a page gives a component, for an element inside; not those of its frame. */
export function useOwnClasses() {
  const component = getCurrentInstance()!.proxy!
  return (...more: (string | undefined)[]) =>
    [givenClasses(component), ...more]
      .join(' ')
      .split(' ')
      .filter((name) => name && !name.includes('uni'))
}
