// What the engine side and the view side of the stand-in host tell each other.
// Everything here survives `structuredClone`, so the two can sit in different threads.

export type SceneOp =
  | { op: 'create' | 'update' | 'delete' | 'move'; nodes: NativeNode[] }
  | { op: 'listen' | 'unlisten'; id: number; name: string }

export interface DeviceState {
  platform: 'ios' | 'android'
  night: boolean
  isOffline?: boolean
  window: { width: number; height: number; statusBarHeight: number }
  screen: HostScreen
}

/** From the script engine to the native views. */
export type ToView =
  /** One `build` of a scene builder. */
  | { type: 'scene'; rootViewId: number; ops: SceneOp[] }
  /** A UI function of a view; the view side answers with `ui-answer` when `call` is given. */
  | { type: 'ui'; id: number; name: string; params: unknown; call?: number }
  | { type: 'animation'; action: 'create'; id: number; options: Record<string, any> }
  | { type: 'animation'; action: 'create-set'; id: number; children: number[]; repeatCount: number }
  | { type: 'animation'; action: 'start' | 'pause' | 'resume' | 'destroy'; id: number }
  /** A host call, a request or a console line, for the lists beside the phone. */
  | {
      type: 'trace'
      /** Given when an `outcome` follows. */
      id?: number
      kind: 'call' | 'request' | 'console' | 'report'
      text: string
      /** A second line, for what a report says beside its name. */
      gist?: string
      detail?: unknown
    }
  | { type: 'outcome'; id: number; result: unknown; hasFailed?: boolean }
  /** What only the surroundings of the page can show: a web address, another bundle, a vibration. */
  | { type: 'app'; action: string; data?: unknown }

/** From the native views to the script engine. */
export type ToEngine =
  | { type: 'start'; scripts: string[]; superProps: Record<string, any>; device: DeviceState }
  /** A native event with the view that was hit; the engine side climbs the path from there. */
  | { type: 'event'; id: number; name: string; params: Record<string, any> }
  | { type: 'ui-answer'; call: number; answer: unknown }
  | { type: 'animation-event'; id: number; name: string }
  /** The app locks itself, or the person has unlocked it outside the page. */
  | { type: 'lock'; isLocked: boolean }
  /** An event of the app, such as "onShow" or "hardwareBackPress". */
  | { type: 'app-event'; name: string; params: any }
