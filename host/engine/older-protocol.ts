// What a bundle of the previous generation says to its host, turned into the messages of today.
import type { DeviceState, SceneOp, ToView } from '../protocol'
import { createViewTree, type NativeView } from '../tree'
import { toPlain } from './plain'
import { BUBBLING } from './scene'

type Method = (...args: any[]) => any

/** The props by which a view asks for events, by the names that the view side knows these by. */
function eventPropsOf({ props }: Pick<NativeView, 'props'>) {
  const asked = Object.keys(props).filter(
    (prop) => props[prop] === true && /^(on[A-Z]|initialListReady$)/.test(prop),
  )
  const toName = (prop: string) => prop.replace(/^on/, '').replace('Down', 'start').toLowerCase()
  return new Map(asked.map((prop) => [toName(prop), prop]))
}

function createBatches(send: (message: ToView) => void) {
  let tree = createViewTree(0)
  let ops: SceneOp[] = []

  function apply(op: SceneOp) {
    ops.push(op)
    return tree.apply(op)
  }

  function listen(view: NativeView) {
    const { id, events } = view
    const asked = eventPropsOf(view)
    for (const name of events) if (!asked.has(name)) apply({ op: 'unlisten', id, name })
    for (const name of asked.keys()) if (!events.has(name)) apply({ op: 'listen', id, name })
  }

  const take = (op: 'create' | 'update' | 'delete') => (rootId: number, given: BatchRecord[]) => {
    if (tree.root.id !== rootId) tree = createViewTree(rootId)
    const views: NativeView[] = []
    // One by one: an index counts the views that came just before.
    const nodes = toPlain(given).map(({ index, ...record }) => {
      if (record.name === 'Image') record.props.src ??= record.props.source?.[0].uri
      const next = op === 'create' && tree.find(record.pId)?.children[index]
      const node: NativeNode = [record, next ? { refId: next.id, relativeToRef: -1 } : {}]
      views.push(...tree.apply({ op, nodes: [node] }))
      return node
    })
    ops.push({ op, nodes })
    if (op !== 'delete') views.forEach(listen)
  }

  const batches: HostBatches = {
    startBatch: () => void (ops = []),
    createNode: take('create'),
    updateNode: take('update'),
    deleteNode: take('delete'),
    endBatch: () => send({ type: 'scene', rootViewId: tree.root.id, ops }),
  }
  return { batches, find: (id: number) => tree.find(id) }
}

/** Makes the host's global object one of the older kind; answers what takes the events of views. */
export function speakOlderProtocol(
  Dravo: DravoHost,
  { platform, screen }: DeviceState,
  host: {
    send(message: ToView): void
    emit(name: string, params: unknown): void
    dispatcher(): Record<string, Method>
  },
) {
  const { Animation, AnimationSet, bridge, document } = Dravo
  const { batches, find } = createBatches(host.send)
  const isIOS = platform === 'ios'
  const animations = new Map<number, HostAnimation>()

  function keep(animation: HostAnimation) {
    const id = animation.getId()
    for (const name of ['Start', 'End', 'Repeat', 'Cancel']) {
      const appEvent = `${isIOS ? 'on' : 'onDravo'}Animation${name}`
      animation.addEventListener(`animation${name.toLowerCase()}`, () => host.emit(appEvent, id))
    }
    animations.set(id, animation)
    return id
  }

  function callOnIOS([, id, name, params]: [string, number, string, any[] | null]) {
    const callback = typeof params?.at(-1) === 'function' ? params.at(-1) : undefined
    document.callUIFunction(id, name, callback ? params!.slice(0, -1) : params, callback)
  }

  const measure =
    (name: string): Method =>
    (id, ...params) =>
      document.callUIFunction(id, name, params.slice(0, -1), params.at(-1))

  const modules: Record<string, Record<string, Method> | undefined> = {
    UIManagerModule: {
      callUIFunction: isIOS
        ? callOnIOS
        : ([id, name, params], callback) => document.callUIFunction(id, name, params, callback),
      measureInWindow: measure('measureInWindow'),
      measureInAppWindow: measure('measureInAppWindow'),
      getBoundingClientRect: measure('getBoundingClientRect'),
    },
    AnimationModule: {
      createAnimation: (_, mode, options) => keep(new Animation({ mode, ...options })),
      createAnimationSet: (_, options) => keep(new AnimationSet(options)),
      startAnimation: (id) => animations.get(id)?.start(),
      pauseAnimation: (id) => animations.get(id)?.pause(),
      resumeAnimation: (id) => animations.get(id)?.resume(),
      destroyAnimation(id) {
        animations.get(id)?.destroy()
        animations.delete(id)
      },
    },
  }

  const orElse =
    (call: Method) =>
    (module: string, name: string, ...args: unknown[]) =>
      modules[module]?.[name] ? modules[module][name](...args) : call(module, name, ...args)

  const statusBarHeight = screen.statusBarHeight * (isIOS ? 1 : screen.scale)
  Object.assign(Dravo, {
    SceneBuilder: undefined,
    Animation: undefined,
    AnimationSet: undefined,
    document: batches,
    device: { ...Dravo.device, screen: { ...screen, statusBarHeight } },
    bridge: {
      ...bridge,
      callNative: orElse(bridge.callNative),
      callNativeWithCallbackId: orElse(bridge.callNativeWithCallbackId),
    },
  })

  return function dispatch(id: number, event: string, params: Record<string, any>) {
    const isGesture = BUBBLING.has(event)
    for (let view = find(id); view; view = isGesture ? view.parent : undefined) {
      const name = eventPropsOf(view).get(event)
      if (!name) continue
      if (isGesture) return host.dispatcher().receiveNativeGesture({ ...params, id: view.id, name })
      host.dispatcher().receiveUIComponentEvent([id, name, params])
    }
  }
}
