// What the binding takes from the sources of Vue 2.7. Declared here, so that the type check stays out
// of them; components are typed by the current generation.

declare module 'vue2/src/types' {
  import type { DravoElement } from '@/renderer'

  export type Listeners = Record<string, Function | Function[]>

  export interface VNodeData {
    attrs?: Record<string, unknown>
    on?: Listeners
    class?: unknown
    staticClass?: string
    style?: unknown
    staticStyle?: unknown
  }

  export interface VNode {
    tag?: string
    text?: string
    isComment: boolean
    data?: VNodeData
    children?: VNode[]
    elm: DravoElement
    /** The component in whose template it stands. */
    context?: Instance
    /** For the root of a component: the node of the component's tag. */
    parent?: VNode
    /** These two for the node of a component's tag. */
    componentOptions?: { Ctor: Constructor; propsData?: object; listeners?: Listeners }
    componentInstance?: Instance
  }

  export interface Instance {
    _uid: number
    /** The instance itself, where `this` may be the proxy that templates render by. */
    _self: Instance
    _vnode: VNode | null
    $vnode?: VNode
    $el: DravoElement
    $options: Record<string, any>
    $parent?: Instance
    $attrs: object
    /** What `useAttrs` answers. */
    _attrsProxy?: object
    $listeners: Listeners
    $scopedSlots: Record<string, (() => VNode[] | undefined) | undefined>
    $mount(place?: unknown): Instance
    $forceUpdate(): void
    $destroy(): void
  }

  export interface Constructor {
    new (options: object): Instance
    prototype: any
    config: Record<string, any>
    options: Record<string, any>
    mixin(options: object): void
  }
}

declare module 'vue2/src/core/index' {
  const Vue: import('vue2/src/types').Constructor
  export default Vue
}

declare module 'vue2/src/v3/index' {
  export function defineAsyncComponent(options: object): unknown
  export function getCurrentInstance(): { proxy: import('vue2/src/types').Instance } | null
  export function inject(key: PropertyKey, ...fallback: unknown[]): unknown
  export function nextTick(job: () => void): void
}

declare module 'vue2/src/*'
