import { startPage } from '@/ui/start-page'
import { bundles } from '@/vrn-api/base/bundles'
import Message from './message.vue'
import PMsgToolbar from './p-msg-toolbar.vue'

startPage({
  ...bundles.message,
  page: Message,
  // The page frame draws it as the navigation bar, by the tag in the bundle's record.
  components: { 'p-msg-toolbar': PMsgToolbar },
  lateComponents: { 'p-msg-class': () => import('./p-msg-class.vue') },
})
