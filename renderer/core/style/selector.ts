import type { DravoElement } from '../element'
import type { DravoNode } from '../node'

/**
 * One condition on an element: "#id", ".name", "tag", "*", ":state" or "[attribute]"; a "scope" is
 * the attribute by which the styles of a component keep to its own elements.
 */
export interface Simple {
  kind: 'universal' | 'id' | 'type' | 'class' | 'pseudo-class' | 'attribute' | 'scope'
  name: string
  operator?: string
  value?: string
}

/** Everything that is asked of one element. */
export type Compound = Simple[]

/** Compounds that stand beside each other, joined by "+" or "~"; like all below, from right to left. */
type SiblingRun = Compound[]

/** Runs that stand in each other, joined by ">". */
type ChildSteps = SiblingRun[]

export interface Selector {
  text: string
  specificity: number
  /** The parts between blanks. */
  groups: ChildSteps[]
}

const OPERATORS: Record<string, (actual: string, wanted: string) => boolean> = {
  '=': (actual, wanted) => actual === wanted,
  '^=': (actual, wanted) => actual.startsWith(wanted),
  '$=': (actual, wanted) => actual.endsWith(wanted),
  '*=': (actual, wanted) => actual.includes(wanted),
  '~=': (actual, wanted) => actual.split(' ').includes(wanted),
  '|=': (actual, wanted) => actual === wanted || actual.startsWith(wanted + '-'),
}

function matchesAttribute(element: DravoElement, { name, operator, value }: Simple) {
  const actual = element.getAttribute(name) ?? null
  if (actual === null) return false
  return !operator || (!!value && OPERATORS[operator](String(actual), value))
}

export function matchesSimple(element: DravoElement, part: Simple) {
  switch (part.kind) {
    case 'universal':
      return true
    case 'id':
      return element.id === part.name
    case 'type':
      return element.tagName === part.name
    case 'class':
      return element.classList.has(part.name)
    case 'scope':
      return element.scopedIdList.includes(part.name)
    case 'attribute':
      return matchesAttribute(element, part)
    case 'pseudo-class':
      // A native view has no states such as ":after".
      return false
  }
}

/** Leftward parts look at the NEXT sibling: the screens' style sheets are written for that. */
function matchesRun(node: DravoNode | null, run: SiblingRun) {
  for (let i = 0; i < run.length; i++) {
    if (!node?.isElement()) return false
    const compound = run[i]
    for (let j = 0; j < compound.length; j++) if (!matchesSimple(node, compound[j])) return false
    node = node.nextSibling
  }
  return true
}

/** The topmost node that takes part in the match, or null. */
function matchSteps(node: DravoNode | null, steps: ChildSteps) {
  let end: DravoNode | null = null
  for (let i = 0; i < steps.length; i++) {
    if (!node || !matchesRun(node, steps[i])) return null
    end = node
    node = node.parentNode
  }
  return end
}

/** Of several ancestors that fit a group the nearest counts; farther ones are not tried. */
export function matches({ groups }: Selector, element: DravoElement) {
  let end = matchSteps(element, groups[0])
  for (let i = 1; end && i < groups.length; i++) {
    let node = end.parentNode
    end = null
    while (node && !(end = matchSteps(node, groups[i]))) node = node.parentNode
  }
  return end !== null
}
