const { process } = globalThis as { process?: { env?: { PORT?: string } } }

export const IS_PROD = true
/** The development server, which has the app's assets where `IS_PROD` is off. */
export const DRAVO_DEBUG_ADDRESS = `http://127.0.0.1:${process?.env?.PORT ?? 38989}/`

export const DRAVO_VIEW_VERSION = '3.3.3'
export const DRAVO_GLOBAL_STYLE_NAME = '__DRAVO_VIEW_STYLES__'
export const DRAVO_GLOBAL_DISPOSE_STYLE_NAME = '__DRAVO_VIEW_DISPOSE_STYLES__'
export const DRAVO_STATIC_PROTOCOL = 'dvfile://'
export const DRAVO_UNIQUE_ID_KEY = 'dravoUniqueId'

export const NATIVE_COMPONENT_MAP = {
  View: 'View',
  Image: 'Image',
  ListView: 'ListView',
  ListViewItem: 'ListViewItem',
  Text: 'Text',
  TextInput: 'TextInput',
  WebView: 'WebView',
  VideoPlayer: 'VideoPlayer',
  ScrollView: 'ScrollView',
} as const
