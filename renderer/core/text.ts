import { settings } from './context'
import { remember } from './remember'

const ESCAPES = /\\u([\da-f]{4})|\\x([\da-f]{2})/gi

/** Replaces written-out escapes such as `\u4e2d` by their character. */
export const unescapeText = (text: string) =>
  text.includes('\\')
    ? text.replace(ESCAPES, (_, u, x) => String.fromCharCode(parseInt(u ?? x, 16)))
    : text

export const trimText = (text: string) => (settings.trimWhitespace ? text.trim() : text)

/** What a template's braces say. Where spoiled data holds a record or a list, they say nothing. */
export function toDisplayString(given: any): string {
  const value = given?.__v_isRef ? given.value : given
  return typeof value === 'object' ? '' : String(value ?? '')
}

export const capitalize = (name: string) => name.charAt(0).toUpperCase() + name.slice(1)

export const camelize = remember((name: string) =>
  name.replace(/-(\w)/g, (_, letter) => letter.toUpperCase()),
)

/** The name under which a native view reports an event: "click" gives "onClick". */
export const toNativeEventName = remember((name: string) => 'on' + capitalize(name))
