import { startPage } from '@/ui/start-page'
import { bundle } from './bundle'
import Message from './message.vue'
import PMsgToolbar from './p-msg-toolbar.vue'

startPage({
  ...bundle,
  page: Message,
  // The page frame draws it as the navigation bar, by the tag in the bundle's record.
  components: { 'p-msg-toolbar': PMsgToolbar },
  lateComponents: { 'p-msg-class': () => import('./p-msg-class.vue') },
})
