import { isAppVersionAtLeast } from '../common/host-version'
import type { LoginInfo } from '../common/login-info'
import { getPathName } from '../common/pages'
import { sessionStorageAlias } from '../common/session-storage'
import { LoginState } from '../constants/login'
import { LogType } from '../constants/reports'
import { ACCOUNT_SUFFIXES } from '../constants/settings'
import { LOGIN_INFO_KEY } from '../constants/storage-keys'
import { DravoBridge, messageOf } from './dravo-bridge'
import { reportMonitorInfo } from './monitor-info'
import { wardel } from './wardel'

const report = (logcode: string, msg?: string) =>
  reportMonitorInfo({ logtype: LogType.BUSINESS, logcode, msg })

/** The host's record, or what is wrong with it. The record itself never stands in a message. */
async function readHostRecord(): Promise<LoginInfo> {
  const answer = await DravoBridge.invokeWithPromise('yg', 'getStorage', { key: LOGIN_INFO_KEY })
  if (answer.retcode === -1) throw new Error('调用终端getStorage失败!')
  let record: LoginInfo | null
  try {
    record = JSON.parse(answer.data)
  } catch {
    throw new Error('调用终端getStorage返回的不是JSON!')
  }
  if (!record || Object.values(record).includes(null)) {
    throw new Error('调用终端getStorage返回null!')
  }
  return record
}

/** Takes over the login that the host has. */
export async function proxyLogin() {
  try {
    const { vrappid, vrskey, vruin, c_route, user_id, scope } = await readHostRecord()
    const session = { vrappid, vrskey, vruin, c_route, user_id, scope }
    const info: LoginInfo = { ...session, page_url: getPathName(), time: Date.now() }
    sessionStorageAlias.setItem(LOGIN_INFO_KEY, info)
    introduceUser(info)
  } catch (error) {
    const reason = messageOf(error)
    wardel.info(`登录失败 - ${reason}`)
    sessionStorageAlias.removeItem(LOGIN_INFO_KEY)
    throw new Error(reason)
  }
}

function introduceUser({ vruin, page_url, user_id = '' }: LoginInfo) {
  if (!vruin) return
  const uin = vruin.replace(ACCOUNT_SUFFIXES.messenger, '')
  wardel.setConfig({ uin, pageUrl: page_url, ext3: user_id })
  wardel.infoAll(`登录成功 - ${JSON.stringify({ vruin, page_url, user_id })}`)
}

let isLoggingIn = false

/** Has the host log the user in again, since the server said `resRetcode`. One at a time. */
export async function reLogin(resRetcode: string | number = '') {
  if (isLoggingIn) {
    report('already reLogin in dravo')
    throw new Error('already reLogin in dravo')
  }
  isLoggingIn = true
  sessionStorageAlias.removeItem(LOGIN_INFO_KEY)
  report('reLogin in dravo')
  try {
    const msg = '你的设备登录状态已失效，请重新登录。'
    const reason = resRetcode ? { err_code: String(resRetcode) } : {}
    const answer = await DravoBridge.invokeWithPromise('yg', 'login', { msg, ...reason })
    if (answer?.retcode === -1) throw new Error(answer.retmsg)
    return LoginState.success
  } catch (error) {
    report('reLogin fail in dravo', messageOf(error))
    throw new Error('reLogin fail in dravo')
  } finally {
    isLoggingIn = false
  }
}

/** Offers a visitor the login; what comes of it, the host tells the page. */
export function touristLogin() {
  const isHalfScreen = isAppVersionAtLeast('2.7.5')
  DravoBridge.invokeWithoutResult('yg', isHalfScreen ? 'halfScreenLogin' : 'login', { msg: '' })
}
