// Makes Vue 2.7 draw native views, and treat components as the current generation does.
import Vue from 'vue2/src/core/index'
import { callHook, mountComponent } from 'vue2/src/core/instance/lifecycle'
import baseModules from 'vue2/src/core/vdom/modules/index'
import { createPatchFunction } from 'vue2/src/core/vdom/patch'
import { compileToFunctions } from 'vue2/src/platforms/web/compiler/index'
import { hyphenate, makeMap } from 'vue2/src/shared/util'
import type { Instance, VNodeData } from 'vue2/src/types'
import { nextTick } from 'vue2/src/v3/index'
import { _setBeforeRenderToNative, framework } from '../core/context'
import type { DravoElement } from '../core/element'
import { getTagComponent } from '../core/elements/registry'
import { EventDispatcher } from '../core/event-dispatcher'
import { protocol } from '../core/protocol'
import { endShow, startShow, updateShow } from '../core/show'
import { camelize, toDisplayString } from '../core/text'
import { TEMPLATE_OPTIONS } from './compiler/options'
import { withBoundListeners, withFallThrough } from './fall-through'
import { receiveNativeGesture, receiveUIComponentEvent } from './host/events'
import { batchProtocol } from './host/protocol'
import { registerNativeComponents } from './native-components'
import { nodeOps } from './node-ops'
import { patchModules } from './patch-modules'
import { vModel } from './v-model'

Object.assign(protocol, batchProtocol)
Object.assign(EventDispatcher, { receiveNativeGesture, receiveUIComponentEvent })
framework.nextTick = nextTick
;((globalThis as { process?: { env?: object } }).process ??= {}).env ??= {}

const { config, prototype } = Vue
const { $emit, _b, _render } = prototype

export const compile = (template: string, options?: object) =>
  compileToFunctions(template, { ...TEMPLATE_OPTIONS, ...options })

Object.assign(prototype, {
  __patch__: createPatchFunction({ nodeOps, modules: [...patchModules, ...baseModules] }),

  $mount(this: Instance, place?: unknown) {
    const { comments, delimiters, render, template } = this.$options
    if (!render && template) {
      if (typeof template !== 'string') return this
      Object.assign(this.$options, compile(template, { comments, delimiters }))
    }
    return mountComponent(this, place)
  },

  _render(this: Instance) {
    return withFallThrough(this, _render.call(this))
  },

  /** What the compiler makes of braces. */
  _s: toDisplayString,

  /** What the compiler makes of `v-bind` with a record. */
  _b(this: Instance, data: VNodeData, tag: string, bound: unknown, ...flags: unknown[]) {
    // Development builds render by a proxy that warns of what a component doesn't have.
    return withBoundListeners(this._self, _b.call(this, data, tag, bound, ...flags), bound)
  },

  /** `@u-click` hears "uClick", and the other way round. */
  $emit(event: string, ...args: unknown[]) {
    for (const name of new Set([camelize(event), hyphenate(event)])) $emit.call(this, name, ...args)
    return this
  },
})

Object.assign(config, {
  _setBeforeRenderToNative,
  // Outside a browser the framework would throw the error on, and never render again.
  errorHandler: (error: unknown) => console.error(error),
  isReservedTag: makeMap(
    'template,script,style,element,content,slot,button,div,form,img,input,label,li,p,span,textarea,ul',
  ),
  isUnknownElement: (tag: string) => !getTagComponent(tag),
})

/** Options that Vue 2.7 doesn't know, by the hook that runs them. */
const HOOKS = {
  // Its own `beforeCreate` has no current instance, which functions such as `onShow` ask for.
  beforeCreate: 'beforeCreateAsCurrent',
  beforeDestroy: 'beforeUnmount',
  destroyed: 'unmounted',
}

for (const [hook, option] of Object.entries(HOOKS)) {
  config.optionMergeStrategies[option] = config.optionMergeStrategies[hook]
  Vue.mixin({
    [hook]() {
      callHook(this, option)
    },
  })
}

const vShow = {
  bind: startShow,
  update: updateShow,
  unbind(element: DravoElement, _binding: object, _node: object, _old: object, isGone: boolean) {
    if (!isGone) endShow(element)
  },
}

Vue.mixin({
  // eslint-disable-next-line vue/no-deprecated-model-definition -- the way to the newer names
  model: { prop: 'modelValue', event: 'update:modelValue' },
  directives: { model: vModel, show: vShow },
})

/** `Vue.component` would make a constructor of each at once, and name the component by its tag. */
export function registerComponent(tag: string, component: unknown) {
  Vue.options.components[tag] = component
}

registerNativeComponents(registerComponent)

export { Vue }
