// What the generations of the framework keep in different places of a component. Each binding has
// these functions, so that no other file has to know.
import { Text } from '@vue/runtime-core'
import type { ComponentInternalInstance, ComponentPublicInstance, VNode } from '@vue/runtime-core'
import { toNativeEventName } from '../core/text'

/** No other component has this number. */
export const uidOf = (component: ComponentPublicInstance) => component.$?.uid

/** Past the component's proxy, which would reach for a setup variable of the same name. */
export const addMembers = (component: ComponentPublicInstance, members: object) =>
  void Object.assign((component.$ as unknown as { ctx: object }).ctx, members)

/** With all its members; `$parent` may show only those that it exposes. */
export function parentOf(component: ComponentPublicInstance) {
  let { parent } = component.$
  // A component that is only a function has no members.
  while (parent && !parent.proxy) parent = parent.parent
  return parent?.proxy ?? undefined
}

/** The one whose template places it. Its parent may be another, into whose slot it is put. */
export const ownerOf = (component: ComponentPublicInstance) =>
  (component.$.vnode as { ctx?: ComponentInternalInstance }).ctx?.proxy ?? undefined

function componentsIn({ component, children }: VNode): ComponentPublicInstance[] {
  if (component) return component.proxy ? [component.proxy] : componentsIn(component.subTree)
  return Array.isArray(children) ? (children as VNode[]).flatMap(componentsIn) : []
}

/** In the order of the template; none before the component is first drawn. */
export const childrenOf = ({ $: { subTree } }: ComponentPublicInstance) =>
  subTree ? componentsIn(subTree) : []

/** The class names on the component's tag, as one text. */
export const givenClasses = ({ $attrs }: ComponentPublicInstance) => ($attrs.class ?? '') as string

/** Whether the component's tag has a listener of an event that the component doesn't declare. */
export const isListenedTo = ({ $attrs }: ComponentPublicInstance, event: string) =>
  toNativeEventName(event) in $attrs

/** Whether the default slot holds one text and nothing else. Asked while the component renders. */
export function holdsOnlyText({ $slots }: ComponentPublicInstance) {
  const nodes = $slots.default?.() ?? []
  return nodes.length === 1 && nodes[0].type === Text
}
