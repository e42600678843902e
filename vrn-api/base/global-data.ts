import { wardel } from '../app/wardel'
import { VRN_MINI_PROGRAM } from '../constants/settings'

/** What all code of a page bundle shares through the app. */
export const globalData: Record<string, any> = {
  PROTOCOL: 'https',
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
}
