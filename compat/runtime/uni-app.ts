import type { ComponentPublicInstance } from 'vue'
import type { Router } from 'vue-router'
import type { DravoApp } from '@/renderer'
import { layoutComponents } from '../layout'
import { notImplementedCall } from '../uni/not-implemented'
import { componentMethods } from './component-methods'
import { MERGED_HOOKS, mergeHooks } from './hooks'
import { createPageRecord, isPage } from './page-record'

/** What the page model gives the app component, the page, and everything that lies in the page. */
function membersOf(component: ComponentPublicInstance, router: Router) {
  const { $, $options } = component
  if ($options.mpType === 'app') {
    return { $vm: component, globalData: $options.globalData ?? {} }
  }
  if (isPage(component)) {
    const $page = createPageRecord(router.currentRoute.value)
    const { options, route } = $page
    const $mp = { mpType: 'page', page: component, query: {}, status: '' }
    return { $mp, $page, $vm: component, options, route }
  }
  return { $page: $.parent?.proxy?.$page }
}

/** Makes an app behave as the page model says; created before the app starts. */
export class UniApp {
  constructor(app: DravoApp, router: Router) {
    console.log('initRuntime')
    const { globalProperties, optionMergeStrategies } = app.config
    for (const hook of MERGED_HOOKS) optionMergeStrategies[hook] = mergeHooks
    Object.assign(globalProperties, componentMethods)
    for (const [tag, component] of Object.entries(layoutComponents)) app.component(tag, component)

    app.mixin({
      beforeCreate() {
        if (this.$options.mpType === 'app') globalProperties.$app = this
        if (this.$options.behaviors?.length) notImplementedCall('initBehaviors')
        // Past the component's proxy, which would reach for a setup variable of the same name.
        Object.assign(this.$.ctx, membersOf(this, router))
      },
    })
  }
}
