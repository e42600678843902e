import type { Plugin, Rolldown } from 'vite'

type Chunk = Rolldown.OutputChunk

/** Runs chunks when they are first required; the script of late ones is loaded for the first of them. */
const RUN_CHUNKS = `
function (chunks, loaded, entry) {
  let late
  const $export = (exports, name, get) => Object.defineProperty(exports, name, { enumerable: true, get })
  function require(name) {
    if (loaded[name]) return loaded[name]
    if (!chunks[name]) return (late ??= loadLateScript()).then(() => require(name))
    chunks[name](require, (loaded[name] = {}), $export)
    return loaded[name]
  }
  globalThis.pageChunks = chunks
  require(entry)
}`

/** Chunks give each other hundreds of things; as the bundler writes it, that is a twentieth of a page. */
const EXPORT =
  /Object\.defineProperty\(exports,("[^"]+"|`[^`]+`),\{enumerable:!0,get:function\(\)\{return ([\w$]+)\}\}\)/g

const shorten = (code: string) =>
  code.replace(EXPORT, (_, name, value) => `$export(exports,${name},()=>${value})`)

/** Functions by the names that chunks require each other by. */
const wrap = (chunks: Chunk[]) =>
  `{${chunks.map(
    ({ code, fileName }) =>
      `"./${fileName}"(require, exports, $export) { "use strict"; ${shorten(code)}\n}`,
  )}}`

const record = (values: Record<string, string>) =>
  `{${Object.entries(values).map(([name, value]) => `"${name}": ${value}`)}}`

/**
 * Joins the chunks of a page into scripts for engines without modules. On Android, what the page
 * imports on first use has a script of its own, which shares all modules with the main one.
 */
export const pageScripts = (page: string, linked: Record<string, string>): Plugin => ({
  name: 'page-scripts',
  generateBundle(_, output) {
    const chunks = Object.values(output).filter((file) => file.type === 'chunk')
    const entry = chunks.find(({ isEntry }) => isEntry)!
    const early = new Set([entry])
    // The set grows until it holds all that the entry needs at once.
    for (const { imports } of early) {
      for (const chunk of chunks) if (imports.includes(chunk.fileName)) early.add(chunk)
    }
    const late = chunks.filter((chunk) => !early.has(chunk))
    for (const { fileName } of chunks) delete output[fileName]

    const emit = (kind: string, source: string) =>
      this.emitFile({ type: 'asset', fileName: `${page}.${kind}.js`, source })
    const main = `(${RUN_CHUNKS})(${wrap([...early])}, ${record(linked)}, "./${entry.fileName}");\n`
    const rest = `Object.assign(globalThis.pageChunks, ${wrap(late)});\n`
    emit('ios', main + rest)
    emit('android', main)
    emit('late', rest)
  },
})
