import { createHash } from 'node:crypto'
import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { OPEN_LINK_SIGNING_KEY } from '../../constants/settings'
import { checkAccountType } from './account'
import { createHostBridge } from './host-bridge'

beforeEach(() => {
  host.reset()
  vi.spyOn(console, 'log').mockReturnValue()
})

it('keeps the record of the user, each bridge its own', async () => {
  host.answer('yg.getUserInfo', { retcode: 0, data: { account_type: 1 } })
  const bridge = await createHostBridge()
  await bridge.getUserInfo()
  expect(await bridge.get('getUserInfo')()).toMatchObject({ data: { account_type: 1 } })
  expect(host.calls).toHaveLength(1)
  await (await createHostBridge()).getUserInfo()
  expect(host.calls).toHaveLength(2)
  expect(bridge.get('nothing')()).toBeUndefined()
})

it.each([
  [{ value: '{"a":1}' }, '{"a":1}', { a: 1 }],
  ['{"a":1}', '{"a":1}', { a: 1 }],
])('reads the remote configuration from %j', async (data, text, record) => {
  host.answer('yg.getDezmoString', { retcode: 0, data })
  const bridge = await createHostBridge()
  expect(await bridge.getDezmoString({ key: 'k' })).toEqual({ retcode: 0, data: { value: text } })
  expect(await bridge.getAppConfig({ key: 'k' })).toEqual({ retcode: 0, data: record })
})

it.each([{ channel: 'a' }, '{"channel":"a"}'])(
  'reads the system information from %j',
  async (data) => {
    host.answer('yg.getSystemInfo', { retcode: 0, data })
    expect(await (await createHostBridge()).getSystemInfo()).toEqual({ channel: 'a' })
  },
)

it('reads an answer that holds nothing', async () => {
  for (const call of ['getSystemInfo', 'getDezmoString', 'getUserInfo', 'checkAppVersion']) {
    host.answer(`yg.${call}`, undefined)
  }
  const bridge = await createHostBridge()
  expect(await bridge.getSystemInfo()).toEqual({})
  expect(await bridge.getAppConfig({ key: 'k' })).toEqual({})
  expect(await bridge.checkAppVersion()).toEqual({})
  expect(await checkAccountType()).toBe(true)
})

it('opens the messenger with a signed link', async () => {
  host.server.services['/static/inc/time.shtml'] = () => '20251201093005'
  let signed: Record<string, string> = {}
  host.server.services['/app/v2.0/ygh5_fund_qry_openlink.cgi'] = (params) => {
    signed = params
    return { retcode: '0', openlink: 'yaxle://dl/business/?t=1' }
  }
  const { jumpYaxleAPP } = await createHostBridge()
  await jumpYaxleAPP('https://a.example.com/基金?b=1')

  expect(host.calls).toContainEqual(['yg.jumpYaxleAPP', { path: 'dl/business/?t=1' }])
  expect(Number(signed.timestamp)).toBeCloseTo(Date.UTC(2025, 11, 1, 1, 30, 5) / 1000, 0)
  const text = `https://a.example.com/%E5%9F%BA%E9%87%91?b=1${signed.timestamp}${OPEN_LINK_SIGNING_KEY}`
  expect(signed.signature).toBe(createHash('sha1').update(text).digest('hex'))
})

it('tells the monitoring the type of an account and nothing else about the user', async () => {
  host.answer('yg.getUserInfo', { data: { account_type: 2, nick_name: 'Li' } })
  expect(await checkAccountType()).toBe(false)
  expect(host.calls).toContainEqual(['Wardel.reportEvent', { name: 'userInfo', ext1: '{"account_type":2}' }]) // prettier-ignore
})
