import { getHost } from '../common/environment'
import { buildQueryString, parseQueryString, type Query } from '../utils/query'
import { normalizePagePath, parseInfoToUrl } from '../utils/url'

/** How the page came to be shown. */
const PageScene = { UNKNOWN: 0, FIRST_SHOW: 1, SHOWN_AGAIN: 2 } as const

export interface PageInfo {
  /** Starts with "/", such as "/pages/index/index". */
  path: string
  query: Query
  queryStr: string
  /** Path and query. */
  fullPath: string
  host: string
  scene: number
  pageScene: (typeof PageScene)[keyof typeof PageScene]
  /** Whether the page should load its data anew. */
  needUpdate: boolean
  lastHook: PageHook | ''
}

type PageHook = 'launch' | 'load' | 'show'

export interface PageLocation {
  path?: string
  query?: string | Query
  scene?: number
}

let info: PageInfo = {
  path: '',
  query: {},
  queryStr: '',
  fullPath: '',
  host: '',
  scene: 1001,
  pageScene: PageScene.UNKNOWN,
  needUpdate: false,
  lastHook: '',
}

/** The page that the bundle shows. */
export const getPageInfo = () => info

function locate({ path = '', query = {}, scene = info.scene }: PageLocation) {
  const parsed = parseQueryString(query)
  return {
    path: normalizePagePath(path),
    query: parsed,
    queryStr: buildQueryString(parsed),
    fullPath: path && parseInfoToUrl({ path, query: parsed }),
    host: getHost(),
    scene,
  }
}

/** The query of a page that is shown again stays what it was loaded with. */
export function setPageInfo(location: PageLocation, hook: PageHook) {
  const isSamePage = normalizePagePath(location.path) === info.path
  if (hook !== 'show') {
    info = { ...info, ...locate(location) }
  } else if (!isSamePage) {
    info = { ...info, ...locate(location), needUpdate: true }
  } else {
    const isFirst = info.lastHook === 'load'
    info.pageScene = isFirst ? PageScene.FIRST_SHOW : PageScene.SHOWN_AGAIN
    info.needUpdate = isFirst
  }
  info.lastHook = hook
}
