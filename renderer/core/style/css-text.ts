import { camelize } from '../text'
import { translateColor } from './colour'
import { convertInlineStyle } from './inline-value'
import type { Declaration, GlobalStyleEntry } from './selector-index'
import { SHORTHANDS } from './shorthands'
import { splitText } from './split-text'

const COMMENTS = /("[^"]*"|'[^']*')|\/\*[^]*?\*\//g
const IMPORTANT = /\s*!important$/

function readDeclaration(text: string): Declaration[] {
  const colon = text.indexOf(':')
  if (colon < 0) return []
  const name = camelize(text.slice(0, colon).trim())
  const written = text.slice(colon + 1).trim()
  const css = written.replace(IMPORTANT, '')
  const longhands = SHORTHANDS[name]?.(css) ?? { [name]: css }
  return Object.entries(longhands).map(([longhand, part]) => {
    const { property, value } = convertInlineStyle(longhand, part, translateColor)
    // The host cuts the mark off texts; a colour has to be a number.
    const marked = css !== written && !/color/i.test(property) && typeof value !== 'object'
    return { type: 'declaration', property, value: marked ? `${value} !important` : value }
  })
}

function readRule(text: string): Omit<GlobalStyleEntry, 'hash'> {
  const [selectors, declarations, nested] = splitText(text, '{')
  if (selectors.includes('@') || nested !== undefined) {
    throw new Error(`Native views take plain style rules only: ${text.trim()}`)
  }
  return {
    selectors: splitText(selectors, ',').map((selector) => selector.trim().replace(/\\(.)/g, '$1')),
    declarations: splitText(declarations, ';').flatMap(readDeclaration),
  }
}

/** Turns a style sheet into entries for the global style list, all under the module's hash. */
export function parseCSS(css: string, hash = ''): GlobalStyleEntry[] {
  return splitText(css.replace(COMMENTS, '$1'), '}')
    .filter((rule) => rule.trim())
    .map((rule) => ({ hash, ...readRule(rule) }))
}
