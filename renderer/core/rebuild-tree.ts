import { DRAVO_UNIQUE_ID_KEY } from './constants'
import { DravoDocument } from './document'
import type { DravoElement } from './element'
import type { DravoNode } from './node'
import { registerNode } from './node-map'

/** A view, a text or a comment as a server has rendered it. */
export interface RenderedNode {
  id: number
  pId: number
  index: number
  name: string
  tagName?: string
  props: Record<string, any>
}

function createElement({ tagName = '', props }: RenderedNode) {
  const { attributes = {}, inlineStyle, style, ...others } = props
  const element = DravoDocument.createElement(tagName)
  element.setAttribute('class', attributes.class)
  element.setAttribute('id', attributes.id)
  const { source, ...withoutSource } = others
  element.attributes = source?.length ? { ...withoutSource, src: source[0].uri } : others
  element.style = { ...inlineStyle }
  element.processedStyle = { ...style }
  element.value = element.textContent
  for (const name in others) if (name.startsWith('data-v-')) element.setStyleScope(name)
  // Frameworks that take over a tree ask every parent for it.
  return Object.assign(element, { namespaceURI: '' })
}

function createNode(record: RenderedNode): DravoNode {
  const { name, tagName, props } = record
  if (name === 'comment') return DravoDocument.createComment(props.text)
  if (name === 'Text' && !tagName) return DravoDocument.createTextNode(props.text)
  return createElement(record)
}

/** The `index` of a comment is its place among the others, which don't count comments. */
function inOrder(siblings: RenderedNode[]) {
  siblings.sort((a, b) => a.index - b.index)
  const ordered = siblings.filter(({ name }) => name !== 'comment')
  const comments = siblings.filter(({ name }) => name === 'comment')
  for (const comment of comments.reverse()) ordered.splice(comment.index, 0, comment)
  return ordered
}

/** The elements for views that the host has already, so nothing is sent. The first is the root. */
export function rebuildTree(records: RenderedNode[]) {
  function rebuild(record: RenderedNode) {
    const node = Object.assign(createNode(record), { nodeId: record.id })
    if (node.isElement()) registerNode(node)
    for (const child of inOrder(records.filter(({ pId }) => pId === record.id))) {
      node.appendChild(rebuild(child), true)
    }
    return node
  }

  const root = rebuild(records[0]) as DravoElement
  // Elements that come later must not take the ids of these.
  const globals = globalThis as Record<string, any>
  for (const { id } of records) {
    globals[DRAVO_UNIQUE_ID_KEY] = Math.max(globals[DRAVO_UNIQUE_ID_KEY], id)
  }
  return root
}
