// Where the code runs. Pages are written for the app, for mini programs and for the web; this is
// the app's set of answers.
import { Native } from '@/renderer'
import { RuntimeEnv } from '../constants/runtime'

export const getPlatformType = () => RuntimeEnv.NATIVE

export const IS_APP = true
export const IS_APP_ANDROID = Native.Platform === 'android'
export const IS_APP_IOS = Native.Platform === 'ios'
/** An iPhone with a notch. */
export const IS_APP_IOS_X = Native.isIPhoneX

/** The system of the device, in the app or elsewhere. */
export const IS_ANDROID = IS_APP_ANDROID
export const IS_IOS = IS_APP_IOS

/** A page in the app's own web views, and there without a login. */
export const IS_APP_WEBVIEW = false
export const IS_APP_WEBVIEW_VISITOR = false
export const IS_HARMONY_WEBVIEW = false

/** Any web page; one outside the app and the mini programs. */
export const IS_WEB = false
export const IS_WEB_ONLY = false

/** A mini program; one drawn without a web view; a web page inside one. */
export const IS_MP = false
export const IS_MP_ONLY = false
export const IS_MP_WEBVIEW = false

/** The browsers of the two messengers. */
export const IS_YAXLE = false
export const IS_PLUFF = false
