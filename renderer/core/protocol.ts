import type { DravoElement } from './element'
import type { ElementComponent } from './elements/registry'

/** Changes of one kind that followed each other. */
export interface NativeOp {
  type: 'create' | 'update' | 'delete' | 'move' | 'listen'
  nodes: NativeNode[]
  /** Elements whose listeners the host learns after the views. */
  listening: DravoElement[]
}

export type UICallback = (answer: any) => void

/** All in which the host can tell the bindings apart. */
export interface Protocol {
  version: string
  firstNodeId: number
  /** What differs from the components that these tags are registered with. */
  elements: Record<string, Partial<ElementComponent>>

  /** Called with the first change of a tick. */
  openBatch?(): void
  sendBatch(rootViewId: number, ops: NativeOp[]): void
  /** Has the last word on the record of a new or changed view. */
  finishRecord?(element: DravoElement, record: NativeRecord): void
  /** Asked while the element still stands in its place. */
  toDeletion(element: DravoElement): NativeNode
  /** Otherwise a view is deleted, and created in its new place. */
  movesViews: boolean
  /** Then a changed listener is an update of its view. */
  listenersAreProps: boolean

  /** Text styles that an element takes from its parent. */
  inheritedStyles: readonly string[]
  /** Of a flex box that names no direction. */
  flexDirection?: string
  /** Of what `v-show` shows. */
  shownDisplay: string
  /** In which `v-model` gives a field its new text. */
  modelProp: string
  /** Of a colour that is no integer yet. */
  readColour(value: unknown): number

  callUIFunction(
    element: DravoElement,
    name: string,
    params: unknown[] | null,
    callback?: UICallback,
  ): void
  measure(element: DravoElement, name: string, params: unknown[], callback: UICallback): void

  createAnimation(options: Record<string, any>): HostAnimation
  /** Plays its steps one after the other. */
  createSequence(steps: HostAnimation[], repeatCount: number): HostAnimation
  /** Of several animations that start together, only the first to start, end or cancel says so. */
  tellsAnimationEventsOnce: boolean
  /** Whether an animated view has its tag among its attributes. */
  namesAnimatedTag: boolean
  /** Whether animations rest while their component is kept alive out of sight. */
  pausesKeptAnimations: boolean

  /** How many units of the screen's `statusBarHeight` make one of a style. */
  statusBarScale: number
  backKeyStopsAtTaker: boolean
}

/** The binding fills this in when it loads. */
export const protocol = {} as Protocol
