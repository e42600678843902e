import { composeAsync } from '../../utils/timing'
import { getPageInfo } from '../page-info'
import type { Route } from './route'

/** A step on the way to another page. It answers the route for the next step, changed or not. */
export type Middleware = (route: Route) => Route | Promise<Route>
type Condition = (route: Route) => unknown

export type Hook = 'beforeLeave' | 'beforeEnter' | 'beforeEach' | 'afterEach'

interface Entry {
  middleware: Middleware
  condition?: Condition
  hook?: Hook
  /** The page that is left or entered; "*" for the hooks of every navigation. */
  id?: string
}

const routerMiddlewareRegistry: Record<Hook, Required<Entry>[]> = {
  beforeLeave: [],
  beforeEnter: [],
  beforeEach: [],
  afterEach: [],
}

function entriesOf(hook: Hook) {
  if (!routerMiddlewareRegistry[hook]) console.warn('----- Invalid router hook ------')
  return routerMiddlewareRegistry[hook] ?? []
}

export function registerMiddleware(
  middleware: Middleware | Entry[],
  condition: Condition = () => true,
  hook: Hook = 'beforeEnter',
  id = '*',
) {
  if (Array.isArray(middleware) && middleware.length) {
    for (const one of middleware)
      registerMiddleware(one.middleware, one.condition, one.hook, one.id)
  } else if (typeof middleware === 'function' && typeof condition === 'function') {
    entriesOf(hook).push({ middleware, condition, hook, id })
  } else console.warn('middleware和condition均需为函数')
}

/** For a page that has something to stop when people leave it. Answers what takes the step away. */
export function onBeforePageLeave(middleware: Middleware) {
  registerMiddleware(middleware, undefined, 'beforeLeave', getPageInfo().path)
  return () => {
    const others = entriesOf('beforeLeave').filter((entry) => entry.middleware !== middleware)
    routerMiddlewareRegistry.beforeLeave = others
  }
}

function getHookKey({ from, path }: Route, hook: Hook) {
  if (hook === 'beforeLeave') return from
  return hook === 'beforeEnter' ? path.split('?', 1)[0] : '*'
}

const getMiddlewares = (hook: Hook, key: string, route: Route) =>
  entriesOf(hook)
    .filter(({ id, condition }) => id === key && condition(route))
    .map(({ middleware }) => middleware)

/** Which steps a route takes is settled before the first of them changes it. */
export async function runMiddlewares(
  route: Route,
  hooks: Hook | Hook[] = 'beforeEnter',
): Promise<Route> {
  const steps = [hooks]
    .flat()
    .flatMap((hook) => getMiddlewares(hook, getHookKey(route, hook), route))
  return composeAsync(...steps)(route)
}
