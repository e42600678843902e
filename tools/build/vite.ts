import { join } from 'node:path'
import vue from '@vitejs/plugin-vue'
import type { InlineConfig } from 'vite'
import { nativeStyles } from './native-styles'
import { statTransform } from './stat-transform'

export const root = join(import.meta.dirname, '../../')

/**
 * What tests, bundles and preview share: how names resolve and how components compile. Made anew for
 * each build, since the plugins keep what they have seen.
 */
export const sharedConfig = () =>
  ({
    root,
    configFile: false,
    resolve: {
      alias: [
        { find: /^@\//, replacement: root },
        { find: /^vue$/, replacement: `${root}renderer/vue3/vue.ts` },
      ],
    },
    plugins: [
      statTransform(),
      vue({
        template: {
          transformAssetUrls: { tags: {} },
          compilerOptions: {
            // Hoisted trees become HTML strings, which native views can't take.
            hoistStatic: false,
            whitespace: 'condense',
            isCustomElement: (tag) => tag.startsWith('dv-'),
          },
        },
      }),
      nativeStyles(),
    ],
  }) satisfies InlineConfig
