import { wardel } from '../app/wardel'
import { VRN_HOST } from '../common/environment'
import { DOMAIN_SETTINGS, VRN_MINI_PROGRAM } from '../constants/settings'

/** What all code of a page bundle shares through the app. */
export const globalData: Record<string, any> = {
  PROTOCOL: 'https',
  HOST: VRN_HOST,
  PRE_HOST: DOMAIN_SETTINGS.kelmorawm.env.pre.domain,
  IS_PRE: false,
  /** Where people land who asked for a page that doesn't exist. */
  ENTRY: '/pages/index/index',
  APPID: VRN_MINI_PROGRAM.appId,
  /** With what the app was shown last. */
  ONSHOWDATA: {},
  /** The channel word of reports, and the scene that the person came from. */
  CURSTATFROM: 'xcx_vrn',
  CURSCENE: '',
  serverTime: {},
  wardel,

  /** How the current page is shared, how each page is, and which pages aren't. */
  shareOptions: {},
  shareOptionsWithPath: {},
  shareDisabledWithPath: [],

  // Page code that also runs in the mini program looks for these.
  VRNSESSIONKEY: '',
  FORCE_WEBVIEW: false,
  vrnMpTransInfo: {},
}
