// What the host app puts into the script engine for the page bundles.

/** One view as the host gets it, with the place it takes among its siblings. */
type NativeNode = [NativeRecord, NativeRef]

interface NativeRecord {
  id: number
  /** Parent view; the host's root view for the topmost one. */
  pId: number
  /** Native component, such as "View" or "ScrollView". */
  name: string
  props: Record<string, any> & { style: Record<string, any> }
  tagName: string
}

/** Immediately before the view `refId`; last among its siblings when empty. */
interface NativeRef {
  refId?: number
  relativeToRef?: -1
}

interface HostEvent {
  /** The view the event started at. */
  id: number
  /** The view whose listener is called. */
  currentId: number
  params?: Record<string, any>
  /** 1 capturing, 2 at target, 3 bubbling */
  eventPhase: number
  stopPropagation(): void
}

type HostListener = (event: HostEvent) => void

interface HostSceneBuilder {
  create(nodes: NativeNode[], flag: true): void
  update(nodes: NativeNode[]): void
  delete(nodes: NativeNode[]): void
  move(nodes: NativeNode[]): void
  addEventListener(id: number, name: string, listener: HostListener): void
  removeEventListener(id: number, name: string, listener: HostListener): void
  /** Applies everything given to this builder, in order. */
  build(): void
}

/** A record of the older protocol, in which `Dravo.document` takes the place of scene builders. */
interface BatchRecord extends NativeRecord {
  /** Among the views of its parent. A deletion has only this, `id` and `pId`. */
  index: number
}

interface HostBatches {
  startBatch(): void
  createNode(rootViewId: number, records: BatchRecord[]): void
  updateNode(rootViewId: number, records: BatchRecord[]): void
  deleteNode(rootViewId: number, records: BatchRecord[]): void
  endBatch(): void
}

interface HostScreen {
  width: number
  height: number
  scale: number
  statusBarHeight: number
}

interface HostAnimation {
  getId(): number
  start(): void
  pause(): void
  resume(): void
  destroy(): void
  addEventListener(name: string, listener: () => void): void
  removeEventListener(name: string): void
}

interface DravoHost {
  SceneBuilder: new (rootViewId: number) => HostSceneBuilder
  device: {
    platform: { OS: string; Localization?: { direction?: number; [key: string]: unknown } }
    window: { width: number; height: number; statusBarHeight?: number }
    screen: HostScreen
  }
  bridge: {
    callNative(module: string, method: string, ...args: any[]): void
    callNativeWithPromise(module: string, method: string, ...args: any[]): Promise<any>
    callNativeWithCallbackId(module: string, method: string, ...args: any[]): number
  }
  register: {
    regist(appName: string | undefined, start: (superProps: Record<string, any>) => void): void
  }
  document: {
    callUIFunction(id: number, name: string, params: any, callback?: (answer: any) => void): void
  }
  asyncStorage: {
    getItem(key: string): Promise<string | null>
    setItem(key: string, value: string): Promise<void>
    removeItem(key: string): Promise<void>
  }
  on(name: string, listener: (...args: any[]) => void): void
  off(name: string, listener?: (...args: any[]) => void): void
  emit(name: string, ...args: any[]): void
  Animation: new (options: Record<string, any>) => HostAnimation
  AnimationSet: new (options: {
    children: { animationId: number; follow: true }[]
    repeatCount: number
  }) => HostAnimation
}

declare var Dravo: DravoHost
/** `jsModuleList` holds the script's entry points that the host calls, such as `EventDispatcher`. */
declare var __GLOBAL__: { jsModuleList: Record<string, any>; nodeId?: number; [key: string]: any }
declare var __DRAVONATIVEGLOBAL__: {
  Device?: string
  OSVersion?: string
  SDKVersion?: string
  Platform?: { APILevel?: number }
}
/** Synchronous host modules, by name. */
declare function getTurboModule(name: string): any
declare var NativeModules: Record<string, any>
/** Android: evaluates the page's second script, which holds what the page doesn't need at first. */
declare function loadLateScript(): Promise<void>
