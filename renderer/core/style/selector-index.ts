import {
  DRAVO_GLOBAL_DISPOSE_STYLE_NAME as DISPOSED,
  DRAVO_GLOBAL_STYLE_NAME as STYLES,
} from '../constants'
import { settings, type DeclarationTransform } from '../context'
import type { DravoElement } from '../element'
import { remember } from '../remember'
import { matches, matchesSimple, type Selector, type Simple } from './selector'
import { classSelector, parseSelector } from './parse-selector'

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
  /**
   * Makes the rule of a class when the first element has it. Such rules stand in the place of this
   * entry, in the order of their ranks and then of their names.
   */
  family?(className: string): { style: object; rank: number } | undefined
}

/** Its declarations may be changed in place: the night theme does that. */
interface RuleSet {
  hash: string
  selectors: Selector[]
  declarations: Declaration[]
}

interface Rule {
  selector: Selector
  ruleSet: RuleSet
  position: number
  /** Among the rules of a family. */
  rank?: number
}

interface Family {
  hash: string
  /** Null for a class that is not of the family. */
  ruleOf(className: string): Rule | null
}

/** What elements of one tag, id, scope and set of classes have in common. */
interface Candidates {
  rules: Rule[]
  /** Those that also ask for other elements or for attributes. */
  conditional: Rule[]
  /** Whether a rule asks for siblings or attributes, of which a lineage knows nothing. */
  looksAround: boolean
  winners: Winners
}

/** What elements have in common that are alike, and whose ancestors are: the rows of a list. */
export interface Lineage {
  /** Of the index; a lineage ends when the rules change. */
  version: number
  candidates: Candidates
  below: Map<Candidates, Lineage> | null
  declarations: readonly Declaration[] | null
}

/**
 * Each answer of a conditional rule leads a step on, the last one to the declarations that win.
 * Their values are read each time, since they may change in place.
 */
interface Winners {
  yes?: Winners
  no?: Winners
  declarations?: readonly Declaration[]
}

const globals = globalThis as Record<string, any>

// Asked for with every view, and a global that isn't there takes long to look up.
globals[DISPOSED] ??= undefined

function take<T>(name: string): T[] {
  const list = globals[name] ?? []
  globals[name] = undefined
  return list
}

const RARITY = { universal: 0, 'pseudo-class': 0, attribute: 0, scope: 0, type: 1, class: 2, id: 3 }

const lastCompound = ({ groups }: Selector) => groups[0][0][0]

/** Rules are looked up by the part of their last compound that the fewest elements have. */
function bucketOf(selector: Selector) {
  const rarest = (a: Simple, b: Simple) => (RARITY[b.kind] > RARITY[a.kind] ? b : a)
  const { kind, name } = lastCompound(selector).reduce(rarest)
  return RARITY[kind] ? `${kind} ${name}` : 'universal'
}

const isConditional = ({ selector }: Rule) =>
  selector.groups.flat(2).length > 1 ||
  lastCompound(selector).some(({ kind }) => kind === 'attribute')

const looksAround = ({ selector }: Rule) =>
  selector.groups.some((steps) =>
    steps.some((run) => run.length > 1 || run[0].some(({ kind }) => kind === 'attribute')),
  )

const byWeight = (a: Rule, b: Rule) =>
  a.selector.specificity - b.selector.specificity ||
  a.position - b.position ||
  a.rank! - b.rank! ||
  (a.selector.text < b.selector.text ? -1 : 1)

function toFamily(
  { hash = '', family }: GlobalStyleEntry,
  position: number,
  transform: DeclarationTransform,
): Family {
  const ruleOf = remember((className: string) => {
    const found = family!(className)
    if (!found) return null
    const selector = classSelector(className)
    const declarations = Object.entries(found.style).map(([property, value]) =>
      transform.call(undefined, { type: 'declaration', property, value }),
    )
    const ruleSet = { hash, selectors: [selector], declarations }
    return { selector, ruleSet, position, rank: found.rank }
  })
  return { hash, ruleOf }
}

function findWinners(rules: Rule[], element: DravoElement) {
  const winners = new Map<string, Declaration>()
  for (const { selector, ruleSet } of rules) {
    if (!matches(selector, element)) continue
    for (const declaration of ruleSet.declarations) winners.set(declaration.property, declaration)
  }
  return [...winners.values()]
}

class SelectorIndex {
  ruleSets: RuleSet[] = []
  private buckets = new Map<string, Rule[]>()
  private families: Family[] = []
  private position = 0
  /** By the set of classes, which elements share, and then by tag, id and scope. */
  private candidates = new Map<ReadonlySet<string>, Map<string, Candidates>>()
  /** Of elements without a parent. */
  private lineages = new Map<Candidates, Lineage>()
  private version = 0

  append(entries: GlobalStyleEntry[], transform = settings.beforeLoadStyle) {
    for (const entry of entries) {
      const { hash = '', selectors, declarations, family } = entry
      if (family) this.families.push(toFamily(entry, this.position++, transform))
      const ruleSet: RuleSet = {
        hash,
        selectors: selectors.map(parseSelector).filter((selector) => selector !== null),
        declarations: declarations
          .filter(({ type, property }) => type === 'declaration' && property)
          .map((declaration) => transform.call(undefined, declaration)),
      }
      this.ruleSets.push(ruleSet)
      for (const selector of ruleSet.selectors) this.insert(selector, ruleSet)
    }
    this.forgetMatches()
  }

  delete(hash: string) {
    this.ruleSets = this.ruleSets.filter((ruleSet) => ruleSet.hash !== hash)
    this.families = this.families.filter((family) => family.hash !== hash)
    for (const [name, rules] of this.buckets) {
      this.buckets.set(
        name,
        rules.filter(({ ruleSet }) => ruleSet.hash !== hash),
      )
    }
    this.forgetMatches()
  }

  /** What applies to an element: of rules with equal weight the later one wins. */
  query(element: DravoElement): readonly Declaration[] {
    const lineage = this.lineageOf(element)
    if (lineage.declarations) return lineage.declarations

    const { candidates } = lineage
    const { conditional } = candidates
    let { winners } = candidates
    for (let i = 0; i < conditional.length; i++) {
      const isMatch = matches(conditional[i].selector, element)
      winners = isMatch ? (winners.yes ??= {}) : (winners.no ??= {})
    }
    winners.declarations ??= findWinners(candidates.rules, element)
    if (!candidates.looksAround) lineage.declarations = winners.declarations
    return winners.declarations
  }

  private lineageOf(element: DravoElement): Lineage {
    const { version } = this
    if (element.lineage?.version === version) return element.lineage

    const { tagName, id, classList, scopedIdList, parentNode } = element
    let ofClasses = this.candidates.get(classList)
    if (!ofClasses) this.candidates.set(classList, (ofClasses = new Map()))
    const key = id || scopedIdList.length ? `${tagName}#${id}@${scopedIdList}` : tagName
    let candidates = ofClasses.get(key)
    if (!candidates) ofClasses.set(key, (candidates = this.findCandidates(element)))

    const known = parentNode?.isElement()
      ? (this.lineageOf(parentNode).below ??= new Map())
      : this.lineages
    let lineage = known.get(candidates)
    if (!lineage) {
      lineage = { version, candidates, below: null, declarations: null }
      known.set(candidates, lineage)
    }
    return (element.lineage = lineage)
  }

  private forgetMatches() {
    this.candidates.clear()
    this.lineages.clear()
    this.version++
  }

  private insert(selector: Selector, ruleSet: RuleSet) {
    const rule = { selector, ruleSet, position: this.position++ }
    const bucket = bucketOf(selector)
    const rules = this.buckets.get(bucket)
    if (rules) rules.push(rule)
    else this.buckets.set(bucket, [rule])
  }

  private findCandidates(element: DravoElement): Candidates {
    const names = ['universal', `id ${element.id}`, `type ${element.tagName}`]
    for (const name of element.classList) names.push(`class ${name}`)
    const canMatch = (part: Simple) => part.kind === 'attribute' || matchesSimple(element, part)
    const rules = names
      .flatMap((name) => this.buckets.get(name) ?? [])
      .filter(({ selector }) => lastCompound(selector).every(canMatch))
    for (const { ruleOf } of this.families) {
      for (const name of element.classList) {
        const rule = ruleOf(name)
        if (rule) rules.push(rule)
      }
    }
    rules.sort(byWeight)
    const conditional = rules.filter(isConditional)
    return { rules, conditional, looksAround: conditional.some(looksAround), winners: {} }
  }
}

const index = new SelectorIndex()

type PlainRule = [selectors: string[], declarations: [property: string, value: unknown][]]

const toEntry = ([selectors, pairs]: PlainRule): GlobalStyleEntry => ({
  selectors,
  declarations: pairs.map(([property, value]) => ({ type: 'declaration', property, value })),
})

/**
 * The style rules of all loaded modules, up to date with what was appended and disposed since.
 * `rules` take their place, but only while there are none yet.
 */
export function getCssMap(rules?: PlainRule[], transform = settings.beforeLoadStyle) {
  if (rules) {
    if (!index.ruleSets.length) index.append(rules.map(toEntry), transform)
    return index
  }
  if (globals[STYLES]) index.append(take<GlobalStyleEntry>(STYLES), transform)
  if (globals[DISPOSED]) for (const hash of take<string>(DISPOSED)) index.delete(hash)
  return index
}

/** The style that the rules give an element, without its inline style. */
export function getElemCss(element: DravoElement | null | undefined) {
  const style: Record<string, any> = {}
  // Pages ask with whatever a reference holds: nothing yet, or a component.
  if (!element?.classList) return style
  for (const { property, value } of getCssMap().query(element)) style[property] = value
  return style
}
