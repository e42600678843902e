// The toolbox on the phone's desktop: the share panel's entry, and the sheet that it opens.
import type { WidgetGuide } from '@/components/widget/widget-guide'
import { isAppVersionAtLeast } from '@/vrn-api/common/host-version'
import { buildQueryString, encodeQueryValues } from '@/vrn-api/utils/query'
import { pictureAddress, RESOURCE_ORIGIN } from '@/vrn-services/model/toolbox/names'
import type { ShareEntry } from '@/vrn-services/model/toolbox/share'
import { defineWindowStore } from '@/vrn-services/model/window-store'
import { platform } from './platform'

/**
 * The share entry carries this name as its `callback`, so whoever waits for the tap must listen
 * for the same text.
 */
export const SHORTCUT_CHOSEN = 'addShortcutDidClick'

const SHORTCUT = {
  icon: pictureAddress('toolbox-icon'),
  title: 'Varnelo工具箱',
  schema: 'vrn://dravo?business=vaz&vendor=iosVendorV2.ios&app_navigationBarStyle=fullscreen',
  bgImg: pictureAddress('widget-ground'),
}

/**
 * iOS gets a web page whose query carries the whole shortcut, with the schema as one of its
 * values; Android gets the bare schema.
 */
const shortcutLink = () =>
  platform.needsQuickIconPage
    ? `${RESOURCE_ORIGIN}/source/quick-icon.html?${buildQueryString(encodeQueryValues(SHORTCUT))}`
    : SHORTCUT.schema

/**
 * iOS sets no `widgetSince` and so passes without a version check; Android passes from 3.1.0.
 */
export const hasWidget = () => !platform.widgetSince || isAppVersionAtLeast(platform.widgetSince)

/** One, where the host knows it. */
export function shortcutEntries(): ShareEntry[] {
  if (!isAppVersionAtLeast(platform.shortcutSince)) return []
  // `useDefaultAction` is true only on Android from 2.9.5 up to, but not including, 3.1.0: there
  // the host adds the shortcut itself. On iOS, and on Android from 3.1.0, it is false.
  const config = {
    link: shortcutLink(),
    imgUrl: SHORTCUT.icon,
    title: SHORTCUT.title,
    type: 'addShortcut',
    callback: SHORTCUT_CHOSEN,
    useDefaultAction: !hasWidget(),
  }
  return [{ scene: 'addShortcut', config }]
}

export const WIDGET_GUIDE: WidgetGuide = {
  type: 'func_finance',
  title: '将更多功能钉至桌面',
  subtitle: '桌面一键直达VarneloApp常用页面',
  buttonText: '添加到桌面',
  slides: [platform.widgetPicture],
  statPrefix: 'pages_vaz_index',
}

// prettier-ignore
export const useWindowStore = defineWindowStore([
  'more', 'share', 'picture', 'filter', 'confirm', 'panel', 'widget', 'autoWidget',
])
