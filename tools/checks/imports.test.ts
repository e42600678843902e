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

const IMPORT = /^(?!\s*(?:\/\/|\*)).*?\b(?:from|import)\s*\(?\s*'([^']+)'/gm
const FRAMEWORK = /^(@?vue\b|pinia)/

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
  if (FRAMEWORK.test(specifier)) return layer === 0 && 'the core knows no framework'
  const target = targetOf(file, specifier)
  if (target === undefined) return
  const targetLayer = layerOf(target)
  if (targetLayer < 0) return 'outside of what bundles hold'
  if (targetLayer > layer) return 'against the way of the data'
  if (pageOf(target) && pageOf(target) !== pageOf(file)) return "from another page's folder"
  return layer > 1 && targetLayer < 2 && specifier !== '@/renderer' && "not through '@/renderer'"
}

const findHostFault: FindFault = (file, specifier) => {
  const target = targetOf(file, specifier) ?? ''
  if (target.startsWith('tools/')) return 'the tools use the host, not the host the tools'
  return layerOf(target) >= 0 && 'the host knows bundles by their scripts only'
}

const sourcesIn = (folder: string) =>
  existsSync(root + folder)
    ? readdirSync(root + folder, { recursive: true, withFileTypes: true })
        .filter((entry) => /(?<!\.test)\.(ts|vue)$/.test(entry.name))
        .map((entry) => relative(root, join(entry.parentPath, entry.name)).replaceAll('\\', '/'))
    : []

const faultsIn = (folder: string, findFault: FindFault) =>
  sourcesIn(folder).flatMap((file) =>
    [...readFileSync(root + file, 'utf8').matchAll(IMPORT)].flatMap(([, specifier]) => {
      const fault = findFault(file, specifier)
      return fault ? [`${file} imports ${specifier}: ${fault}`] : []
    }),
  )

test('imports follow the order of the folders', () => {
  const folders = new Set(LAYERS.map((layer) => layer.split('/')[0]))
  expect([...folders].flatMap((folder) => faultsIn(folder, findBundleFault))).toEqual([])
  expect(faultsIn('host', findHostFault)).toEqual([])
})
