import { getAppContext, settings } from './context'
import type { DravoEvent } from './event'
import { splitNames, type EventCallback, type ListenerOptions } from './event-target'
import { receiveComponentEvent } from './event-dispatcher'
import { getTagComponent } from './elements/registry'
import { host } from './host'
import { Native } from './native'
import { toNativeProps } from './native-node'
import { queueListeners, queueUpdate } from './native-ops'
import { DravoNode, NodeType } from './node'
import { remember } from './remember'
import { convertInlineStyle } from './style/inline-value'
import { parseColor } from './style/parse-color'
import { getCssMap } from './style/selector-index'
import type { DravoTextNode } from './text-nodes'
import { toNativeEventName, trimText, unescapeText } from './text'

/** What the host knows of an element's listeners under one native event name. */
interface NativeListener {
  name: string
  /** The name under which page code listens, and so the type of the events it gets. */
  type: string
  isActive: boolean
  listener: HostListener
  handledType?: string
}

/** May put other listeners in the place of those that page code adds or removes. */
type EventPolyfill = (
  method: 'addEventListener' | 'removeEventListener',
  eventNames: string,
  callback?: EventCallback,
  options?: ListenerOptions,
) => { eventNames: string; callback?: EventCallback; options?: ListenerOptions }

export interface SetOptions {
  /** Keeps the value for the next time the view is sent. */
  notToNative?: boolean
  /** Keeps blanks around a text. */
  textUpdate?: boolean
}

interface ClassNames {
  names: ReadonlySet<string>
  /** In one order, whatever order the template has. */
  text: string
}

/** Elements with the same classes share one record. */
const parseClasses = remember((text: string): ClassNames => {
  const names = new Set(text.split(/\s+/).filter(Boolean))
  return { names, text: [...names].sort().join(' ') }
})

const NO_CLASSES = parseClasses('')

type Values = Record<string, any>

// There are thousands of elements, most without an inline style or a scope: they share these.
const NOTHING: Values = Object.freeze({})
const NO_SCOPES: readonly string[] = []

/** The record to write to. */
const own = (values: Values) => (values === NOTHING ? {} : values)

/** The framework marks places with empty texts, two for each row of some lists. */
const hasText = (node: DravoNode): node is DravoTextNode =>
  node.nodeType === NodeType.TextNode && (node as DravoTextNode).text !== ''

const TEXTS = new Set(['text', 'value', 'defaultValue', 'placeholder'])

const SHADOW_AXES: Values = { textShadowOffsetX: 'width', textShadowOffsetY: 'height' }

const COLOURS = new Set(['caret-color', 'placeholderTextColor', 'underlineColorAndroid'])

/** Attributes that are kept under another name. */
const KEPT_NAMES = new Map([
  ['caretColor', 'caret-color'],
  ['placeholder-text-color', 'placeholderTextColor'],
  ['underline-color-android', 'underlineColorAndroid'],
  ['break-strategy', 'breakStrategy'],
])

/** Raises for a value that can't be used. */
function toAttributeValue(name: string, value: any, textUpdate?: boolean) {
  if (TEXTS.has(name)) {
    const text: string = typeof value === 'string' ? value : value.toString()
    return unescapeText(textUpdate ? text : trimText(text))
  }
  if (COLOURS.has(name)) return parseColor(value)
  if (name === 'nativeBackgroundAndroid' && value?.color !== undefined) {
    return { ...value, color: parseColor(value.color) }
  }
  return value
}

export class DravoElement extends DravoNode {
  static parseRem(style: Values): Values {
    return Object.fromEntries(Object.entries(style).map(([name, value]) => [name, fromRem(value)]))
  }

  readonly tagName: string
  id = ''
  classList = NO_CLASSES.names
  private classText = NO_CLASSES.text
  scopedIdList: readonly string[] = NO_SCOPES
  attributes = NOTHING
  /** Inline style, in the forms that the host takes. */
  style = NOTHING
  /** The style that the host got last; texts below inherit from it. */
  processedStyle = NOTHING
  events: NativeListener[] | null = null
  /** The binding's handlers. A field added later would slow down all code that sees elements. */
  invokers: object | null = null
  /** Last text of an input. */
  declare value?: string
  /** Sees the attributes after each change, and may change them further. */
  declare filterAttribute?: (attributes: Values) => void
  declare polyfillNativeEvents?: EventPolyfill

  constructor(tagName: string) {
    super(NodeType.ElementNode)
    this.tagName = tagName.toLowerCase()
  }

  get component() {
    return getTagComponent(this.tagName)
  }

  get styleScopeId() {
    return this.scopedIdList
  }

  get textContent(): string {
    return this.attributes.text ?? ''
  }

  set textContent(text) {
    this.setText(text)
  }

  isRootNode() {
    return this.nodeId === 1 || (!!this.id && this.id === getAppContext()?.rootContainer)
  }

  // Texts are no views of their own: an element shows those it holds, joined.

  insertBefore(child: DravoNode, anchor?: DravoNode | null) {
    super.insertBefore(child, anchor)
    if (hasText(child)) this.joinTexts()
  }

  moveChild(child: DravoNode, anchor?: DravoNode | null) {
    super.moveChild(child, anchor)
    if (hasText(child)) this.joinTexts()
  }

  appendChild(child: DravoNode, isHydrate = false) {
    super.appendChild(child, isHydrate)
    if (hasText(child) && !isHydrate) this.joinTexts()
  }

  removeChild(child: DravoNode) {
    super.removeChild(child)
    if (hasText(child)) this.joinTexts()
  }

  joinTexts() {
    let text = ''
    for (let node = this.firstChild; node; node = node.nextSibling) {
      if (hasText(node)) text += node.text
    }
    this.setText(text)
  }

  getAttribute(name: string) {
    return this.attributes[name]
  }

  hasAttribute(name: string) {
    return !!this.attributes[name]
  }

  removeAttribute(name: string) {
    if (name in this.attributes) delete this.attributes[name]
  }

  setAttribute(name: string, value: any, options?: SetOptions) {
    if (!name) return this.update(options)
    if (name === 'class') return this.setClasses(value ?? '', options)
    if (name === 'id') return this.setId(value ?? '', options)
    if (name === 'numberOfRows' && !Native.isIOS()) return
    if (value === '' && typeof this.attributes[name] === 'boolean') value = true
    name = KEPT_NAMES.get(name) ?? name
    try {
      value = toAttributeValue(name, value, options?.textUpdate)
    } catch {
      return // An unusable value leaves the last good one.
    }
    if (this.attributes[name] === value) return
    ;(this.attributes = own(this.attributes))[name] = value
    this.filterAttribute?.(this.attributes)
    this.update(options)
  }

  setText(text: string, options?: SetOptions) {
    // The short way for the text of a new element.
    if (typeof text !== 'string' || this.attributes !== NOTHING || this.filterAttribute) {
      return this.setAttribute('text', text, options)
    }
    this.attributes = { text: unescapeText(options?.textUpdate ? text : trimText(text)) }
    this.update(options)
  }

  /** Raises when the value is no colour although it should be one. */
  setStyle(property: string, value: any, notToNative = false) {
    if (value === undefined || value === null) {
      // A gradient is kept under a name of its own.
      if (property === 'backgroundImage' && this.style.linearGradient) property = 'linearGradient'
      if (!(property in this.style)) return
      delete this.style[property]
    } else {
      const declared = settings.beforeLoadStyle.call(this, { property, value })
      if (declared.value === undefined || declared.value === null) return
      const style = convertInlineStyle(declared.property, declared.value, parseColor)
      const axis = SHADOW_AXES[style.property]
      if (axis) {
        style.property = 'textShadowOffset'
        style.value = { ...this.style.textShadowOffset, [axis]: style.value }
      }
      if (this.style[style.property] === style.value) return
      if (style.property === 'linearGradient') delete this.style.backgroundImage
      else if (style.property === 'backgroundImage') delete this.style.linearGradient
      ;(this.style = own(this.style))[style.property] = style.value
    }
    this.update({ notToNative })
  }

  /** One value that doesn't convert spoils only itself. */
  setStyles(styles: Record<string, any> | undefined) {
    if (!styles) return
    for (const property in styles) {
      try {
        this.setStyle(property, styles[property], true)
      } catch (error) {
        console.error(`<${this.tagName}> style ${property}:`, error)
      }
    }
    this.update()
  }

  removeStyle(notToNative = false) {
    this.style = NOTHING
    this.update({ notToNative })
  }

  setNativeProps(props?: { style?: Record<string, any> }) {
    this.setStyles(props?.style)
  }

  setStyleScope(id: unknown) {
    const scope = String(id)
    if (scope && !this.scopedIdList.includes(scope)) {
      this.scopedIdList = [...this.scopedIdList, scope]
      this.forgetLineage()
    }
  }

  clearStyleScopes() {
    this.scopedIdList = NO_SCOPES
    this.forgetLineage()
  }

  getInlineStyle() {
    return { ...this.style }
  }

  getNativeStyles() {
    const style: Values = {}
    const declarations = getCssMap().query(this)
    for (let i = 0; i < declarations.length; i++) {
      const { property, value } = declarations[i]
      style[property] = typeof value === 'string' ? fromRem(value) : value
    }
    for (const property in this.style) style[property] = fromRem(this.style[property])
    return style
  }

  getNativeProps() {
    return toNativeProps(this, this.component)
  }

  getNodeAttributes() {
    return { id: this.id, dravoNodeId: `${this.nodeId}`, class: [...this.classList].join(' ') }
  }

  /** Whether the host is to report them, by their native names. */
  getNativeEvents() {
    return Object.fromEntries((this.events ?? []).map(({ name, isActive }) => [name, isActive]))
  }

  updateNativeNode(isIncludeChildren = false) {
    queueUpdate(this, isIncludeChildren)
  }

  repaintWithChildren() {
    queueUpdate(this, true)
  }

  addEventListener(names: string, callback: EventCallback, options?: ListenerOptions) {
    const other = this.polyfillNativeEvents?.('addEventListener', names, callback, options)
    if (other) ({ eventNames: names, callback = callback, options } = other)
    super.addEventListener(names, callback, options)
    for (const name of splitNames(names)) {
      if (name === 'scroll' && !(this.getAttribute('scrollEventThrottle') > 0)) {
        ;(this.attributes = own(this.attributes)).scrollEventThrottle = 200
      }
      const nativeName = this.getNativeEventName(name)
      const known = this.findNativeListener(nativeName)
      if (!known) (this.events ??= []).push(createNativeListener(nativeName, name))
      else if (!known.isActive) Object.assign(known, { type: name, isActive: true })
    }
    queueListeners(this)
  }

  removeEventListener(names: string, callback?: EventCallback, options?: ListenerOptions) {
    const other = this.polyfillNativeEvents?.('removeEventListener', names, callback, options)
    if (other) ({ eventNames: names, callback, options } = other)
    super.removeEventListener(names, callback, options)
    for (const name of splitNames(names)) {
      const known = this.findNativeListener(this.getNativeEventName(name))
      if (known) known.isActive = this.listenersOf(known.type).length > 0
    }
    if (this.events) queueListeners(this)
  }

  dispatchEvent(event: DravoEvent, target: DravoElement = this, hostEvent?: HostEvent) {
    event.currentTarget = this
    if (!event.target) {
      event.target = target
      if (typeof event.value === 'string') target.value = event.value
    }
    this.emitEvent(event)
    if (!event.bubbles) hostEvent?.stopPropagation()
  }

  getNativeEventName(name: string) {
    return this.component?.eventNamesMap?.[name] ?? toNativeEventName(name)
  }

  setListenerHandledType(nativeName: string, type: string) {
    const known = this.findNativeListener(nativeName)
    if (known) known.handledType = type
  }

  isListenerHandled(nativeName: string, type: string) {
    const known = this.findNativeListener(nativeName)
    return !known || known.handledType === type
  }

  setPressed(pressed: boolean) {
    Native.callUIFunction(this, 'setPressed', [pressed])
  }

  setHotspot(x: number, y: number) {
    Native.callUIFunction(this, 'setHotspot', [x, y])
  }

  scrollToPosition(x = 0, y = 0, duration: number | boolean = 1000) {
    if (typeof x !== 'number' || typeof y !== 'number') return
    Native.callUIFunction(this, 'scrollToWithOptions', [{ x, y, duration: duration || 0 }])
  }

  scrollTo(options: { left?: number; top?: number; behavior?: string; duration?: number }): void
  scrollTo(x: number, y: number, duration?: number): void
  scrollTo(x: any, y?: number, duration?: number) {
    if (typeof x !== 'object') return this.scrollToPosition(x, y, duration)
    this.scrollToPosition(x.left, x.top, x.behavior === 'none' ? 0 : x.duration)
  }

  private findNativeListener(nativeName: string) {
    return this.events?.find(({ name }) => name === nativeName)
  }

  private update(options?: SetOptions) {
    if (this.isMounted && !options?.notToNative) queueUpdate(this)
  }

  /** Classes and ids decide which rules the elements below match, too. */
  setClasses(text: string, options?: SetOptions) {
    const classes = parseClasses(text)
    if (classes.text === this.classText) return
    this.classList = classes.names
    this.classText = classes.text
    this.forgetLineage()
    if (this.isMounted && !options?.notToNative) queueUpdate(this, true)
  }

  private setId(id: string, options?: SetOptions) {
    if (id === this.id) return
    this.id = id
    this.forgetLineage()
    if (!options?.notToNative) queueUpdate(this, true)
  }
}

function createNativeListener(name: string, type: string): NativeListener {
  const entry: NativeListener = {
    name,
    type,
    isActive: true,
    listener(event) {
      const { id, currentId, params, eventPhase } = event
      const { type: originalName } = entry
      receiveComponentEvent(
        { id, currentId, nativeName: name, originalName, params, eventPhase },
        event,
      )
    },
  }
  return entry
}

/** Sizes in "rem" are parts of the screen's width; other values stay. */
function fromRem(value: unknown) {
  if (typeof value !== 'string' || !value.endsWith('rem')) return value
  const size = parseFloat(value)
  if (Number.isNaN(size)) return value
  return (100 * size * host.device.screen.width) / getAppContext()!.ratioBaseWidth
}
