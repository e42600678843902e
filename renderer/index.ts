import './core/web-socket'

export { isNativeTag } from './components/elements'
export * from './core/constants'
export { getAppContext, _setBeforeRenderToNative } from './core/context'
export { BackAndroid } from './core/back-android'
export { DravoDocument } from './core/document'
export { DravoElement } from './core/element'
export { getTagComponent, registerElement, type ElementComponent } from './core/elements/registry'
export * from './core/event'
export { EventBus } from './core/event-bus'
export { EventDispatcher } from './core/event-dispatcher'
export type { BoundingRect, WindowRect } from './core/measure'
export { Native, setScreenSize } from './core/native'
export type { DravoNode } from './core/node'
export { translateColor } from './core/style/colour'
export { parseCSS } from './core/style/css-text'
export { unpackRules } from './core/style/packed-rules'
export { getCssMap, type Declaration, type GlobalStyleEntry } from './core/style/selector-index'
export {
  createApp,
  createDravoApp,
  createSSRApp,
  type DravoApp,
  type DravoAppOptions,
} from './vue3/app'
export * from './vue3/instance'
export * from './vue3/router'
