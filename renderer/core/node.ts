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

export class DravoNode extends DravoEventTarget {
  readonly nodeId = getUniqueNodeId()
  firstChild: DravoNode | null = null
  lastChild: DravoNode | null = null
  /** Stays after a removal, so that the framework can put a kept subtree back. */
  parentNode: DravoNode | null = null
  prevSibling: DravoNode | null = null
  nextSibling: DravoNode | null = null
  /** True once the host has a view of this node. */
  isMounted = false

  constructor(readonly nodeType: number) {
    super()
  }

  /** With a name of their own, like the nodes of a browser, nodes are left alone by reactive data. */
  get [Symbol.toStringTag]() {
    return 'DravoNode'
  }

  isElement(): this is DravoElement {
    return this.nodeType === NodeType.ElementNode
  }

  get childNodes() {
    const nodes: DravoNode[] = []
    for (let node = this.firstChild; node; node = node.nextSibling) nodes.push(node)
    return nodes
  }

  isRootNode() {
    return this.nodeId === 1
  }

  hasChild(node: DravoNode) {
    return node.parentNode === this && (!!node.prevSibling || this.firstChild === node)
  }

  /** The node itself, then all below it, each before its own children. */
  eachNode(callback: (node: DravoNode) => void) {
    callback(this)
    for (let node = this.firstChild; node; node = node.nextSibling) node.eachNode(callback)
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
    queueCreate(this, child)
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
    queueMove(child)
  }

  /** A child of another parent is only taken away from there; kept-alive components rely on it. */
  appendChild(child: DravoNode) {
    if (!child) throw new Error('No child to append')
    if (child === this.lastChild) return
    if (child.parentNode && child.parentNode !== this) return child.parentNode.removeChild(child)
    if (child.isMounted || this.hasChild(child)) this.removeChild(child)
    this.link(child, null)
    queueCreate(this, child)
  }

  removeChild(child: DravoNode): void {
    if (!child) throw new Error("Can't remove child.")
    if (!child.parentNode) throw new Error("Can't remove child, because it has no parent.")
    if (child.parentNode !== this) return child.parentNode.removeChild(child)
    if (this.hasChild(child)) this.unlink(child)
    queueDelete(child)
  }

  private link(child: DravoNode, next: DravoNode | null) {
    const prev = next ? next.prevSibling : this.lastChild
    child.parentNode = this
    child.prevSibling = prev
    child.nextSibling = next
    if (prev) prev.nextSibling = child
    else this.firstChild = child
    if (next) next.prevSibling = child
    else this.lastChild = child
  }

  private unlink(child: DravoNode) {
    const { prevSibling: prev, nextSibling: next } = child
    if (prev) prev.nextSibling = next
    else this.firstChild = next
    if (next) next.prevSibling = prev
    else this.lastChild = prev
    child.prevSibling = child.nextSibling = null
  }
}
