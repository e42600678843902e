import { useAttrs } from 'vue'

/** The class names that a page gives a component, for an element inside; not those of its frame. */
export function useOwnClasses() {
  const attrs = useAttrs()
  return (...more: (string | undefined)[]) =>
    [attrs.class, ...more]
      .join(' ')
      .split(' ')
      .filter((name) => name && !name.includes('uni'))
}
