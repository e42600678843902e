import type { Instance } from 'vue2/src/types'
import { getAppContext } from '../core/context'
import { registerElement } from '../core/elements/registry'
import { Native } from '../core/native'
import { prepareStart } from '../core/start'
import { compile, Vue } from './framework'
import { mount, unmount } from './mount'

type StartCallback = (app: Instance, superProps: Record<string, any>) => void

interface ViewAppInstance extends Instance {
  $start(after?: StartCallback, before?: StartCallback): void
  [member: string]: any
}

let started: Instance | undefined

/** Registers the instance with the host, and mounts it when the host starts it. */
Vue.prototype.$start = function (this: Instance, after?: StartCallback, before?: StartCallback) {
  const { appName, beforeLoadStyle, iPhone, rootView = '#root' } = this.$options
  const options = { appName, iPhone, styleOptions: { beforeLoadStyle } }
  const start = prepareStart({ unmount }, options)
  started = this
  start(({ rootViewId, superProps }) => {
    // The instance of an earlier start is destroyed by now.
    const app = (started = this.$el ? new Vue(this.$options) : this)
    Object.assign(app.$options, { rootViewId, $superProps: superProps })
    before?.(app, superProps)
    mount(app, rootView, options)
    after?.(app, superProps)
  })
}

/** The framework's own constructor, for a page that does without `createApp`. */
export const ViewApp = Object.assign(
  Vue as { new (options: object): ViewAppInstance } & typeof Vue,
  {
    Native,
    compile,
    getApp: () => started ?? getAppContext()?.instance,
    registerElement,
  },
)

type ViewAppConstructor = typeof ViewApp

declare module '../index' {
  /** Only bundles of the previous generation have it. */
  export const ViewApp: ViewAppConstructor
}
