import './dark.css'

export { appendCSS } from './append-rules'
export { useNightMode } from './night-mode'
