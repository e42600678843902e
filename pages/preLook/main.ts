import { startPage } from '@/ui/start-page'
import { bundle } from './bundle'
import PreLook from './pre-look.vue'

startPage({
  ...bundle,
  page: PreLook,
  // The page and its columns name these by tag.
  lateComponents: {},
})
