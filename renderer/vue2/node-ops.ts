import type { VNode } from 'vue2/src/types'
import { DravoDocument } from '../core/document'
import type { DravoElement } from '../core/element'
import type { DravoNode } from '../core/node'
import { releaseNodesWhenIdle } from '../core/node-map'
import type { DravoTextNode } from '../core/text-nodes'

export const nodeOps = {
  /** In the scope of the template that it stands in, and of those whose tags it is the root of. */
  createElement(tag: string, vnode: VNode) {
    const element = DravoDocument.createElement(tag)
    for (let node: VNode | undefined = vnode; node; node = node.parent) {
      element.setStyleScope(node.context?.$options._scopeId ?? '')
    }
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
  tagName: (node: Partial<DravoElement>) => node.tagName ?? '',
  setTextContent: (node: DravoElement | DravoTextNode, text: string) => node.setText(text),
}
