/*
 * Keeps the native views of one page drawn in the DOM and connects them to scripts. Scene ops
 * change the view tree one by one, and the views that each op returns are added, redrawn,
 * replaced, moved or removed; after the whole batch, changed layouts are reported. Function calls
 * are looked up on the drawn view and answered by message, while gestures find their view through
 * its element. `drawings` is the state that all of this shares: a view must have its entry there
 * before it can be drawn, placed, measured or called.
 */
import type { DeviceState, SceneOp, ToEngine, ToView } from '../protocol'
import { createViewTree, type NativeView } from '../tree'
import { createAnimations, hasAnimation } from './animation'
import { capture } from './capture'
import { boxOf, type Drawn, type ViewHost } from './component'
import { components } from './components'
import { listenToGestures } from './gestures'
import { createFunctions, getImageSize } from './functions'
import { closePopupWindow, showPopupWindow } from './popup-window'
import { createRuler } from './ruler'
import { showSharePanel } from './share-panel'
import { toCss } from './style'
import { askToUnlock } from './unlock-prompt'
import './view.css'

type ViewMessage = Extract<ToView, { type: 'scene' | 'ui' | 'animation' }>

/** A row that sticks has not moved within its list. */
function layoutTopOf(element: HTMLElement) {
  if (!element.classList.contains('sticky')) return element.offsetTop
  // The offset of a sticky row shifts as its list scrolls. Reading it under `relative` gives the
  // place in the flow, and the inline position is put back afterwards.
  const { position } = element.style
  element.style.position = 'relative'
  const top = element.offsetTop
  element.style.position = position
  return top
}

/** Says in the browser's inspector, and to checks, what a view is reported as. */
function nameForReports({ dataset }: HTMLElement, props: Record<string, any>) {
  const kind = props['data-brow_stat'] ? 'data-brow_stat' : 'data-stat'
  if (!props[kind]) return delete dataset.stat
  dataset.stat = props[kind]
  dataset.statConf = props[`${kind}_conf`] ?? ''
}

/**
 * The native views of a page, drawn into `surface`. Answers and events go to `send`; what a native
 * view couldn't take goes to `warn`, each fault once.
 */
export function createScreen(
  surface: HTMLElement,
  device: DeviceState,
  send: (message: ToEngine) => void,
  warn: (text: string) => void,
) {
  const screen = surface.appendChild(document.createElement('div'))
  const page = screen.appendChild(document.createElement('div'))
  const overlay = screen.appendChild(document.createElement('div'))
  screen.className = 'screen'
  page.className = 'page'
  overlay.className = 'overlay'
  const ruler = createRuler(screen)
  const findFunction = createFunctions(ruler)

  const warned = new Set<string>()
  const warnOnce = (text: string) => {
    if (!warned.has(text)) warn(text)
    warned.add(text)
  }

  let tree = createViewTree(0)
  const drawings = new Map<NativeView, Drawn & { name: string }>()
  // Views whose style holds an animation. They are redrawn whenever the animations call back,
  // without any op from scripts.
  const animated = new Set<NativeView>()
  const viewsByElement = new WeakMap<Element, NativeView>()
  const frames = new WeakMap<NativeView, string>()
  const animations = createAnimations(
    (id, name) => send({ type: 'animation-event', id, name }),
    () => animated.forEach(draw),
  )

  const host: ViewHost = {
    platform: device.platform,
    pixelRatio: device.screen.scale,
    css: (style, hasText) => toCss(style, warnOnce, hasText),
    emit,
    drawnOf: (view) => view && drawings.get(view),
    overlay,
    warn: warnOnce,
  }

  /** Tells whether the view, or one around it, listens. */
  function emit(view: NativeView, name: string, params: Record<string, any> = {}) {
    let listener: NativeView | undefined = view
    while (listener && !listener.events.has(name)) listener = listener.parent
    // The event carries the id of the view where it began, even if an ancestor listens. Gestures
    // use the returned answer: a long press that someone hears no longer counts as a click.
    if (listener) send({ type: 'event', id: view.id, name, params })
    return Boolean(listener)
  }

  function draw(view: NativeView) {
    const { props } = view
    if (hasAnimation(props.style)) animated.add(view)
    else animated.delete(view)
    const drawn = drawings.get(view)
    if (!drawn) return
    drawn.draw({ ...props, style: animations.resolve(props.style) })
    drawn.element.role = props.accessibilityRole ?? null
    drawn.element.ariaLabel = props.accessibilityLabel ?? null
    nameForReports(drawn.element, props)
  }

  function add(view: NativeView) {
    const { name } = view
    if (!components[name]) warnOnce(`${name} isn't drawn here: a plain view takes its place`)
    const drawn = (components[name] ?? components.View)(view, host)
    // Keeps the requested name even when a plain view stands in. An update compares this name, and
    // would otherwise rebuild the view each time.
    drawings.set(view, { ...drawn, name })
    viewsByElement.set(drawn.element, view)
    // Content placed outside the view's element can be traced back to its view only through this
    // entry.
    if (drawn.content) viewsByElement.set(drawn.content, view)
    draw(view)
  }

  function remove(view: NativeView) {
    // Goes through the children first, so that each descendant's own `remove` runs and its entries
    // are dropped too.
    view.children.forEach(remove)
    const drawn = drawings.get(view)
    drawn?.remove?.()
    drawn?.element.remove()
    drawings.delete(view)
    animated.delete(view)
    frames.delete(view)
  }

  /** Brings the elements of a view's children into their order. */
  function placeChildren(parent: NativeView) {
    const around = host.drawnOf(parent)
    if (!around) return
    const { element, content = element } = around
    // Works from last to first, so `next` is already in place when it is compared. Going from A,
    // C, B to A, B, C moves only C. Elements that stand right are left alone, because reinserting
    // one would reload an iframe, for instance.
    let next: Element | null = null
    for (const child of [...parent.children].reverse()) {
      const placed = drawings.get(child)!.element
      if (placed.parentElement !== content || placed.nextElementSibling !== next) {
        content.insertBefore(placed, next)
      }
      next = placed
    }
  }

  /** A view can become one of another kind, such as one that scrolls. */
  function replace(view: NativeView) {
    const before = drawings.get(view)
    before?.remove?.()
    before?.element.remove()
    // Without its old frame, the new element is observed and its layout reported even if the
    // numbers are the same.
    frames.delete(view)
    add(view)
    // The new element starts out empty: the children's existing elements move into it, then it
    // takes its own place in the parent.
    placeChildren(view)
    if (view.parent) placeChildren(view.parent)
  }

  function apply(op: SceneOp) {
    const views = tree.apply(op)
    const parents = new Set(views.flatMap(({ parent }) => parent ?? []))
    switch (op.op) {
      case 'create':
        // All views are added before any is placed, since `placeChildren` relies on every child
        // having a drawing.
        views.forEach(add)
        return parents.forEach(placeChildren)
      case 'move':
        return parents.forEach(placeChildren)
      case 'update':
        return views.forEach((view) =>
          drawings.get(view)?.name === view.name ? draw(view) : replace(view),
        )
      case 'delete':
        return views.forEach(remove)
      case 'listen':
        if (op.name === 'attachedtowindow') views.forEach((view) => emit(view, op.name))
    }
  }

  function begin(rootViewId: number) {
    // The first root was never drawn, which `remove` tolerates.
    remove(tree.root)
    tree = createViewTree(rootViewId)
    add(tree.root)
    page.append(drawings.get(tree.root)!.element)
  }

  /** Lets views place what they place themselves, then reports every layout that has changed. */
  function arrange() {
    // Placing can change sizes, so it has to be finished for all views before the first one is
    // measured.
    drawings.forEach((drawn) => drawn.arrange?.())
    drawings.forEach((drawn, view) => {
      if (!view.events.has('layout')) return
      const element = boxOf(drawn)
      // A view without a frame hasn't been reported yet, so its element is observed once, just
      // before its first report.
      if (!frames.has(view)) sizes.observe(element)
      const { width, height } = ruler.frameOf(element)
      const layout = { x: element.offsetLeft, y: layoutTopOf(element), width, height }
      const frame = JSON.stringify(layout)
      // The observer calls `arrange` for any change of size, so views whose layout stayed the same
      // are passed over here.
      if (frames.get(view) === frame) return
      frames.set(view, frame)
      emit(view, 'layout', { layout })
    })
  }
  const sizes = new ResizeObserver(arrange)
  sizes.observe(screen)

  function captureView(id: number) {
    const drawn = host.drawnOf(tree.find(id))
    // A failed capture is warned about and answered with undefined.
    return drawn && capture(boxOf(drawn)).catch((error) => warnOnce(`no picture: ${error}`))
  }

  function callFunction(id: number, name: string, params: any[]): unknown {
    // These names are handled before the lookup and ignore `id`; `captureView` takes its view's id
    // from the parameters.
    if (name === 'getImageSize') return getImageSize(params[0])
    if (name === 'showPopupWindow') return showPopupWindow(screen, params[0])
    if (name === 'askToUnlock') return askToUnlock(screen)
    if (name === 'showSharePanel') return showSharePanel(screen, params[0])
    if (name === 'captureView') return captureView(params[0])
    const view = tree.find(id)
    const drawn = host.drawnOf(view)
    if (!view || !drawn) return undefined
    const found = findFunction(drawn, name)
    if (!found) warnOnce(`${view.name} has no function ${name}`)
    return found?.(...params)
  }

  async function answer({ id, name, params, call }: Extract<ToView, { type: 'ui' }>) {
    const result = await callFunction(id, name, (params as any[]) ?? [])
    // Only a message with a `call` gets an answer; without one the function still runs and its
    // result is dropped.
    if (call) send({ type: 'ui-answer', call, answer: result })
  }

  listenToGestures<NativeView>(screen, {
    viewAt(target) {
      let element = target instanceof Element ? target : null
      // Climbs from the touched element to the nearest one that belongs to a view, as components
      // may nest elements of their own.
      while (element && !viewsByElement.has(element)) element = element.parentElement
      return element ? viewsByElement.get(element) : undefined
    },
    draggables(view) {
      const followers = []
      for (let at: NativeView | undefined = view; at; at = at.parent) {
        const drawn = host.drawnOf(at)
        if (drawn?.follower) followers.push(drawn.follower)
        // What lies above the page doesn't move it.
        if (drawn && boxOf(drawn) !== drawn.element) break
      }
      return followers
    },
    placeOf: ruler.placeOf,
    emit,
  })

  return {
    receive(message: ViewMessage) {
      if (message.type === 'animation') return animations.receive(message)
      if (message.type === 'ui') return void answer(message).catch(reportError)
      // Another root id means another page: the old views are all removed before the ops are
      // applied to a new tree.
      if (message.rootViewId !== tree.root.id) begin(message.rootViewId)
      message.ops.forEach(apply)
      arrange()
    },
    /** Asks the topmost dialog to close; false when none is open. */
    closeDialog() {
      if (closePopupWindow(screen)) return true
      // A Map keeps the order of insertion, so the last Modal is the one added latest. It is only
      // sent a request, and nothing is removed here.
      const dialog = [...drawings.keys()].filter(({ name }) => name === 'Modal').at(-1)
      if (dialog) emit(dialog, 'requestclose')
      return Boolean(dialog)
    },
    remove() {
      sizes.disconnect()
      screen.remove()
    },
  }
}
