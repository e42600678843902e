import { startPage } from '@/ui/start-page'
import { bundle } from './bundle'
import Mine from './mine.vue'

startPage({
  ...bundle,
  page: Mine,
  lateComponents: {
    'c-global-feedback': () => import('@/ui/widgets/c-global-feedback.vue'),
  },
})
