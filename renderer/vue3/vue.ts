// What 'vue' means in a bundle: the framework's core, with the parts that templates ask of a
// platform written for native views.
export * from '@vue/runtime-core'
export { toDisplayString } from '../core/text'
export { vShow } from './v-show'
export { vModelText, vModelText as vModelDynamic } from './v-model'
export { withModifiers } from './event-modifiers'
