import { getSystemInfoSync } from '@/compat/uni/system-info'
import { IS_APP_IOS } from './flags'

/** Compares three-part versions number by number: 3.10.0 is later than 3.2.0. */
export function isAppVersionAtLeast(wanted: string): boolean {
  const parts = (version: string) => version.split('.', 3).map(Number)
  const [major, minor, patch] = parts(String(getSystemInfoSync().version ?? '0.0.0'))
  const [wantedMajor, wantedMinor, wantedPatch] = parts(wanted)
  if (major !== wantedMajor) return major > wantedMajor
  if (minor !== wantedMinor) return minor > wantedMinor
  return patch >= wantedPatch
}

/** Compares the digits without their dots, as hosts have always been asked. */
export function largeThanSdkVersion(wanted = '0'): boolean {
  const digits = (version: string) => Number(version.replace(/\./g, ''))
  return digits(String(getSystemInfoSync().version ?? '0')) >= digits(wanted)
}

/** True when the device runs exactly this version of Android, or one of these. */
export const isAndroidVersionIn = (versions: string | readonly string[]) =>
  !IS_APP_IOS &&
  [versions].flat().some((version) => getSystemInfoSync().system === `Android ${version}`)
