import { createHydrationRenderer, createRenderer, nextTick, toRaw } from '@vue/runtime-core'
import type { App, Component, ComponentPublicInstance } from '@vue/runtime-core'
import { installNativeComponents } from '../components'
import { framework, getAppContext, setAppContext, settings } from '../core/context'
import type { DeclarationTransform, DravoAppContext } from '../core/context'
import { DravoDocument } from '../core/document'
import { DravoElement } from '../core/element'
import { registerBuiltInElements } from '../core/elements/built-in'
import { Native } from '../core/native'
import type { DravoNode } from '../core/node'
import { rebuildTree, type RenderedNode } from '../core/rebuild-tree'
import { nodeOps } from './node-ops'
import { patchProp } from './patch-prop'
import { addStatusBar, type StatusBarOptions } from './status-bar'

export interface DravoAppOptions {
  /** The host starts the app that is registered under the name it was asked for. */
  appName?: string
  iPhone?: { statusBar?: StatusBarOptions }
  /** Holds back the renderer's development lines, of which this build has none. */
  silent?: boolean
  trimWhitespace?: boolean
  styleOptions?: { beforeLoadStyle?: DeclarationTransform; ratioBaseWidth?: number }
  /** Views that the host shows already; an app from `createSSRApp` takes them over. */
  ssrNodeList?: RenderedNode[]
}

export type StartAnswer = Pick<DravoAppContext, 'superProps' | 'rootViewId'>

export interface DravoApp extends Omit<App<DravoElement>, 'mount'> {
  mount(rootContainer: string): ComponentPublicInstance
  /** Registers the app with the host; the answer comes when the host starts it. */
  $start(): Promise<StartAnswer>
  $start(callback: (answer: StartAnswer) => void): void
}

framework.nextTick = (job) => void nextTick(job)
framework.unwrap = toRaw

const renderer = createRenderer<DravoNode, DravoElement>({ ...nodeOps, patchProp })

export const createApp = (root: Component, options?: DravoAppOptions) =>
  createDravoApp(renderer.createApp(root), options)

export function createSSRApp(root: Component, options?: DravoAppOptions) {
  // The framework's types ask for the nodes of a browser here.
  const { createApp } = createHydrationRenderer({ ...nodeOps, patchProp } as never)
  return createDravoApp(createApp(root) as App, options)
}

function createRoot(id: string) {
  const root = DravoDocument.createElement('div')
  root.id = id
  root.style = { display: 'flex', flexDirection: 'column', flex: 1 }
  return root
}

/** Makes an app of the framework run in the host. */
export function createDravoApp(app: App<DravoElement>, options: DravoAppOptions = {}): DravoApp {
  const { appName, iPhone, ssrNodeList = [], trimWhitespace = true, styleOptions = {} } = options
  const { beforeLoadStyle, ratioBaseWidth = 750 } = styleOptions
  registerBuiltInElements()
  installNativeComponents(app)
  settings.trimWhitespace = trimWhitespace
  if (beforeLoadStyle) settings.beforeLoadStyle = beforeLoadStyle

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

    $start(callback?: (answer: StartAnswer) => void) {
      return new Promise<StartAnswer>((resolve) => {
        Native.dravoNativeRegister.regist(appName, (superProps) => {
          const rootViewId: number = superProps.__instanceId__
          const running = getAppContext()
          if (running?.instance) (running.app as App).unmount()
          setAppContext({ rootViewId, superProps, app, ratioBaseWidth })
          ;(callback ?? resolve)({ superProps, rootViewId })
        })
      })
    },
  }) as unknown as DravoApp
}
