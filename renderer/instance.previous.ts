export * from './vue2/instance'
