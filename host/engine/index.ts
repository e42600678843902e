import type { Fetch, HttpRequest } from '../http'
import type { DeviceState, ToEngine, ToView } from '../protocol'
import { createAnimations } from './animations'
import { createBridge } from './bridge'
import { createConsole } from './console'
import { createEmitter } from './emitter'
import { createModules } from './modules'
import { createRegistry } from './registry'
import { readReport } from './reports'
import { createScene } from './scene'
import { createMemoryStorage, createStore, type HostStorage } from './storage'
import { createUiCalls } from './ui-calls'

export interface EngineOptions {
  device: DeviceState
  /** When given, the app starts as soon as it registers; a "start" message does the same. */
  superProps?: Record<string, any>
  send(message: ToView): void
  /** Who answers the script's requests; without it there is no network. */
  fetch?: Fetch
  /** Evaluates the script that holds what a page needs late. */
  loadLateScript?(): Promise<void>
  /** Outlives the engine, so that a page finds what it stored before. */
  storage?: HostStorage
}

/** For what the view side does without a certain view. */
const NO_VIEW = 0

const noNetwork: Fetch = () => Promise.reject(new Error('network error'))
const noLateScript = () => Promise.reject(new Error('The page has no second script'))

/**
 * The host app as a script sees it: put `globals` into the global scope, then evaluate the scripts,
 * and pass everything that the native views say to `receive`.
 */
export function createEngine({ device, superProps, send, ...options }: EngineOptions) {
  const {
    storage = createMemoryStorage(),
    fetch = noNetwork,
    loadLateScript = noLateScript,
  } = options
  const scene = createScene(send)
  const animations = createAnimations(send)
  const uiCalls = createUiCalls(send)
  const registry = createRegistry(device)
  const hostEvents = createEmitter()
  const scriptEntries: typeof __GLOBAL__ = { jsModuleList: {} }

  const traceCall = (name: string, args: unknown[]) =>
    send({ type: 'trace', kind: 'call', text: name, detail: args })

  function emit(name: string, params: unknown) {
    scriptEntries.jsModuleList.EventDispatcher?.receiveNativeEvent([name, params])
    hostEvents.emit(name, params)
  }

  const modules = createModules({
    store: createStore(storage),
    systemInfo: registry.systemInfo,
    tellApp: (action, data) => send({ type: 'app', action, data }),
    report: (text, detail) => send({ type: 'trace', kind: 'report', text, detail }),
    callView: (name, params) =>
      new Promise((resolve) => uiCalls.callUIFunction(NO_VIEW, name, params, resolve)),
    emit,
  })
  const { bridge, getTurboModule, NativeModules } = createBridge(modules, traceCall)

  const { platform, window, screen } = device
  const Dravo: DravoHost = {
    SceneBuilder: scene.SceneBuilder,
    device: {
      platform: { OS: platform, Localization: { language: 'zh-CN', direction: 0 } },
      window,
      screen,
    },
    bridge,
    register: {
      regist(appName, start) {
        traceCall('register.regist', [appName])
        registry.regist(start)
      },
    },
    document: { callUIFunction: uiCalls.callUIFunction },
    asyncStorage: {
      getItem: async (key) => storage.getItem(key),
      setItem: async (key, value) => storage.setItem(key, value),
      removeItem: async (key) => storage.removeItem(key),
    },
    ...hostEvents,
    Animation: animations.Animation,
    AnimationSet: animations.AnimationSet,
  }

  const globals = {
    Dravo,
    __GLOBAL__: scriptEntries,
    __DRAVONATIVEGLOBAL__:
      platform === 'ios'
        ? { Device: 'iPhone 15', OSVersion: '17.0', SDKVersion: '3.3.3' }
        : { Platform: { APILevel: 34 } },
    getTurboModule,
    NativeModules,
    loadLateScript() {
      traceCall('loadLateScript', [])
      return loadLateScript()
    },
    console: createConsole((text) => send({ type: 'trace', kind: 'console', text })),
    fetch(url: string, { method = 'GET', headers = {}, body = '' }: Partial<HttpRequest> = {}) {
      const report = readReport(url)
      if (report) send({ type: 'trace', kind: 'report', ...report })
      else send({ type: 'trace', kind: 'request', text: `${method} ${url}`, detail: body })
      return fetch({ url, method, headers, body })
    },
  }

  function receive(message: ToEngine) {
    switch (message.type) {
      case 'start':
        return registry.start(message.superProps)
      case 'event':
        return scene.dispatch(message.id, message.name, message.params)
      case 'ui-answer':
        return uiCalls.receive(message.call, message.answer)
      case 'animation-event':
        return animations.receive(message.id, message.name)
      case 'app-event':
        return emit(message.name, message.params)
    }
  }

  if (superProps) registry.start(superProps)
  return { globals, receive, modules }
}
