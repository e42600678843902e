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
    'c-global-feedback': () => import('@/ui/widgets/c-global-feedback.vue'),
  },
})
