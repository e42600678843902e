/*
 * Wraps the global `Vue` of the previous generation in an app object with chainable methods.
 * Plugins, mixins and components land on that global, while provided values are collected until
 * `mount` builds the root instance.
 */
import { prepareStart, type StartOptions } from '../core/start'
import { registerComponent, Vue } from './framework'
import { mount, unmount } from './mount'

type Install = (app: unknown, ...options: unknown[]) => void

/** Has the members of the current generation's app. What is added to one holds for all of a script. */
export function createApp(root: object, options: StartOptions = {}) {
  const provided: Record<PropertyKey, unknown> = {}

  const app = {
    config: Object.assign(Vue.config, { globalProperties: Vue.prototype }),
    use(plugin: Install | { install: Install }, ...given: unknown[]) {
      // A function that itself has an `install` member is treated like a plugin object.
      if ('install' in plugin) plugin.install(this, ...given)
      else plugin(this, ...given)
      return this
    },
    mixin({ beforeCreate, ...mixin }: { beforeCreate?: unknown }) {
      // The hook is passed on under a name of its own, apart from Vue's own `beforeCreate`.
      Vue.mixin({ ...mixin, beforeCreateAsCurrent: beforeCreate })
      return this
    },
    component(tag: string, component: unknown) {
      registerComponent(tag, component)
      return this
    },
    provide(key: PropertyKey, value: unknown) {
      provided[key] = value
      return this
    },
    mount(rootContainer: string) {
      // Values must be provided before this point to be there when the instance is created.
      const instance = new Vue({ extends: root, provide: provided, providedByApp: provided })
      return mount(instance, rootContainer, options)
    },
    unmount,
  }
  return Object.assign(app, { $start: prepareStart(app, options) })
}
