// While the host is busy with a login, calls wait here and nobody starts another one.
import { getCurrentApp } from '../../common/current-app'
import { getCookie, isLogin } from '../../common/login-info'
import { shouldSkipLogin } from '../../common/pages'
import { traits } from '../../common/traits'
import { LogType } from '../../constants/reports'
import { md5Hex } from '../../utils/digest'
import { login, reLogins, renewAccount } from '../login'
import { sendError } from '../send-error'
import { isCgiUrl } from './endpoints'
import { toLogName } from './options'
import { isReloginRetcode, readReturn } from './return-codes'

/** Of the host's login record. */
let reading: Promise<unknown> | undefined

const report = (logcode: string, msg: string) =>
  sendError({ logtype: LogType.BUSINESS, logcode, msg })

function handleLoginException(error: Error): never {
  report('request-fail', error.message || 'request service error')
  throw error.message ? error : new Error('login exception')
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

/** So often the host may be asked for a login until the person does something that may need one. */
const MOST_LOGINS = 2
let loginsLeft = MOST_LOGINS
let isRefusalReported = false
let isHiddenByLogin = false
let hides = 0

/** The person has shown the page, pulled it down or tapped a retry. */
export function allowLogins() {
  loginsLeft = MOST_LOGINS
  isRefusalReported = false
}

/** For each hide of the page. Some hosts hide it behind the login that it has asked for. */
export function leaveGate() {
  isHiddenByLogin = Boolean(reLogins.running)
  if (!isHiddenByLogin) hides++
}

/** How often the person has left the page. */
export const countHides = () => hides

/** For each show, before anything else: finds out who is there. Calls wait for it. */
export async function enterGate(): SafePromise {
  if (!isHiddenByLogin) allowLogins()
  isHiddenByLogin = false
  if (reLogins.running || shouldSkipLogin()) return
  reading ??= renewAccount().finally(() => {
    reading = undefined
  })
  await reading.catch(() => {})
}

/** Polls run into it again and again, so it is reported once. */
function refuseLogin(url: string): never {
  const message = `${toLogName(url)}请求在特定的时间区间内，达到最大重试次数`
  if (!isRefusalReported) report('request-fail', message)
  isRefusalReported = true
  throw new Error(message)
}

/** One login serves all calls that left before it, and fails them all: nobody is asked twice. */
async function renewLogin(url: string, resRetcode: string | number, lastKnown: unknown) {
  // What is being read would bring the expired record back.
  while (reading) await reading.catch(() => {})
  if (reLogins.last === lastKnown) {
    if (!loginsLeft) refuseLogin(url)
    loginsLeft--
    login({ reAuth: true, clear: true, resRetcode }).catch(() => (loginsLeft = 0))
  }
  await reLogins.last!.catch(handleLoginException)
}

/** Asks with the host's login, and again after a new one when the servers say that it has expired. */
export async function askWithLogin(url: string, ask: () => Promise<unknown>): Promise<unknown> {
  const lastKnown = reLogins.last
  await requireLogin()
  // A login that has begun in the meantime has taken the record away.
  if (reLogins.last !== lastKnown) return askWithLogin(url, ask)

  const answer = await ask()
  if (!isCgiUrl(url) || !isReloginRetcode(readReturn(answer).retcode)) return answer
  const renewing = renewLogin(url, readReturn(answer).retcode, lastKnown)
  if (!traits.hasOlderRequests) return renewing.then(() => askWithLogin(url, ask))
  await renewing.catch(() => {})
  return {}
}
