/** A copy of what a script hands over, as it crosses into native code: data only, no functions. */
export function toPlain<T>(value: T): T {
  return copy(value) as T
}

function copy(value: unknown): unknown {
  if (typeof value === 'function' || typeof value === 'symbol') return undefined
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map(copy)
  return Object.fromEntries(entriesOf(value).map(([key, member]) => [key, copy(member)]))
}

/** Android hands over maps where iOS hands over records. A map of another realm is no `instanceof Map`. */
function entriesOf(value: object): [string, unknown][] {
  const isMap = Object.prototype.toString.call(value) === '[object Map]'
  return isMap ? [...(value as Map<string, unknown>)] : Object.entries(value)
}
