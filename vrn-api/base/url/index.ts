import type { App } from 'vue'
import { navigate } from './navigate'
import { registerRouteRules } from './register-rules'

export { onBeforePageLeave } from './middlewares'
export { navigate } from './navigate'
export { H5_BASE_PATH, type NavigateOptions, type Route } from './route'

/** Gives every component `$url`, by which it opens other pages. */
export function installUrlNavigator(app: Pick<App, 'config'>) {
  registerRouteRules()
  app.config.globalProperties.$url = { navigate }
}
