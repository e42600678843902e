import type { Bundle } from '../bundles'
import type { DeviceState, ToEngine, ToView } from '../protocol'
import type { Fault } from '../server/faults'
import type { Asker } from '../server/remote'
import { createScreen } from '../view/screen'
import type { Outcome, Trace } from './log-text'

/** What a script engine needs to begin with. */
export interface Launch {
  bundle: Bundle
  device: DeviceState
  asker: Asker
  superProps: Record<string, any>
  stored: Record<string, string>
}
export type FromWorker =
  | ToView
  | { type: 'store'; stored: Record<string, string> }
  /** An error that nobody caught. */
  | { type: 'fault'; text: string }

type AppMessage = Extract<ToView, { type: 'app' }>

interface PageOptions {
  bundle: Bundle
  device: DeviceState
  asker: Asker
  /** The web address that led to the page. */
  url?: string
  onTrace(trace: Trace): void
  /** What came of a call or a request. */
  onOutcome(outcome: Outcome): void
  /** The page wants something of its surroundings. */
  onApp(message: AppMessage): void
  /** The page has changed what it shows. */
  onDraw(): void
}

export type Page = ReturnType<typeof startPage>

const STORAGE = 'varnelo.storage.'

/** Where pages find what they stored before; on iOS and Android they store it in different forms. */
const storageKey = ({ platform }: DeviceState) => STORAGE + platform

/** The next start of any page is a first visit. */
export function forgetStored() {
  for (const key of Object.keys(localStorage)) {
    if (key.startsWith(STORAGE)) localStorage.removeItem(key)
  }
}

/** Runs a bundle in a thread of its own and draws it into `surface`. */
export function startPage(surface: HTMLElement, options: PageOptions) {
  const { asker, bundle, device, url, onTrace, onOutcome, onApp, onDraw } = options
  const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' })
  const send = (message: ToEngine) => worker.postMessage(message)
  function tell(name: string, params: Record<string, any> = {}) {
    onTrace({ kind: 'call', text: `→ ${name}`, detail: params })
    send({ type: 'app-event', name, params })
  }
  const screen = createScreen(surface, device, send, (text) =>
    onTrace({ kind: 'console', text: `warn: [native view] ${text}` }),
  )
  /** Stands in the place of a page that fails before it shows anything. */
  const fault = surface.appendChild(document.createElement('pre'))
  fault.className = 'fault'
  let isShown = false
  let handlesBackKey = false

  function onScene() {
    onDraw()
    if (isShown) return
    isShown = true
    fault.remove()
    tell('onShow')
  }

  worker.onmessage = ({ data }: MessageEvent<FromWorker>) => {
    switch (data.type) {
      case 'store':
        return localStorage.setItem(storageKey(device), JSON.stringify(data.stored))
      case 'trace':
        return onTrace(data)
      case 'outcome':
        return onOutcome(data)
      case 'fault':
        fault.append(data.text, '\n\n')
        return onTrace({ kind: 'console', text: `error: Uncaught ${data.text}` })
      case 'app':
        if (data.action !== 'setListenBackPress') return onApp(data)
        handlesBackKey = Boolean(data.data)
        return
      default:
        screen.receive(data)
        if (data.type === 'scene') onScene()
    }
  }
  worker.postMessage({
    bundle,
    device,
    asker,
    superProps: url ? { url } : {},
    stored: JSON.parse(localStorage.getItem(storageKey(device)) ?? '{}'),
  } satisfies Launch)

  return {
    tell,
    setLocked: (isLocked: boolean) => send({ type: 'lock', isLocked }),
    /** How the page's calls fail from now on. */
    setFault: (fault?: Fault) => worker.postMessage({ type: 'servers', fault }),
    /** False when neither a dialog nor the page takes the back key. */
    pressBack() {
      if (screen.closeDialog()) return true
      if (handlesBackKey) tell('hardwareBackPress')
      return handlesBackKey
    },
    stop() {
      worker.terminate()
      screen.remove()
    },
  }
}
