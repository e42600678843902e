import { DravoNode, NodeType } from './node'

/** Shown by the element that holds it. */
export class DravoTextNode extends DravoNode {
  constructor(public text: string) {
    super(NodeType.TextNode)
  }

  get data() {
    return this.text
  }

  set data(text) {
    this.setText(text)
  }

  setText(text: string) {
    this.text = text
    if (this.parentNode?.isElement()) this.parentNode.joinTexts()
  }
}

/** Only marks a place among its siblings. */
export class DravoCommentNode extends DravoNode {
  constructor(readonly data: string) {
    super(NodeType.CommentNode)
  }

  setText() {}
}
