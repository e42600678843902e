/*
 * Turns an element into the record that the host builds or updates a view from. The style is
 * resolved first, from the element's own values, its parent's and the defaults; then attributes
 * are mapped to props, and views and text fields get their special cases. The resolved style stays
 * on the element as `processedStyle`, where its children and later updates read it, so parents
 * have to be converted before their children.
 */
import { DRAVO_DEBUG_ADDRESS, DRAVO_STATIC_PROTOCOL, IS_PROD } from './constants'
import { framework, getAppContext, settings } from './context'
import type { DravoElement } from './element'
import { getTagComponent, type ElementComponent } from './elements/registry'
import { host } from './host'
import { protocol } from './protocol'

/** Whether an element's new style also changes those of the elements below it. */
export const isPassedOn = (before: Record<string, any>, style: Record<string, any>) =>
  protocol.inheritedStyles.some((name) => before[name] !== style[name])

const isRightToLeft = () => host.device.platform.Localization?.direction === 1

const ASSETS = IS_PROD ? `${DRAVO_STATIC_PROTOCOL}./` : DRAVO_DEBUG_ADDRESS

/**
 * Only a string that starts with 'assets' gets the prefix; other addresses, and values that are no
 * strings, come back unchanged.
 */
export const toAssetPath = (path: unknown) =>
  typeof path === 'string' && path.startsWith('assets') ? ASSETS + path : path

/** An element as the host's record, placed by `ref` among its siblings. */
export function toNativeNode(element: DravoElement, ref: NativeRef): NativeNode {
  const { nodeId, parentNode, tagName } = element
  const component = getTagComponent(tagName)
  // `createSubtree` relies on this throw: it comes before anything of the subtree is queued or
  // registered.
  if (!component) throw new Error('tagName is not supported yet')
  const { name } = component
  // `queueUpdate` keeps the previous object before it calls this and compares the two, to learn
  // whether the elements below need an update as well.
  const style = (element.processedStyle = resolveStyle(element, component))
  const props = toNativeProps(element, component)
  props.style = style
  // An element without a parent hangs directly under the app's root view, so an app context must
  // exist by then.
  const pId = parentNode ? parentNode.nodeId : getAppContext()!.rootViewId
  const record = { id: nodeId, pId, name, props, tagName }
  if (name === 'View') adjustView(element, record)
  // A `textAlign` that is already set wins, be it the element's own, an inherited one or a
  // default.
  if (name === 'TextInput' && isRightToLeft()) style.textAlign ??= 'right'
  protocol.finishRecord?.(element, record)
  return [record, ref]
}

function resolveStyle(element: DravoElement, { defaultNativeStyle }: ElementComponent) {
  const style = element.getNativeStyles()
  const parent = element.parentNode
  if (parent?.isElement()) {
    const { processedStyle: inherited } = parent
    const names = protocol.inheritedStyles
    for (let i = 0; i < names.length; i++) {
      const name = names[i]
      const value = inherited[name]
      // The parent's value only fills a gap. As the parent's style was resolved in the same way, a
      // value travels down through any number of levels.
      if (value && !style[name]) style[name] = value
    }
  }
  // Runs after inheriting and before the defaults, so a value that is put into `style` here keeps
  // the default out.
  settings.beforeRender(element, style)
  for (const name in defaultNativeStyle) {
    // An attribute of the same name also keeps the default out, even when the style doesn't have
    // it.
    if (!(name in style || element.hasAttribute(name))) style[name] = defaultNativeStyle[name]
  }
  return style
}

export function toNativeProps(element: DravoElement, component: Partial<ElementComponent> = {}) {
  const { attributes } = element
  const { attributeMaps, defaultNativeProps, nativeProps } = component
  const props = {} as NativeRecord['props']
  for (const name in defaultNativeProps) {
    if (attributes[name] !== undefined) continue
    const value = defaultNativeProps[name]
    // A default may be a function, which then works out the value for this element.
    props[name] = typeof value === 'function' ? value(element) : value
  }
  for (const name in attributes) {
    let value = attributes[name]
    if (typeof value === 'object') value = framework.unwrap(value)
    const map = attributeMaps?.[name]
    if (!map) props[name] = value
    else if (typeof map === 'string') props[map] = value
    else if (typeof map === 'function') props[name] = map(value)
    else {
      // Attributes with the same `jointKey` gather in one object prop; `??=` keeps what an earlier
      // one put there.
      const target = map.jointKey ? (props[map.jointKey] ??= {}) : props
      target[map.name] = map.propsValue ? map.propsValue(value) : value
    }
  }
  // These come last and so win over attributes and defaults of the same name.
  return nativeProps ? Object.assign(props, nativeProps) : props
}

/** A view that scrolls is another native component, and a flex box may need its direction. */
function adjustView(element: DravoElement, record: NativeRecord) {
  const { props } = record
  const { style } = props
  if (style.overflowY === 'scroll' || style.overflowX === 'scroll') {
    record.name = 'ScrollView'
    // A view that scrolls both ways stays vertical; only one that scrolls in x alone becomes
    // horizontal, and then its direction is set whatever the style said.
    if (style.overflowY !== 'scroll') {
      props.horizontal = true
      style.flexDirection = isRightToLeft() ? 'row-reverse' : 'row'
    }
    // The host leaves out views that draw nothing, but measures the content by this one.
    const content = element.firstChild
    // In a new subtree the child is converted after this view, so its own record already carries
    // the setting.
    if (content?.isElement()) content.setStyle('collapsable', false)
  }
  if (style.backgroundImage) style.backgroundImage = toAssetPath(style.backgroundImage)
  if (style.display === 'flex' && protocol.flexDirection) {
    style.flexDirection ||= protocol.flexDirection
  }
}
