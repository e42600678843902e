import VisitorsLineChart from '@/components/fund/line-chart/visitors-line-chart.vue'
import { startPage } from '@/ui/start-page'
import { bundle } from './bundle'
import HeaderApp from './header/header-app.vue'
import NewUser from './new-user.vue'
import { appOptions } from './shell/app-options'
import { attachStore } from './shell/store'

startPage({
  ...bundle,
  page: NewUser,
  components: {
    // The page frame draws it as the navigation bar, by the tag in the bundle's record.
    'header-app': HeaderApp,
    'c-line-chart': VisitorsLineChart,
  },
  plugins: [attachStore],
  app: appOptions,
})
