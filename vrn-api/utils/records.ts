type PlainObject = Record<string, any>

export const isPlainObject = (value: unknown): value is PlainObject =>
  Object.prototype.toString.call(value) === '[object Object]'

/** Whatever is no record counts as an empty one. */
export const asRecord = (value: unknown): PlainObject => (isPlainObject(value) ? value : {})

/** The records of a list from the servers, which may have holes or be no list at all. */
export const toRecords = <T = PlainObject>(list: readonly T[] | null | undefined): T[] =>
  Array.isArray(list) ? list.filter((entry: T): boolean => isPlainObject(entry)) : []

const toCamelCase = (key: string) => key.replace(/_+(.?)/g, (_, next: string) => next.toUpperCase())

/** `rr_1w_desc` becomes `rr1wDesc`. Only the first level changes. */
export const withCamelKeys = (record: PlainObject): PlainObject =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [toCamelCase(key), value]))

/** The fields of these names that the record has. */
export const pickFields = (record: PlainObject, names: readonly string[]): PlainObject =>
  Object.fromEntries(names.filter((name) => name in record).map((name) => [name, record[name]]))

type Path = string | readonly string[]

/** "list[0].name" gives list, 0, name. */
const toKeys = (path: Path) =>
  typeof path === 'string' ? path.split(/[.[\]]/).filter(Boolean) : path

export function getByPath(record: any, path: Path, fallback?: any): any {
  const keys = toKeys(path)
  if (!keys.length) return undefined
  const value = keys.reduce((parent, key) => parent?.[key], record)
  return value === undefined ? fallback : value
}

/** Sets a value in place, with the records that are missing on the way. Empty values are not set. */
export function setByPath(record: PlainObject, path: Path, value: unknown) {
  const keys = toKeys(path)
  if (!keys.length || !value) return
  const parent = keys.slice(0, -1).reduce((place, key) => (place[key] ??= {}), record)
  parent[keys[keys.length - 1]] = value
}

/** A new record with `source` over `target`: records merge, lists are joined. */
export function deepMerge(target: any, source: any): any {
  if (!isPlainObject(target) || !isPlainObject(source)) return source
  const merged = { ...target }
  for (const [key, value] of Object.entries(source)) {
    const old = target[key]
    merged[key] =
      Array.isArray(old) && Array.isArray(value) ? [...old, ...value] : deepMerge(old, value)
  }
  return merged
}

type Filter = (value: unknown, key: string) => boolean

/** A copy without missing values, at every depth; `filter` may refuse more. */
export function compactObject<T>(value: T, { filter = () => true }: { filter?: Filter } = {}): T {
  if (!isPlainObject(value)) return value
  return Object.fromEntries(
    Object.entries(value)
      .filter(([key, entry]) => entry !== null && entry !== undefined && filter(entry, key))
      .map(([key, entry]) => [key, compactObject(entry, { filter })]),
  ) as T
}

/**
 * A record without whatever stands where a text or a figure belongs. `nested` are its fields that do
 * hold records or lists.
 */
export const plainFields = <T>(record: T, nested: string[] = []): T =>
  compactObject(record, {
    filter: (value, key) => typeof value !== 'object' || nested.includes(key),
  })

const isEmptyRecord = (value: unknown) => isPlainObject(value) && !Object.keys(value).length

/** Drops empty texts too, and records that were empty before when asked. */
export const pruneObject = <T>(value: T, dropEmptyRecords = false) =>
  compactObject(value, {
    filter: (entry) => entry !== '' && !(dropEmptyRecords && isEmptyRecord(entry)),
  })

/** The last place whose element passes, or -1. */
export function findLastIndex<T>(
  list: readonly T[] | null | undefined,
  predicate: (element: T, index: number, list: readonly T[]) => unknown,
): number {
  if (!list) return -1
  let index = list.length - 1
  while (index >= 0 && !predicate(list[index], index, list)) index--
  return index
}
