import type { Bundle } from '../../tools/bundles'
import type { DeviceState, ToEngine, ToView } from '../protocol'
import { createScreen } from '../view/screen'

/** What a script engine needs to begin with. */
export interface Launch {
  bundle: Bundle
  device: DeviceState
  superProps: Record<string, any>
  stored: Record<string, string>
}
export type FromWorker = ToView | { type: 'store'; stored: Record<string, string> }

type Trace = Extract<ToView, { type: 'trace' }>
type AppMessage = Extract<ToView, { type: 'app' }>

interface PageOptions {
  bundle: Bundle
  device: DeviceState
  /** The web address that led to the page. */
  url?: string
  onTrace(trace: Omit<Trace, 'type'>): void
  /** The page wants something of its surroundings. */
  onApp(message: AppMessage): void
  /** The page has changed what it shows. */
  onDraw(): void
}

export type Page = ReturnType<typeof startPage>

/** Where pages find what they stored when they ran before. */
/** The two systems' pages store the same keys in different forms. */
const storageKey = ({ platform }: DeviceState) => `varnelo.storage.${platform}`

/** Runs a bundle in a thread of its own and draws it into `surface`. */
export function startPage(surface: HTMLElement, options: PageOptions) {
  const { bundle, device, url, onTrace, onApp, onDraw } = options
  const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' })
  const send = (message: ToEngine) => worker.postMessage(message)
  function tell(name: string, params: Record<string, any> = {}) {
    onTrace({ kind: 'call', text: `→ ${name}`, detail: params })
    send({ type: 'app-event', name, params })
  }
  const screen = createScreen(surface, device.platform, send, (text) =>
    onTrace({ kind: 'console', text: `warn: [native view] ${text}` }),
  )
  let isShown = false
  let handlesBackKey = false

  worker.onmessage = ({ data }: MessageEvent<FromWorker>) => {
    if (data.type === 'store')
      return localStorage.setItem(storageKey(device), JSON.stringify(data.stored))
    if (data.type === 'trace') return onTrace(data)
    if (data.type === 'app') {
      if (data.action === 'setListenBackPress') handlesBackKey = Boolean(data.data)
      else onApp(data)
      return
    }
    screen.receive(data)
    if (data.type !== 'scene') return
    onDraw()
    if (!isShown) tell('onShow')
    isShown = true
  }
  worker.postMessage({
    bundle,
    device,
    superProps: { nightMode: device.night ? 1 : false, url },
    stored: JSON.parse(localStorage.getItem(storageKey(device)) ?? '{}'),
  } satisfies Launch)

  return {
    tell,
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
