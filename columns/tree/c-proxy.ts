import { defineComponent, h, inject, type PropType, type VNode } from 'vue'
import CDiv from '@/ui/widgets/c-div.vue'
import { safeStringify } from '@/vrn-api/utils/json'
import { asRecord } from '@/vrn-api/utils/records'
import type { StatFields } from '@/vrn-services/model/toufang/records'
import CColumnLayout from '../frame/c-column-layout.vue'
import { getTabs } from '../frame/header'
import { LEAF_TYPES } from './leaf-types'
import { resolveNode, type ColumnNode, type Props, type ResolvedNode } from './node'

/** Far beyond any column. A tree some hundred deep would overflow the stack and end the page's render. */
const MAX_DEPTH = 50

/** What a node is told from above. */
interface Around {
  reportInfo: StatFields
  depth: number
  noBorder?: boolean
  wrapperStyle?: Props
}

type Draw = (node: ResolvedNode, around: Around) => VNode

function drawNode(node: ResolvedNode, around: Around) {
  const { props, type } = node
  return PARENT_TYPES.get(type)?.(node, around) ?? LEAF_TYPES.get(type)?.(props, around.reportInfo)
}

/** A child whose props change is made anew: tables and countdowns read theirs only once. */
function keyed(view: VNode | undefined, key: string) {
  if (view) view.key = key
  return view
}

const nest = (obj: ColumnNode, { depth, noBorder }: Omit<Around, 'reportInfo'>) =>
  depth < MAX_DEPTH ? h(CProxy, { obj, noBorder, depth: depth + 1 }) : undefined

/** Leaves are most of a tree, so they do without a renderer of their own. */
const drawChildren = (children: ColumnNode[], around: Around) =>
  children.map((obj, index) => {
    const node = resolveNode(obj)
    const view = PARENT_TYPES.has(node.type) ? nest(obj, around) : drawNode(node, around)
    return keyed(view, node.key + index)
  })

const box: Draw = ({ children, classes, props }, { depth, noBorder, reportInfo }) => {
  const isPlain = !Object.keys(props).length && !classes?.length
  if (isPlain) return h('div', drawChildren(children, { depth, noBorder, reportInfo }))

  const statConf = props.dataStatConf || props.statConf
  const inputs = {
    height: props.height,
    width: props.width,
    padding: props.padding,
    className: classes,
    stat: props.dataStat || props.stat,
    statConf: typeof statConf === 'object' ? safeStringify(statConf) : statConf,
    link: props.dataLink || props.link,
    linkDomain: props.dataLinkDomain || props.linkDomain,
    click: typeof props.onClick === 'function' ? props.onClick : undefined,
  }
  return h(CDiv, inputs, () => drawChildren(children, { depth, reportInfo }))
}

/** With tabs, each child is the body of one. */
const layout: Draw = ({ children, props }, { depth, noBorder, reportInfo, wrapperStyle }) => {
  const header = asRecord(props.header)
  const body = ({ activeTap }: { activeTap: number }) =>
    drawChildren(getTabs(header).length ? [children[activeTap]] : children, { depth, reportInfo })
  const inputs = { header, noBorder: props.noBorder || noBorder, wrapperStyle }
  return h(CColumnLayout, inputs, { default: body })
}

const proxy: Draw = ({ props }, { depth }) => h('div', [nest(props.obj, { depth })])

const PARENT_TYPES = new Map<unknown, Draw>(Object.entries({ cDiv: box, div: box, layout, proxy }))

/** Draws a node and all below it. A type that the tables don't know draws nothing. */
export const CProxy = defineComponent({
  name: 'c-proxy',
  props: {
    obj: Object as PropType<ColumnNode>,
    /** How many nodes hold it. */
    depth: { type: Number, default: 0 },
    /** These two are for a `layout` node. */
    noBorder: Boolean,
    wrapperStyle: Object as PropType<Props>,
  },
  setup(props) {
    const reportInfo = inject<StatFields>('columnReportInfo', {})
    return (): VNode | undefined => {
      const { depth, noBorder, obj, wrapperStyle } = props
      const node = resolveNode(obj)
      return keyed(drawNode(node, { depth, noBorder, reportInfo, wrapperStyle }), node.key)
    }
  },
})
