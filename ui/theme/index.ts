import './dark.css'

export { appendClasses, appendCSS } from './append-rules'
export { followNightMode, useNightMode } from './night-mode'
