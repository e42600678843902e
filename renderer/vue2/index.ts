// What '@/renderer' means in a bundle of the previous generation.
export { isNativeTag } from '../components/elements'
export * from '../core'
export * from '../router'
export { createApp } from './app'
export * from './instance'
export { Dialog } from './native-components'
export { ViewApp } from './view-app'
