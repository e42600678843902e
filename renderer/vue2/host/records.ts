import type { DravoElement } from '../../core/element'
import { Native } from '../../core/native'
import type { DravoNode } from '../../core/node'

export const viewsIn = (parent: DravoNode) => parent.childNodes.filter((node) => node.isElement())

/** For each parent the child that was counted last. Mostly the next one to be counted follows it. */
const counted = new WeakMap<DravoNode, { child: DravoNode; index: number }>()

/** The place of an element among its siblings that have a view. */
function indexOf(element: DravoElement) {
  const { parentNode } = element
  if (!parentNode) return 0
  const last = counted.get(parentNode)
  let index = 0
  let node: DravoNode | null = element
  while (node && node !== last?.child) {
    node = node.prevSibling
    if (node?.isElement()) index++
  }
  if (node) index += last!.index
  counted.set(parentNode, { child: element, index })
  return index
}

export function finishRecord(element: DravoElement, record: NativeRecord) {
  const { props } = record
  ;(record as BatchRecord).index = indexOf(element)
  for (const { name, isActive } of element.events ?? []) props[name] = isActive
  if (element.tagName === 'img' && Native.isIOS()) {
    props.source = [{ uri: props.src }]
    delete props.src
  }
  if ('caretColor' in props.style) {
    props.style['caret-color'] = props.style.caretColor
    delete props.style.caretColor
  }
  // The core looks at the first node only, which may be the mark of a `v-if`.
  if (record.name === 'ScrollView') viewsIn(element)[0]?.setStyle('collapsable', false)
}

export function toDeletion(element: DravoElement): NativeNode {
  const { nodeId: id, parentNode } = element
  const index = indexOf(element)
  let before = element.prevSibling
  while (before && !before.isElement()) before = before.prevSibling
  if (before) counted.set(parentNode!, { child: before, index: index - 1 })
  else counted.delete(parentNode!)
  return [{ id, pId: parentNode!.nodeId, index } as BatchRecord, {}]
}
