import type { ComponentPublicInstance } from 'vue'
import type { Router } from 'vue-router'
import type { DravoApp } from '@/renderer'
import { layoutComponents } from '../layout'
import { notImplementedCall } from '../uni/not-implemented'
import { componentMethods } from './component-methods'
import { MERGED_HOOKS, mergeHooks } from './hooks'
import { mergeMpOptions } from './mp-options'
import { createPageRecord, isPage } from './page-record'

function appMembers(app: ComponentPublicInstance, router: Router) {
  const { $, $options } = app
  $options.router = router
  $options.onError ??= [(error: unknown) => console.error(error)]
  $.appContext.config.globalProperties.$app = app
  return { $vm: app, globalData: $options.globalData ?? {} }
}

function pageMembers(page: ComponentPublicInstance, router: Router) {
  const $page = createPageRecord(router.currentRoute.value)
  const $mp = { mpType: 'page', page, query: {}, status: '' }
  return { $mp, $page, $vm: page, options: $page.options, route: $page.route }
}

/** What the page model gives the app component, the page, and everything that lies in the page. */
function membersOf(component: ComponentPublicInstance, router: Router) {
  if (component.$options.mpType === 'app') return appMembers(component, router)
  if (isPage(component)) return pageMembers(component, router)
  let { parent } = component.$
  // A component that is only a function has no members to hand down.
  while (parent && !parent.proxy) parent = parent.parent
  return { $page: parent?.proxy!.$page }
}

/** Makes an app behave as the page model says; created before the app starts. */
export class PageRuntime {
  constructor(app: DravoApp, router: Router) {
    console.log('initRuntime')
    const { globalProperties, optionMergeStrategies } = app.config
    for (const hook of MERGED_HOOKS) optionMergeStrategies[hook] = mergeHooks
    optionMergeStrategies.mpOptions = mergeMpOptions as (...options: unknown[]) => unknown
    Object.assign(globalProperties, componentMethods)
    for (const [tag, component] of Object.entries(layoutComponents)) app.component(tag, component)

    app.mixin({
      beforeCreate() {
        if (this.$options.behaviors?.length) notImplementedCall('initBehaviors')
        // Past the component's proxy, which would reach for a setup variable of the same name.
        Object.assign(this.$.ctx, membersOf(this, router))
      },
    })
  }
}
