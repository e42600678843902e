import { showToast } from '../../common/notices'
import { shouldSkipLogin } from '../../common/pages'
import { isCgiUrl } from './endpoints'
import { handleResponse, parseResponse } from './handle-response'
import { getLoginNumber, renewLogin, requireLogin } from './login-gate'
import { showsErrors, type Call } from './options'
import { carriesLogin, prepareRequest } from './prepare'
import { isLoginExpiredCode, readReturn } from './return-codes'
import { clearRetry } from './retry-budget'
import { exchange, RequestError } from './transport'

/** Sends a call, and again after a new login when the servers say that the old one has expired. */
export async function send(call: Call): Promise<any> {
  const needsLogin = !shouldSkipLogin() && carriesLogin(call)
  if (needsLogin) await requireLogin()
  const loginNumber = getLoginNumber()

  const answer = parseResponse(call.url, await receive(call))
  const { retcode } = readReturn(answer)
  if (needsLogin && isCgiUrl(call.url) && isLoginExpiredCode(retcode)) {
    await renewLogin(call.url, retcode, loginNumber)
    return send(call)
  }
  clearRetry(call.url)
  return handleResponse(call, answer)
}

async function receive(call: Call) {
  try {
    return await exchange(prepareRequest(call), call.options.timeout)
  } catch (error) {
    if (showsErrors(call)) showNetworkError(error as RequestError)
    throw error
  }
}

/** People who are offline know it. */
function showNetworkError({ status, message }: RequestError) {
  if (!status && /network error/i.test(message)) return
  showToast({ content: `[${status || message}]网络出了点小问题，请稍候重试` })
}
