import { currentAccount } from '../../common/account'
import { getCookie } from '../../common/login-info'
import { showToast } from '../../common/notices'
import { shouldSkipLogin } from '../../common/pages'
import { traits } from '../../common/traits'
import { handleResponse, parseResponse } from './handle-response'
import { askWithLogin } from './login-gate'
import { showsErrors, type Call } from './options'
import { carriesLogin, prepareRequestConfig, toAddress } from './prepare'
import { setResponseCache } from './response-cache'
import { exchange, type RequestError } from './transport'

/** A call's way to the servers and its answer's way back. */
export async function send(call: Call): Promise<unknown> {
  const skipsLogin = traits.hasOlderRequests ? call.options.skipLogin : shouldSkipLogin()
  const needsLogin = !skipsLogin && carriesLogin(call)
  // Who asked. By the time of the answer somebody else may be logged in.
  let account = ''
  async function ask() {
    account = getCookie('vruin')
    const body = await exchange(prepareRequestConfig(call), call.options.timeout).catch((error) =>
      handleRequestError(call, error),
    )
    if (needsLogin && account && account !== currentAccount.value) {
      throw new Error('response for the former account')
    }
    return parseResponse(call.url, body)
  }
  const answer = handleResponse(call, await (needsLogin ? askWithLogin(call.url, ask) : ask()))
  setResponseCache(call, answer, account)
  return answer
}

function handleRequestError(call: Call, error: RequestError): never {
  const { status, message } = error
  traits.takeFailure?.({ url: toAddress(call), params: call.params, status, message })
  // People who are offline know it.
  const isOffline = !status && /network error/i.test(message)
  if (showsErrors(call) && !isOffline) {
    showToast({ content: `[${status || message}]网络出了点小问题，请稍候重试` })
  }
  throw error
}
