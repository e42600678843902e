import { startBundle, type BundleConfig } from '@/vrn-api/base/start-bundle'
import UModal from './basic/feedback/u-modal.vue'
import USheet from './basic/feedback/u-sheet.vue'
import UToast from './basic/feedback/u-toast.vue'
import { nativeElementPlugin } from './native'
import { followNightMode } from './theme'

/** Starts a page bundle with the theme, the host's own views and its dialog, toast and sheet. */
export function startPage({ components, plugins = [], ...config }: BundleConfig) {
  startBundle({
    useNightMode: config.hasTheme === false ? undefined : followNightMode,
    ...config,
    plugins: [nativeElementPlugin, ...plugins],
    components: {
      'u-modal': UModal,
      'u-toast': UToast,
      'u-sheet': USheet,
      ...components,
    },
  })
}
