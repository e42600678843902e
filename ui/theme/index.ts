import './dark-rules'

export { appendRules } from './append-rules'
export { useNightMode } from './night-mode'
