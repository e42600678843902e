import type { SceneOp, ToView } from '../protocol'
import { createViewTree, type NativeView } from '../tree'
import { toPlain } from './plain'

type Step = SceneOp & { listener?: HostListener }

/** Events of a finger climb from the view that was hit; layout, scroll and text stay where they are. */
export const BUBBLING = new Set([
  'click',
  'longclick',
  'pressin',
  'pressout',
  'touchstart',
  'touchmove',
  'touchend',
  'touchcancel',
])
const AT_TARGET = 2
const BUBBLING_PHASE = 3

/** The script's side of the native views: takes its operations and calls its listeners. */
export function createScene(send: (message: ToView) => void) {
  let tree = createViewTree(0)
  const listeners = new WeakMap<NativeView, Map<string, Set<HostListener>>>()

  class SceneBuilder implements HostSceneBuilder {
    private steps: Step[] = []

    constructor(private rootViewId: number) {}

    create(nodes: NativeNode[]) {
      this.steps.push({ op: 'create', nodes: toPlain(nodes) })
    }
    update(nodes: NativeNode[]) {
      this.steps.push({ op: 'update', nodes: toPlain(nodes) })
    }
    delete(nodes: NativeNode[]) {
      this.steps.push({ op: 'delete', nodes: toPlain(nodes) })
    }
    move(nodes: NativeNode[]) {
      this.steps.push({ op: 'move', nodes: toPlain(nodes) })
    }
    addEventListener(id: number, name: string, listener: HostListener) {
      // Every add comes with a remove of the same listener before it: together they change nothing.
      const last = this.steps.at(-1)
      const isAgain = last?.op === 'unlisten' && last.id === id && last.name === name
      if (isAgain && last.listener === listener) this.steps.pop()
      this.steps.push({ op: 'listen', id, name, listener })
    }
    removeEventListener(id: number, name: string, listener: HostListener) {
      this.steps.push({ op: 'unlisten', id, name, listener })
    }

    build() {
      if (tree.root.id !== this.rootViewId) tree = createViewTree(this.rootViewId)
      const ops = this.steps.flatMap(({ listener, ...op }) => {
        if (listener && !changesListening(op, listener)) return []
        tree.apply(op)
        return [op]
      })
      this.steps = []
      send({ type: 'scene', rootViewId: this.rootViewId, ops })
    }
  }

  /** Keeps the listener, or lets go of it; true when the view must start or stop reporting. */
  function changesListening(op: SceneOp, listener: HostListener): boolean {
    if (op.op !== 'listen' && op.op !== 'unlisten') return false
    const view = tree.find(op.id)
    if (!view) return false
    const known = listenersOf(view, op.name)
    if (op.op === 'unlisten') return known.delete(listener) && known.size === 0
    known.add(listener)
    return known.size === 1 && !view.events.has(op.name)
  }

  function listenersOf(view: NativeView, name: string): Set<HostListener> {
    const byName = listeners.get(view) ?? new Map<string, Set<HostListener>>()
    listeners.set(view, byName)
    const known = byName.get(name) ?? new Set()
    byName.set(name, known)
    return known
  }

  function dispatch(id: number, name: string, params: Record<string, any>) {
    const target = tree.find(id)
    let stopped = false
    const stopPropagation = () => {
      stopped = true
    }
    for (let view = target; view && !stopped; view = BUBBLING.has(name) ? view.parent : undefined) {
      const eventPhase = view === target ? AT_TARGET : BUBBLING_PHASE
      for (const listener of [...listenersOf(view, name)]) {
        listener({ id, currentId: view.id, params, eventPhase, stopPropagation })
      }
    }
  }

  return { SceneBuilder, dispatch }
}
