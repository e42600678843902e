// What '@/renderer' means, but for bundles of the previous generation: they get `vue2/index.ts`.
export { isNativeTag } from './components/elements'
export * from './core'
export * from './router'
export {
  createApp,
  createDravoApp,
  createSSRApp,
  type DravoApp,
  type DravoAppOptions,
} from './vue3/app'
export * from './instance'
