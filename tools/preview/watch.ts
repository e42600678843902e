import { writeFile } from 'node:fs/promises'
import { join, relative } from 'node:path'
import { build, createLogger, mergeConfig, type InlineConfig, type Rolldown } from 'vite'
import type { Build } from '../build/bundles'
import { root } from '../build/vite'

/** Code that people can read, and the framework's warnings. */
export const forPeople = (config: InlineConfig): InlineConfig =>
  mergeConfig(config, {
    define: { 'process.env.NODE_ENV': '"development"', __DEV__: 'true' },
    build: { minify: false },
  } satisfies InlineConfig)

const WATCHED: InlineConfig = {
  customLogger: { ...createLogger('warn'), error() {} },
  build: { watch: {} },
}

/** A fault and its place, without the ways of the compiler that found it. */
function describe({ loc, message }: Rolldown.RollupError) {
  const place = loc?.file && relative(root, loc.file)
  if (!place || message.includes(place)) return message
  return `${place}:${loc.line}:${loc.column}\n${message}`
}

/**
 * Builds scripts, and again after every change; then it calls `onBuilt`. Scripts that can't be built
 * say why when they are run.
 */
export function follow(outDir: string, onBuilt: (scripts: string[]) => void): Build {
  const followed = new Set<string>()

  async function fail(scripts: string[], errors: Rolldown.RollupError[]) {
    const fault = errors.map(describe).join('\n\n')
    console.error(`\n${fault}`)
    const source = `throw ${JSON.stringify(fault)}`
    await Promise.all(scripts.map((name) => writeFile(join(outDir, name), source)))
  }

  return async (config, scripts) => {
    const [name] = scripts
    if (followed.has(name)) return
    followed.add(name)
    let isFirst = true
    const watched = mergeConfig(forPeople(config), WATCHED)
    const watcher = (await build(watched)) as Rolldown.RolldownWatcher

    await new Promise<void>((resolve) =>
      watcher.on('event', async (event) => {
        if (event.code !== 'BUNDLE_END' && event.code !== 'ERROR') return
        if (event.code === 'ERROR') {
          const { errors = [] } = event.error as Rolldown.BundleError
          if (errors.some(({ code }) => code === 'UNRESOLVED_ENTRY')) {
            // The page was taken away. It may come back.
            followed.delete(name)
            return watcher.close()
          }
          await fail(scripts, errors)
        }
        if (!isFirst) onBuilt(scripts)
        isFirst = false
        resolve()
      }),
    )
  }
}
