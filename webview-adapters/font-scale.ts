// Injected by the host into its web pages: a page laid out by its root font size follows the
// app's font size.
import { SCALE_VARIABLE, scaledMedia, scaledSize, type MediaSize } from './font-scale-css'
import { admits, type PageFilter } from './page-filter'
import { safely } from './safely'
import { writeStyle } from './write-style'

declare global {
  interface Window {
    /** Set by the host: exactly true scales every page. */
    enableGlobal?: unknown
    /** Set by the host: the scale to begin with. */
    initialFontScale?: number | string | null
    AppFontScaleManager?: { setFontScale: typeof setFontScale; getCurrentScale(): number }
  }
}

const TAG = '[FontScale]'
const PAGES: PageFilter = {
  mode: 'whitelist',
  urls: ['/h5/v6/pages/discussion', '/h5/v6/pages/content-product/discussion'],
}

const root = document.documentElement
const { enableGlobal = false, initialFontScale = 1 } = window
let written = false

function setFontScale(scale: number | string) {
  const value = parseFloat(String(scale))
  if (Number.isNaN(value)) return console.warn(TAG, 'not a scale:', scale)
  root.style.setProperty(SCALE_VARIABLE, String(value))
}

function getCurrentScale(): number {
  return parseFloat(getComputedStyle(root).getPropertyValue(SCALE_VARIABLE)) || 1
}

function write(css: string) {
  writeStyle('app-font-scale-style', css)
  written = true
  // The host may have set a newer scale while the page was loading.
  const isSet = root.style.getPropertyValue(SCALE_VARIABLE) !== ''
  if (initialFontScale !== null && !isSet) setFontScale(initialFontScale)
}

/** Keywords and functions such as "large" or "calc(...)" stay the page's own. */
const isScalable = (size: string) => parseFloat(size) > 0

function scaleInlineSize() {
  const size = root.style.fontSize
  if (!written && isScalable(size)) write(scaledSize(size))
}

function scaleMediaSizes() {
  if (written) return
  const sizes = mediaSizes()
  if (sizes.length === 0) return console.log(TAG, 'the page sets no root font size')
  write(scaledMedia(sizes))
}

function mediaSizes(): MediaSize[] {
  const sizes: MediaSize[] = []
  for (const sheet of Array.from(document.styleSheets)) {
    for (const media of readableRules(sheet)) {
      if (!(media instanceof CSSMediaRule)) continue
      for (const rule of Array.from(media.cssRules)) {
        if (!(rule instanceof CSSStyleRule) || rule.selectorText !== 'html') continue
        const size = rule.style.fontSize
        const condition = media.conditionText || media.media.mediaText
        if (isScalable(size)) sizes.push({ condition, size })
      }
    }
  }
  return sizes
}

/** A sheet of another origin refuses to be read. */
function readableRules(sheet: CSSStyleSheet): CSSRule[] {
  try {
    return Array.from(sheet.cssRules)
  } catch {
    return []
  }
}

function start() {
  if (enableGlobal !== true && !admits(PAGES, location.href)) {
    return console.log(TAG, 'not a page to scale:', PAGES.mode)
  }
  if (window.AppFontScaleManager) return console.log(TAG, 'already here')
  window.AppFontScaleManager = { setFontScale, getCurrentScale }

  if (root.style.fontSize) return scaleInlineSize()
  new MutationObserver((_, observer) => {
    if (!root.style.fontSize) return
    observer.disconnect()
    scaleInlineSize()
  }).observe(root, { attributeFilter: ['style'] })

  if (document.readyState !== 'loading') return scaleMediaSizes()
  document.addEventListener('DOMContentLoaded', safely(TAG, scaleMediaSizes))
}

safely(TAG, start)()
