/*
 * Builds the object through which pages call the host app. Most methods pass a name and parameters
 * to DravoBridge under 'yg', and a few reshape the answer so that pages get one form from
 * different hosts. What the host can't do here is filled with stubs that warn and return a fixed
 * value. createHostBridge adds the two members that need a bridge of their own: the user's record
 * and the lookup by name.
 */
import { IS_APP_ANDROID } from '../../common/flags'
import { parseJSON } from '../../utils/json'
import { DravoBridge } from '../dravo-bridge'
import { askAndLog } from './ask-and-log'
import { jumpUrl } from './jump'
import { jumpYaxleAPP, openMiniApp, openMiniAppInYaxle } from './mini-programs'

const ask = (method: string, params: object = {}): Promise<any> =>
  DravoBridge.invokeWithPromise('yg', method, params)

/**
 * Without parameters, undefined reaches the default of `ask`, so the host gets {}. A rejection
 * goes on to the caller.
 */
const forward = (method: string) => (params?: object) => ask(method, params)

/** Not every host has these. */
const askSafely = (method: string) => DravoBridge.safeInvokeWithPromise('yg', method, {})

/** A text of the remote configuration. Some hosts answer it bare, some in `value`. */
async function getDezmoString(params?: object) {
  const answer = await ask('getDezmoString', params)
  // A bare answer 'x' becomes { value: 'x' }, so callers can read `data.value` from either kind of
  // host.
  return answer.data?.value ? answer : { ...answer, data: { value: answer.data } }
}

/** A record of the remote configuration. */
async function getAppConfig(params?: object) {
  const answer = await ask('getDezmoString', params)
  const { retcode, data } = answer
  // The code must be the number 0: an answer with '0' or without data goes back unparsed.
  // `data.value || data` takes the text from both kinds of host.
  return retcode === 0 && data ? { ...answer, data: parseJSON(data.value || data) } : answer
}

async function isTouchIdEnable(): Promise<boolean> {
  if (!IS_APP_ANDROID) return (await ask('isTouchIdEnable')).data
  // On Android the synchronous call gives a function, which is run here with an empty Map. Where
  // it gives nothing, the result is false.
  return Boolean(DravoBridge.invokeSync('yg', 'isTouchIdEnable', 'func')?.(new Map()))
}

export const getSystemInfoCached = async () => (await ask('getSystemInfo')).data || {}

/** Stands for what only web pages can do. */
const missing =
  <Answer = void>(answer?: Answer) =>
  (..._args: unknown[]) => {
    // The arguments are dropped and nothing is thrown, so a page goes on with the fixed answer,
    // such as false from versionCompare.
    console.warn('Method not implemented under MP')
    return answer as Answer
  }

const methods = {
  async navigateTo(url: string) {
    await jumpUrl(url)
    return true
  },
  navigateBack: async (params: object = {}) =>
    DravoBridge.invokeWithoutResult('yg', 'navigateBack', params),
  openMiniApp,
  openMiniAppInYaxle,
  jumpYaxleAPP,
  // Callers don't wait for this, and askAndLog catches a failure itself, so no rejection is left
  // unhandled.
  prefetch: (params: object) => void askAndLog('prefetch', params),

  getSystemInfo: getSystemInfoCached,
  checkAppVersion: async () => (await askSafely('checkAppVersion'))?.data || {},
  getCacheSize: () => askSafely('getCacheSize'),
  getDezmoString,
  getAppConfig,

  getSecurityStatus: forward('getSecurityStatus'),
  upgradeSecurityLevel: forward('upgradeSecurityLevel'),
  isGesturePasswordDidSet: forward('isGesturePasswordDidSet'),
  isTouchIdEnable,

  onEvent: forward('onEvent'),
  updatePageConfiguration: forward('updatePageConfiguration'),
  requestAppWidget: async (params?: object) => (await ask('requestAppWidget', params)).data || {},
  showSharePanel: forward('showSharePanel'),
  generateDravoViewData: forward('generateDravoViewData'),
  vibrateShort: forward('vibrateShort'),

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

export type HostBridge = Awaited<ReturnType<typeof createHostBridge>>

/** What pages ask of the host app. Each bridge keeps the user's record once it has asked for it. */
export async function createHostBridge() {
  // Lives in the closure, so a second bridge asks the host anew.
  let userInfo: any
  const bridge = {
    ...methods,
    async getUserInfo() {
      // Assigned only after an answer has come: a failed call leaves it unset, and the next one
      // asks again.
      userInfo ||= await ask('getUserInfo')
      return userInfo
    },
    /** The method of a name; one that does nothing where there is none. */
    get: (name: string): ((...args: any[]) => any) =>
      (bridge as Record<string, any>)[name] ?? (() => {}),
  }
  return bridge
}
