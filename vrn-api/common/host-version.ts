import { getSystemInfoSync } from '@/compat/uni/system-info'
import { IS_APP_IOS } from './flags'

export { isAppVersionAtLeast } from '@/compat/uni/system-info'

/** Compares the digits without their dots, as hosts have always been asked. */
export function largeThanSdkVersion(wanted = '0'): boolean {
  const digits = (version: string) => Number(version.replace(/\./g, ''))
  return digits(String(getSystemInfoSync().version ?? '0')) >= digits(wanted)
}

/** True when the device runs exactly this version of Android, or one of these. */
export const isAndroidVersionIn = (versions: string | readonly string[]) =>
  !IS_APP_IOS &&
  [versions].flat().some((version) => getSystemInfoSync().system === `Android ${version}`)
