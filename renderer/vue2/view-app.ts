import type { Instance } from 'vue2/src/types'
import { BackAndroid } from '../core/back-android'
import { getAppContext } from '../core/context'
import { getTagComponent, registerElement, type ElementComponent } from '../core/elements/registry'
import { DravoEvent } from '../core/event'
import { host } from '../core/host'
import { Native } from '../core/native'
import { prepareStart } from '../core/start'
import { $Document } from './document'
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
  const { trimWhitespace } = Vue.config
  const options = { appName, iPhone, styleOptions: { beforeLoadStyle }, trimWhitespace }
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

const $document = (Vue.prototype.$document = new $Document())

const { document: UIManagerModule, emit, off, on } = host as DravoHost

/** The framework's own constructor, for a page that does without `createApp`. */
export const ViewApp = Object.assign(
  Vue as { new (options: object): ViewAppInstance } & typeof Vue,
  {
    $Document,
    $document,
    $Event: DravoEvent,
    Native: Object.assign(Native, { BackAndroid, UIManagerModule, emit, off, on }),
    compile,
    getApp: () => started ?? getAppContext()?.instance,
    /** For the page's own elements: it refuses a tag that is taken, and answers the entry. */
    registerElement(name: string, meta: { component: ElementComponent }) {
      if (!name) throw new Error('RegisterElement cannot set empty name')
      if (!registerElement(name, meta)) throw new Error(`Element for ${name} already registered.`)
      return { meta: { ...meta, component: getTagComponent(name)! } }
    },
  },
)

type ViewAppConstructor = typeof ViewApp

declare module '../index' {
  /** Only bundles of the previous generation have it. */
  export const ViewApp: ViewAppConstructor
}
