// What the servers expect in the reports of this page, and get from no other one.
import { sendToErrorCgi } from '@/vrn-api/app/reports/error-cgi'
import { getUrl } from '@/vrn-api/common/environment'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import type { FailedCall } from '@/vrn-api/common/traits'
import { LogType, UserTypes } from '@/vrn-api/constants/reports'
import { safeStringify } from '@/vrn-api/utils/json'

export const describeUser = () => ({
  fuser_type: UserTypes[localStorageAlias.getItem('VRN_USER_TYPE')],
})

const PLACEMENT_QUERY = 'furecom_query_dp_message'

function describeSilence({ message, params, status, url }: FailedCall) {
  const isTimeout = message.includes('timeout')
  const logcode = isTimeout ? 'timeout' : String(status)
  const isSlowPlacement = isTimeout && url.includes(PLACEMENT_QUERY)
  const desc = isSlowPlacement ? safeStringify(params) : logcode + url
  return { logtype: LogType.AJAX, logcode, desc, info: message }
}

function describeRefusal({ message, params, retcode }: FailedCall) {
  const { cmdname } = params
  const kind = cmdname
    ? { logtype: LogType.CMD_CGI, logcode: String(cmdname) }
    : { logtype: LogType.CGI, logcode: String(retcode) }
  return { ...kind, desc: `${retcode}:${message}`, params: safeStringify(params) }
}

/**
 * Tells the product's own servers of a failed call; the monitoring hears of errors only. The
 * parameters are those that page code gave, so the login's token isn't among them.
 */
export function reportFailure(call: FailedCall) {
  const url = call.url.replace(/[?&]_=.*/, '')
  const describe = call.retcode ? describeRefusal : describeSilence
  sendToErrorCgi({ ...describe({ ...call, url }), url, logurl: getUrl() })
}
