/*
 * Starts the toolbox page. The global changes come first, among them the rewriting of native
 * calls, so that they are in place when the app is created and started. Components and shared
 * members are registered before the start, and mounting waits for the properties that the start
 * brings.
 */
import { uniStyleTransform } from '@/compat'
import DravoSwiper from '@/compat/layout/DravoSwiper.vue'
import DravoSwiperItem from '@/compat/layout/DravoSwiperItem.vue'
import { fixUnits } from '@/compat/uni/units'
import { BackAndroid, createApp } from '@/renderer'
import '@/ui/theme/atomic-rules'
import { sendToErrorCgi } from '@/vrn-api/app/reports/error-cgi'
import { alsoSendErrorsTo } from '@/vrn-api/app/send-error'
import { setTraits } from '@/vrn-api/common/traits'
import { INIT_PARAMS_KEY } from '@/vrn-api/constants/storage-keys'
import { writeCallsAsAddresses } from './shell/address-form'
import App from './shell/app.vue'
import { componentMembers } from './shell/component-members'
import { followUncaughtErrors, handleError } from './shell/errors'
import { describePage } from './shell/monitoring'
import { getCurrentPages } from './shell/page'
import { memoryStore } from './shell/storage'
import VazMain from './vaz-main.vue'

setTraits({ reportsByItself: true, hasOlderRequests: true })
alsoSendErrorsTo(sendToErrorCgi)
writeCallsAsAddresses()
fixUnits()
followUncaughtErrors()

const app = createApp(App, {
  // Hosts of every version start it by this name.
  appName: 'Demo',
  iPhone: { statusBar: { backgroundColor: 0xff4fc08d } },
  styleOptions: { beforeLoadStyle: uniStyleTransform },
})
app.config.errorHandler = handleError
Object.assign(app.config.globalProperties, componentMembers)
app.component('dravo-swiper', DravoSwiper)
app.component('dravo-swiper-item', DravoSwiperItem)
app.component('vaz-main', VazMain)

// The catch at the end also takes what the step after the start throws, mounting included.
app
  .$start()
  .then(({ superProps }) => {
    // Stored before mounting, so that components can find the start properties from their first
    // hook on; getCurrentPages becomes a global before mounting for the same reason.
    memoryStore.setItem(INIT_PARAMS_KEY, superProps)
    Object.assign(globalThis, { getCurrentPages })
    describePage()
    app.mount('#root')
    // Only the title bar leaves the page.
    BackAndroid.addListener(() => true)
  })
  .catch((error: unknown) => console.error('App start failed:', error))
