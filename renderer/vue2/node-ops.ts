/*
 * Gives the framework's patching the node operations it needs, carried out on the core's document
 * instead of a browser's. An element gets its style scopes as it is created, from its own template
 * and from those that wrote the tags around it. The patch modules use the same two helpers when an
 * element passes to another template or its styles change.
 */
import type { VNode } from 'vue2/src/types'
import { DravoDocument } from '../core/document'
import type { DravoElement } from '../core/element'
import type { DravoNode } from '../core/node'
import { releaseNodesWhenIdle } from '../core/node-map'
import type { DravoTextNode } from '../core/text-nodes'

/** Its own virtual node, then the tags of the components whose root it is, outwards. */
export function nodesOfElement(vnode: VNode) {
  // First inwards, from a component's tag to the element it finally renders.
  while (vnode.componentInstance) vnode = vnode.componentInstance._vnode!
  const nodes = [vnode]
  // Then outwards. Order matters: `patchStyle` merges in it, so an outer tag's style wins over the
  // root's own.
  while (vnode.parent) nodes.push((vnode = vnode.parent))
  return nodes
}

export function addScopes(element: DravoElement, vnode: VNode) {
  for (const { context } of nodesOfElement(vnode)) {
    // Each node's `context` is the component whose template wrote it, so a root takes its parent's
    // scope besides its own.
    element.setStyleScope(context?.$options._scopeId ?? '')
  }
}

export const nodeOps = {
  createElement(tag: string, vnode: VNode) {
    const element = DravoDocument.createElement(tag)
    addScopes(element, vnode)
    return element
  },
  // The framework would also let a component's rules reach what it gets in its slots.
  setStyleScope() {},

  createTextNode: DravoDocument.createTextNode,
  createComment: DravoDocument.createComment,

  insertBefore: (parent: DravoNode, child: DravoNode, anchor: DravoNode | null) =>
    parent.insertBefore(child, anchor),
  appendChild: (parent: DravoNode, child: DravoNode) => parent.appendChild(child),
  removeChild(parent: DravoNode, child: DravoNode) {
    parent.removeChild(child)
    releaseNodesWhenIdle(child)
  },

  parentNode: (node: DravoNode) => node.parentNode,
  nextSibling: (node: DravoNode) => node.nextSibling,
  // Comments have no tag name, and `mount` hands the framework one as its place. The framework
  // lower-cases the answer, so it must be a string.
  tagName: (node: Partial<DravoElement>) => node.tagName ?? '',
  setTextContent: (node: DravoElement | DravoTextNode, text: string) => node.setText(text),
}
