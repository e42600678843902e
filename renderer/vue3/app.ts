import { createHydrationRenderer, createRenderer, nextTick, toRaw } from '@vue/runtime-core'
import type { App, Component, ComponentPublicInstance } from '@vue/runtime-core'
import { installNativeComponents } from '../components'
import { framework, getAppContext } from '../core/context'
import type { DravoElement } from '../core/element'
import type { DravoNode } from '../core/node'
import { protocol } from '../core/protocol'
import { rebuildTree, type RenderedNode } from '../core/rebuild-tree'
import { createRoot, prepareStart, type Start, type StartOptions } from '../core/start'
import { addStatusBar } from '../core/status-bar'
import { nodeOps } from './node-ops'
import { patchProp } from './patch-prop'
import { sceneProtocol } from './protocol'

export interface DravoAppOptions extends StartOptions {
  /** Views that the host shows already; an app from `createSSRApp` takes them over. */
  ssrNodeList?: RenderedNode[]
}

export interface DravoApp extends Omit<App<DravoElement>, 'mount'> {
  mount(rootContainer: string): ComponentPublicInstance
  $start: Start
}

Object.assign(protocol, sceneProtocol)
framework.nextTick = (job) => void nextTick(job).catch(console.error)
framework.unwrap = toRaw

const renderer = createRenderer<DravoNode, DravoElement>({ ...nodeOps, patchProp })

export const createApp = (root: Component, options?: DravoAppOptions) =>
  createDravoApp(renderer.createApp(root), options)

export function createSSRApp(root: Component, options?: DravoAppOptions) {
  // The framework's types ask for the nodes of a browser here.
  const { createApp } = createHydrationRenderer({ ...nodeOps, patchProp } as never)
  return createDravoApp(createApp(root) as App, options)
}

/** Makes an app of the framework run in the host. */
export function createDravoApp(app: App<DravoElement>, options: DravoAppOptions = {}): DravoApp {
  const { iPhone, ssrNodeList = [] } = options
  const $start = prepareStart(app, options)
  installNativeComponents(app)

  const mount = app.mount

  return Object.assign(app, {
    mount(rootContainer: string) {
      const context = getAppContext()!
      const isHydrate = ssrNodeList.length > 0
      const root = isHydrate ? rebuildTree(ssrNodeList) : createRoot(rootContainer)
      context.rootContainer = rootContainer
      context.instance = mount(root, isHydrate)
      if (!isHydrate) addStatusBar(root, iPhone?.statusBar)
      return context.instance
    },
    $start,
  }) as unknown as DravoApp
}
