/*
 * Checks which rules reach an element, which of them win, and that remembered answers do not
 * outlive a change. The tests share one index of rules and one small tree, so each test adds its
 * rules under the hash 'test' and the next one starts by deleting them.
 */
import { beforeEach, expect, it } from 'vitest'
import { DravoElement, getCssMap, Native, parseCSS } from '@/renderer'

const globals = globalThis as Record<string, any>

/**
 * Only leaves the rules in the global list; the index takes them over at the next query.
 */
function addRules(css: string) {
  globals.__DRAVO_VIEW_STYLES__ = parseCSS(css, 'test')
}

beforeEach(() => getCssMap().delete('test'))

function element(tag: string, attributes: Record<string, string>, ...children: DravoElement[]) {
  const made = new DravoElement(tag)
  for (const [name, value] of Object.entries(attributes)) made.setAttribute(name, value)
  for (const child of children) made.appendChild(child)
  return made
}

/**
 * Stands between `.before` and `.after` in `.row`, inside `#page`. The cases below rely on this
 * order, and on "zh-CN" and "up" being two words of `lang`.
 */
const name = element('span', { id: 'x', class: 'name w-bg-[#3A7BE2]', lang: 'zh-CN up' })
name.setStyleScope('data-v-1')
const row = [element('img', { class: 'before' }), name, element('img', { class: 'after' })]
element('div', { id: 'page' }, element('div', { class: 'row' }, ...row))

// `.after + .name` applies because the sibling looked at is the next one. In the last case reading
// stops at "!", which leaves plain `.name`.
it.each([
  '*',
  'span#x.name',
  '.w-bg-[#3A7BE2]',
  '.name[data-v-1]',
  '#page .name',
  '#page > .row > span',
  '.after + .name',
  '.row .after ~ .name',
  '[lang]',
  '[lang="zh-CN up"]',
  '[lang^=zh][lang$=up][lang*=CN]',
  '[lang~=up][lang|=zh]',
  '.name ! .unreadable',
])('%s applies', (selector) => {
  addRules(`${selector} { width: 1px }`)
  expect(Native.getElemCss(name)).toEqual({ width: 1 })
})

// An empty wanted value matches nothing, though every text starts with ''. `[lang~=zh]` fails
// because the whole word is "zh-CN", and "!" alone yields no selector.
it.each([
  'div',
  '.name.other',
  '.name[data-v-2]',
  '.name:after',
  '#page > .name',
  '.row #page .name',
  '.before + .name',
  '[title]',
  '[lang=zh]',
  '[lang^=""]',
  '[lang~=zh]',
  '!',
])('%s does not apply', (selector) => {
  addRules(`${selector} { width: 1px }`)
  expect(Native.getElemCss(name)).toEqual({})
})

// The heaviest rule comes first, so the result would differ if only the order counted: the weights
// are 65536, 512, 256 and 1.
it('prefers ids to classes and classes to tags, wherever they stand', () => {
  addRules(`
    #x { top: 3px }
    .row .name { top: 2px; left: 2px }
    .name { top: 1px; left: 1px; right: 1px }
    span { top: 0; left: 0; right: 0; bottom: 0 }`)
  expect(Native.getElemCss(name)).toEqual({ top: 3, left: 2, right: 1, bottom: 0 })
})

it('tells apart elements of the same classes by where they stand', () => {
  addRules('.before { width: 1px } .row .before { width: 2px }')
  // Both images have the same candidates, but the conditional rule answers yes for one and no for
  // the other. Asking for the first again shows that the second answer did not replace it.
  const widths = [row[0], element('img', { class: 'before' }), row[0]].map(Native.getElemCss)
  expect(widths).toEqual([{ width: 2 }, { width: 1 }, { width: 2 }])
})

it.each<[string, (parent: DravoElement) => unknown]>([
  ['.open .leaf', (parent) => parent.setAttribute('class', 'open')],
  ['#top .leaf', (parent) => parent.setAttribute('id', 'top')],
  ['[data-v-3] .leaf', (parent) => parent.setStyleScope('data-v-3')],
  ['[lang] .leaf', (parent) => parent.setAttribute('lang', 'zh')],
  ['.around .leaf', (parent) => element('div', { class: 'around' }, parent)],
  ['img + p > .leaf', (parent) => parent.appendChild(element('img', {}))],
])('%s begins to apply to the one of two equals whose ancestors change', (selector, change) => {
  addRules(`${selector} { width: 1px }`)
  const leaves = [0, 1].map(() => element('span', { class: 'leaf' }))
  const parents = leaves.map((leaf) => element('div', {}, element('p', {}, leaf)))
  // This query fills the caches while both leaves are still alike; without it, the change could
  // not reveal a stale answer.
  expect(leaves.map(Native.getElemCss)).toEqual([{}, {}])
  change(parents[0])
  expect(leaves.map(Native.getElemCss)).toEqual([{ width: 1 }, {}])
})

it('follows a declaration that is changed in place', () => {
  addRules('.name { width: 1px }')
  Native.getElemCss(name)
  // The cached result holds the declaration objects, not copies of their values. Index 0 is right
  // only while no other rules are loaded.
  getCssMap().ruleSets[0].declarations[0].value = 2
  expect(Native.getElemCss(name)).toEqual({ width: 2 })
})

it('takes a list of rules only while it has none', () => {
  for (const width of [1, 2]) getCssMap([[['.name'], [['width', width]]]])
  expect(Native.getElemCss(name)).toEqual({ width: 1 })
  // Rules given this way have no hash and are filed under '', which the cleanup before each test
  // does not remove.
  getCssMap().delete('')
})
