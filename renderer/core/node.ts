import { DRAVO_UNIQUE_ID_KEY } from './constants'
import { DravoEventTarget } from './event-target'
import type { DravoElement } from './element'
import { queueCreate, queueDelete, queueMove } from './native-ops'

export const NodeType = { ElementNode: 1, TextNode: 3, DocumentNode: 4, CommentNode: 8 } as const

/** Ids are never reused, and none is a multiple of 10: the host keeps those for its own views. */
export function getUniqueNodeId(): number {
  const globals = globalThis as Record<string, any>
  const next = (globals[DRAVO_UNIQUE_ID_KEY] ?? 0) + 1
  return (globals[DRAVO_UNIQUE_ID_KEY] = next % 10 ? next : next + 1)
}

/** The first native view from `node` on; text and comments are none. */
function nativeFrom(node: DravoNode | null) {
  while (node && !node.isElement()) node = node.nextSibling
  return node
}

const placeBefore = (anchor: DravoNode | null): NativeRef => {
  const view = nativeFrom(anchor)
  return view ? { refId: view.nodeId, relativeToRef: -1 } : {}
}

export class DravoNode extends DravoEventTarget {
  readonly nodeId = getUniqueNodeId()
  childNodes: DravoNode[] = []
  /** Stays after a removal, so that the framework can put a kept subtree back. */
  parentNode: DravoNode | null = null
  prevSibling: DravoNode | null = null
  nextSibling: DravoNode | null = null
  /** True once the host has a view of this node. */
  isMounted = false

  constructor(readonly nodeType: number) {
    super()
  }

  isElement(): this is DravoElement {
    return this.nodeType === NodeType.ElementNode
  }

  get firstChild(): DravoNode | null {
    return this.childNodes[0] ?? null
  }

  get lastChild(): DravoNode | null {
    return this.childNodes[this.childNodes.length - 1] ?? null
  }

  /** Place among the native views of the parent; -1 for a node that is none. */
  get index() {
    return (
      this.parentNode?.childNodes.filter((node) => node.isElement()).indexOf(this as never) ?? 0
    )
  }

  isRootNode() {
    return this.nodeId === 1
  }

  hasChild(node: DravoNode) {
    return node.parentNode === this && (!!node.prevSibling || this.firstChild === node)
  }

  findChild(predicate: (node: DravoNode) => boolean): DravoNode | null {
    if (predicate(this)) return this
    for (const child of this.childNodes) {
      const found = child.findChild(predicate)
      if (found) return found
    }
    return null
  }

  eachNode(callback: (node: DravoNode) => void) {
    callback(this)
    for (const child of this.childNodes) child.eachNode(callback)
  }

  insertBefore(child: DravoNode, anchor?: DravoNode | null) {
    if (!child) throw new Error('No child to insert')
    if (!anchor) return this.appendChild(child)
    if (child.parentNode && child.parentNode !== this) {
      throw new Error(
        'Can not insert child, because the child node is already has a different parent',
      )
    }
    this.link(child, anchor)
    queueCreate(this, child, placeBefore(anchor))
  }

  moveChild(child: DravoNode, anchor?: DravoNode | null) {
    if (!child) throw new Error('No child to move')
    if (!anchor) return this.appendChild(child)
    if (anchor.parentNode !== this) {
      throw new Error(
        'Can not move child, because the anchor node is already has a different parent',
      )
    }
    if (child.parentNode !== this) {
      throw new Error("Can't move child, because it already has a different parent")
    }
    if (child === anchor) return
    this.unlink(child)
    this.link(child, anchor)
    queueMove(child, placeBefore(anchor))
  }

  /** A child of another parent is only taken away from there; kept-alive components rely on it. */
  appendChild(child: DravoNode) {
    if (!child) throw new Error('No child to append')
    if (child === this.lastChild) return
    if (child.parentNode && child.parentNode !== this) return child.parentNode.removeChild(child)
    if (child.isMounted || this.hasChild(child)) this.removeChild(child)
    this.link(child, null)
    queueCreate(this, child, {})
  }

  removeChild(child: DravoNode): void {
    if (!child) throw new Error("Can't remove child.")
    if (!child.parentNode) throw new Error("Can't remove child, because it has no parent.")
    if (child.parentNode !== this) return child.parentNode.removeChild(child)
    if (this.hasChild(child)) this.unlink(child)
    queueDelete(child)
  }

  private link(child: DravoNode, anchor: DravoNode | null) {
    const prev = anchor ? anchor.prevSibling : this.lastChild
    child.parentNode = this
    child.prevSibling = prev
    child.nextSibling = anchor
    if (prev) prev.nextSibling = child
    if (anchor) {
      anchor.prevSibling = child
      // Lists grow at their end, so the anchor is found soonest from there.
      this.childNodes.splice(this.childNodes.lastIndexOf(anchor), 0, child)
    } else {
      this.childNodes.push(child)
    }
  }

  private unlink(child: DravoNode) {
    this.childNodes.splice(this.childNodes.indexOf(child), 1)
    if (child.prevSibling) child.prevSibling.nextSibling = child.nextSibling
    if (child.nextSibling) child.nextSibling.prevSibling = child.prevSibling
    child.prevSibling = child.nextSibling = null
  }
}
