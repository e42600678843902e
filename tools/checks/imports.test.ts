/*
 * Reads the sources as plain text and checks with patterns that imports respect the order of
 * folders, that exported names occur in some other file, and that files don't need each other in a
 * circle. Paths are kept relative to the root with forward slashes, since folders are recognised
 * by prefix. Each test gathers its faults in a list and expects it to be empty, so a failure shows
 * them together.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join, relative } from 'node:path'
import { expect, test } from 'vitest'
import { root } from '../build/vite'

/** A folder imports only from those before it. */
const LAYERS = [
  'renderer/core',
  'renderer',
  'compat',
  'vrn-api/constants',
  'vrn-api/utils',
  'vrn-api/common',
  'vrn-api/app',
  'vrn-api/base',
  'ui',
  'vrn-services',
  'vrn-models',
  'columns',
  'components',
  'pages',
  'showcase',
]

/**
 * Skips lines that begin as comments. An import spread over several lines is caught at its closing
 * `} from '...'`, a late one through the optional bracket.
 */
const IMPORT = /^(?!\s*(?:\/\/|\*)).*?\b(?:from|import)\s*\(?\s*'([^']+)'/gm
const FRAMEWORK = /^(@?vue\b|pinia)/

/**
 * The first match wins, so 'renderer/core' has to stand before 'renderer'. The added slash keeps
 * 'ui' from matching a folder like 'uix'; -1 means no layer.
 */
const layerOf = (path: string) => LAYERS.findIndex((layer) => `${path}/`.startsWith(`${layer}/`))

/** The folder of the page that a file belongs to. The pages for developers share their parts. */
const pageOf = (path: string) => /^(pages\/[^/]+|showcase)/.exec(path)?.[0]

type FindFault = (file: string, specifier: string) => string | false | undefined

/** The path that a file means, none for a package. */
function targetOf(file: string, specifier: string) {
  if (specifier.startsWith('@/')) return specifier.slice(2)
  return specifier.startsWith('.')
    ? join(dirname(file), specifier).replaceAll('\\', '/')
    : undefined
}

const findBundleFault: FindFault = (file, specifier) => {
  const layer = layerOf(file)
  // This comes first because packages have no target and would pass two lines below.
  if (FRAMEWORK.test(specifier)) return layer === 0 && 'the core knows no framework'
  const target = targetOf(file, specifier)
  if (target === undefined) return
  const targetLayer = layerOf(target)
  if (targetLayer < 0) return 'outside of what bundles hold'
  if (targetLayer > layer) return 'against the way of the data'
  // Shared folders belong to no page, so `pageOf` gives undefined for them and they pass.
  if (pageOf(target) && pageOf(target) !== pageOf(file)) return "from another page's folder"
  // From 'compat' on, even '@/renderer/vue2' or a relative path into the renderer is a fault.
  return layer > 1 && targetLayer < 2 && specifier !== '@/renderer' && "not through '@/renderer'"
}

const findHostFault: FindFault = (file, specifier) => {
  // A package becomes an empty path, which lies in no layer and passes.
  const target = targetOf(file, specifier) ?? ''
  if (target.startsWith('tools/')) return 'the tools use the host, not the host the tools'
  return layerOf(target) >= 0 && 'the host knows bundles by their scripts only'
}

const filesIn = (folder: string, names = /\.(ts|vue)$/) =>
  existsSync(root + folder)
    ? readdirSync(root + folder, { recursive: true, withFileTypes: true })
        .filter((entry) => names.test(entry.name))
        .map((entry) => relative(root, join(entry.parentPath, entry.name)).replaceAll('\\', '/'))
    : []
const sourcesIn = (folder: string) => filesIn(folder, /(?<!\.test)\.(ts|vue)$/)

const faultsIn = (folder: string, findFault: FindFault) =>
  sourcesIn(folder).flatMap((file) =>
    [...readFileSync(root + file, 'utf8').matchAll(IMPORT)].flatMap(([, specifier]) => {
      const fault = findFault(file, specifier)
      return fault ? [`${file} imports ${specifier}: ${fault}`] : []
    }),
  )

test('imports follow the order of the folders', () => {
  // A file in 'vrn-api' but outside its listed subfolders gets layer -1, so its imports from any
  // layer are faults.
  const folders = new Set(LAYERS.map((layer) => layer.split('/')[0]))
  expect([...folders].flatMap((folder) => faultsIn(folder, findBundleFault))).toEqual([])
  expect(faultsIn('host', findHostFault)).toEqual([])
})

const EXPORT = /^export (?:async )?(const|function|class|enum|interface|type) (\w+)/gm

/** These libraries offer pages more than today's pages use. */
const isOffered = (file: string, kind: string, name: string) =>
  (/^(renderer|compat|vrn-api)\//.test(file) && !/interface|type/.test(kind)) ||
  ['filterExtraInfo', 'SEARCH_POSITIONS', 'SPECIAL_SEARCHES'].includes(name)

test('nothing is exported that no other file names', () => {
  const folders = new Set([...LAYERS.map((layer) => layer.split('/')[0]), 'host', 'tools'])
  const texts = [...folders]
    .flatMap((folder) => filesIn(folder))
    .filter((file) => file !== 'tools/checks/imports.test.ts')
    .map((file) => [file, readFileSync(root + file, 'utf8')])
  const namedBy = new Map<string, number>()
  for (const [, text] of texts) {
    // The set counts files, not occurrences: a name used ten times in its own file still counts 1,
    // which means nobody else names it.
    for (const word of new Set(text.match(/\w+/g))) namedBy.set(word, (namedBy.get(word) ?? 0) + 1)
  }
  const unused = texts.flatMap(([file, text]) =>
    [...text.matchAll(EXPORT)]
      .filter(([, kind, name]) => namedBy.get(name) === 1 && !isOffered(file, kind, name))
      .map(([, , name]) => `${file} exports ${name}`),
  )
  expect(unused).toEqual([])
})

/** What a file needs before it can be evaluated: no types, and nothing that it imports late. */
const NEEDED = /^(?:import|export)\s+(?!type\b)(?:([^'"]*?)\bfrom\s+)?'([^']+)'/gm
/**
 * `{ type A, type B }` counts as types only, `{ type A, b }` doesn't. An import without names
 * falls back to '' and so counts as needed.
 */
const isTypeList = (names = '') =>
  /^\{[^}]*\}\s*$/.test(names) && !/[{,]\s*(?!type\b)\w/.test(names)

test('no files need each other in a circle', () => {
  const files = new Set([...LAYERS.map((layer) => layer.split('/')[0]), 'host'].flatMap(sourcesIn))
  const findFile = (path: string) =>
    ['', '.ts', '.vue', '/index.ts'].map((end) => path + end).find((each) => files.has(each))
  const neededBy = (file: string) =>
    [...readFileSync(root + file, 'utf8').matchAll(NEEDED)].flatMap(([, names, specifier]) => {
      const target = !isTypeList(names) && targetOf(file, specifier)
      return (target && findFile(target)) || []
    })

  const done = new Set<string>()
  const circles: string[] = []
  function follow(file: string, way: string[]) {
    // Must precede the check of `done`, since a file on the way is already done. With x > a > b >
    // a, the slice drops x and reports 'a > b > a'.
    if (way.includes(file)) circles.push([...way.slice(way.indexOf(file)), file].join(' > '))
    if (done.has(file)) return
    done.add(file)
    for (const next of neededBy(file)) follow(next, [...way, file])
  }
  for (const file of files) follow(file, [])
  // If the search for files broke, no circles would be found and the test would pass for nothing.
  expect(files.size).toBeGreaterThan(500)
  expect(circles).toEqual([])
})
