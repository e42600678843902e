import { PAGE_KEYS_KEY } from '../constants/storage-keys'
import { parsePairs, type Query } from '../utils/query'
import { getCurrentApp } from './current-app'
import { sessionStorageAlias } from './session-storage'

const pageStack = () => globalThis.getCurrentPages?.() ?? []
const topPage = () => pageStack().slice(-1).pop()

/** The route of the page on top, such as "pages/index/index". */
export const getPathName = () => (topPage()?.route ?? '').replace('newUserIndex', 'newuserindex')

/** Visitors have a home page of their own, which works without a login. */
export const shouldSkipLogin = () => Boolean(pageStack()[0]?.route?.includes('newUserIndex'))

/** The query of the first address that is given, not decoded; else that of the page on top. */
export function getUrlParams(url?: string, otherUrl?: string): Query {
  const address = url || otherUrl
  if (!address) return topPage()?.$page?.options ?? {}
  return parsePairs(address.replace(/^[^?]*\??/, ''))
}

const pageKeys = (): Record<string, string | undefined> =>
  sessionStorageAlias.getItem(PAGE_KEYS_KEY) || {}

const currentPath = () => getCurrentApp().getPath?.() ?? ''

/** Every time a page shows it gets a new key, by which its reports belong together. */
export function markPageKey(path = currentPath()) {
  sessionStorageAlias.setItem(PAGE_KEYS_KEY, { ...pageKeys(), [path]: `${path}-${Date.now()}` })
}

export const getPageKey = () => pageKeys()[currentPath()]
