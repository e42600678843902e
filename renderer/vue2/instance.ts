// The functions of `vue3/instance.ts`, which says what each is for.
import type { Instance, VNode } from 'vue2/src/types'
import { renderClass } from 'vue2/src/platforms/web/util/class'
import { camelize } from '../core/text'

export const uidOf = (component: Instance) => component._uid

export const addMembers = (component: Instance, members: object) =>
  void Object.assign(component, members)

export const parentOf = (component: Instance) => component.$parent

/**
 * The component whose template holds the tag. For a slot's content that differs from `$parent`,
 * the component it is rendered in. The root has no tag and gives undefined.
 */
export const ownerOf = ({ $vnode }: Instance) => $vnode?.context

/**
 * Stops at the first component on each branch, so what is nested inside that one isn't listed.
 */
const componentsIn = ({ componentInstance, children = [] }: VNode): Instance[] =>
  componentInstance ? [componentInstance] : children.flatMap(componentsIn)

export const childrenOf = ({ _vnode }: Instance) => (_vnode ? componentsIn(_vnode) : [])

export function givenClasses(component: Instance): string {
  // Read so that the component renders again with its parent: its tag's node isn't reactive.
  void component.$listeners
  // The root component has no tag, hence no classes.
  const { staticClass, class: bound } = component.$vnode?.data ?? {}
  return renderClass(staticClass, bound)
}

/**
 * Listener names are camelized before comparing, so `event` must come as "uClick", not "u-click".
 */
export const isListenedTo = ({ $listeners }: Instance, event: string) =>
  Object.keys($listeners).some((name) => camelize(name) === event)

/**
 * An empty slot, a comment left by `v-if` or text beside a tag all give false.
 */
export function holdsOnlyText({ $scopedSlots }: Instance) {
  const nodes = $scopedSlots.default?.() ?? []
  return nodes.length === 1 && !nodes[0].tag && !nodes[0].isComment
}
