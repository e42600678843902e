// Components are written for the current generation, which hands the attributes and listeners that a
// component doesn't declare to its root. If that is a component, it may take them as its own.
import { extractPropsFromVNodeData } from 'vue2/src/core/vdom/helpers/extract-props'
import { cloneVNode } from 'vue2/src/core/vdom/vnode'
import type { Instance, Listeners, VNode, VNodeData } from 'vue2/src/types'
import { camelize } from '../core/text'

/** The compiler writes modifiers as signs before the name. */
const toEventName = (key: string) => camelize(key.replace(/^[&~!]+/, ''))

function undeclaredListeners({ $options: { emits = [] }, $vnode }: Instance) {
  const listeners = Object.entries($vnode?.componentOptions?.listeners ?? {})
  if (!listeners.length) return listeners
  const declared = (Array.isArray(emits) ? emits : Object.keys(emits)).map(camelize)
  return listeners.filter(([key]) => !declared.includes(toEventName(key)))
}

function passedAttributes({ $options, $vnode }: Instance) {
  const attrs = { ...$vnode?.data?.attrs }
  if (!$options.passesOnlyId) return attrs
  return 'id' in attrs ? { id: attrs.id } : {}
}

/** Always in a list: the framework would take a bare listener of the tag for its own, and change it. */
function join(own: Listeners | undefined, given: [string, Listeners[string]][]) {
  const joined = { ...own }
  for (const [key, listener] of given) joined[key] = [own?.[key] ?? [], listener].flat()
  return joined
}

/** The root that a component has rendered, with what it gets from the component's tag. */
export function withFallThrough(component: Instance, rendered: VNode): VNode {
  // After a failed render the framework answers the last root again.
  if (!rendered.tag || rendered === component._vnode) return rendered
  if (component.$options.inheritAttrs === false) return rendered
  const attrs = passedAttributes(component)
  const listeners = undeclaredListeners(component)
  // A root that had no data would be replaced as soon as it has some.
  rendered.data ??= {}
  if (!listeners.length && !Object.keys(attrs).length) return rendered

  // A copy, since the root may come from a slot, and so be rendered again.
  const root: VNode = Object.assign(cloneVNode(rendered), { parent: rendered.parent })
  const { componentOptions: inner, data } = rendered
  if (inner) {
    // That takes the props out of `attrs`.
    const props = extractPropsFromVNodeData({ attrs }, inner.Ctor)
    const propsData = { ...inner.propsData, ...props }
    root.componentOptions = { ...inner, propsData, listeners: join(inner.listeners, listeners) }
  }
  const on = inner ? data.on : join(data.on, listeners)
  root.data = { ...data, attrs: { ...data.attrs, ...attrs }, on }
  return root
}

/** In the current generation listeners are among the `$attrs`, so `v-bind` hands them on too. */
export function withBoundListeners(component: Instance, data: VNodeData, bound: unknown) {
  if (bound && (bound === component.$attrs || bound === component._attrsProxy)) {
    data.on = join(data.on, undeclaredListeners(component))
  }
  return data
}

const namesOf = (record?: object) => Object.keys(record ?? {}).join()

/** Spares components the render that reading `$attrs` would cost them with each of their parent. */
export function renderOnNewAttributes(old: VNode, vnode: VNode) {
  if (!old.componentOptions) return
  const [before, attrs] = [old.data?.attrs ?? {}, vnode.data?.attrs ?? {}]
  const isSame =
    namesOf(before) === namesOf(attrs) &&
    Object.keys(attrs).every((name) => attrs[name] === before[name]) &&
    namesOf(old.componentOptions.listeners) === namesOf(vnode.componentOptions!.listeners)
  if (!isSame) vnode.componentInstance!.$forceUpdate()
}
