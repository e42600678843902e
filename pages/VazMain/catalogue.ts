/*
 * Fetches the list of tools for a person who is logged in, and reports a failure twice: through
 * reportFailure and as a wardel event. The login gate stands outside the try, so an error thrown
 * there reaches the caller. After it, a refused answer and a failed request both end in undefined.
 */
import { hasSucceeded, request } from '@/vrn-api/app/request'
import { requireLogin } from '@/vrn-api/app/request/login-gate'
import { wardel } from '@/vrn-api/app/wardel'
import { isLogin } from '@/vrn-api/common/login-info'
import { TOOL_LIST_PATH } from '@/vrn-services/model/toolbox/names'
import type { CatalogueAnswer } from '@/vrn-services/model/toolbox/records'
import { reportFailure } from './shell/reports'

function reportCatalogueFailure(ret: string, stack = '', message = '') {
  reportFailure('loadMainPageDataFailed', `ret: ${ret}`)
  const ext3 = JSON.stringify({ stack, message })
  wardel.reportEvent({ name: 'main page, getMiniProgramList error', ext3 })
}

/** A good answer, or nothing. Without a login nobody is asked. */
export async function queryToolList() {
  await requireLogin()
  if (!isLogin()) return
  try {
    const answer = await request<CatalogueAnswer & { retmsg?: string }>(TOOL_LIST_PATH)
    if (hasSucceeded(answer)) return answer
    const { retcode = '', retmsg } = answer
    console.error('main page, getMiniProgramList fail ', retcode)
    // A refused answer has no stack, so its retcode fills that place as well.
    reportCatalogueFailure(retcode, retcode, retmsg)
  } catch (error) {
    console.error('main page, getMiniProgramList error ', error)
    const { stack, message } = error as Error
    reportCatalogueFailure(String(error), stack, message)
  }
}
