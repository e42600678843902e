// The steps by which every navigation gets the address that the host opens.
import { getDomain } from '../../app/domains'
import { isAbsoluteUrl, parseInfoToUrl, parseUrlPath } from '../../utils/url'
import { globalData } from '../global-data'
import { getPageOrigin } from '../page-info'
import { errorReport } from './error-report'
import { H5_BASE_PATH, type Route } from './route'

/** These stay what they are wherever they lead. */
const KEPT_TYPE = /(^|\.)(redirectWebview|jumpToMini|(navigateTo|openEmbedded)MiniProgram)$/

export const isBack = ({ type }: Route) => /^((uni|yg)\.)?back$/.test(type)
/** For the host app itself; of these it knows "app.openMiniApp" only. */
export const isAppCall = ({ type }: Route) => type.startsWith('app.')

export function formatPath(route: Route): Route {
  const target = route.path.replace(/^\/\//, `${globalData.PROTOCOL}://`)
  // The addresses of others keep every character of their query.
  const { path, search } = isAbsoluteUrl(target)
    ? { path: target, search: {} }
    : parseUrlPath(target)
  const query = { ...route.query, ...search }
  const fullPath = path && Object.keys(query).length ? parseInfoToUrl({ path, query }) : path
  return { ...route, path, query, fullPath }
}

function resolveUrl({ fullPath, domainName }: Route) {
  if (isAbsoluteUrl(fullPath)) return fullPath
  const origin = domainName ? `${globalData.PROTOCOL}://${getDomain(domainName)}` : getPageOrigin()
  return origin + fullPath
}

/** Pages open by their web address; going anywhere else is a redirect. */
export function resolveOrigin(route: Route): Route {
  const { path, fullPath, type } = route
  if (isBack(route) || isAppCall(route) || path.startsWith('plugin://')) return route
  if (path.startsWith('/pages/')) {
    return { ...route, fullPath: getPageOrigin() + H5_BASE_PATH + fullPath }
  }
  return { ...route, fullPath: resolveUrl(route), type: KEPT_TYPE.test(type) ? type : 'redirect' }
}

/** An address with a gap in it is reported, and opened all the same. */
export function pathValidation(route: Route): Route {
  const { fullPath, from } = route
  if (fullPath.includes('undefined')) {
    errorReport(new Error(`Invalid navigate path: ${fullPath}, from: ${from}`), fullPath)
  }
  return route
}
