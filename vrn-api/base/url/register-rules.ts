import { askAndLog } from '../../app/navigation/ask-and-log'
import { registerMiddleware } from './middlewares'
import type { Route } from './route'
import { routeRules, type RouteRule } from './rules'

const follow =
  ({ redirect, prefetch = [] }: RouteRule) =>
  (route: Route): Route => {
    for (const request of prefetch) askAndLog('prefetch', request)
    return { ...route, ...redirect, query: { ...route.query, ...redirect?.query } }
  }

export function registerRouteRules() {
  for (const rule of routeRules.filter(({ platforms }) => platforms.includes('app'))) {
    const { hook = 'beforeEnter', paths, condition } = rule
    for (const path of paths) registerMiddleware({ hook, path, condition, step: follow(rule) })
  }
}
