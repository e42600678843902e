import { startPage } from '@/ui/start-page'
import { bundles } from '@/vrn-api/base/bundles'
import Message from './message.vue'
import Toolbar from './p-msg-toolbar.vue'

startPage({
  ...bundles.message,
  page: Message,
  components: { 'p-msg-toolbar': Toolbar },
  lateComponents: { 'c-empty': () => import('@/ui/widgets/c-empty.vue') },
})
