/*
 * Sends the library's own diagnostics through wardel, either as a named event or as an info record
 * that also carries the visit; nothing goes out where `traits.reportsByItself` is set.
 */
import { getInitParams } from '../common/environment'
import { getLoginInfo } from '../common/login-info'
import { traits } from '../common/traits'
import { LogType } from '../constants/reports'
import { wardel } from './wardel'

interface MonitorInfo {
  logtype: LogType
  logcode: string
  msg?: string
}

/** The page's version and the user. */
export function describeVisit() {
  const { sign = '', pageMapVersion = '' } = getInitParams()
  return { sign, pageMapVersion, uid: getLoginInfo().user_id ?? '' }
}

/** The library's own diagnostics. */
export function reportMonitorInfo(info: MonitorInfo) {
  if (traits.reportsByItself) return
  // Needs both the trait and the BUSINESS type. The event carries just code and message, without
  // the visit.
  if (traits.namesDiagnostics && info.logtype === LogType.BUSINESS) {
    wardel.reportEvent({ name: info.logcode, ext3: info.msg })
  } else wardel.info({ ...info, ...describeVisit() })
}
