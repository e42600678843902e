// The host calls as one object, for code that names them at run time. A page imports the functions
// that it calls: with this one it would carry them all.
import { getUserInfo } from './account'
import {
  checkAppVersion,
  getAppConfig,
  getCacheSize,
  getDezmoString,
  getSystemInfo,
} from './installation'
import { jumpYaxleAPP, openMiniApp, openMiniAppInYaxle } from './mini-programs'
import { jumpUrl, navigateBack, prefetch } from './navigation'
import {
  getSecurityStatus,
  isGesturePasswordDidSet,
  isTouchIdEnable,
  upgradeSecurityLevel,
} from './security'
import { generateDravoViewData, showSharePanel } from './sharing'
import { onEvent, requestAppWidget, updatePageConfiguration, vibrateShort } from './surroundings'

/** Stands for what only web pages can do. */
const missing =
  <Answer = void>(answer?: Answer) =>
  (..._args: unknown[]) => {
    console.warn('Method not implemented under MP')
    return answer as Answer
  }

const methods = {
  async navigateTo(url: string) {
    await jumpUrl(url)
    return true
  },
  navigateBack: async (params?: object) => navigateBack(params),
  openMiniApp,
  openMiniAppInYaxle,
  jumpYaxleAPP,
  prefetch,

  getSystemInfo,
  checkAppVersion,
  getCacheSize,
  getDezmoString,
  getAppConfig,

  getSecurityStatus,
  upgradeSecurityLevel,
  isGesturePasswordDidSet,
  isTouchIdEnable,

  onEvent,
  updatePageConfiguration,
  requestAppWidget,
  showSharePanel,
  generateDravoViewData,
  vibrateShort,

  getVersion: missing(''),
  versionCompare: missing(false),
  initialize: missing(),
  init: missing(),
  openUrl: missing(),
  popBack: missing(),
  chooseYGPay: missing(),
  verifyPassword: missing(),
  bindCard: missing(),
  getNetworkType: missing(),
  showOptionMenu: missing(),
  hideOptionMenu: missing(),
  share: missing(),
  previewImage: missing(),
  chooseImage: missing(),
  getLocalImgData: missing(),
  uploadImage: missing(),
}

/** Each bridge keeps the user's record once it has asked for it. */
export async function createHostBridge() {
  let userInfo: Awaited<ReturnType<typeof getUserInfo>> | undefined
  const bridge = {
    ...methods,
    async getUserInfo() {
      userInfo ||= await getUserInfo()
      return userInfo
    },
    /** The method of a name; one that does nothing where there is none. */
    get: (name: string): ((...args: any[]) => any) =>
      (bridge as Record<string, any>)[name] ?? (() => {}),
  }
  return bridge
}
