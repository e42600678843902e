import { IS_APP_IOS } from '@/vrn-api/common/flags'

/** What differs between the two systems. */
interface Platform {
  /** The first host whose share panel can put the toolbox on the desktop. */
  shortcutSince: string
  /** Hosts before this one add a plain shortcut by themselves, and have no widget. */
  widgetSince?: string
  /** Only a web page can put an icon on the desktop. */
  needsQuickIconPage: boolean
  widgetPicture: string
}

const android: Platform = {
  shortcutSince: '2.9.5',
  widgetSince: '3.1.0',
  needsQuickIconPage: false,
  widgetPicture: 'tools-android',
}

const ios: Platform = {
  shortcutSince: '2.9.1',
  needsQuickIconPage: true,
  widgetPicture: 'tools-ios',
}

export const platform = IS_APP_IOS ? ios : android
