import { computed, inject } from 'vue'

/** Takes texts, lists of what it takes, and records whose keys count when their values are true. */
export const joinClassNames = (...items: unknown[]): string =>
  items
    .flatMap((item) => {
      if (Array.isArray(item)) return joinClassNames(...item)
      if (!item || typeof item !== 'object') return typeof item === 'string' ? item : []
      return Object.entries(item).flatMap(([name, isOn]) => (isOn ? name : []))
    })
    .filter(Boolean)
    .join(' ')

const KIT_PREFIXES = {
  getPrefixCls: (suffix?: string, custom?: string) => custom || (suffix ? `u-${suffix}` : 'u'),
}

/** What the classes of a component begin with; a component around it may provide other prefixes. */
export function usePrefixCls(name: string, props: { prefixCls?: string }) {
  const configProvider = inject('configProvider', KIT_PREFIXES)
  const prefixCls = computed(() => configProvider.getPrefixCls(name, props.prefixCls))
  return { configProvider, prefixCls }
}

export const styleObjectToText = (style: Record<string, unknown>) =>
  Object.entries(style)
    .map(([name, value]) => `${name.replace(/[A-Z]/g, '-$&').toLowerCase()}: ${value};`)
    .join('')
