import { startPage } from '@/ui/start-page'
import { bundle } from './bundle'
import PMineHeader from './header/p-mine-header.vue'
import Mine from './mine.vue'

startPage({
  ...bundle,
  page: Mine,
  // The page frame draws it as the navigation bar, by the tag in the bundle's record.
  components: { 'p-mine-header': PMineHeader },
  lateComponents: {
    'c-nuvik-embed-bar': () => import('@/components/assistant/c-nuvik-embed-bar.vue'),
    'c-skeleton-wrap-column': () => import('./services/skeletons/c-skeleton-wrap-column.vue'),
    'p-mine-guide-mask': () => import('./guide/p-mine-guide-mask.vue'),
    'c-global-feedback': () => import('@/ui/widgets/c-global-feedback.vue'),
  },
})
