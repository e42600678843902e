// The steps from a new app to its first views that are the same for every framework.
import { getAppContext, setAppContext, settings } from './context'
import type { DeclarationTransform, DravoAppContext } from './context'
import { DravoDocument } from './document'
import { registerBuiltInElements } from './elements/built-in'
import { host } from './host'
import type { StatusBarOptions } from './status-bar'

export interface StartOptions {
  /** The host starts the app that is registered under the name it was asked for. */
  appName?: string
  iPhone?: { statusBar?: StatusBarOptions }
  /** Holds back the renderer's development lines, of which this build has none. */
  silent?: boolean
  trimWhitespace?: boolean
  styleOptions?: { beforeLoadStyle?: DeclarationTransform; ratioBaseWidth?: number }
}

type StartAnswer = Pick<DravoAppContext, 'superProps' | 'rootViewId'>

/** Registers the app with the host; the answer comes when the host starts it. */
export interface Start {
  (): Promise<StartAnswer>
  (callback: (answer: StartAnswer) => void): void
}

interface Running {
  unmount(): void
}

/** Answers the app's `$start`. */
export function prepareStart(app: Running, options: StartOptions): Start {
  const { appName, trimWhitespace = true, styleOptions = {} } = options
  const { beforeLoadStyle, ratioBaseWidth = 750 } = styleOptions
  registerBuiltInElements()
  settings.trimWhitespace = trimWhitespace
  if (beforeLoadStyle) settings.beforeLoadStyle = beforeLoadStyle

  return (callback?: (answer: StartAnswer) => void) =>
    new Promise<StartAnswer>((resolve) => {
      host.register.regist(appName, (superProps) => {
        const rootViewId: number = superProps.__instanceId__
        const running = getAppContext()
        if (running?.instance) (running.app as Running).unmount()
        setAppContext({ rootViewId, superProps, app, ratioBaseWidth })
        ;(callback ?? resolve)({ superProps, rootViewId })
      })
    })
}

export function createRoot(id: string) {
  const root = DravoDocument.createElement('div')
  root.id = id
  root.style = { display: 'flex', flexDirection: 'column', flex: 1 }
  return root
}
