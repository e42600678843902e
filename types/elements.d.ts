// The elements that templates know. Their events are the renderer's, not a browser's.

import type { DravoEvent } from '@/renderer'
import type { ReservedProps } from 'vue'

type Listener = (event: DravoEvent) => void

interface NativeElement extends ReservedProps {
  id?: string
  class?: unknown
  style?: unknown
  [event: `on${Capitalize<string>}`]: Listener | Listener[] | boolean | undefined
  [attribute: string]: unknown
}

export namespace JSX {
  type Element = import('vue').VNode
  interface IntrinsicElements {
    [tag: string]: NativeElement
  }
}
