import type { ComponentPublicInstance } from 'vue'
import type { LocationQuery, RouteLocationNormalizedLoaded } from 'vue-router'

export interface PageRecord {
  id: unknown
  path: string
  /** The page's path without leading slash, such as "pages/index/index". */
  route: string
  fullPath: string
  options: LocationQuery
  meta: Record<string, unknown>
}

/** The one content component of a bundle's route; its entry marks it with the option `page`. */
export const isPage = (component?: ComponentPublicInstance | null) =>
  Boolean(component?.$options.page)

function decode(value: LocationQuery[string]) {
  if (typeof value !== 'string') return value
  try {
    return decodeURIComponent(value)
  } catch {
    return value
  }
}

const decodeQuery = (query: LocationQuery) =>
  Object.fromEntries(Object.entries(query).map(([name, value]) => [name, decode(value)]))

export function createPageRecord(location: RouteLocationNormalizedLoaded): PageRecord {
  const { fullPath, meta, params, path, query } = location
  const route = meta.pagePath as string
  return {
    id: params.__id__ ?? meta.id,
    path,
    route,
    fullPath: meta.isEntry ? route : fullPath,
    options: decodeQuery(query),
    meta: { ...meta },
  }
}
