export * from './vue3/instance'
