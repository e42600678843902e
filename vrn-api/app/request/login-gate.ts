import { getCurrentApp } from '../../common/current-app'
import { getCookie, isLogin } from '../../common/login-info'
import { LogType } from '../../constants/reports'
import { md5Hex } from '../../utils/digest'
import { proxyLogin, reLogin } from '../login'
import { sendError } from '../send-error'
import { toLogName } from './options'
import { takeRetry } from './retry-budget'

/** While the host is busy with a login, calls wait here and nobody starts another one. */
let running: Promise<unknown> | undefined
let renewals = 0

/** Changes with every renewed login. */
export const getLoginNumber = () => renewals

const report = (logcode: string, msg: string) =>
  sendError({ logtype: LogType.BUSINESS, logcode, msg })

function fail(message: string): never {
  report('request-fail', message)
  throw new Error(message)
}

async function run(login: () => Promise<unknown>) {
  running = login().finally(() => {
    running = undefined
  })
  await running.catch((error: Error) => fail(error.message || 'login exception'))
}

/** The page's address may name the account that it was opened for, as a digest. */
function isOtherAccount(): boolean {
  const { idfa } = getCurrentApp().getUrlParam?.() ?? {}
  const [account] = getCookie('vruin').split('@')
  if (!idfa || !account || idfa === md5Hex(account)) return false
  report('base-request-reAuth', '当前h5 uin与小程序不一致，需要重新登录')
  return true
}

/** Before a call: makes sure that the page has the host's login. */
export async function requireLogin() {
  while (running) await running.catch(() => {})
  if (!isLogin() || isOtherAccount()) await run(proxyLogin)
}

/** After a call that the servers refused: a new login, unless there has been one since it was sent. */
export async function renewLogin(url: string, retcode: string | number, loginNumber: number) {
  while (running) await running
  if (renewals > loginNumber) return
  if (!takeRetry(url)) fail(`${toLogName(url)}请求在特定的时间区间内，达到最大重试次数`)
  await run(async () => {
    await reLogin(retcode)
    renewals++
  })
}
