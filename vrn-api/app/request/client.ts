/*
 * Carries a call through login, exchange, parsing and caching. The page life and account noted at
 * the start are compared again around the exchange, so an answer for a former page or another
 * person is thrown away instead of being used or cached.
 */
import { currentAccount } from '../../common/account'
import { showToast } from '../../common/notices'
import { pageLife } from '../../common/page-life'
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
  const life = pageLife.value
  // May be empty before the login; ask then fills it in, and from there on it must not change.
  let account = currentAccount.value

  /** By now the page may have begun anew, or somebody else may be logged in. */
  function checkAsker() {
    if (life !== pageLife.value || (account && account !== currentAccount.value)) {
      throw new Error('request of a former page')
    }
  }

  async function ask() {
    // Runs after any login, so the first account known is the one the call belongs to.
    account ||= currentAccount.value
    checkAsker()
    const body = await exchange(prepareRequestConfig(call), call.options).catch((error) => {
      // Checked before the error is handled: a former page's failure shows no toast and reaches no
      // failure hook.
      checkAsker()
      handleRequestError(call, error)
    })
    checkAsker()
    return parseResponse(call.url, body)
  }
  const answer = handleResponse(call, await (needsLogin ? askWithLogin(call.url, ask) : ask()))
  // Kept under the account that asked, or under the empty text if there was none.
  setResponseCache(call, answer, account ?? '')
  return answer
}

function handleRequestError(call: Call, error: RequestError): never {
  const { status, message } = error
  traits.takeFailure?.({ url: toAddress(call), params: call.params, status, message })
  // People who are offline know it.
  const isOffline = !status && /network error/i.test(message)
  // Offline means no status and a message such as "Network Error"; a 502 still shows its toast.
  if (showsErrors(call) && !isOffline) {
    showToast({ content: `[${status || message}]网络出了点小问题，请稍候重试` })
  }
  // Thrown on in any case, so the caller learns of the failure even when no toast appears.
  throw error
}
