/*
 * Gives Vue a renderer whose tree is plain objects. Siblings form a doubly linked list and a
 * parent knows only its last child; `insert` and `remove` keep these links in step.
 */
import { createRenderer } from 'vue'

interface PlainNode {
  parent: PlainNode | null
  previous: PlainNode | null
  next: PlainNode | null
  last: PlainNode | null
  text: string
  props: Record<string, unknown>
}

export const createNode = (text = ''): PlainNode => ({
  parent: null,
  previous: null,
  next: null,
  last: null,
  text,
  props: {},
})

function remove(node: PlainNode) {
  if (!node.parent) return
  if (node.previous) node.previous.next = node.next
  // Without a next sibling the node was the last child, so the parent's `last` steps back, to null
  // for an only child.
  if (node.next) node.next.previous = node.previous
  else node.parent.last = node.previous
  node.parent = node.previous = node.next = null
}

/** The framework with next to nothing under it: what is left is its own work. */
export const bareRenderer = createRenderer<PlainNode, PlainNode>({
  createElement: () => createNode(),
  createText: createNode,
  createComment: createNode,
  setText: (node, text) => (node.text = text),
  setElementText: (node, text) => (node.text = text),
  parentNode: ({ parent }) => parent,
  nextSibling: ({ next }) => next,
  patchProp: ({ props }, key, _previous, next) => (props[key] = next),
  remove,
  insert(node, parent, anchor = null) {
    // Vue also moves nodes by inserting them again, so the old links must go before new ones are
    // read.
    remove(node)
    node.parent = parent
    node.next = anchor ?? null
    node.previous = anchor ? anchor.previous : parent.last
    if (node.previous) node.previous.next = node
    if (anchor) anchor.previous = node
    else parent.last = node
  },
})
