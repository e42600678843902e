import type { SceneOp } from './protocol'

/** A native view, whether it is drawn or only kept. */
export interface NativeView {
  id: number
  /** None for the root view, and for a view that was taken away. */
  parent?: NativeView
  children: NativeView[]
  name: string
  tagName: string
  props: NativeRecord['props']
  /** The host event names this view reports, such as "click". */
  events: Set<string>
}

/** The views under one root view, kept up to date by the operations of its scene builders. */
export function createViewTree(rootViewId: number) {
  const root = createView({
    id: rootViewId,
    pId: 0,
    name: 'RootView',
    tagName: '',
    props: { style: {} },
  })
  const views = new Map([[rootViewId, root]])

  /**
   * Carries out one operation and returns the views it touched: the new, changed or moved ones, or
   * the topmost one of each subtree that went away. Views that are gone already are passed over.
   */
  function apply(op: SceneOp): NativeView[] {
    switch (op.op) {
      case 'create':
        return op.nodes.flatMap(([record, ref]) => {
          const parent = views.get(record.pId)
          if (!parent) return []
          const view = createView(record)
          views.set(view.id, view)
          place(view, parent, ref)
          return [view]
        })
      case 'update':
        return touch(op.nodes, (view, { name, props }) => Object.assign(view, { name, props }))
      case 'move':
        return touch(op.nodes, (view, record, ref) => {
          const parent = views.get(record.pId)
          if (parent) place(view, parent, ref)
        })
      case 'delete':
        return touch(op.nodes, (view) => {
          detach(view)
          forget(view)
        })
      case 'listen':
      case 'unlisten': {
        const view = views.get(op.id)
        if (!view) return []
        if (op.op === 'listen') view.events.add(op.name)
        else view.events.delete(op.name)
        return [view]
      }
    }
  }

  function touch(
    nodes: NativeNode[],
    change: (view: NativeView, record: NativeRecord, ref: NativeRef) => void,
  ): NativeView[] {
    return nodes.flatMap(([record, ref]) => {
      const view = views.get(record.id)
      if (!view) return []
      change(view, record, ref)
      return [view]
    })
  }

  function forget(view: NativeView) {
    views.delete(view.id)
    view.children.forEach(forget)
  }

  return { root, apply, find: (id: number) => views.get(id) }
}

function createView({ id, name, tagName, props }: NativeRecord): NativeView {
  return { id, name, tagName, props, children: [], events: new Set() }
}

function place(view: NativeView, parent: NativeView, ref: NativeRef) {
  detach(view)
  view.parent = parent
  // All records of a created subtree carry the reference of its topmost view, so below that one
  // the reference names no sibling, and the view goes last.
  const index = parent.children.findIndex((sibling) => sibling.id === ref.refId)
  if (index < 0) parent.children.push(view)
  else parent.children.splice(index, 0, view)
}

function detach(view: NativeView) {
  const siblings = view.parent?.children
  siblings?.splice(siblings.indexOf(view), 1)
  view.parent = undefined
}
