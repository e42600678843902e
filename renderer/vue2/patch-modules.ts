// Each brings one side of an element up to date with its virtual node.
import { updateListeners } from 'vue2/src/core/vdom/helpers/update-listeners'
import { genClassForVnode } from 'vue2/src/platforms/web/util/class'
import { parseStyleText } from 'vue2/src/platforms/web/util/style'
import type { VNode } from 'vue2/src/types'
import type { EventCallback } from '../core/event-target'
import { replaceStyle } from '../core/replace-style'
import { camelize } from '../core/text'
import { renderOnNewAttributes } from './fall-through'
import { addScopes, nodesOfElement } from './node-ops'

type Patched = VNode & Required<Pick<VNode, 'data'>>

function patchAttributes(old: Patched, vnode: Patched) {
  if (vnode.componentInstance) return renderOnNewAttributes(old, vnode)
  const [before, attrs] = [old.data.attrs ?? {}, vnode.data.attrs ?? {}]
  for (const name in before) if (!(name in attrs)) vnode.elm.setAttribute(name, undefined)
  for (const name in attrs) {
    if (attrs[name] !== before[name]) vnode.elm.setAttribute(name, attrs[name])
  }
}

const hasClass = ({ data }: Patched) => data.staticClass || data.class

function patchClass(old: Patched, vnode: Patched) {
  if (hasClass(old) || hasClass(vnode)) vnode.elm.setAttribute('class', genClassForVnode(vnode))
}

function patchEvents(old: Patched, { context, data, elm }: Patched) {
  if (!old.data.on && !data.on) return
  const add = (name: string, listener: EventCallback, isCapture: boolean) =>
    isCapture || elm.addEventListener(camelize(name), listener)
  const remove = (name: string, listener: EventCallback) =>
    elm.removeEventListener(camelize(name), listener)
  const once = (name: string, listener: EventCallback) =>
    function first(...args: Parameters<EventCallback>) {
      // A modifier such as `.self` answers null for an event that it keeps from the handler.
      if (listener(...args) !== null) remove(name, first)
    }
  updateListeners(data.on ?? {}, old.data.on ?? {}, add, remove, once, context)
}

const hasStyle = ({ data }: Patched) => data.staticStyle || data.style

/** The framework's own reader takes no text and no further list in a list. */
function addStyle(styles: Record<string, unknown>, style: unknown) {
  if (Array.isArray(style)) for (const part of style) addStyle(styles, part)
  else Object.assign(styles, typeof style === 'string' ? parseStyleText(style) : style)
}

function patchStyle(old: Patched, vnode: Patched) {
  if (!hasStyle(old) && !hasStyle(vnode)) return
  const styles = {}
  for (const { data } of nodesOfElement(vnode)) addStyle(styles, [data?.staticStyle, data?.style])
  replaceStyle(vnode.elm, styles)
}

/** The framework gives an element to a like node of another template: a slot's content, say. */
function patchScopes(old: Patched, vnode: Patched) {
  if (old.context === vnode.context) return
  vnode.elm.clearStyleScopes()
  addScopes(vnode.elm, vnode)
  vnode.elm.repaintWithChildren()
}

export const patchModules = [
  { update: patchScopes },
  ...[patchAttributes, patchClass, patchEvents, patchStyle].map((patch) => ({
    create: patch,
    update: patch,
  })),
]
