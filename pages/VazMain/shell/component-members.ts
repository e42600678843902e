import { popupWindow } from '@/compat/uni/popup-window'
import { componentMethods } from '@/compat/runtime/component-methods'
import { request, type RequestOptions } from '@/vrn-api/app/request'
import { wardel } from '@/vrn-api/app/wardel'
import { clickStatOfQvs } from './beacon'
import { sendError } from './errors'
import { PAGE_PATH } from './page'
import { browQvs, browRun, clickQvs, emitBrowScroll } from './reports'
import { router } from './router'
import { proxyEventHandler } from './taps'

/** What every component has, in its template too, and so the app that `getApp()` answers. */
export const componentMembers = {
  ...router,
  getPath: () => PAGE_PATH,
  request: (url: string, params?: Record<string, unknown>, options?: RequestOptions) =>
    request(url, params, { ...options, cache: false }),
  sendError,
  wardel,

  clickQvs,
  browQvs,
  clickStatOfQvs,
  /** This page reports no page views. */
  sendPgv() {},

  popupWindow: () => popupWindow,

  // What the build gives to elements with statistics or a link.
  proxyEventHandler,
  proxyBrowHandler: componentMethods.proxyBrowHandler,
  statConfigDefault: '',
  browRun,
  emitBrowScroll,
}
