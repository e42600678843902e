/*
 * Sets the version and system that the host reports, then checks comparing by parts, by joined
 * digits and by exact system name.
 */
import { expect, it } from 'vitest'
import { host } from '@/host/test/android'
import { setSystemInfoSync } from '@/compat/uni/system-info'
import { isAndroidVersionIn, isAppVersionAtLeast, largeThanSdkVersion } from './host-version'

host.reset()

it.each([
  ['3.1.9', false],
  ['3.2.0', true],
  ['3.10.0', true],
  ['4.0.0', true],
  ['3.2', false],
])('%s is at least 3.2.0: %s', (version, isLater) => {
  setSystemInfoSync({ systemInfo: { version } })
  expect(isAppVersionAtLeast('3.2.0')).toBe(isLater)
})

it('compares joined digits where hosts have always been asked so', () => {
  setSystemInfoSync({ systemInfo: { version: '2.0.10', system: 'Android 7.0' } })
  // 2.0.10 joins to 2010 and 2.1.1 to 211, so the older version passes by digits.
  expect([largeThanSdkVersion('2.1.1'), isAppVersionAtLeast('2.1.1')]).toEqual([true, false])
  expect([isAndroidVersionIn('7.0'), isAndroidVersionIn(['5.1', '7.0.1'])]).toEqual([true, false])
})
