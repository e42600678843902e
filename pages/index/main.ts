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
  },
})
