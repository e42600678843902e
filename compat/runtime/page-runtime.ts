/*
 * Installs the page model in an app: merge rules for hooks and mini program options, methods for
 * every component, layout tags, and a mixin that adds members to each component as it is created.
 * The app component gets its global data, the page its record, and others take over the record of
 * their parent.
 */
import type { ComponentPublicInstance } from 'vue'
import type { Router } from 'vue-router'
import { addMembers, parentOf, type DravoApp } from '@/renderer'
import { layoutComponents } from '../layout'
import { notImplementedCall } from '../uni/not-implemented'
import { componentMethods } from './component-methods'
import { MERGED_HOOKS, mergeHooks } from './hooks'
import { mergeMpOptions } from './mp-options'
import { createPageRecord, isPage } from './page-record'

function appMembers(root: ComponentPublicInstance, app: DravoApp, router: Router) {
  const { $options } = root
  $options.router = router
  $options.onError ??= [(error: unknown) => console.error(error)]
  app.config.globalProperties.$app = root
  return { $vm: root, globalData: $options.globalData ?? {} }
}

function pageMembers(page: ComponentPublicInstance, router: Router) {
  // Taken from the route at this moment; a later navigation does not update the record.
  const $page = createPageRecord(router.currentRoute.value)
  // `query` stays empty until `callPageHook` fills it for `onLoad`.
  const $mp = { mpType: 'page', page, query: {}, status: '' }
  return { $mp, $page, $vm: page, options: $page.options, route: $page.route }
}

/** What the page model gives the app component, the page, and everything that lies in the page. */
function membersOf(component: ComponentPublicInstance, app: DravoApp, router: Router) {
  if (component.$options.mpType === 'app') return appMembers(component, app, router)
  if (isPage(component)) return pageMembers(component, router)
  // Parents are created first, so the record passes down level by level; outside a page it is
  // undefined.
  return { $page: parentOf(component)?.$page }
}

/** Makes an app behave as the page model says; created before the app starts. */
export class PageRuntime {
  constructor(app: DravoApp, router: Router) {
    console.log('initRuntime')
    Dravo.on('resize', () => notImplementedCall('resize'))
    const { globalProperties, optionMergeStrategies } = app.config
    // The previous generation hands a strategy more than the two values.
    const mergeTwo = (inherited: unknown, own: unknown) => mergeHooks(inherited, own)
    // Without a strategy Vue would keep only the component's own hook and drop that of its mixins.
    for (const hook of MERGED_HOOKS) optionMergeStrategies[hook] = mergeTwo
    optionMergeStrategies.mpOptions = mergeMpOptions as (...options: unknown[]) => unknown
    Object.assign(globalProperties, componentMethods)
    for (const [tag, component] of Object.entries(layoutComponents)) app.component(tag, component)

    app.mixin({
      // This early, the members are there for `data` and `created`.
      beforeCreate() {
        if (this.$options.behaviors?.length) notImplementedCall('initBehaviors')
        addMembers(this, membersOf(this, app, router))
      },
    })
  }
}
