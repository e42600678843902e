import { getCurrentApp } from './current-app'

const pageRoutes = () => (globalThis.getCurrentPages?.() ?? []).map(({ route = '' }) => route)

/** The route of the page on top, such as "pages/index/index". */
export const getPathName = () => (pageRoutes().pop() ?? '').replace('newUserIndex', 'newuserindex')

/** Visitors have a home page of their own, which works without a login. */
export const shouldSkipLogin = () => Boolean(pageRoutes()[0]?.includes('newUserIndex'))

const pageKeys = new Map<string, string>()

const currentPath = () => getCurrentApp().getPath?.() ?? ''

/** Every time a page shows it gets a new key, by which its reports belong together. */
export function markPageKey(path = currentPath()) {
  pageKeys.set(path, `${path}-${Date.now()}`)
}

export const getPageKey = () => pageKeys.get(currentPath())
