import type { GlobalStyleEntry } from './selector-index'

/** The selectors of a rule, then its properties, each before its value. */
type PackedRule = [selectors: string[], ...declarations: unknown[]]

/** Style rules make up much of a page script, so they travel without the names of their fields. */
export const packRules = (entries: GlobalStyleEntry[]): PackedRule[] =>
  entries.map(({ selectors, declarations }) => [
    selectors,
    ...declarations.flatMap(({ property, value }) => [property, value]),
  ])

export const unpackRules = (hash: string, rules: PackedRule[]): GlobalStyleEntry[] =>
  rules.map(([selectors, ...packed]) => ({
    hash,
    selectors,
    declarations: packed.flatMap((value, index) =>
      index % 2 ? [{ type: 'declaration', property: packed[index - 1] as string, value }] : [],
    ),
  }))
