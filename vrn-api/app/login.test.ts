import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { setSystemInfoSync } from '@/compat/uni/system-info'
import { getCookie, isLogin } from '../common/login-info'
import { login, proxyLogin, reLogin, touristLogin } from './login'

const RECORD = { vrskey: 'secret-null-key', vruin: '42@pay.yaxle.example.com', user_id: '7' }

const argumentsOf = (name: string) =>
  host.calls.filter(([call]) => call === name).map(([, argument]) => argument)

beforeEach(async () => {
  host.reset()
  host.store.set('vrn_login_info', JSON.stringify(RECORD))
  await login()
})

it("takes over the host's record, and tells the monitoring who it is but not the key", async () => {
  expect([isLogin(), getCookie('user_id')]).toEqual([true, '7'])
  expect(argumentsOf('Wardel.setConfig')).toMatchObject([{ uin: '42', ext3: '7' }])
  expect(JSON.stringify(host.calls)).not.toContain('secret')
  expect(await proxyLogin()).toEqual({ ...RECORD, success: 1 })
})

it.each([
  [{ retcode: -1 }, '调用终端getStorage失败!'],
  [{ data: 'null' }, '调用终端getStorage返回null!'],
  [{ data: '{"vrskey":"secret","scope":null}' }, '调用终端getStorage返回null!'],
  [{ data: '{"vrskey":secret' }, '调用终端getStorage返回的不是JSON!'],
])('is logged out when the host answers %j', async (answer, message) => {
  host.answer('yg.getStorage', answer)
  await expect(login()).rejects.toThrow(message)
  expect([isLogin(), getCookie('vruin')]).toEqual([false, ''])
  expect(argumentsOf('Wardel.info')).toEqual([`登录失败 - ${message}`])
})

it('asks the host for one new login at a time', async () => {
  const first = login({ reAuth: true, clear: true, resRetcode: 1024 })
  expect(isLogin()).toBe(false)
  await expect(reLogin()).rejects.toThrow('already reLogin in dravo')
  expect(await first).toBe(1)
  expect(await reLogin()).toBe(1)
  const msg = '你的设备登录状态已失效，请重新登录。'
  expect(argumentsOf('yg.login')).toEqual([{ msg, err_code: '1024' }, { msg }])
})

it.each([
  ['2.7.4', 'yg.login'],
  ['2.7.5', 'yg.halfScreenLogin'],
])('offers a visitor the login of a host %s, and logs a failure', async (version, call) => {
  const log = vi.spyOn(console, 'log').mockReturnValue()
  host.answer(call, () => Promise.reject(new Error('busy')))
  setSystemInfoSync({ systemInfo: { version } })
  touristLogin()
  expect(argumentsOf(call)).toEqual([{ msg: '' }])
  await vi.waitFor(() => expect(String(log.mock.lastCall)).toContain('busy'))
  log.mockRestore()
})
