import { computed, inject } from 'vue'

type ClassValue =
  string | number | boolean | null | undefined | ClassValue[] | { [name: string]: unknown }

/** One text of classes from texts, lists and records whose true entries count. */
export function joinClassNames(...values: ClassValue[]): string {
  return values
    .flatMap((value) => {
      if (typeof value === 'string') return value
      if (Array.isArray(value)) return joinClassNames(...value)
      if (!value || typeof value !== 'object') return []
      return Object.keys(value).filter((name) => value[name])
    })
    .filter(Boolean)
    .join(' ')
}

interface ConfigProvider {
  getPrefixCls(suffix?: string, custom?: string): string
}

const defaultProvider: ConfigProvider = {
  getPrefixCls: (suffix, custom) => custom || (suffix ? `u-${suffix}` : 'u'),
}

/** The class prefix of a component, which an app or the component's own input may replace. */
export function usePrefixCls(name: string, props: { prefixCls?: string }) {
  const configProvider = inject('configProvider', defaultProvider)
  const prefixCls = computed(() => configProvider.getPrefixCls(name, props.prefixCls))
  return { configProvider, prefixCls }
}

/** {fontSize: '12px'} gives "font-size: 12px;". */
export const styleObjectToText = (style: Record<string, string | number>) =>
  Object.entries(style)
    .map(([name, value]) => {
      const property = name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)
      return `${property}: ${value};`
    })
    .join('')
