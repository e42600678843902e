/*
 * Registers the navigation rules meant for the app as middlewares, once for each path of a rule.
 */
import { registerMiddleware, type Middleware } from './middlewares'
import { navigationRules, type RouteRule } from './rules'

const follow =
  ({ effect, redirect }: RouteRule): Middleware =>
  (route) => {
    effect?.(route)
    // The redirect's fields win, but queries merge, so the route's other parameters survive.
    return { ...route, ...redirect, query: { ...route.query, ...redirect?.query } }
  }

export function registerRouteRules() {
  for (const rule of navigationRules) {
    const { condition, hook, paths, platforms } = rule
    if (!platforms.includes('app')) continue
    for (const path of paths) registerMiddleware(follow(rule), condition, hook, path)
  }
}
