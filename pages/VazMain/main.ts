import { uniStyleTransform } from '@/compat'
import { fixUnits } from '@/compat/uni/units'
import DravoSwiper from '@/compat/layout/DravoSwiper.vue'
import DravoSwiperItem from '@/compat/layout/DravoSwiperItem.vue'
import { createApp } from '@/renderer'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { INIT_PARAMS_KEY } from '@/vrn-api/constants/storage-keys'
import '@/ui/theme/atomic-rules'
import { componentMembers } from './shell/component-members'
import VazMain from './vaz-main.vue'

fixUnits()

const app = createApp(VazMain, {
  appName: 'Demo',
  iPhone: { statusBar: { backgroundColor: 0xff4fc08d } },
  styleOptions: { beforeLoadStyle: uniStyleTransform },
})
Object.assign(app.config.globalProperties, componentMembers)
app.component('dravo-swiper', DravoSwiper)
app.component('dravo-swiper-item', DravoSwiperItem)

app
  .$start()
  .then(({ superProps }) => {
    sessionStorageAlias.setItem(INIT_PARAMS_KEY, superProps)
    app.mount('#root')
  })
  .catch((error: unknown) => console.error('App start failed:', error))
