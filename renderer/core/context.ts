import type { DravoElement } from './element'
import type { Declaration } from './style/selector-index'

/** The app that the host started last. */
export interface DravoAppContext {
  rootViewId: number
  superProps: Record<string, any>
  app: unknown
  /** Design width that "rem" sizes refer to. */
  ratioBaseWidth: number
  rootContainer?: string
  instance?: unknown
}

let current: DravoAppContext | undefined

export const getAppContext = () => current

export function setAppContext(context: DravoAppContext) {
  current = context
}

/** Sees every declaration before it is used; `this` is the element when it is an inline one. */
export type DeclarationTransform = (this: unknown, declaration: Declaration) => Declaration

type BeforeRenderHook = (element: DravoElement, style: Record<string, any>) => void

/** Settings of the whole script context, whatever apps run in it. */
export const settings = {
  beforeLoadStyle: ((declaration) => declaration) as DeclarationTransform,
  trimWhitespace: true,
  beforeRender: (() => {}) as BeforeRenderHook,
}

/** What the core needs of the component framework; its binding fills this in. */
export const framework = {
  /** Runs the job once the renders of this turn are done. */
  nextTick: (job: () => void): void => void Promise.resolve().then(job).catch(console.error),
  /** The plain value behind a reactive one. */
  unwrap: <T>(value: T): T => value,
}

export function _setBeforeRenderToNative(hook: unknown, version: number) {
  if (typeof hook !== 'function') return
  if (version === 1) settings.beforeRender = hook as BeforeRenderHook
  else console.error('_setBeforeRenderToNative API had changed, the hook function will be ignored!')
}
