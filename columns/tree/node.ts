import { toRaw } from 'vue'
import { safeStringify } from '@/vrn-api/utils/json'
import { asRecord, isPlainObject } from '@/vrn-api/utils/records'
import { callRegistry } from './registry'

export type Props = Record<string, any>

/** One node of a column as the servers describe it. It is outside input: any field may be anything. */
export interface ColumnNode {
  type?: string
  props?: Props
  /** Of a box; leaves have theirs among the props. */
  class?: string[]
  className?: string[]
  children?: ColumnNode[]
  /** Completes the props: with its result under `key`, or else with the fields of the result. */
  fun?: { name?: string; args?: unknown; key?: string }
}

export interface ResolvedNode {
  type?: string
  props: Props
  classes?: string[]
  children: ColumnNode[]
  /** Nodes with the same key can share their views. */
  key: string
}

function resolveProps({ fun, props }: ColumnNode): Props {
  const result = fun && callRegistry(fun.name, fun.args)
  const given = { ...(fun?.key ? { [fun.key]: result } : asRecord(result)), ...asRecord(props) }
  // Servers write null for what they leave to the default.
  return Object.fromEntries(
    Object.entries(given).filter(([, value]) => value !== null && value !== undefined),
  )
}

const NOTHING: ColumnNode = {}
const resolved = new WeakMap<ColumnNode, ResolvedNode>()

/** Calls the node's function, once however often the node is drawn. */
export function resolveNode(given?: ColumnNode): ResolvedNode {
  const node: ColumnNode = isPlainObject(given) ? toRaw(given) : NOTHING
  let known = resolved.get(node)
  if (!known) {
    const { type } = node
    const props = resolveProps(node)
    const children = Array.isArray(node.children) ? node.children : []
    const classes = node.class ?? node.className
    known = { type, props, classes, children, key: safeStringify([type, props]) }
    resolved.set(node, known)
  }
  return known
}
