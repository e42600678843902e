import { basename } from 'node:path'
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

/** A handler is a name, a function, an expression or several statements. */
function toFunction(handler: ExpressionNode) {
  const { source } = handler.loc
  if (isFnExpressionBrowser(handler) || isMemberExpressionBrowser(handler)) return source
  return source.includes(';') ? `() => { ${source} }` : `() => (${source})`
}

/** Spelled out, the attributes can stand beside an element's own `@layout` or `:style`. */
const ADDED = 'v-bind:data-stat-default="statConfigDefault" v-on:layout="proxyBrowHandler"'

function wire(element: ElementNode, code: MagicString) {
  const { loc, props, tag } = element
  const added = [ADDED]
  const click = props.find(isClick) as DirectiveNode | undefined
  if (click) {
    const { start, end } = click.exp!.loc
    const handler = toFunction(click.exp!)
    code.update(start.offset, end.offset, `proxyEventHandler($event, ${handler})`)
  } else added.push('v-on:click="proxyEventHandler($event)"')

  // The host may draw a plain view as part of another. Then it couldn't be measured.
  if (tag === 'div') added.push('v-bind:collapsable="false"')
  if (tag === 'div' && !props.some(isStyle)) added.push('v-bind:style="{ collapsable: false }"')
  code.appendLeft(loc.start.offset + 1 + tag.length, ` ${added.join(' ')}`)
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
      if (!id.endsWith('.vue')) return
      const { script, scriptSetup, template } = parse(source).descriptor
      const code = new MagicString(source)
      const visit = (node: object) => {
        if (isElement(node) && isNative(node) && node.props.some(isStatistic)) wire(node, code)
        if ('children' in node) (node.children as object[]).forEach(visit)
      }
      if (template?.ast) visit(template.ast)
      // Reports name a component by its file, as the compiler does only for those with a setup.
      if (!script && !scriptSetup) {
        code.append(`<script>export default { name: '${basename(id, '.vue')}' }</script>`)
      }
      if (!code.hasChanged()) return
      return { code: code.toString(), map: code.generateMap({ hires: true }) }
    },
  }
}
