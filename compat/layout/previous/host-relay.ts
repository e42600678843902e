// Tells the side of page logic what the host and the router say. The host is heard once, not by each
// root that is mounted when the page begins anew.
import type { ComponentOptions } from 'vue'
import { getAppContext, Native } from '@/renderer'
import { UniServiceJSBridge } from '../../bridges'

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

/** For the app's root. */
export const hostRelay: ComponentOptions = {
  methods: {
    /** For developers, from the console: connects the page to their machine. */
    remoteDebug: () => Native.callNative('TestModule', 'debug', getAppContext()!.rootViewId),
  },
  watch: { $route: () => UniServiceJSBridge.emit('onHidePopup') },
}
