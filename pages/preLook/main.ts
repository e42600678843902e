/*
 * Starts the preview page on import by passing startPage the bundle's settings, the page and
 * components that load on demand.
 */
import { PLACED } from '@/components/placed'
import { startPage } from '@/ui/start-page'
import { bundle } from './bundle'
import PreLook from './pre-look.vue'

startPage({
  ...bundle,
  page: PreLook,
  // The page names these by tag.
  lateComponents: {
    ...PLACED,
    'board-index': () => import('@/components/market/board/board-index.vue'),
    'c-nuvik-embed-bar': () => import('@/components/assistant/c-nuvik-embed-bar.vue'),
  },
})
