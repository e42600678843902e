// Operators write texts and addresses with placeholders, which get the person's own values.
import { getPageParam } from '@/vrn-api/common/page-param'

export type Values = Record<string, unknown>

/** What the servers know of the person, by label key. Only the first entry of a list counts. */
export type Labels = Record<string, { labelValue?: unknown }[] | undefined>

/** As in "$profit$". */
export const DOLLAR_NAMES = /\$(\w+)\$/g

/** A record or a function, such as "constructor" finds, is nothing that people could read. */
const toText = (value: unknown) =>
  ['string', 'number', 'boolean'].includes(typeof value) ? String(value) : ''

/**
 * Fills every match of a global pattern whose one group is the name. A name without a value fills
 * nothing and is listed as `missing`; what that means is the caller's rule.
 */
export function fillTemplate(
  template: unknown,
  placeholder: RegExp,
  lookUp: (name: string) => unknown,
) {
  const missing: string[] = []
  const text = toText(template).replace(placeholder, (_, name: string) => {
    const value = toText(lookUp(name))
    if (!value) missing.push(name)
    return value
  })
  return { text, missing }
}

export const readLabel = (labels: Labels | null | undefined, key: string) =>
  labels?.[key]?.[0]?.labelValue

/** The empty text when a value is missing, so that nobody reads a sentence with a gap. */
export function fillContentTemplate(
  template?: string,
  values?: Values | null,
  labels?: Labels | null,
): string {
  const { text, missing } = fillTemplate(template, DOLLAR_NAMES, (name) => {
    const [, ...keys] = name.split('tag_')
    return keys.length === 1 ? readLabel(labels, keys[0]) : values?.[name]
  })
  // An operator's own account seldom has the values.
  return missing.length && getPageParam('isExpDps') !== '1' ? '' : text
}
