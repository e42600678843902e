import { traits } from '../../common/traits'
import { parseJSON } from '../../utils/json'
import { isPlainObject } from '../../utils/records'
import { isCgiUrl } from './endpoints'
import { showErrorBox } from './error-box'
import { addExperiments } from './experiments'
import { showsErrors, type Call } from './options'
import { toAddress } from './prepare'
import { isFailure, readReturn } from './return-codes'

/** Older servers send JSON that isn't quite. Files and plain texts stay as they are. */
export function parseResponse(url: string, body: unknown): unknown {
  const answer = (isCgiUrl(url) ? parseJSON(body) : body) ?? {}
  return isPlainObject(answer) ? addExperiments(answer) : answer
}

/** What the page gets; an error that people have been shown is not the page's any more. */
export function handleResponse(call: Call, answer: any): unknown {
  const { retcode, retmsg } = readReturn(answer)
  if (!isFailure(retcode) || !isCgiUrl(call.url)) return answer
  const { params } = call
  traits.takeFailure?.({ url: toAddress(call), params, retcode, message: retmsg })
  if (!showsErrors(call)) return answer
  const { errModalOptions, shouldHandleRet } = call.options
  showErrorBox({ ...answer, retcode, retmsg, ...errModalOptions })
  return shouldHandleRet ? { retcode, retmsg } : {}
}
