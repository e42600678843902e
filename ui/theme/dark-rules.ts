/*
 * Writes a night rule for the front and back of each badge from the second colours in `BADGE`, and
 * appends them once, on import.
 */
import { parseCSS } from '@/renderer'
import { appendRules } from './append-rules'
import './dark.css'
import { BADGE } from './palette'

const badges = Object.entries(BADGE).map(([word, { ground, text }]) => {
  const badge = `.dark .u-tag-scoped-div .ui-tag.ui-tag-${word}`
  const colours = `background-color: ${ground[1]}; color: ${text[1]}`
  return `${badge} .tag-back, ${badge} .tag-front { ${colours} }`
})
appendRules(parseCSS(badges.join('')))
