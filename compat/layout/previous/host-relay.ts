import type { ComponentOptions } from 'vue'
import { getAppContext, Native } from '@/renderer'
import { UniServiceJSBridge } from '../../bridges'

/** For the app's root: tells the side of page logic what the host and the router say. */
export const hostRelay: ComponentOptions = {
  mounted() {
    Dravo.on('message', (event) => {
      const { type, data, pageId } = event?.data ?? {}
      if (type === 'WEB_INVOKE_APPSERVICE') {
        UniServiceJSBridge.emit('onWebInvokeAppService', data, pageId)
      }
    })
    Dravo.on('visibilitychange', (event) => {
      const isVisible = event?.data?.visibilityState === 'visible'
      UniServiceJSBridge.emit(isVisible ? 'onAppEnterForeground' : 'onAppEnterBackground')
    })
  },
  methods: {
    /** For developers, from the console: connects the page to their machine. */
    remoteDebug: () => Native.callNative('TestModule', 'debug', getAppContext()!.rootViewId),
  },
  watch: { $route: () => UniServiceJSBridge.emit('onHidePopup') },
}
