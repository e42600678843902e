import { existsSync, readdirSync } from 'node:fs'
import { writeFile } from 'node:fs/promises'
import { build, mergeConfig, type InlineConfig } from 'vite'
import type { Bundle, Bundles, Platform } from '../../host/bundles'
import { pageScripts } from './page-scripts'
import { root, sharedConfig } from './vite'

type Generation = Bundle['generation']

/** The bundles of the framework's previous generation. A "-previous" one is a twin of its page. */
const PREVIOUS = ['newUser', 'VazMain', 'gallery-previous', 'natives-previous']

const VENDORS: Record<Platform, string> = { ios: 'iosVendorV2.js', android: 'androidVendorV2.js' }

const vendorOf = (platform: Platform, generation: Generation) =>
  generation ? 'newVendorNative.js' : VENDORS[platform]

/** What page bundles take from the vendor script; `vendor.ts` puts it there. */
const LINKED = {
  pinia: 'DravoVendor.pinia',
  vue: 'DravoVendor.vue',
  'vue-router': 'DravoVendor.vueRouter',
  '@/renderer': 'DravoVendor.renderer',
}

const configFor = (outDir: string, generation: Generation, own: InlineConfig): InlineConfig =>
  mergeConfig(
    mergeConfig(sharedConfig(generation), {
      logLevel: 'warn',
      define: {
        'process.env.NODE_ENV': '"production"',
        // Libraries drop their browser parts when they see at build time that there is no browser.
        window: 'undefined',
        document: 'undefined',
        navigator: 'undefined',
      },
      build: {
        outDir,
        emptyOutDir: false,
        copyPublicDir: false,
        target: 'es2021',
        // On a busy machine it has much to say about our plugins.
        rolldownOptions: { checks: { pluginTimings: false } },
      },
    } satisfies InlineConfig),
    own,
  )

/** A script of its own, complete in itself. */
export const scriptConfig = (
  entry: string,
  file: string,
  outDir: string,
  generation?: Generation,
) =>
  configFor(outDir, generation, {
    build: {
      lib: { entry: root + entry, formats: ['iife'], name: 'script', fileName: () => file },
    },
  })

interface Page {
  name: string
  entry: string
  generation?: Generation
}

export const pageConfig = ({ name, entry, generation }: Page, outDir: string) =>
  configFor(outDir, generation, {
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
    .flatMap((page) => {
      const twin = { ...page, name: `${page.name}-previous` }
      return PREVIOUS.includes(twin.name) ? [page, twin] : [page]
    })
    .map((page) => (PREVIOUS.includes(page.name) ? { ...page, generation: 'previous' } : page))

function bundleOf({ name, generation }: Page, platform: Platform): Bundle {
  const scripts = [vendorOf(platform, generation), `${name}.${platform}.js`]
  return { scripts, late: platform === 'android' ? `${name}.late.js` : undefined, generation }
}

/** Makes scripts by a configuration. */
export type Build = (config: InlineConfig, scripts: string[]) => Promise<unknown>

interface BuildOptions {
  /** Adds the pages for developers. */
  showcase?: boolean
  /** Adds pages that stand elsewhere. */
  more?: Page[]
  /** Leaves out all pages but these. */
  only?: string[]
  run?: Build
}

export async function buildBundles(outDir: string, options: BuildOptions = {}) {
  const { showcase, more = [], only, run = (config) => build(config) } = options
  const pages = [...pagesIn('pages'), ...(showcase ? pagesIn('showcase') : []), ...more].filter(
    ({ name }) => !only || only.includes(name),
  )
  const bundles: Bundles = Object.fromEntries(
    pages.map((page) => [
      page.name,
      { ios: bundleOf(page, 'ios'), android: bundleOf(page, 'android') },
    ]),
  )
  const vendors = new Map(
    Object.values(bundles)
      .flatMap(({ ios, android }) => [ios, android])
      .map(({ scripts, generation }) => [scripts[0], generation]),
  )
  await Promise.all([
    ...[...vendors].map(([file, generation]) =>
      run(scriptConfig('tools/build/vendor.ts', file, outDir, generation), [file]),
    ),
    ...pages.map((page) =>
      run(
        pageConfig(page, outDir),
        ['ios', 'android', 'late'].map((kind) => `${page.name}.${kind}.js`),
      ),
    ),
  ])
  await writeFile(`${outDir}/bundles.json`, JSON.stringify(bundles, null, 2))
  return bundles
}
