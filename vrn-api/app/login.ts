import { currentAccount } from '../common/account'
import { isAppVersionAtLeast } from '../common/host-version'
import { getLoginInfo, type LoginInfo } from '../common/login-info'
import { getPathName } from '../common/pages'
import { sessionStorageAlias } from '../common/session-storage'
import { traits } from '../common/traits'
import { LoginState } from '../constants/login'
import { LogType } from '../constants/reports'
import { ACCOUNT_SUFFIXES } from '../constants/settings'
import { LOGIN_INFO_KEY } from '../constants/storage-keys'
import { wait } from '../utils/timing'
import { DravoBridge, messageOf } from './dravo-bridge'
import { reportMonitorInfo } from './monitor-info'
import { wardel } from './wardel'

/** Nothing leaves before the record is read, but some hosts lose a call. In ms. */
const HOST_PATIENCE = 5000

const report = (logcode: string, msg?: string) =>
  reportMonitorInfo({ logtype: LogType.BUSINESS, logcode, msg })

async function askForRecord() {
  const silence = wait(HOST_PATIENCE).then(() => Promise.reject(new Error('getStorage没有返回')))
  const answer = DravoBridge.invokeWithPromise('yg', 'getStorage', { key: LOGIN_INFO_KEY })
  return Promise.race([answer, silence])
}

/** The host has no login, or none that can be read: whoever is there is a visitor. No fault. */
export class NoLogin extends Error {}

/** The host's record, or why there is none. The record itself never stands in a message. */
function readRecord(answer: { retcode: number; data: string }): LoginInfo {
  if (answer.retcode === -1) throw new NoLogin('调用终端getStorage失败!')
  let record: LoginInfo | null
  try {
    record = JSON.parse(answer.data)
  } catch {
    throw new NoLogin('调用终端getStorage返回的不是JSON!')
  }
  if (!record || Object.values(record).includes(null)) {
    throw new NoLogin('调用终端getStorage返回null!')
  }
  return record
}

interface LoginOptions {
  /** Has the host log the user in again instead of reading its record. */
  reAuth?: boolean
  /** Forgets the page's copy of the record first. */
  clear?: boolean
  /** The code with which a server refused the old login. */
  resRetcode?: string | number
}

const setupBeforeLogin = () => sessionStorageAlias.removeItem(LOGIN_INFO_KEY)

export function login(options: LoginOptions = {}): Promise<unknown> {
  if (options.clear) setupBeforeLogin()
  return options.reAuth ? reLogin(options) : proxyLogin()
}

/** Of the login that the page has taken over last, even if it has expired. */
let lastSession: string | undefined

function takeOver({ vrappid, vrskey, vruin, c_route, user_id, scope }: LoginInfo) {
  const session = { vrappid, vrskey, vruin, c_route, user_id, scope }
  const place = traits.hasOlderRequests ? {} : { page_url: getPathName() }
  const info: LoginInfo = { ...session, ...place, time: Date.now() }
  sessionStorageAlias.setItem(LOGIN_INFO_KEY, info)
  lastSession = vrskey
  setWardelConfig(info)
  currentAccount.value = vruin || (currentAccount.value ?? '')
}

/** Takes over the login that the host has. */
export async function proxyLogin() {
  try {
    const record = readRecord(await askForRecord())
    takeOver(record)
    return { ...record, success: LoginState.success }
  } catch (error) {
    const reason = messageOf(error)
    if (!traits.reportsByItself) wardel.info(`登录失败 - ${reason}`)
    setupBeforeLogin()
    if (!(error instanceof NoLogin)) throw new Error(reason)
    currentAccount.value ??= ''
    throw error
  }
}

/** Nothing for a visitor. */
function findRecord(answer: Parameters<typeof readRecord>[0]): LoginInfo | undefined {
  try {
    const record = readRecord(answer)
    return record.vruin ? record : undefined
  } catch {
    return undefined
  }
}

/**
 * The page becomes that of whom the host knows now. A host that gives no answer changes nothing, nor
 * does one that is busy with a login and still has the record that was refused.
 */
export async function renewAccount(): SafePromise {
  const { end, running } = reLogins
  const answer = await askForRecord().catch(console.error)
  if (!answer) return
  const record = findRecord(answer)
  if (running && record?.vrskey === lastSession) return
  // Some hosts lose the answer of a login, and everybody would wait for it.
  end?.()
  const { vrskey, vruin } = getLoginInfo()
  if (record) {
    if (record.vrskey !== vrskey || record.vruin !== vruin) takeOver(record)
    return
  }
  setupBeforeLogin()
  if (currentAccount.value) wardel.setConfig({ uin: '', ext3: '' })
  currentAccount.value = ''
}

/**
 * Whether the host has no login record now. If it has one of another account than the page's, the
 * page takes it over: what the caller goes on to show must be that person's.
 */
export async function checkAppTourist(): Promise<boolean> {
  const record = findRecord(await askForRecord())
  const isKnown = currentAccount.value !== undefined
  if (record && isKnown && record.vruin !== currentAccount.value) {
    // The calls of whoever has come must not wait for the former person's login.
    reLogins.end?.()
    takeOver(record)
  }
  return !record
}

function setWardelConfig({ vruin, page_url, user_id = '' }: LoginInfo) {
  if (!vruin) return
  const uin = vruin.replace(ACCOUNT_SUFFIXES.messenger, '')
  wardel.setConfig({ uin, pageUrl: page_url, ext3: user_id })
  wardel.infoAll(`登录成功 - ${JSON.stringify({ vruin, page_url, user_id })}`)
}

/**
 * The login that the host is busy with, what ends it without the host's answer, and the last one that
 * the host was asked for, however it ended.
 */
export const reLogins: {
  running?: Promise<unknown>
  end?(): void
  last?: Promise<unknown>
} = {}

/** Has the host log the user in again. One at a time. */
export async function reLogin({ resRetcode }: LoginOptions = {}) {
  if (reLogins.running) {
    report('already reLogin in dravo')
    throw new Error('already reLogin in dravo')
  }
  let isOver = false
  const ended = new Promise<void>((resolve) => (reLogins.end = resolve))
  // An answer that comes after all may be that of yet another person.
  const answered = askHost(resRetcode).then(() => (isOver ? renewAccount() : undefined))
  reLogins.last = reLogins.running = Promise.race([answered, ended]).finally(() => {
    isOver = true
    reLogins.running = undefined
  })
  await reLogins.running
  return LoginState.success
}

async function showLogin(method: 'login' | 'halfScreenLogin', params: object) {
  const answer = await DravoBridge.invokeWithPromise('yg', method, params)
  if (answer?.retcode === -1) throw new Error(answer.retmsg)
}

async function askHost(code: LoginOptions['resRetcode']) {
  report('reLogin in dravo')
  try {
    const msg = '你的设备登录状态已失效，请重新登录。'
    const reason = code && !traits.hasOlderRequests ? { err_code: String(code) } : {}
    await showLogin('login', { msg, ...reason })
  } catch (error) {
    report('reLogin fail in dravo', messageOf(error))
    throw new Error('reLogin fail in dravo')
  }
}

/** Offers a visitor the login; what comes of it, the host tells the page. */
export function touristLogin() {
  const method = isAppVersionAtLeast('2.7.5') ? 'halfScreenLogin' : 'login'
  showLogin(method, { msg: '' }).catch((error) => console.log(`${method} failed:`, error))
}
