import type { RendererOptions } from '@vue/runtime-core'
import { DravoDocument } from '../core/document'
import type { DravoElement } from '../core/element'
import type { DravoNode } from '../core/node'
import { releaseNodesWhenIdle } from '../core/node-map'
import type { DravoTextNode } from '../core/text-nodes'

type NodeOps = Omit<RendererOptions<DravoNode, DravoElement>, 'patchProp'>

export const nodeOps: NodeOps = {
  insert(child, parent, anchor) {
    if (!anchor && !child.parentNode && child.isElement()) return parent.appendNew(child)
    // A kept-alive component moves between the page and a parent that has no view.
    if (child.parentNode && child.parentNode !== parent) {
      child.parentNode.removeChild(child)
      child.parentNode = null
    }
    // That moves a child which the parent has already.
    parent.insertBefore(child, anchor)
  },

  remove(child) {
    if (!child.parentNode) return
    child.parentNode.removeChild(child)
    releaseNodesWhenIdle(child)
  },

  createElement: DravoDocument.createElement,
  createText: DravoDocument.createTextNode,
  createComment: DravoDocument.createComment,
  setText: (node, text) => (node as DravoTextNode).setText(text),
  setElementText: (element, text) => element.setText(text),
  parentNode: (node) => node.parentNode as DravoElement | null,
  nextSibling: (node) => node.nextSibling,
  setScopeId: (element, id) => element.setStyleScope(id),
}
