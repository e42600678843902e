import { build } from 'vite'
import { buildBundles } from '../../build/bundles'

/** Lists all bundles, but builds a script only when it is prepared: a check file opens few of them. */
export async function buildOnDemand(dist: string) {
  const builds = new Map<string, () => Promise<unknown>>()
  const bundles = await buildBundles(dist, {
    showcase: true,
    async run(config, scripts) {
      let built: Promise<unknown> | undefined
      for (const script of scripts) builds.set(script, () => (built ??= build(config)))
    },
  })
  return { bundles, prepare: async (file: string) => builds.get(file)?.() }
}
