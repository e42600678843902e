import type { App } from 'vue'
import { navigate } from './navigate'

export { onBeforePageLeave, registerMiddleware } from './middlewares'
export { navigate } from './navigate'
export type { NavigateOptions } from './route'

declare module 'vue' {
  interface ComponentCustomProperties {
    $url: { navigate: typeof navigate }
  }
}

/** Gives every component `$url`, by which it opens other pages. */
export function installUrlNavigator(app: Pick<App, 'config'>) {
  app.config.globalProperties.$url = { navigate }
}
