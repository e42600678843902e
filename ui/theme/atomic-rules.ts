import names from 'virtual:atomic-classes'
import type { DravoElement } from '@/renderer'
import { appendRules } from './append-rules'
import { readAtomicClass } from './atomic-grammar'

/** Classes that were looked up, whether or not they are atomic ones. */
const known = new Set<string>()

function toRule(name: string) {
  known.add(name)
  const style = readAtomicClass(name)
  if (!style) return []
  const declarations = Object.entries(style).map(([property, value]) => ({
    type: 'declaration',
    property,
    value,
  }))
  return [{ hash: 'atomic-classes', selectors: [`.${name}`], declarations }]
}

/** False when none of the classes is an atomic one. */
function addRules(names: string[]) {
  const rules = names.flatMap(toRule)
  appendRules(rules)
  return rules.length > 0
}

addRules(names)

const seen = new Set<string>()

/** Servers name classes too: the first element with one gets its rule made on the spot. */
export function addMissingRules(element: DravoElement, style: Record<string, any>) {
  const { classList, classText } = element
  if (seen.has(classText)) return
  seen.add(classText)
  const missing = [...classList].filter((name) => !known.has(name))
  if (missing.length && addRules(missing)) Object.assign(style, element.getNativeStyles())
}
