// Page code of this generation may make views and send events by itself, much as in a browser.
import { DravoDocument } from '../core/document'
import { DravoElement } from '../core/element'
import { DravoEvent } from '../core/event'
import { DravoInputElement } from '../core/input-element'
import { Native } from '../core/native'
import { DravoNode, NodeType } from '../core/node'

const makers = {
  ...DravoDocument,
  createElementNS: (namespace: string, tagName: string) =>
    DravoDocument.createElement(`${namespace}:${tagName}`),
}

class DocumentNode extends DravoNode {
  createComment = makers.createComment
  createElement = makers.createElement
  createElementNS = makers.createElementNS
  createTextNode = makers.createTextNode
  readonly documentElement = makers.createElement('document')

  constructor() {
    super(NodeType.DocumentNode)
  }

  /** The page's root stands apart: nothing in here is shown. */
  isRootNode() {
    return false
  }
}

export const $Document = Object.assign(DocumentNode, makers, {
  createEvent: (type: string) => new DravoEvent(type),
})

Object.assign(DravoNode.prototype, {
  traverseChildren: DravoNode.prototype.eachNode,
  getEventListeners: DravoNode.prototype.getEventListenerList,
})

const { dispatchEvent } = DravoElement.prototype

Object.assign(DravoElement.prototype, {
  /** Unlike the function of `Native` it never rejects. */
  getBoundingClientRect(this: DravoElement) {
    return Native.measureInWindow(this)
  },

  /** An event of the host is brought to each view on its way; one of page code climbs by itself. */
  dispatchEvent(this: DravoElement, ...args: Parameters<typeof dispatchEvent>) {
    const [event, , hostEvent] = args
    if (!(event instanceof DravoEvent)) {
      throw new Error('dispatchEvent method only accept Event instance')
    }
    dispatchEvent.apply(this, args)
    const { parentNode } = this
    if (!hostEvent && event.bubbles && parentNode?.isElement()) parentNode.dispatchEvent(event)
  },
})

Object.assign(DravoInputElement.prototype, {
  // The keyboard comes and goes with the focus.
  showInputMethod() {},
  hideInputMethod() {},
})

Object.assign(DravoEvent.prototype, {
  initEvent(this: DravoEvent, type: string, bubbles = true, cancelable = true) {
    return Object.assign(this, { type, bubbles, cancelable })
  },
})
