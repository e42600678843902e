import './web-globals'
import { createPinia } from 'pinia'
import { defineAsyncComponent, nextTick } from 'vue'
import type { AsyncComponentLoader, Component, ComponentOptions, Plugin, Ref } from 'vue'
import {
  getCurrentPages,
  lifecyclePlugin,
  uni,
  PageRuntime,
  relayVisits,
  tellComponents,
  UniServiceJSBridge,
  uniStyleTransform,
  UniViewJSBridge,
} from '@/compat'
import { createApp, EventBus, registerElement, type Router } from '@/renderer'
import { followArrivals } from '../app/arrivals'
import { fetchDomainConfig } from '../app/domain-config'
import { requireLogin } from '../app/request/login-gate'
import { renewServerTime } from '../app/server-time'
import { isAppVersionAtLeast } from '../common/host-version'
import { pageLife } from '../common/page-life'
import { markPageKey, shouldSkipLogin } from '../common/pages'
import { sessionStorageAlias } from '../common/session-storage'
import { setTraits } from '../common/traits'
import { INIT_PARAMS_KEY } from '../constants/storage-keys'
import App from './App.vue'
import type { Bundle } from './bundle'
import { appErrorHandler } from './error-handler'
import { globalData } from './global-data'
import { setPageInfo, type PageLocation } from './page-info'
import { installPageMixin } from './page-mixin'
import { createPageRouter } from './page-router'
import { disposeStores, persistence } from './persistence'
import { startReports } from './registration'
import { installUrlNavigator } from './url'

export interface BundleConfig extends Bundle {
  page: Component
  /** For all templates, by tag. */
  components?: Record<string, Component>
  /** The same, but their code is loaded when one of them is first drawn. */
  lateComponents?: Record<string, AsyncComponentLoader>
  plugins?: Plugin[]
  /** What the app component does besides when it is shown, and methods in the place of its own. */
  app?: {
    onShow(shown: PageLocation): void
    methods: Record<string, (...args: any[]) => unknown>
  }
  /** The theme of the UI kit, which has the page's night mode. */
  useNightMode?: () => { nightMode: Ref<unknown>; updateNightMode(mode: any): void }
}

function extendApp({ onShow, methods }: NonNullable<BundleConfig['app']>) {
  const app = App as ComponentOptions
  return { ...app, onShow: [app.onShow, onShow], methods: { ...app.methods, ...methods } }
}

function createBundleApp(config: BundleConfig, router: Router) {
  const { components = {}, elements = {}, lateComponents = {}, plugins = [] } = config
  const app = createApp(config.app ? extendApp(config.app) : App, {
    // Older hosts start every bundle by the same name.
    appName: isAppVersionAtLeast('3.2.0') ? config.appName : 'Demo',
    iPhone: { statusBar: config.statusBar },
    styleOptions: config.hasStyleHook === false ? {} : { beforeLoadStyle: uniStyleTransform },
  })
  app.use(router)
  installUrlNavigator(app)
  app.use(createPinia().use(persistence))
  // First, so that a page's own hooks find its page info and key up to date.
  installPageMixin(app)
  app.use(lifecyclePlugin)
  for (const plugin of plugins) app.use(plugin)
  app.config.errorHandler = appErrorHandler
  for (const [tag, component] of Object.entries(elements)) registerElement(tag, { component })
  new PageRuntime(app, router)
  for (const [tag, component] of Object.entries(components)) app.component(tag, component)
  for (const [tag, load] of Object.entries(lateComponents)) {
    app.component(tag, defineAsyncComponent(load))
  }
  return app
}

/** For a page that has just been mounted. */
function followVisits() {
  const { onHide, onPullDownRefresh, onShow } = followArrivals({
    show: (event) => tellComponents('onShow', event),
    hide: (event) => tellComponents('onHide', event),
    async beginAnew() {
      disposeStores()
      markPageKey()
      pageLife.value++
      fetchDomainConfig()
      await nextTick()
    },
    askTime: renewServerTime,
  })
  relayVisits((hook, event) => {
    if (hook === 'onHide') onHide(event)
    else onShow(event).catch(appErrorHandler)
  })
  EventBus.$on('onPullDownRefresh', onPullDownRefresh)
}

/** Registers the app of a page bundle with the host; its page shows when the host starts the app. */
export function startBundle(config: BundleConfig) {
  const { overlays, pageConfig, route, traits, useNightMode } = config
  setTraits(traits)
  Object.assign(globalThis, {
    uni,
    yg: uni,
    getCurrentPages,
    PageRuntime,
    UniServiceJSBridge,
    UniViewJSBridge,
    __uniConfig: pageConfig,
  })
  const router = createPageRouter(config.page, config)
  const app = createBundleApp(config, router)
  // Not earlier: stores that are older than the app's container are never kept.
  const theme = useNightMode?.()
  app.provide('nightMode', theme?.nightMode)
  app.provide('overlays', overlays)
  app.provide('hasNewIndustryPage', config.hasNewIndustryPage)

  app
    .$start()
    .then(({ rootViewId, superProps }) => {
      Object.assign(globalThis, { rootViewId })
      uni.setSystemInfoSync(superProps)
      sessionStorageAlias.setItem(INIT_PARAMS_KEY, superProps)
      globalData.DravoInitParams = superProps
      theme?.updateNightMode(superProps.nightMode || 0)
      globalThis.getCurrentPages = () => [{ route: route.pagePath, $vm: {} }]
      // Before the mount: the page's toast and dialog listen under its path.
      setPageInfo({ path: route.pagePath }, 'launch')
      // What is stored for the person is to stand in the first picture of the page.
      if (!shouldSkipLogin()) requireLogin().catch(() => {})
      router.push('/').catch(appErrorHandler)
      app.mount('#root')
      markPageKey()
      followVisits()
      startReports(config)
    })
    .catch((error: unknown) => console.error('App start failed:', error))
}
