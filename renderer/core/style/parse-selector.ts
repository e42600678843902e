/*
 * Turns the text of a selector into nested lists that matching walks from right to left, and sums
 * up its weight. A single cursor moves through the text: simple parts are read until none fits,
 * then the combinator decides where the next compound goes. `ul li > p + img` gives [[[img, p],
 * [li]], [[ul]]].
 */
import type { Compound, Selector, Simple } from './selector'

const NAME = '[\\w\\u00a0-\\uffff-]'
const UNIVERSAL = /\*/y
/**
 * A hyphen before the bracket makes it part of the name: `.w-bg-[#3A7BE2]` is one class, while the
 * bracket in `.name[lang]` is left to ATTRIBUTE.
 */
const IDENTIFIER = new RegExp(`([#.:]?)(${NAME}+-\\[[^\\]]*\\]|${NAME}+)`, 'y')
const ATTRIBUTE = new RegExp(
  `\\[\\s*(${NAME}+)\\s*(?:([~|^$*]?=)\\s*(?:(${NAME}+)|"([^"]*)"|'([^']*)')\\s*)?\\]`,
  'y',
)
const COMBINATOR = /\s*([+~>]?)\s*/y

/**
 * Steps of 256 keep the kinds apart in a plain sum: `.row .name` weighs 512, above `span` with 1
 * and below one id, unless 256 parts of a lower kind come together.
 */
const SPECIFICITY = {
  universal: 0,
  type: 1,
  class: 256,
  'pseudo-class': 256,
  attribute: 256,
  scope: 256,
  id: 65536,
}

const KINDS = { '': 'type', '#': 'id', '.': 'class', ':': 'pseudo-class' } as const

/** Of one class, whatever characters its name has. */
export const classSelector = (name: string): Selector => ({
  text: `.${name}`,
  specificity: SPECIFICITY.class,
  groups: [[[[{ kind: 'class', name }]]]],
})

/**
 * Reads one selector, such as `.stock > .name[data-v-1]`. What follows the last readable part is
 * ignored; null when nothing is readable.
 */
export function parseSelector(text: string): Selector | null {
  let position = text.length - text.trimStart().length

  // The sticky patterns are shared, so lastIndex is set before each use. A failed read leaves the
  // cursor where it was, for the next pattern to try.
  function read(pattern: RegExp) {
    pattern.lastIndex = position
    const found = pattern.exec(text)
    if (found) position = pattern.lastIndex
    return found
  }

  function readSimple(): Simple | undefined {
    if (read(UNIVERSAL)) return { kind: 'universal', name: '*' }
    const identifier = read(IDENTIFIER)
    if (identifier) {
      const kind = KINDS[identifier[1] as keyof typeof KINDS]
      const name = identifier[2]
      // Tags are looked up without their first hyphen.
      return { kind, name: kind === 'type' ? name.replace('-', '').toLowerCase() : name }
    }
    const attribute = read(ATTRIBUTE)
    if (!attribute) return
    const [, name, operator, word, double, single] = attribute
    if (!operator && name.startsWith('data-v-')) return { kind: 'scope', name }
    return { kind: 'attribute', name, operator, value: word ?? double ?? single }
  }

  function readCompound() {
    const parts: Compound = []
    for (let part = readSimple(); part; part = readSimple()) parts.push(part)
    return parts.length ? parts : undefined
  }

  let compound = readCompound()
  if (!compound) return null
  const groups = [[[compound]]]
  let specificity = 0
  while (compound) {
    for (const { kind } of compound) specificity += SPECIFICITY[kind]
    // Matches even an empty text, so the result is not null.
    const combinator: string = read(COMBINATOR)![1]
    compound = readCompound()
    if (!compound) break
    if (combinator === '') groups.unshift([[compound]])
    else if (combinator === '>') groups[0].unshift([compound])
    else groups[0][0].unshift(compound)
  }
  return { text, specificity, groups }
}
