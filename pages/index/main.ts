import { PLACED } from '@/components/placed'
import { startPage } from '@/ui/start-page'
import { bundle } from './bundle'
import HeaderApp from './header-app.vue'
import Index from './index.vue'

startPage({
  ...bundle,
  page: Index,
  // The page frame draws it as the navigation bar, by the tag in the bundle's record.
  components: { 'header-app': HeaderApp },
  lateComponents: {
    ...PLACED,
    'about-vrn': () => import('@/components/content/footer/about-vrn.vue'),
    // No component id leads to these yet.
    'c-discussion-fund-selected': () =>
      import('@/components/content/fund-reviews/c-discussion-fund-selected.vue'),
    'p-community-allhot-column': () =>
      import('@/components/content/hot-posts/p-community-allhot-column.vue'),
    'p-discussion-fund-selected': () =>
      import('@/components/content/fund-reviews/p-discussion-fund-selected.vue'),
  },
})
