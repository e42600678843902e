import './dark.css'

export { appendClasses, appendCSS } from './append-rules'
export { useNightMode } from './night-mode'
