import { IS_APP_IOS } from '@/vrn-api/common/flags'
import { isAppVersionAtLeast } from '@/vrn-api/common/host-version'

/** Older hosts can show a window only as a popup of their own. */
export const drawsWindowsInPage = () => isAppVersionAtLeast(IS_APP_IOS ? '2.15.6' : '2.15.5')
