import { composeAsync } from '../../utils/timing'
import { getPageInfo } from '../page-info'
import type { Route } from './route'

/** A step on the way to another page. It answers the route for the next step, changed or not. */
type Step = (route: Route) => Route | Promise<Route>

export interface Middleware {
  /** Whether `path` is the page that is left or the one that is entered. */
  hook: 'beforeLeave' | 'beforeEnter'
  path: string
  step: Step
  condition?(route: Route): boolean
}

const middlewares: Middleware[] = []

export const registerMiddleware = (middleware: Middleware) => void middlewares.push(middleware)

/** For a page that has something to stop when people leave it. */
export const onBeforePageLeave = (step: Step) =>
  registerMiddleware({ hook: 'beforeLeave', path: getPageInfo().path, step })

/** Which steps a route takes is settled before the first of them changes it. */
export async function runMiddlewares(route: Route): Promise<Route> {
  const [target] = route.path.split('?', 1)
  if (target === route.from) return route
  const stepsAt = (hook: Middleware['hook'], path: string) =>
    middlewares
      .filter((entry) => entry.hook === hook && entry.path === path)
      .filter(({ condition }) => !condition || condition(route))
      .map(({ step }) => step)
  const steps = [...stepsAt('beforeLeave', route.from), ...stepsAt('beforeEnter', target)]
  return composeAsync(...steps)(route)
}
