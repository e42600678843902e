import { existsSync, readdirSync } from 'node:fs'
import { writeFile } from 'node:fs/promises'
import { build, mergeConfig, type InlineConfig } from 'vite'
import type { Bundles, Platform } from '../../host/bundles'
import { pageScripts } from './page-scripts'
import { root, sharedConfig } from './vite'

const VENDORS: Record<Platform, string> = {
  ios: 'iosVendorV2.js',
  android: 'newVendorNative.js',
}

/** What page bundles take from the vendor script; `vendor.ts` puts it there. */
const LINKED = {
  pinia: 'DravoVendor.pinia',
  vue: 'DravoVendor.vue',
  'vue-router': 'DravoVendor.vueRouter',
  '@/renderer': 'DravoVendor.renderer',
}

const configFor = (outDir: string, own: InlineConfig): InlineConfig =>
  mergeConfig(
    mergeConfig(sharedConfig(), {
      logLevel: 'warn',
      define: {
        'process.env.NODE_ENV': '"production"',
        // Libraries drop their browser parts when they see at build time that there is no browser.
        window: 'undefined',
        document: 'undefined',
        navigator: 'undefined',
      },
      build: { outDir, emptyOutDir: false, copyPublicDir: false, target: 'es2021' },
    } satisfies InlineConfig),
    own,
  )

/** A script of its own, complete in itself. */
export const scriptConfig = (entry: string, file: string, outDir: string) =>
  configFor(outDir, {
    build: {
      lib: { entry: root + entry, formats: ['iife'], name: 'script', fileName: () => file },
    },
  })

interface Page {
  name: string
  entry: string
}

const pageConfig = ({ name, entry }: Page, outDir: string) =>
  configFor(outDir, {
    plugins: [pageScripts(name, LINKED)],
    build: {
      lib: { entry, formats: ['cjs'], fileName: () => 'main.js' },
      rolldownOptions: { external: Object.keys(LINKED) },
    },
  })

/** Every folder with a `main.ts` is a page bundle of that name. */
const pagesIn = (folder: string): Page[] =>
  readdirSync(root + folder)
    .map((name) => ({ name, entry: `${root}${folder}/${name}/main.ts` }))
    .filter(({ entry }) => existsSync(entry))

/** Makes scripts by a configuration. */
export type Build = (config: InlineConfig, scripts: string[]) => Promise<unknown>

interface BuildOptions {
  /** Adds the pages for developers. */
  showcase?: boolean
  /** Leaves out all pages but these. */
  only?: string[]
  run?: Build
}

export async function buildBundles(outDir: string, options: BuildOptions = {}) {
  const { showcase, only, run = (config) => build(config) } = options
  const pages = [...pagesIn('pages'), ...(showcase ? pagesIn('showcase') : [])].filter(
    ({ name }) => !only || only.includes(name),
  )
  await Promise.all([
    ...Object.values(VENDORS).map((file) =>
      run(scriptConfig('tools/build/vendor.ts', file, outDir), [file]),
    ),
    ...pages.map((page) =>
      run(
        pageConfig(page, outDir),
        ['ios', 'android', 'late'].map((kind) => `${page.name}.${kind}.js`),
      ),
    ),
  ])

  const bundles: Bundles = Object.fromEntries(
    pages.map(({ name: page }) => [
      page,
      {
        ios: { scripts: [VENDORS.ios, `${page}.ios.js`] },
        android: {
          scripts: [VENDORS.android, `${page}.android.js`],
          late: `${page}.late.js`,
        },
      },
    ]),
  )
  await writeFile(`${outDir}/bundles.json`, JSON.stringify(bundles, null, 2))
  return bundles
}
