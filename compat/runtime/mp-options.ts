/** What a component declares for the time when it runs in a mini program. */
interface MpOptions {
  data?: object
  properties?: object
  options?: object
  relations?: object
  externalClasses?: string[]
  path?: string
}

const RECORDS = ['data', 'properties', 'options', 'relations'] as const

/** Lays a component's own over those of its mixins. */
export function mergeMpOptions(inherited: MpOptions | undefined, own: MpOptions | undefined) {
  if (!inherited) return own
  const merged: MpOptions = {}
  for (const source of [inherited, own ?? {}]) {
    for (const name of RECORDS) {
      if (source[name]) merged[name] = { ...merged[name], ...source[name] }
    }
    const { externalClasses, path } = source
    if (externalClasses)
      merged.externalClasses = [...(merged.externalClasses ?? []), ...externalClasses]
    if (path) merged.path = path
  }
  return merged
}
