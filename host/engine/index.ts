/*
 * Joins the parts of the host into one engine. What a script does through `globals` goes to the
 * modules, the store or, by `send`, to the view side; what the view side says comes in through
 * `receive`, which sorts it by type. The circumstances and the connectivity are variables of the
 * engine that other parts read through functions, so a change reaches modules that were made
 * before it.
 */
import type { Bundle } from '../bundles'
import { USUAL, type Circumstances } from '../circumstances'
import type { Fetch, HttpRequest } from '../http'
import type { DeviceState, ToEngine, ToView } from '../protocol'
import { createAnimations } from './animations'
import { createBridge } from './bridge'
import { createConsole } from './console'
import { createEmitter } from './emitter'
import { createModules } from './modules'
import type { Connectivity } from './modules/module'
import { handOverTo } from './modules/yg/login'
import { setUnlocked } from './modules/yg/security'
import { speakOlderProtocol } from './older-protocol'
import { createRegistry } from './registry'
import { readReport } from './reports'
import { createScene } from './scene'
import { createMemoryStorage, createStore, type HostStorage } from './storage'
import { createTrace } from './trace'
import { createUiCalls } from './ui-calls'

/**
 * Of the bundle only its generation matters here: it picks the protocol by which view events reach
 * the script.
 */
export interface EngineOptions extends Pick<Bundle, 'generation'> {
  device: DeviceState
  circumstances?: Circumstances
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
  let { circumstances = USUAL } = options
  const scene = createScene(send)
  const animations = createAnimations(send)
  const uiCalls = createUiCalls(send)
  const registry = createRegistry(device, () => circumstances)
  const hostEvents = createEmitter()
  const store = createStore(storage)
  const scriptEntries: typeof __GLOBAL__ = { jsModuleList: {} }
  // The device's state counts only at the beginning; each "networkStatusDidChange" event then
  // replaces the whole record.
  let connectivity: Connectivity = { network_info: device.isOffline ? 'NONE' : 'WIFI' }

  const trace = createTrace(send)
  // Hides the global console within this function, so the bridge's warnings are traced like the
  // script's own lines.
  const console = createConsole((text) => send({ type: 'trace', kind: 'console', text }))

  // An app event has two audiences: the `EventDispatcher` that a script may have put into
  // `jsModuleList`, and the listeners on `Dravo`. Until there is a dispatcher, only the second
  // hear it. `Dravo.emit` comes from `hostEvents` and so reaches the listeners alone.
  function emit(name: string, params: unknown) {
    scriptEntries.jsModuleList.EventDispatcher?.receiveNativeEvent([name, params])
    hostEvents.emit(name, params)
  }

  const modules = createModules({
    platform: device.platform,
    store,
    circumstances: () => circumstances,
    systemInfo: registry.systemInfo,
    connectivity: () => connectivity,
    tellApp: (action, data) => send({ type: 'app', action, data }),
    report: (text, detail) => send({ type: 'trace', kind: 'report', text, detail }),
    callView: (name, params) =>
      new Promise((resolve) => uiCalls.callUIFunction(NO_VIEW, name, params, resolve)),
    emit,
  })
  const { bridge, getTurboModule, NativeModules } = createBridge(modules, trace, console.warn)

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
        trace('call', 'register.regist', [appName])
        registry.regist(start)
      },
    },
    document: { callUIFunction: uiCalls.callUIFunction },
    asyncStorage: {
      // Works on the same store as the host modules. A missing key gives null, not undefined.
      getItem: async (key) => (store.get(key) as string) ?? null,
      setItem: async (key, text) => store.set(key, text),
      removeItem: async (key) => store.remove(key),
    },
    ...hostEvents,
    Animation: animations.Animation,
    AnimationSet: animations.AnimationSet,
  }

  // A function, because a script fills `jsModuleList` only after the engine is made; a value taken
  // now would stay undefined.
  const dispatcher = () => scriptEntries.jsModuleList.EventDispatcher
  const dispatch =
    options.generation === 'previous'
      ? speakOlderProtocol(Dravo, device, { send, emit, dispatcher })
      : scene.dispatch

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
      const follow = trace('call', 'loadLateScript', [])
      return follow(loadLateScript())
    },
    console,
    // A request whose address reads as a usage report is still sent, but is listed as a report
    // instead of a request. While the connectivity says "NONE", either kind is rejected without
    // reaching the given `fetch`.
    fetch(url: string, { method = 'GET', headers = {}, body = '' }: Partial<HttpRequest> = {}) {
      const isOffline = connectivity.network_info === 'NONE'
      const answer = (isOffline ? noNetwork : fetch)({ url, method, headers, body })
      const report = readReport(url)
      if (!report) return trace('request', `${method} ${url}`, body)(answer)
      send({ type: 'trace', kind: 'report', ...report })
      return answer
    },
  }

  function receive(message: ToEngine) {
    switch (message.type) {
      case 'start':
        return registry.start(message.superProps)
      case 'event':
        return dispatch(message.id, message.name, message.params)
      case 'ui-answer':
        return uiCalls.receive(message.call, message.answer)
      case 'animation-event':
        return animations.receive(message.id, message.name)
      case 'lock':
        return setUnlocked(store, !message.isLocked)
      case 'app-event':
        // Stored before the event goes out, so a listener that sends a request at once already
        // meets the new state.
        if (message.name === 'networkStatusDidChange') connectivity = message.params
        return emit(message.name, message.params)
    }
  }

  // Replaces the circumstances as a whole, so `chosen` must be complete. The store is then handed
  // over, which brings the login record in line with the user.
  function setCircumstances(chosen: Circumstances) {
    circumstances = chosen
    handOverTo(chosen.user, store)
  }

  // Needed even for the usual circumstances: a given `storage` may still hold the login record of
  // another user. It comes before the start, so that the app finds the right one.
  setCircumstances(circumstances)
  // An empty record counts as given, so `{}` starts the app too; without one, a "start" message
  // has to come.
  if (superProps) registry.start(superProps)
  return { globals, receive, modules, setCircumstances }
}
