import {
  DRAVO_GLOBAL_DISPOSE_STYLE_NAME as DISPOSED,
  DRAVO_GLOBAL_STYLE_NAME as STYLES,
} from '../constants'
import { settings } from '../context'
import type { DravoElement } from '../element'
import { matches, matchesSimple, type Compound, type Selector } from './selector'
import { parseSelector } from './parse-selector'

export interface Declaration {
  type?: string
  property: string
  value: any
}

/** What a style module appends to the global style list. */
export interface GlobalStyleEntry {
  /** Names the module; disposal goes by it. */
  hash?: string
  selectors: string[]
  declarations: Declaration[]
}

/** Its declarations may be changed in place: the night theme does that. */
export interface RuleSet {
  hash: string
  selectors: Selector[]
  declarations: Declaration[]
}

interface Rule {
  selector: Selector
  ruleSet: RuleSet
  position: number
  /** False when id, tag and classes alone decide whether the rule applies. */
  conditional: boolean
}

const globals = globalThis as Record<string, any>

function take<T>(name: string): T[] {
  const list = globals[name] ?? []
  globals[name] = undefined
  return list
}

const RARITY = { universal: 0, 'pseudo-class': 0, attribute: 0, type: 1, class: 2, id: 3 }

/** The part of the rightmost compound that the fewest elements have. */
const headOf = (compound: Compound) =>
  compound.reduce((head, part) => (RARITY[part.kind] > RARITY[head.kind] ? part : head))

const bucketOf = ({ groups }: Selector) => {
  const { kind, name } = headOf(groups[0][0][0])
  return RARITY[kind] ? `${kind} ${name}` : 'universal'
}

const isConditional = ({ groups }: Selector) =>
  groups.length > 1 ||
  groups[0].length > 1 ||
  groups[0][0].length > 1 ||
  groups[0][0][0].some(({ kind }) => kind === 'attribute')

export class SelectorIndex {
  ruleSets: RuleSet[] = []
  private buckets = new Map<string, Rule[]>()
  private position = 0
  /** Which rules can apply to elements of one tag, id and set of classes. */
  private candidates = new Map<string, Rule[]>()

  append(entries: GlobalStyleEntry[]) {
    for (const { hash = '', selectors, declarations } of entries) {
      const ruleSet: RuleSet = {
        hash,
        selectors: selectors.map(parseSelector).filter((selector) => selector !== null),
        declarations: declarations
          .filter(({ type }) => type === 'declaration')
          .map((declaration) => settings.beforeLoadStyle.call(undefined, declaration)),
      }
      this.ruleSets.push(ruleSet)
      for (const selector of ruleSet.selectors) this.insert(selector, ruleSet)
    }
    this.candidates.clear()
  }

  delete(hash: string) {
    this.ruleSets = this.ruleSets.filter((ruleSet) => ruleSet.hash !== hash)
    for (const [name, rules] of this.buckets) {
      this.buckets.set(
        name,
        rules.filter(({ ruleSet }) => ruleSet.hash !== hash),
      )
    }
    this.candidates.clear()
  }

  /** Copies what applies to an element: of rules with equal weight the later one wins. */
  applyTo(element: DravoElement, style: Record<string, any>) {
    const key = `${element.tagName}#${element.id}.${element.classText}`
    let rules = this.candidates.get(key)
    if (!rules) this.candidates.set(key, (rules = this.findCandidates(element)))
    for (const { conditional, selector, ruleSet } of rules) {
      if (conditional && !matches(selector, element)) continue
      for (const { property, value } of ruleSet.declarations) if (property) style[property] = value
    }
  }

  private insert(selector: Selector, ruleSet: RuleSet) {
    const rule = {
      selector,
      ruleSet,
      position: this.position++,
      conditional: isConditional(selector),
    }
    const bucket = bucketOf(selector)
    const rules = this.buckets.get(bucket)
    if (rules) rules.push(rule)
    else this.buckets.set(bucket, [rule])
  }

  private findCandidates(element: DravoElement) {
    const names = ['universal', `id ${element.id}`, `type ${element.tagName}`]
    for (const name of element.classList) names.push(`class ${name}`)
    return names
      .flatMap((name) => this.buckets.get(name) ?? [])
      .filter(({ selector }) =>
        selector.groups[0][0][0].every(
          (part) => part.kind === 'attribute' || matchesSimple(element, part),
        ),
      )
      .sort((a, b) => a.selector.specificity - b.selector.specificity || a.position - b.position)
  }
}

const index = new SelectorIndex()

/** The style rules of all loaded modules, up to date with what was appended and disposed since. */
export function getCssMap() {
  if (globals[STYLES]) index.append(take<GlobalStyleEntry>(STYLES))
  if (globals[DISPOSED]) for (const hash of take<string>(DISPOSED)) index.delete(hash)
  return index
}

/** The declarations of the rules that apply to an element, without its inline style. */
export function getElemCss(element: DravoElement) {
  const style: Record<string, any> = {}
  getCssMap().applyTo(element, style)
  return style
}
