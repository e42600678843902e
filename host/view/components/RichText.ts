/*
 * Turns a JSON tree of texts, pictures and tags into inline elements of one text box. Each draw
 * parses the text afresh and replaces all nodes; a tag is a span whose own picture and text go
 * through `drawPart` again. Once the parts are laid out, `arrange` tells the page the height that
 * came of them.
 */
import type { Component } from '../component'
import { imageUrl } from '../image-url'
import { box, paint } from '../paint'
import { readColour } from '../style'

interface Part {
  type: 'text' | 'image' | 'tag'
  content: Record<string, any>
}

/** Sizes are in design units. */
const DESIGN_WIDTH = 750
const DEFAULT_SIZE = 28

/** Texts, pictures and tags in one flow, described by a JSON text. */
export const RichText: Component = (view, { css, emit, overlay }) => {
  const element = box('text')
  let height = 0

  function span(style: Partial<CSSStyleDeclaration>, ...children: (Node | string)[]) {
    const part = document.createElement('span')
    Object.assign(part.style, style)
    part.append(...children)
    return part
  }

  function drawPart({ type, content }: Part): Node {
    // On a screen 375 wide the scale is 375 / 750 = 0.5, so the default text size of 28 becomes
    // 14px.
    const scale = overlay.parentElement!.clientWidth / DESIGN_WIDTH
    // A missing size counts as 0; without that, the result would be NaNpx and the browser would
    // ignore it.
    const px = (units = 0) => `${units * scale}px`
    if (type === 'text') {
      return span(
        {
          color: readColour(content.textColor),
          fontFamily: content.textFamily,
          fontSize: px(content.textSize ?? DEFAULT_SIZE),
          fontWeight: content.typeFace === 1 ? '500' : '400',
        },
        content.text ?? '',
      )
    }
    if (type === 'image') {
      const image = document.createElement('img')
      image.src = imageUrl(content.src)
      const margin = px(content.margin?.right)
      const [width, height] = [px(content.width), px(content.height)]
      Object.assign(image.style, { width, height, marginRight: margin, verticalAlign: 'middle' })
      return image
    }
    // Picture and text of a tag are both optional. The one that is missing leaves a falsy entry,
    // which is filtered out before drawing; the picture comes first.
    const { img, text, padding = {}, margin } = content
    const parts = [img && { type: 'image', content: img }, text && { type: 'text', content: text }]
    return span(
      {
        backgroundColor: readColour(content.backgroundColor),
        borderRadius: px(content.radius),
        display: 'inline-flex',
        alignItems: 'center',
        lineHeight: '1',
        marginLeft: px(margin?.left),
        padding: [padding.top, padding.right, padding.bottom, padding.left].map(px).join(' '),
        verticalAlign: 'middle',
      },
      ...parts.filter(Boolean).map(drawPart),
    )
  }

  return {
    element,
    draw({ style, children, maxLine }) {
      // Laid over the view's own style below, whose display or overflow could otherwise undo the
      // limit of lines.
      const clamp = {
        display: '-webkit-box',
        '-webkit-line-clamp': `${maxLine}`,
        overflow: 'hidden',
      }
      paint(element, { ...css(style, true), ...clamp })
      // An empty text is no valid JSON and would throw, so it stands for no parts.
      const parts: Part[] = children.length ? JSON.parse(children).children : []
      element.replaceChildren(...parts.map(drawPart))
    },
    arrange() {
      // Only a new height is told, however often this is called. As the count starts from 0, a box
      // without height tells nothing at first.
      if (height === element.offsetHeight) return
      height = element.offsetHeight
      emit(view, 'viewheightready', { realHeight: height })
    },
  }
}
