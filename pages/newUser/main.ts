import { startPage } from '@/ui/start-page'
import { bundle } from './bundle'
import HeaderApp from './header/header-app.vue'
import NewUser from './new-user.vue'

startPage({
  ...bundle,
  page: NewUser,
  // The page frame draws it as the navigation bar, by the tag in the bundle's record.
  components: { 'header-app': HeaderApp },
})
