import { getInitParams } from '../common/environment'
import { getLoginInfo } from '../common/login-info'
import type { LogType } from '../constants/reports'
import { wardel } from './wardel'

interface MonitorInfo {
  logtype: LogType
  logcode: string
  msg?: string
}

/** The library's own diagnostics, with the page's version and the user. */
export function reportMonitorInfo(info: MonitorInfo) {
  const { sign = '', pageMapVersion = '' } = getInitParams()
  wardel.info({ ...info, sign, pageMapVersion, uid: getLoginInfo().user_id ?? '' })
}
