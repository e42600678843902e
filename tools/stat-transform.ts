import { isFnExpressionBrowser, isMemberExpressionBrowser } from '@vue/compiler-core'
import type { DirectiveNode, ElementNode, ExpressionNode } from '@vue/compiler-core'
import type { Plugin } from 'vite'
import { MagicString, parse } from 'vue/compiler-sfc'

type Attribute = ElementNode['props'][number]

const isElement = (node: object): node is ElementNode => 'tag' in node
/** Components get these attributes as inputs; the compiler gives native views the type 0. */
const isNative = ({ tagType, tag }: ElementNode) => tagType === 0 || tag.startsWith('dv-')

const startsWith = (pattern: RegExp) => (attribute: Attribute) => pattern.test(attribute.loc.source)

const isStatistic = startsWith(/^(:|v-bind:)?data-(stat|link|local-link|link-domain)(=|$)/)
const isClick = startsWith(/^(@|v-on:)click[.\w]*=/)
const isStyle = startsWith(/^(:|v-bind:)style=/)

/** A handler is a name, a function or something to do. */
const toFunction = (handler: ExpressionNode) =>
  isFnExpressionBrowser(handler) || isMemberExpressionBrowser(handler)
    ? handler.loc.source
    : `() => (${handler.loc.source})`

/** Spelled out, the attributes can stand beside an element's own `@layout` or `:style`. */
const ADDED = 'v-bind:data-stat-default="statConfigDefault" v-on:layout="proxyBrowHandler"'

function wire(element: ElementNode, template: MagicString) {
  const { loc, props, tag } = element
  const added = [ADDED]
  const click = props.find(isClick) as DirectiveNode | undefined
  if (click) {
    const { start, end } = click.exp!.loc
    const handler = toFunction(click.exp!)
    template.update(start.offset, end.offset, `proxyEventHandler($event, ${handler})`)
  } else added.push('v-on:click="proxyEventHandler"')

  // The host may draw a plain view as part of another. Then it couldn't be measured.
  if (tag === 'div') added.push('v-bind:collapsable="false"')
  if (tag === 'div' && !props.some(isStyle)) added.push('v-bind:style="{ collapsable: false }"')
  template.appendLeft(loc.start.offset + 1 + tag.length, ` ${added.join(' ')}`)
}

/**
 * Lets components only write `data-stat`, `data-stat_conf` and `data-link` on an element: its taps
 * and its coming into view are reported, and its link is followed. Works on the source of templates,
 * so that it serves every generation of the framework.
 */
export function statTransform(): Plugin {
  return {
    name: 'stat-transform',
    enforce: 'pre',
    transform(source, id) {
      if (!id.endsWith('.vue') || !/data-(stat|link|local-link)/.test(source)) return
      const template = new MagicString(source)
      const visit = (node: object) => {
        if (isElement(node) && isNative(node) && node.props.some(isStatistic)) wire(node, template)
        if ('children' in node) (node.children as object[]).forEach(visit)
      }
      const { ast } = parse(source).descriptor.template ?? {}
      if (ast) visit(ast)
      return { code: template.toString(), map: template.generateMap({ hires: true }) }
    },
  }
}
