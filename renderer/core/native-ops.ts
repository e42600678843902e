import { framework, getAppContext } from './context'
import type { DravoElement } from './element'
import { isPassedOn, toNativeNode } from './native-node'
import type { DravoNode } from './node'
import { registerNode } from './node-map'
import { protocol, type NativeOp } from './protocol'

let queue: NativeOp[] = []
let isScheduled = false

/** Neighbours of one kind become one host call; the order of different kinds is kept. */
function push(type: NativeOp['type'], nodes: NativeNode[], listening: DravoElement[] = []) {
  const last = queue[queue.length - 1]
  if (last?.type === type) {
    for (const node of nodes) last.nodes.push(node)
    for (const element of listening) last.listening.push(element)
  } else {
    queue.push({ type, nodes, listening })
  }
  if (isScheduled) return
  isScheduled = true
  protocol.openBatch?.()
  framework.nextTick(flush)
}

function flush() {
  // Taken first, so that a host call that throws doesn't stop all later ones.
  const ops = queue
  queue = []
  isScheduled = false
  protocol.sendBatch(getAppContext()!.rootViewId, ops)
}

/** Adds the elements of a subtree; parents before their children. */
function collect(node: DravoNode, elements: DravoElement[] = []) {
  if (!node.isElement()) return elements
  elements.push(node)
  for (let child = node.firstChild; child; child = child.nextSibling) collect(child, elements)
  return elements
}

function pushAll(type: 'create' | 'update', elements: DravoElement[], ref: NativeRef) {
  const nodes: NativeNode[] = []
  const listening: DravoElement[] = []
  for (let i = 0; i < elements.length; i++) {
    const element = elements[i]
    nodes[i] = toNativeNode(element, ref)
    if (element.events) listening.push(element)
  }
  push(type, nodes, listening)
}

function createSubtree(top: DravoNode, ref: NativeRef) {
  const elements = collect(top)
  pushAll('create', elements, ref)
  // Only now: one tag that the host doesn't know keeps the whole subtree away from it.
  elements.forEach(registerNode)
}

/** Before the next sibling that has a view; texts and comments have none. */
function placeOf(node: DravoNode): NativeRef {
  let next = node.nextSibling
  while (next && !next.isElement()) next = next.nextSibling
  return next ? { refId: next.nodeId, relativeToRef: -1 } : {}
}

/**
 * Tells the host of a child that joined a mounted parent. A subtree that is put together outside the
 * tree goes over in one piece when it joins; the root goes over with its first child.
 */
export function queueCreate(parent: DravoNode, child: DravoNode) {
  if (!child.isElement()) return
  if (parent.isMounted) {
    if (!child.isMounted) createSubtree(child, placeOf(child))
  } else if (parent.isRootNode()) {
    createSubtree(parent, {})
  }
}

export function queueMove(child: DravoNode) {
  if (child.isElement() && child.isMounted) push('move', [toNativeNode(child, placeOf(child))])
}

/** Before the child leaves its place. The host removes the views below by itself. */
export function queueDelete(child: DravoNode) {
  if (!child.isElement() || !child.isMounted) return
  push('delete', [protocol.toDeletion(child)])
  child.eachNode((node) => (node.isMounted = false))
}

export function queueUpdate(element: DravoElement, withChildren = false) {
  if (!element.isMounted) return
  const before = element.processedStyle
  push('update', [toNativeNode(element, {})], [element])
  if (element.firstChild && (withChildren || isPassedOn(before, element.processedStyle))) {
    const below = collect(element).filter((other) => other !== element && other.isMounted)
    pushAll('update', below, {})
  }
}

export function queueListeners(element: DravoElement) {
  if (!element.isMounted) return
  if (protocol.listenersAreProps) queueUpdate(element)
  else push('listen', [], [element])
}
