import names from 'virtual:atomic-classes'
// First, whatever a page imports when: some of its rules have the same names and must give way.
import '@/compat/base.css'
import type { DravoElement } from '@/renderer'
import { appendClasses } from './append-rules'
import { readAtomicClass } from './atomic-grammar'

/** Classes that were looked up, whether or not they are atomic ones. */
const known = new Set<string>()

/** False when none of the classes is an atomic one. */
function addRules(names: string[]) {
  const classes = names.flatMap((name) => {
    known.add(name)
    const style = readAtomicClass(name)
    return style ? [[name, style] as const] : []
  })
  appendClasses(classes)
  return classes.length > 0
}

addRules(names)

const seen = new Set<string>()

/** Servers name classes too: the first element with one gets its rule made on the spot. */
export function addMissingRules(element: DravoElement, style: Record<string, any>) {
  const { classList, classText } = element
  if (seen.has(classText)) return
  seen.add(classText)
  const missing = [...classList].filter((name) => !known.has(name))
  if (addRules(missing)) Object.assign(style, element.getNativeStyles())
}
