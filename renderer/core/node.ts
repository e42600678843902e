import { DRAVO_UNIQUE_ID_KEY } from './constants'
import { DravoEventTarget } from './event-target'
import type { DravoElement } from './element'
import { queueCreate, queueDelete, queueMove } from './native-ops'
import { protocol } from './protocol'
import type { Lineage } from './style/selector-index'

export const NodeType = { ElementNode: 1, TextNode: 3, DocumentNode: 4, CommentNode: 8 } as const

export class DravoNode extends DravoEventTarget {
  /** Ids are never reused, and none is a multiple of 10: the host keeps those for its own views. */
  static getUniqueNodeId(): number {
    const globals = globalThis as Record<string, any>
    const next = (globals[DRAVO_UNIQUE_ID_KEY] ?? protocol.firstNodeId - 1) + 1
    return (globals[DRAVO_UNIQUE_ID_KEY] = next % 10 ? next : next + 1)
  }

  readonly nodeId = DravoNode.getUniqueNodeId()
  firstChild: DravoNode | null = null
  lastChild: DravoNode | null = null
  /** Stays after a removal; `hasChild` tells whether the node still stands there. */
  parentNode: DravoNode | null = null
  prevSibling: DravoNode | null = null
  nextSibling: DravoNode | null = null
  /** True once the host has a view of this node. */
  isMounted = false
  /** By which an element finds its style rules. Where it has none, neither have those below. */
  lineage: Lineage | null = null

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

  /** Its place among the siblings that have a view; -1 when it has none itself. */
  get index(): number {
    const views: DravoNode[] | undefined = this.parentNode?.childNodes.filter((node) =>
      node.isElement(),
    )
    return views?.indexOf(this) ?? 0
  }

  isRootNode() {
    return this.nodeId === 1
  }

  hasChildNodes() {
    return this.firstChild !== null
  }

  hasChild(node: DravoNode) {
    return node.parentNode === this && (!!node.prevSibling || this.firstChild === node)
  }

  /** The node itself, then all below it, each before its own children. */
  eachNode(callback: (node: DravoNode) => void) {
    callback(this)
    for (let node = this.firstChild; node; node = node.nextSibling) node.eachNode(callback)
  }

  /** The first one that fits, in the order of `eachNode`. */
  findChild(fits: (node: DravoNode) => unknown): DravoNode | null {
    if (fits(this)) return this
    for (let node = this.firstChild; node; node = node.nextSibling) {
      const found = node.findChild(fits)
      if (found) return found
    }
    return null
  }

  insertBefore(child: DravoNode, anchor?: DravoNode | null): void {
    if (!child) throw new Error('No child to insert')
    if (!anchor) return this.appendChild(child)
    if (child.parentNode && child.parentNode !== this) {
      throw new Error(
        'Can not insert child, because the child node is already has a different parent',
      )
    }
    if (this.hasChild(child)) return this.moveChild(child, anchor)
    const parent = anchor.parentNode ?? this
    parent.link(child, anchor)
    queueCreate(parent, child)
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
    if (!protocol.movesViews) queueDelete(child)
    this.unlink(child)
    this.link(child, anchor)
    if (protocol.movesViews) queueMove(child)
    else queueCreate(this, child)
  }

  /**
   * A child of another parent is only taken away from there.
   * With `isHydrate` the host has the view in this place already.
   */
  appendChild(child: DravoNode, isHydrate = false) {
    if (!child) throw new Error('No child to append')
    if (isHydrate) return this.link(child, null)
    if (child === this.lastChild) return
    if (child.parentNode && child.parentNode !== this) return child.parentNode.removeChild(child)
    if (child.isMounted || this.hasChild(child)) this.removeChild(child)
    this.link(child, null)
    queueCreate(this, child)
  }

  /** The short way for an element that never had a parent. */
  appendNew(child: DravoElement) {
    this.link(child, null)
    queueCreate(this, child)
  }

  removeChild(child: DravoNode): void {
    if (!child) throw new Error("Can't remove child.")
    if (!child.parentNode) throw new Error("Can't remove child, because it has no parent.")
    if (child.parentNode !== this) return child.parentNode.removeChild(child)
    queueDelete(child)
    if (this.hasChild(child)) this.unlink(child)
  }

  /** After a change that may make other rules match, here or below. */
  protected forgetLineage() {
    if (this.lineage) this.eachNode((node) => (node.lineage = null))
  }

  private link(child: DravoNode, next: DravoNode | null) {
    if (child.lineage) child.forgetLineage()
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
