// While the host is busy with a login, calls wait here and nobody starts another one.
import { getCurrentApp } from '../../common/current-app'
import { getCookie, isLogin } from '../../common/login-info'
import { traits } from '../../common/traits'
import { LogType } from '../../constants/reports'
import { md5Hex } from '../../utils/digest'
import { login, reLogins } from '../login'
import { sendError } from '../send-error'
import { isCgiUrl } from './endpoints'
import { toLogName } from './options'
import { clearRetry, MOST_RESENDS, takeRetry } from './retry-budget'
import { isReloginRetcode, readReturn } from './return-codes'

/** Of the host's login record. */
let reading: Promise<unknown> | undefined

const report = (logcode: string, msg: string) =>
  sendError({ logtype: LogType.BUSINESS, logcode, msg })

function handleLoginException({ message }: Error): never {
  report('request-fail', message || 'request service error')
  throw new Error(message || 'login exception')
}

/** The page's address may name the account that it was opened for, as a digest. */
function checkUinMismatch(): boolean {
  const { idfa } = getCurrentApp().getUrlParam?.() ?? {}
  const [account] = getCookie('vruin').split('@')
  if (!idfa || !account || idfa === md5Hex(account)) return false
  report('base-request-reAuth', '当前h5 uin与小程序不一致，需要重新登录')
  return true
}

const getRunning = () => reading ?? reLogins.running

/** Makes sure that the page has the host's login; an older client goes on without one. */
export async function requireLogin() {
  while (getRunning()) await getRunning()!.catch(() => {})
  if (isLogin() && !checkUinMismatch()) return
  reading = login().finally(() => {
    reading = undefined
  })
  await reading.catch(traits.hasOlderRequests ? () => {} : handleLoginException)
}

const budgetError = (url: string) =>
  new Error(`${toLogName(url)}请求在特定的时间区间内，达到最大重试次数`)

/** One login serves all calls that left before it, and fails them all: nobody is asked twice. */
async function renewLogin(url: string, resRetcode: string | number, lastKnown: unknown) {
  // What is being read would bring the expired record back.
  while (reading) await reading.catch(() => {})
  if (reLogins.last !== lastKnown) return reLogins.last
  if (!takeRetry(url)) throw budgetError(url)
  return login({ reAuth: true, clear: true, resRetcode })
}

/** Asks with the host's login, and again after a new one when the servers say that it has expired. */
export async function askWithLogin(
  url: string,
  ask: () => Promise<unknown>,
  resends = 0,
): Promise<unknown> {
  const lastKnown = reLogins.last
  await requireLogin()
  // A login that has begun in the meantime has taken the record away.
  if (reLogins.last !== lastKnown) return askWithLogin(url, ask, resends)

  const answer = await ask()
  const { retcode } = readReturn(answer)
  if (!isCgiUrl(url) || !isReloginRetcode(retcode)) {
    clearRetry(url)
    return answer
  }
  if (traits.hasOlderRequests) {
    await renewLogin(url, retcode, lastKnown).catch(() => {})
    return {}
  }
  if (resends === MOST_RESENDS) handleLoginException(budgetError(url))
  await renewLogin(url, retcode, lastKnown).catch(handleLoginException)
  return askWithLogin(url, ask, resends + 1)
}
