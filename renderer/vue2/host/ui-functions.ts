/*
 * Calls functions of native views and measures them through the host's UI module, shaping the
 * arguments as each platform takes them.
 */
import { host } from '../../core/host'
import { Native } from '../../core/native'
import type { Protocol } from '../../core/protocol'

const call = (name: string, ...args: unknown[]) =>
  host.bridge.callNative('UIManagerModule', name, ...args)

const SCROLLS = ['scrollToIndex', 'scrollToContentOffset']

/** This host takes no other values for a scroll than those it expects. */
const isScroll = (component: string | undefined, [x, y, animated]: unknown[]) =>
  typeof x === 'number' &&
  typeof y === 'number' &&
  (component !== 'WaterfallView' || typeof animated === 'boolean')

/**
 * A scroll with unfit arguments is dropped without a word, and its callback is never called. For
 * params [1, 2], Android gets the callback as an argument of its own after the list, while iOS
 * gets it as the last of the params and needs the component's name in front.
 */
export const callUIFunction: Protocol['callUIFunction'] = (element, name, params, callback) => {
  const { nodeId } = element
  const component = element.component?.name
  if (SCROLLS.includes(name) && !isScroll(component, params ?? [])) return
  const answer = callback ? [callback] : []
  if (Native.isAndroid()) {
    call('callUIFunction', [nodeId, name, params], ...answer)
  } else if (Native.isIOS() && component) {
    // Of plain views only those that scroll have functions.
    const owner = component === 'View' ? 'ScrollView' : component
    call('callUIFunction', [owner, nodeId, name, params && [...params, ...answer]])
  }
}

/**
 * Here `name` is the module's own method, called directly and not by way of `callUIFunction`.
 */
export const measure: Protocol['measure'] = ({ nodeId }, name, params, callback) =>
  call(name, nodeId, ...params, callback)
