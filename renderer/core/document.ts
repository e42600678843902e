import { DravoElement } from './element'
import { DravoInputElement } from './input-element'
import { DravoListElement } from './list-element'
import { DravoCommentNode, DravoTextNode } from './text-nodes'

const CLASSES = new Map<string, typeof DravoElement>([
  ['input', DravoInputElement],
  ['textarea', DravoInputElement],
  ['ul', DravoListElement],
])

export const DravoDocument = {
  createElement: (tagName: string) => new (CLASSES.get(tagName) ?? DravoElement)(tagName),
  createComment: (text: string) => new DravoCommentNode(text),
  createTextNode: (text: string) => new DravoTextNode(text),
}
