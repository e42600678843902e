/*
 * Gathers what the layer implements into one object and puts a proxy before it that decides by
 * name. `API_NAMES` is asked first, so even a member of `served` stays out of reach unless it is
 * listed there.
 */
import { API_NAMES } from './api-names'
import { browObserver } from './exposure-observer'
import { nativeModal } from './native-modal'
import * as navigation from './navigation'
import { createIntersectionObserver, createSelectorQuery } from './node-queries'
import { notImplementedApi } from './not-implemented'
import * as pageFrame from './page-frame'
import { popupWindow } from './popup-window'
import { getSystemInfo, getSystemInfoSync, setSystemInfoSync } from './system-info'
import { rpx2px, upx2px } from './units'

const served = {
  ...navigation,
  ...pageFrame,
  browObserver,
  createIntersectionObserver,
  createSelectorQuery,
  getSystemInfo,
  getSystemInfoSync,
  nativeModal,
  popupWindow,
  rpx2px,
  setSystemInfoSync,
  upx2px,
}

/** The page model's API object. A name that it doesn't know throws when called, not when read. */
export const uni = new Proxy(served, {
  get(_, name: string) {
    if (API_NAMES.has(name)) return served[name as keyof typeof served] ?? notImplementedApi(name)
    return () => {
      // `String` because a symbol may be asked for, too, and a template can't turn one into text
      // by itself.
      throw new Error(`this api ${String(name)} is not official page api.`)
    }
  },
})
