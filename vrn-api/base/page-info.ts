import { VRN_HOST } from '../common/environment'
import { buildQueryString, parseQueryString, type Query } from '../utils/query'
import { normalizePagePath, parseInfoToUrl } from '../utils/url'
import { globalData } from './global-data'

export interface PageLocation {
  path?: string
  query?: string | Query
  /** Lets `query` win over what the path itself carries. */
  isOverwrite?: boolean
  /** Where the person came from, as a number of the page model, and what that place passed on. */
  scene?: number
  referrerInfo?: object
}

type PageHook = 'launch' | 'load' | 'show' | 'hide' | 'unload' | ''

/** How a page came to be shown. */
const PageScene = {
  UNKNOWN: 0,
  LOADED: 1,
  SHOWN_AGAIN: 2,
  AFTER_CLOSING: 3,
  AFTER_UNLOADED_PAGE: 4,
  AFTER_HIDDEN_PAGE: 5,
  AFTER_SHARING: 6,
}

let info = {
  /** Starts with "/", such as "/pages/index/index". */
  path: '',
  query: {} as Query,
  queryStr: '',
  /** Path and query. */
  fullPath: '',
  /** In the app every page stands on the main host, whichever its query names. */
  host: VRN_HOST,

  lastHook: '' as PageHook,
  pageScene: PageScene.UNKNOWN,
  /** Whether the page should load its data anew on this show. */
  needUpdate: false,
  isCloseApp: false,
  isShareApp: false,

  scene: 1001,
  referrerInfo: undefined as object | undefined,
  lastSceneTime: 0,
  /** How often each page was shown in this scene. */
  scenePages: {} as Record<string, number | undefined>,

  // Only mini programs fill these.
  ret: '',
  params: {},
  shareTicket: '',
}

/** The page that the bundle shows. */
export const getPageInfo = () => info

export const getPageOrigin = () => `${globalData.PROTOCOL}://${info.host}`

export function updatePageInfo(location: PageLocation) {
  const { path = '', scene, referrerInfo } = location
  const query = parseQueryString(location.query)
  info = {
    ...info,
    path: normalizePagePath(path),
    query,
    queryStr: buildQueryString(query),
    fullPath: path && parseInfoToUrl(location),
    ...(scene && { scene, referrerInfo, lastSceneTime: Date.now(), scenePages: {} }),
  }
}

function showOtherPage(location: PageLocation) {
  if (info.lastHook === 'hide') info.pageScene = PageScene.AFTER_HIDDEN_PAGE
  if (info.lastHook === 'unload') info.pageScene = PageScene.AFTER_UNLOADED_PAGE
  updatePageInfo(location)
  info.needUpdate = true
}

/** It keeps the query that it was loaded with. */
function showSamePage() {
  info.needUpdate = info.lastHook === 'load'
  if (info.needUpdate) info.pageScene = PageScene.LOADED
  else if (info.isCloseApp) info.pageScene = PageScene.AFTER_CLOSING
  else info.pageScene = info.isShareApp ? PageScene.AFTER_SHARING : PageScene.SHOWN_AGAIN
}

/** Follows the hooks of app and page; false when there is nothing to go by. */
export function setPageInfo(location?: PageLocation, hook: PageHook = '') {
  if (!location || !hook) return false
  // A plug-in's pages have its name in front.
  const path = (location.path ?? '').replace(/^(?=.*__plugin__).*(?=pages)/, '')
  if (hook === 'launch' || hook === 'load') updatePageInfo({ ...location, path })
  if (hook === 'show') {
    if (normalizePagePath(path) === info.path) showSamePage()
    else showOtherPage({ ...location, path })
    info.isCloseApp = false
  }
  info.lastHook = hook
  return true
}

export function updateCloseReason(reason: string) {
  info.isCloseApp = reason === 'back'
}

export const getScenePageShowNum = (path = '') => info.scenePages[path] ?? 0
export const getSceneCurPageShowNum = () => getScenePageShowNum(info.path)

export function updateScenePage(path: string) {
  info.scenePages[path] = getScenePageShowNum(path) + 1
}
