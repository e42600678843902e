/*
 * Turns navigation options into an address and has the host open it. Loading the module registers
 * the address steps and then the route rules; navigate sends a route through the hooks, opens the
 * result and runs afterEach. Failures end in errorReport, so callers see no rejection.
 */
import { openMiniApp } from '../../app/host-calls/mini-programs'
import { jumpUrl, replaceUrl } from '../../app/host-calls/navigation'
import { getPageInfo } from '../page-info'
import { formatPath, isAppCall, isBack, pathValidation, resolveOrigin } from './address'
import { errorReport } from './error-report'
import { registerMiddleware, runMiddlewares, type Hook } from './middlewares'
import { registerRouteRules } from './register-rules'
import { replaceDomain } from './replace-domain'
import type { NavigateOptions, Route } from './route'

// They run after the rules and guards, which may have changed the route.
for (const step of [formatPath, resolveOrigin, pathValidation]) {
  // Order matters: resolveOrigin needs the fullPath that formatPath builds, and pathValidation
  // looks at the final address.
  registerMiddleware(step, undefined, 'beforeEach')
}
registerRouteRules()

/** Leaves the page for another one, whose address the host opens. */
export async function navigate(options: NavigateOptions = {}): SafePromise {
  try {
    const route = toRoute(options)
    // Going to the page's own path, perhaps with another query, skips the leave and enter hooks.
    const hooks: Hook[] = route.path === route.from ? [] : ['beforeLeave', 'beforeEnter']
    const target = await runMiddlewares(route, [...hooks, 'beforeEach'])
    await open(target)
    await runMiddlewares(target, 'afterEach')
    route.onComplete?.()
  } catch (error) {
    errorReport(error, options.path)
  }
}

function toRoute(options: NavigateOptions): Route {
  const type = options.type || 'push'
  // Formatted already here so that the path without its query can be matched against page paths.
  const route = formatPath({
    replace: type === 'replace',
    params: {},
    ...options,
    type,
    path: options.path || '',
    query: options.query ?? {},
    fullPath: '',
    from: options.from || getPageInfo().path,
  })
  // Only back and app calls may lack a path.
  if (route.path || isBack(route) || isAppCall(route)) return route
  throw new Error(`Invalid router options: uni, ${type}, 当前 path 为空，请检查 path 是否正确`)
}

async function open(route: Route) {
  const { type, fullPath, domainName, appId, extraData } = route
  if (type === 'app.openMiniApp') return openMiniApp({ appId, pagePath: fullPath, extraData })
  if (isBack(route) || isAppCall(route)) return console.log('do not go here')
  const jump = type === 'redirect' ? replaceUrl : jumpUrl
  await jump(replaceDomain(fullPath, domainName))
}
