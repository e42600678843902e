import type { DeviceState } from '../protocol'
import type { NativeView } from '../tree'
import type { Draggable, Scroller } from './scroller'
import type { Css, Style } from './style'

export type Props = Record<string, any> & { style: Style }

/** A native view as it is drawn. */
export interface Drawn {
  /** Its box among its siblings. */
  element: HTMLElement
  /** Where its children go, unless into its box. */
  content?: HTMLElement
  /** Draws the view's properties, with the present values in place of animations. */
  draw(props: Props): void
  /** What scripts may call. */
  functions?: Record<string, (...params: any[]) => unknown>
  follower?: Draggable
  scroller?: Scroller
  /** Called when children or sizes may have changed. */
  arrange?(): void
  remove?(): void
}

/** What people see of a view: of one that lies above the page that is its content alone. */
export const boxOf = ({ element, content }: Drawn) =>
  content && !element.contains(content) ? content : element

/** Makes the drawing of one kind of native view. */
export type Component = (view: NativeView, host: ViewHost) => Drawn

/** What components get from the screen they are on. */
export interface ViewHost {
  platform: DeviceState['platform']
  /** Device pixels to one of the layout. */
  pixelRatio: number
  css(style: Style, hasText?: boolean): Css
  emit(view: NativeView, name: string, params?: Record<string, any>): boolean
  drawnOf(view: NativeView | undefined): Drawn | undefined
  /** Lies above the page. */
  overlay: HTMLElement
  warn(text: string): void
}
