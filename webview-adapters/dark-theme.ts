// Injected by the host into its web pages: they follow the app's dark theme without knowing it.
import darkTheme from './dark-theme.css?inline'
import { LIGHT_PAGES } from './light-pages'
import { admits } from './page-filter'
import { safely } from './safely'
import { writeStyle } from './write-style'

declare global {
  interface Window {
    /** Set by the host: the theme to begin with. */
    initialThemeEnable?: unknown
    AppThemeManager?: { toggleDarkMode: typeof toggleDarkMode; isDarkMode(): boolean }
  }
}

const TAG = '[ThemeInjector]'
const LIVE_ELEMENTS = '.live-room, .live-player, .live-container, .streaming-container'

const root = document.documentElement

function toggleDarkMode(enable: boolean) {
  if (enable) root.setAttribute('data-theme', 'dark')
  else root.removeAttribute('data-theme')
}

const isDarkMode = () => root.hasAttribute('data-theme')

/**
 * `liveRoom=1` must be a whole parameter, so `liveRoom=10` doesn't count. Elements count only if
 * they are in the document when the script runs.
 */
function isLiveRoom(): boolean {
  return (
    /[?&]liveRoom=1(&|$)/.test(location.search) ||
    /live|stream/i.test(location.pathname) ||
    document.querySelector(LIVE_ELEMENTS) !== null
  )
}

/**
 * The refusals come before anything is written, so a refused page gets neither style nor manager.
 * The manager also marks an earlier run, which keeps a second injection from setting the theme
 * back to the initial one.
 */
function start() {
  if (isLiveRoom()) return console.log(TAG, 'a live room keeps its colours')
  if (!admits(LIGHT_PAGES, location.href)) return console.log(TAG, 'this page keeps its colours')
  if (window.AppThemeManager) return console.log(TAG, 'already here')

  writeStyle('app-dark-theme-style', darkTheme)
  window.AppThemeManager = { toggleDarkMode, isDarkMode }
  const { initialThemeEnable } = window
  // A value of another type, such as the string "true", leaves the theme untouched until the host
  // calls `toggleDarkMode`.
  if (typeof initialThemeEnable === 'boolean') toggleDarkMode(initialThemeEnable)
}

safely(TAG, start)()
