import { existsSync } from 'node:fs'
import { readdir, writeFile } from 'node:fs/promises'
import { build, mergeConfig, type InlineConfig } from 'vite'
import { pageScripts } from './page-scripts'
import { root, sharedConfig } from './vite'

export type Platform = 'ios' | 'android'

/** What a host evaluates for a page; the files lie beside `bundles.json`. */
export interface Bundle {
  /** In the order in which they run in one global scope. */
  scripts: string[]
  /** What the page loads when it first needs it. */
  late?: string
}

export type Bundles = Record<string, Record<Platform, Bundle>>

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

const pageConfig = (page: string, outDir: string) =>
  configFor(outDir, {
    plugins: [pageScripts(page, LINKED)],
    build: {
      lib: { entry: `${root}pages/${page}/main.ts`, formats: ['cjs'], fileName: () => 'main.js' },
      rolldownOptions: { external: Object.keys(LINKED) },
    },
  })

/** Every folder of `pages/` with a `main.ts` is a page bundle of that name. */
async function pageNames() {
  const folders = await readdir(`${root}pages`)
  return folders.filter((name) => existsSync(`${root}pages/${name}/main.ts`))
}

/** Makes scripts by a configuration. */
export type Build = (config: InlineConfig, scripts: string[]) => Promise<unknown>

export async function buildBundles(outDir: string, run: Build = (config) => build(config)) {
  const pages = await pageNames()
  await Promise.all([
    ...Object.values(VENDORS).map((file) =>
      run(scriptConfig('tools/vendor.ts', file, outDir), [file]),
    ),
    ...pages.map((page) =>
      run(pageConfig(page, outDir), [`${page}.ios.js`, `${page}.android.js`, `${page}.late.js`]),
    ),
  ])

  const bundles: Bundles = Object.fromEntries(
    pages.map((page) => [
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
