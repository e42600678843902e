import { toAssetPath } from '../native-node'
import {
  imageEventData,
  inputEventData,
  listEventData,
  viewEventData,
  webViewEventData,
} from './event-data'
import { registerElement, type AttributeMap, type ElementComponent } from './registry'

const BLACK = 0xff000000
const LINK_BLUE = 0xff0000ee

const member = (jointKey: string, name: string): AttributeMap => ({ jointKey, name })

const ACCESSIBILITY: Record<string, AttributeMap> = {
  role: 'accessibilityRole',
  'aria-label': 'accessibilityLabel',
  'aria-disabled': member('accessibilityState', 'disabled'),
  'aria-selected': member('accessibilityState', 'selected'),
  'aria-checked': member('accessibilityState', 'checked'),
  'aria-busy': member('accessibilityState', 'busy'),
  'aria-expanded': member('accessibilityState', 'expanded'),
  'aria-valuemin': member('accessibilityValue', 'min'),
  'aria-valuemax': member('accessibilityValue', 'max'),
  'aria-valuenow': member('accessibilityValue', 'now'),
  'aria-valuetext': member('accessibilityValue', 'text'),
}

const TOUCH_EVENTS = {
  touchStart: 'onTouchDown',
  touchstart: 'onTouchDown',
  touchmove: 'onTouchMove',
  touchend: 'onTouchEnd',
  touchcancel: 'onTouchCancel',
}

const KEYBOARD_TYPES: Record<string, string> = {
  number: 'numeric',
  text: 'default',
  search: 'web-search',
}

const view: ElementComponent = {
  name: 'View',
  attributeMaps: ACCESSIBILITY,
  eventNamesMap: TOUCH_EVENTS,
  processEventData: viewEventData,
}

const text: ElementComponent = {
  ...view,
  name: 'Text',
  defaultNativeProps: { text: '' },
  defaultNativeStyle: { color: BLACK },
}

const input: ElementComponent = {
  name: 'TextInput',
  attributeMaps: {
    ...ACCESSIBILITY,
    type: { name: 'keyboardType', propsValue: (type) => KEYBOARD_TYPES[type] ?? type },
    // In a template the bare attribute is an empty text.
    disabled: { name: 'editable', propsValue: (disabled) => !disabled && disabled !== '' },
    value: 'defaultValue',
    maxlength: 'maxLength',
  },
  eventNamesMap: { change: 'onChangeText', select: 'onSelectionChange' },
  processEventData: inputEventData,
  defaultNativeProps: { underlineColorAndroid: 0 },
  defaultNativeStyle: { padding: 0, color: BLACK },
  nativeProps: { numberOfLines: 1, multiline: false },
}

const components: Record<string, ElementComponent> = {
  div: view,
  button: view,
  form: { name: 'View' },
  img: {
    ...view,
    name: 'Image',
    attributeMaps: {
      ...ACCESSIBILITY,
      placeholder: { name: 'defaultSource', propsValue: toAssetPath },
      src: toAssetPath,
    },
    processEventData: imageEventData,
    defaultNativeStyle: { backgroundColor: 0 },
  },
  ul: {
    name: 'ListView',
    attributeMaps: ACCESSIBILITY,
    eventNamesMap: { listReady: 'initialListReady' },
    processEventData: listEventData,
    defaultNativeStyle: { flex: 1 },
  },
  li: {
    name: 'ListViewItem',
    attributeMaps: ACCESSIBILITY,
    eventNamesMap: { disappear: 'onDisappear' },
  },
  span: text,
  label: text,
  p: text,
  a: {
    ...text,
    attributeMaps: {
      // A native text can't open web addresses.
      href: (href) => (/^(https?:)?\/\//.test(href) ? '' : href),
    },
    defaultNativeStyle: { color: LINK_BLUE },
  },
  input,
  textarea: {
    ...input,
    attributeMaps: { ...input.attributeMaps, rows: 'numberOfLines' },
    defaultNativeProps: { underlineColorAndroid: 0, numberOfLines: 5 },
    nativeProps: { multiline: true },
  },
  iframe: {
    name: 'WebView',
    attributeMaps: { src: { name: 'source', propsValue: (uri) => ({ uri }) } },
    processEventData: webViewEventData,
    defaultNativeProps: { method: 'get', userAgent: '' },
  },
}

export function registerBuiltInElements() {
  for (const [tag, component] of Object.entries(components)) registerElement(tag, { component })
}
