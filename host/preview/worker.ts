// The page's script engine: a thread of its own without a document, as in the app.
import { createEngine } from '../engine'
import { withFaults } from '../server/faults'
import { remoteServer } from '../server/remote'
import type { FromWorker, Launch } from './page'

// Taken at load: the page's globals take the place of these.
const { fetch, postMessage } = globalThis
const send = (message: FromWorker) => postMessage(message)

/** Tools name the script by its address. */
async function load(script: string) {
  const url = `/dist/${script}`
  const answer = await fetch(url)
  if (!answer.ok) throw new Error(`There is no ${url}`)
  return `${await answer.text()}\n//# sourceURL=${url}`
}

/** Indirect, so that it runs in the global scope. */
const run = (source: string) => void (0, eval)(source)

async function launch({ device, superProps, bundle, stored, asker }: Launch) {
  // On this side: silent requests would use up the browser's few connections.
  const server = withFaults(remoteServer('/server/', asker))
  addEventListener('message', ({ data }) => data.type === 'servers' && server.setFault(data.fault))

  const keep = (key: string, text: string | null) => {
    if (text === null) delete stored[key]
    else stored[key] = text
    send({ type: 'store', stored })
  }
  const engine = createEngine({
    device,
    circumstances: asker.circumstances,
    generation: bundle.generation,
    superProps,
    send,
    fetch: server.answer,
    loadLateScript: async () => run(await load(bundle.late!)),
    storage: {
      getItem: (key) => stored[key] ?? null,
      setItem: keep,
      removeItem: (key) => keep(key, null),
    },
  })
  const sources = await Promise.all(bundle.scripts.map(load))
  Object.assign(globalThis, engine.globals)
  onmessage = ({ data }) => engine.receive(data)
  for (const source of sources) run(source)
}

/** The script may listen for what it didn't catch. */
const tellScript = (name: string, reason: unknown) => globalThis.Dravo?.emit(name, reason)

const reportError = (error: unknown) => {
  const text = error instanceof Error ? (error.stack ?? error.message) : String(error)
  send({ type: 'fault', text })
}
addEventListener('error', ({ error }) => {
  reportError(error)
  tellScript('uncaughtException', error)
})
addEventListener('unhandledrejection', ({ reason }) => {
  reportError(reason)
  tellScript('unhandledRejection', reason)
})

addEventListener('message', ({ data }) => void launch(data).catch(reportError), { once: true })
