import { join } from 'node:path'
import vue from '@vitejs/plugin-vue'
import type { InlineConfig } from 'vite'
import type { Bundle } from '../../host/bundles'
import { nativeStyles } from './native-styles'
import { statTransform } from './stat-transform'
import { previousGeneration } from './vue2'
import { webScript } from './web-script'

export const root = join(import.meta.dirname, '../../')

const currentGeneration = () => ({
  alias: [{ find: /^vue$/, replacement: `${root}renderer/vue3/vue.ts` }],
  extensions: ['.ts', '.mjs', '.js', '.json'],
  define: {},
  plugins: [
    vue({
      template: {
        transformAssetUrls: { tags: {} },
        compilerOptions: {
          // Hoisted trees become HTML strings, which native views can't take.
          hoistStatic: false,
          whitespace: 'condense',
          // With the host's chart views, which the watchlist registers.
          isCustomElement: (tag) => /^(dv-|f2-chart$|vrn-static-webview$)/.test(tag),
        },
      },
    }),
  ],
})

/**
 * What tests, bundles and preview share: how names resolve and how components compile. Made anew for
 * each build, since the plugins keep what they have seen.
 */
export function sharedConfig(generation?: Bundle['generation']) {
  const { alias, define, extensions, plugins } = generation
    ? previousGeneration(root)
    : currentGeneration()
  return {
    root,
    configFile: false,
    define,
    resolve: { alias: [...alias, { find: /^@\//, replacement: root }], extensions },
    plugins: [webScript(), statTransform(), plugins, nativeStyles()],
  } satisfies InlineConfig
}
