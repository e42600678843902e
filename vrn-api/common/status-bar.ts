import { IS_APP_IOS } from './flags'
import { isAppVersionAtLeast } from './host-version'
import { getScreenMetrics } from './screen'

/** How much of a tab's page lies under the status bar. Older Android hosts start the page below it. */
export function getStatusBarInset() {
  const drawStatusBar = IS_APP_IOS || isAppVersionAtLeast('3.2.6')
  return (drawStatusBar && getScreenMetrics().statusBarHeight) || 0
}
