import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'
import { findAtomicClasses } from '../../ui/theme/atomic-grammar'

const MODULE = 'virtual:atomic-classes'

const FOLDERS = [
  'compat',
  'ui',
  'vrn-services',
  'vrn-models',
  'columns',
  'components',
  'pages',
  'showcase',
]
/** Whatever may name a class: templates, scripts and data. */
const SOURCE = /(?<!\.test)\.(vue|ts|json)$/

const sourcesIn = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => SOURCE.test(file))
    .map((file) => join(folder, file))

/**
 * Provides the list of all atomic classes that the sources name. They are read from the disk: the
 * module that needs the list is built before most of the others.
 */
export function atomicClasses(): Plugin {
  let root: string
  return {
    name: 'atomic-classes',
    configResolved(config) {
      root = config.root
    },
    resolveId: (id) => (id === MODULE ? `\0${MODULE}` : undefined),
    load(id) {
      if (id !== `\0${MODULE}`) return
      const folders = FOLDERS.map((folder) => join(root, folder)).filter(existsSync)
      const texts = folders.flatMap(sourcesIn).map((file) => {
        this.addWatchFile(file)
        return readFileSync(file, 'utf8')
      })
      return `export default ${JSON.stringify(findAtomicClasses(texts.join('\n')))}`
    },
  }
}
