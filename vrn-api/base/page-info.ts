import { VRN_HOST } from '../common/environment'
import { buildQueryString, parseQueryString, type Query } from '../utils/query'
import { normalizePagePath, parseInfoToUrl } from '../utils/url'

export interface PageLocation {
  path?: string
  query?: string | Query
  /** Where the person came from, as a number of the page model. */
  scene?: number
}

let info = {
  /** Starts with "/", such as "/pages/index/index". */
  path: '',
  query: {} as Query,
  queryStr: '',
  /** Path and query. */
  fullPath: '',
  host: VRN_HOST,
  scene: 1001,
}

/** The page that the bundle shows. */
export const getPageInfo = () => info

export function setPageInfo(location: PageLocation, hook: 'launch' | 'load' | 'show') {
  const { path = '', scene = info.scene } = location
  // A page that is shown again keeps the query that it was loaded with.
  if (hook === 'show' && normalizePagePath(path) === info.path) return
  const query = parseQueryString(location.query)
  info = {
    ...info,
    path: normalizePagePath(path),
    query,
    queryStr: buildQueryString(query),
    fullPath: path && parseInfoToUrl({ path, query }),
    scene,
  }
}
