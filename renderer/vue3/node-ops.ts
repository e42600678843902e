import type { RendererOptions } from '@vue/runtime-core'
import { DravoDocument } from '../core/document'
import type { DravoElement } from '../core/element'
import type { DravoNode } from '../core/node'
import { releaseNodesWhenIdle } from '../core/node-map'
import type { DravoTextNode } from '../core/text-nodes'

type NodeOps = Omit<RendererOptions<DravoNode, DravoElement>, 'patchProp'>

export const nodeOps: NodeOps = {
  insert(child, parent, anchor) {
    if (parent.hasChild(child)) parent.moveChild(child, anchor)
    else parent.insertBefore(child, anchor)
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
