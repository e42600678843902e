// While the host is busy with a login, calls wait here and nobody starts another one.
import { getCurrentApp } from '../../common/current-app'
import { getCookie, isLogin } from '../../common/login-info'
import { shouldSkipLogin } from '../../common/pages'
import { traits } from '../../common/traits'
import { LogType } from '../../constants/reports'
import { md5Hex } from '../../utils/digest'
import { wait } from '../../utils/timing'
import { login, NoLogin, reLogins, renewAccount } from '../login'
import { sendError } from '../send-error'
import { tellsOfLogin } from './endpoints'
import { toLogName } from './options'
import { isReloginRetcode, readReturn } from './return-codes'

/** Of the host's login record. */
let reading: Promise<unknown> | undefined

function read(ask: () => Promise<unknown>) {
  const own = ask().finally(() => {
    if (reading === own) reading = undefined
  })
  return (reading = own)
}

const report = (logcode: string, msg: string) =>
  sendError({ logtype: LogType.BUSINESS, logcode, msg })

function handleLoginException(error: Error): never {
  // Visitors have none, and that is fine.
  if (!(error instanceof NoLogin)) report('request-fail', error.message || 'request service error')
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
  await read(login).catch(traits.hasOlderRequests ? () => {} : handleLoginException)
}

/** So often the host may be asked for a login until the person does something that may need one. */
const newBudget = () => ({ logins: 2, isRefusalReported: false })
let budget = newBudget()

/** The person has shown the page, pulled it down or tapped a retry. */
export function allowLogins() {
  budget = newBudget()
  // Nobody can do that behind a login: the host has lost its answer, and every call would wait for it.
  reLogins.end?.()
}

let hides = 0
/** While the person is elsewhere; settles when they are back. */
let absence: Promise<void> | undefined
let endAbsence = () => {}

/** For each hide of the page. Some hosts hide it behind the login that it has asked for. */
export function leaveGate() {
  if (reLogins.running) return
  hides++
  absence ??= new Promise((resolve) => (endAbsence = resolve))
}

/** How often the person has left the page. */
export const countHides = () => hides

/** The page can't show itself before it knows for whom, but some hosts lose a call. In ms. */
const HOST_PATIENCE = 1000

/** For each show, before anything else: finds out who is there. Calls wait for it. */
export async function enterGate(): SafePromise {
  // A login that hid the page shows it again when it closes: nobody has come back.
  if (absence) allowLogins()
  absence = undefined
  endAbsence()
  if (!shouldSkipLogin()) await Promise.race([read(renewAccount), wait(HOST_PATIENCE)])
}

/** Polls run into it again and again, so it is reported once. */
function refuseLogin(url: string): never {
  const message = `${toLogName(url)}请求在特定的时间区间内，达到最大重试次数`
  if (!budget.isRefusalReported) report('request-fail', message)
  budget.isRefusalReported = true
  throw new Error(message)
}

interface Refusal {
  url: string
  resRetcode: string | number
  /** The session that was refused. */
  session: string
  /** The last login before the call left. */
  lastKnown: unknown
}

/** One login serves all calls that left before it, and fails them all: nobody is asked twice. */
async function renewLogin({ url, resRetcode, session, lastKnown }: Refusal) {
  // Until the person is back, the login would lie over another page. What is being read would bring
  // the expired record back.
  while (absence ?? reading) await (absence ?? reading)!.catch(() => {})
  // By now they may have logged in on another page, or out. A login of ours takes the session, too.
  const current = getCookie('vrskey')
  if (current !== session && (current || reLogins.last === lastKnown)) return
  if (reLogins.last === lastKnown) {
    if (!budget.logins) refuseLogin(url)
    budget.logins--
    const own = budget
    login({ reAuth: true, clear: true, resRetcode }).catch(() => (own.logins = 0))
  }
  await reLogins.last!.catch(handleLoginException)
}

/** Asks with the host's login, and again after a new one when the servers say that it has expired. */
export async function askWithLogin(url: string, ask: () => Promise<unknown>): Promise<unknown> {
  const lastKnown = reLogins.last
  await requireLogin()
  // A login that has begun in the meantime has taken the record away.
  if (reLogins.last !== lastKnown) return askWithLogin(url, ask)

  const session = getCookie('vrskey')
  const answer = await ask()
  const resRetcode = readReturn(answer).retcode
  if (!tellsOfLogin(url) || !isReloginRetcode(resRetcode)) return answer
  const renewing = renewLogin({ url, resRetcode, session, lastKnown })
  if (!traits.hasOlderRequests) return renewing.then(() => askWithLogin(url, ask))
  await renewing.catch(() => {})
  return {}
}
