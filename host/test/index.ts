// The host app for tests: the same tree of native views, without drawing.
//
//     import { host } from '@/host/test/ios' // or android; always before '@/renderer'
//     import { createApp } from '@/renderer'
//
//     beforeEach(host.reset)
//
//     it('buys on a tap', async () => {
//       host.server.services['/app/buy'] = () => ({ retcode: 0 })
//       const app = createApp(Page)
//       app.$start(() => app.mount('#root'))
//       await host.start()
//       await host.tap(host.find('Buy'))
//       expect(host.text()).toContain('Done')
//       expect(host.calls).toContainEqual(['yg.vibrateShort', {}])
//     })
//
// `start`, `tap`, `fire`, `layout` and `appEvent` act at once; the promise that they answer waits
// until the page has reacted. Only what is shown is found: `display` "none" hides a view.
// Nobody chooses in the share panel, until `host.answer('ui.showSharePanel', 'timeline')`.
//
// Who looks, and when, is said to a host of the test's own, or to the shared one until its reset:
//
//     const host = installTestHost({ user: 'second', hostVersion: '3.1.9', isFromTab: true })
//     host.choose({ user: 'new', time: TRADING_DAY, startParams: { tab: 'stock' } })

import type { Bundle } from '../bundles'
import { createOccasion, type Circumstances, type Occasion } from '../circumstances'
import { createEngine } from '../engine'
import type { HostMethod, HostModule } from '../engine/modules/module'
import { createMemoryStorage, createStore } from '../engine/storage'
import type { HttpRequest } from '../http'
import type { DeviceState, SceneOp, ToEngine, ToView } from '../protocol'
import { createServer } from '../server'
import { withFaults } from '../server/faults'
import type { Service } from '../server/service'
import { createViewTree, type NativeView } from '../tree'

interface Frame {
  x: number
  y: number
  width: number
  height: number
}

/** Name and arguments, such as ["yg.navigateTo", { url }], ["ui.setPage", viewId, [2]]. */
type HostCall = [name: string, ...args: any[]]
/** What a page reports, such as ["click: index.banner.open", { fidx: '10001.10002' }]. */
type Report = [text: string, fields: any]
/** A call of the scene builder, such as ["create", nodes], ["listen", viewId, "click"], ["build"]. */
type SceneCall = [name: SceneOp['op'] | 'build', ...args: any[]]
/** The text that a view shows, some of its properties (its `name` too), or a test of it. */
type Description = string | Record<string, unknown> | ((view: NativeView) => boolean)

/** What the host answers for the picture of any view. */
export const CAPTURED_PICTURE = 'dvfile://captured.png'

// Tests may install a fake clock; the host keeps the real one.
const { setImmediate, setTimeout } = globalThis

const phone = (platform: DeviceState['platform']): DeviceState => {
  const size = { width: 375, height: 812, statusBarHeight: platform === 'ios' ? 44 : 24 }
  return { platform, night: false, window: size, screen: { ...size, scale: 3 } }
}

/** Puts a host into the global scope. The renderer takes it from there when it is first imported. */
export function installTestHost(
  options: Partial<DeviceState & Circumstances> & Pick<Bundle, 'generation'> = {},
) {
  const {
    platform = 'ios',
    night = false,
    isOffline,
    window,
    screen,
    generation,
    ...chosen
  } = options
  const usual = phone(platform)
  const device = {
    platform,
    night,
    isOffline,
    window: window ?? usual.window,
    screen: screen ?? usual.screen,
  }
  let occasion = createOccasion(chosen)
  const calls: HostCall[] = []
  const flushes: SceneCall[][] = []
  const requests: HttpRequest[] = []
  const reports: Report[] = []
  const frames = new Map<number, Frame>()
  const stored: Record<string, string> = {}
  const storage = createMemoryStorage(stored)
  const { services, answer } = createServer()
  const server = { services, ...withFaults((request) => answer(request, occasion)) }
  let tree = createViewTree(0)

  const engine = createEngine({
    device,
    circumstances: occasion.circumstances,
    generation,
    storage,
    send: take,
    fetch(request) {
      requests.push(request)
      return server.answer(request)
    },
  })
  const { console: _tracing, ...globals } = engine.globals
  Object.assign(globalThis, globals)

  const measure = (id: number) => frames.get(id) ?? { x: 0, y: 0, width: 0, height: 0 }
  const modules: Record<string, HostModule> = {
    ...engine.modules,
    ui: {
      async: {
        measureInWindow: measure,
        measureInAppWindow: measure,
        getBoundingClientRect: measure,
        captureView: () => CAPTURED_PICTURE,
      },
      sync: {},
    },
  }

  function take(message: ToView) {
    if (message.type === 'scene') {
      if (message.rootViewId !== tree.root.id) tree = createViewTree(message.rootViewId)
      message.ops.forEach(tree.apply)
      flushes.push([...message.ops.map(toSceneCall), ['build']])
    } else if (message.type === 'ui') {
      const { id, name, params, call } = message
      calls.push([`ui.${name}`, id, params])
      const answer = modules.ui.async[name]?.(id, params)
      if (call) queueMicrotask(() => engine.receive({ type: 'ui-answer', call, answer }))
    } else if (message.type === 'animation') {
      const { type: _, action, ...animation } = message
      calls.push([`animation.${action}`, animation])
    } else if (message.type === 'trace' && message.kind === 'call') {
      calls.push([message.text, ...(message.detail as unknown[])])
    } else if (message.type === 'trace' && message.kind === 'report') {
      reports.push([message.text, message.detail])
    }
  }

  function tell(message: ToEngine) {
    engine.receive(message)
    return settle()
  }

  const fire = (view: NativeView, name: string, params: Record<string, any> = {}) =>
    tell({ type: 'event', id: view.id, name, params })

  function findAll(wanted: Description) {
    return shownViews(tree.root).filter(describedBy(wanted))
  }

  const text = (view = tree.root) =>
    shownViews(view)
      .map(({ props }) => props.text)
      .filter(Boolean)
      .join('\n')

  function become(next: Occasion) {
    occasion = next
    engine.setCircumstances(next.circumstances)
  }

  const tables = [
    stored,
    server.services,
    ...Object.values(modules).flatMap(({ async, sync }) => [async, sync]),
  ]
  const contents = tables.map((table) => ({ ...table }))

  return {
    device,
    /** What a script finds in the global scope. */
    globals,
    server,
    /** What the host has stored for the pages, the login record included. */
    store: createStore(storage),
    /** The same as texts, to hand to the host of the next start. */
    stored,

    calls,
    /** For each `build` the calls of its scene builder. */
    flushes,
    requests,
    reports,

    /** Changes who looks, or when. Another user gets the login record; the page isn't told. */
    choose(changes: Partial<Circumstances>) {
      const next = createOccasion({ ...occasion.circumstances, ...changes })
      become('time' in changes ? next : { ...next, now: occasion.now })
    },
    /** Stands in for the sample service whose path ends in this method, and hands that one back. */
    serve(method: string, service: Service) {
      const path = Object.keys(services).find((each) => each.endsWith(method))
      if (!path) throw new Error(`There is no sample service ${method}`)
      const replaced = services[path]
      services[path] = service
      return replaced
    },
    /** Answers a host call from now on, in both forms: `answer('yg.getUserInfo', { retcode: 0 })`. */
    answer(call: string, answer: unknown) {
      const [module, name] = call.split('.')
      const method = typeof answer === 'function' ? (answer as HostMethod) : () => answer
      modules[module].async[name] = modules[module].sync[name] = method
    },
    /** Makes this a host that doesn't know the call. */
    lack(call: string) {
      const [module, name] = call.split('.')
      delete modules[module].async[name]
      delete modules[module].sync[name]
    },

    /** Starts the app that has registered. */
    start: (superProps: Record<string, any> = {}) =>
      tell({ type: 'start', scripts: [], superProps, device }),
    appEvent: (name: string, params: unknown = {}) => tell({ type: 'app-event', name, params }),
    /** With a gesture password the app starts locked. Its prompt refuses, until `answer('ui.askToUnlock', true)`. */
    setLocked: (isLocked: boolean) => engine.receive({ type: 'lock', isLocked }),
    fire,
    tap: (view: NativeView) => fire(view, 'click'),
    /** Gives a view its place on the screen, which it reports and is measured by. */
    layout(view: NativeView, frame: Frame) {
      frames.set(view.id, frame)
      return fire(view, 'layout', { layout: frame })
    },

    find(wanted: Description): NativeView {
      const [view] = findAll(wanted)
      if (view) return view
      throw new Error(`There is no view ${JSON.stringify(wanted) ?? wanted} among:\n${text()}`)
    },
    findAll,
    /** All texts shown in a view, or on the whole screen, one a line. */
    text,

    /** Forgets what was recorded, chosen, stored and scripted. */
    reset() {
      server.setFault()
      become(createOccasion(chosen))
      for (const list of [calls, flushes, requests, reports]) list.length = 0
      tables.forEach((table, index) => {
        for (const key of Object.keys(table)) delete table[key]
        Object.assign(table, contents[index])
      })
    },
  }
}

const toSceneCall = (op: SceneOp): SceneCall =>
  'nodes' in op ? [op.op, op.nodes] : [op.op, op.id, op.name]

function shownViews(view: NativeView): NativeView[] {
  if (view.props.style.display === 'none') return []
  return [view, ...view.children.flatMap(shownViews)]
}

function describedBy(wanted: Description): (view: NativeView) => boolean {
  if (typeof wanted === 'function') return wanted
  const facts = Object.entries(typeof wanted === 'string' ? { text: wanted } : wanted)
  return ({ name, props }) =>
    facts.every(([key, value]) => (key === 'name' ? name : props[key]) === value)
}

/** Lets everything happen that is due by now: answers, rendering, timers without delay. */
async function settle() {
  await new Promise((resolve) => setImmediate(resolve))
  await new Promise((resolve) => setTimeout(resolve))
}
