/*
 * Checks against a simulated iOS host that the functions of `Native` become the right host calls
 * with the right arguments, and that facts about the device are read correctly.
 */
import { beforeEach, expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import { Native, setScreenSize } from '@/renderer'

beforeEach(host.reset)

const url = 'https://example.com'

it.each<[call: string, args: unknown[], ask: () => unknown]>([
  ['ClipboardModule.setString', ['a'], () => Native.Clipboard.setString('a')],
  ['network.getCookie', [url], () => Native.Cookie.getAll(url)],
  [
    'network.setCookie',
    [url, 'a=1', 'Thu, 01 Jan 1970 00:00:00 GMT'],
    () => Native.Cookie.set(url, 'a=1', new Date(0)),
  ],
  ['ImageLoaderModule.prefetch', [url], () => Native.ImageLoader.prefetch(url)],
])('calls %s', async (call, args, ask) => {
  await ask()
  // The whole list is compared, so a second call would fail too.
  expect(host.calls).toEqual([[call, ...args]])
})

it('refuses a cookie without an address', () => {
  expect(() => Native.Cookie.set('', 'a=1')).toThrow('Native.Cookie.set() must have url argument')
  // The check of the address comes before the call, so nothing reached the host.
  expect(host.calls).toEqual([])
})

it('knows the device, and its size when that comes late', async () => {
  // With a scale of 3, 0.4 * 3 = 1.2 rounds to 1, which gives 1/3.
  expect(Native).toMatchObject({ isIPhoneX: true, OnePixel: 1 / 3, APILevel: null })
  expect(await Native.NetInfo.fetch()).toBe('WIFI')
  setScreenSize({ width: 0, height: 800 })
  // A width of 0 makes the whole size count as unknown, so the height of 800 is ignored too.
  expect(Native.Dimensions.screen).toMatchObject({ width: 375, height: 812 })
  setScreenSize({ width: 400, height: 800 })
  expect(Native.Dimensions.screen).toMatchObject({ width: 400, height: 800 })
})
