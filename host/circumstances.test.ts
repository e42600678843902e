/*
 * Checks that the chosen circumstances reach a page's start record, the host modules and the
 * sample services, and what stays when they change. Each test installs its own host into `host`,
 * which the helpers read at the time of a call, so they work only after that.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { TRADING_DAY } from './circumstances'
import { installTestHost } from './test'

let host: ReturnType<typeof installTestHost>

const MESSAGES = '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.msgbox.ao.facade.FuaplMsgboxAoService.'

const askServer = async (url: string) =>
  (await host.server.answer({ url, method: 'GET', headers: {}, body: '' })).body
const askHost = (name: string) => Dravo.bridge.callNativeWithPromise('yg', name, {})
/**
 * Without a record the text `null` is parsed, so a visitor's record reads as null.
 */
const loginRecord = () => JSON.parse((host.store.get('vrn_login_info') as string) ?? 'null')

afterEach(() => void vi.useRealTimers())

it('starts a page as it is chosen', async () => {
  host = installTestHost({ hostVersion: '3.1.9', isFromTab: true, startParams: { tab: 'stock' } })
  const start = vi.fn()
  Dravo.register.regist('Demo', start)
  await host.start()
  expect(start.mock.calls).toMatchObject([
    [{ systemInfo: { version: '3.1.9' }, isFromTab: true, tab: 'stock' }],
  ])
})

it('gives another user the login record and keeps all else', async () => {
  host = installTestHost()
  const first = loginRecord()
  host.store.set('eye', 'open')
  host.choose({ hasGesturePassword: true })
  expect(loginRecord()).toEqual(first)
  expect(await askHost('isGesturePasswordDidSet')).toMatchObject({ data: { isTurnOn: true } })

  host.choose({ user: 'second' })
  const { vruin } = loginRecord()
  expect(vruin).not.toBe(first.vruin)
  // A fresh login must keep the chosen user, not fall back to the first one.
  await askHost('login')
  expect(loginRecord().vruin).toBe(vruin)

  host.choose({ user: 'visitor' })
  expect(await askHost('halfScreenLogin')).toMatchObject({ retcode: -1 })
  expect(loginRecord()).toBeNull()
  expect(host.store.get('eye')).toBe('open')

  host.reset()
  await askHost('login')
  expect(loginRecord().vruin).toBe(first.vruin)
})

it("keeps one user's deeds from another", async () => {
  host = installTestHost()
  const unread = async () => JSON.parse(await askServer(`${MESSAGES}GetCategoryBrief`)).unread_num
  await askServer(`${MESSAGES}SetMsgRead`)
  expect(await unread()).toBe(0)
  host.choose({ user: 'second' })
  expect(await unread()).toBeGreaterThan(0)
})

it("lets the servers' clock run on from the chosen time", async () => {
  // Faked before the host is installed, because the servers' clock is reckoned as a lead over
  // `Date.now()`.
  vi.useFakeTimers({ now: new Date('2031-07-01T00:00Z') })
  host = installTestHost({ time: TRADING_DAY })
  const askTime = () => askServer('/static/inc/time.shtml')
  expect(await askTime()).toBe('20261225103000')
  vi.advanceTimersByTime(65_000)
  // Another choice must not wind the clock back: 10:30:00 and 65 seconds give 10:31:05.
  host.choose({ memberLevel: 5 })
  expect(await askTime()).toBe('20261225103105')
  // An empty time means now: midnight UTC is 08:00 in Beijing, and 65 seconds later it is
  // 08:01:05.
  host.choose({ time: '' })
  expect(await askTime()).toBe('20310701080105')
})
