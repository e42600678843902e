import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { createContext, Script } from 'node:vm'
import type { Bundle, Platform } from '../../host/bundles'
import { createOccasion, type Circumstances, type Occasion } from '../../host/circumstances'
import { createEngine, type EngineOptions } from '../../host/engine'
import type { HttpRequest, HttpResponse } from '../../host/http'
import type { ToView } from '../../host/protocol'
import { createViewTree, type NativeView } from '../../host/tree'

interface RunOptions extends Pick<EngineOptions, 'storage'> {
  circumstances?: Partial<Circumstances>
  night?: boolean
  /** Such as the sample server's `answer`. */
  fetch?(request: HttpRequest, occasion: Occasion): Promise<HttpResponse>
  /** Where each view is that the page measures; otherwise it gets no answer. */
  frame?: { x: number; y: number; width: number; height: number }
  /** Called when the page has changed what it shows. */
  onBuild?(): void
}

/** The calendar and the older query for placements say at every use that they are being retired. */
const RETIRING = /Tday下线中|getDPList接口已不维护/

const compiled = new Map<string, Script>()

/** Once, however often the script runs: with that, a test of many pages saves seconds. */
function compile(dist: string, filename: string) {
  const file = join(dist, filename)
  const script = compiled.get(file) ?? new Script(readFileSync(file, 'utf8'), { filename })
  compiled.set(file, script)
  return script
}

const size = { width: 375, height: 812, statusBarHeight: 44 }

/** Starts a page in an engine that has only the language, timers and what the host puts there. */
export function runBundle(
  dist: string,
  platform: Platform,
  { generation, late, scripts }: Bundle,
  { circumstances, fetch, frame, night = false, onBuild, ...options }: RunOptions = {},
) {
  const occasion = createOccasion(circumstances)
  const tree = createViewTree(10)
  const complaints: string[] = []
  const evaluated: string[] = []
  const messages: ToView[] = []

  function take(message: ToView) {
    messages.push(message)
    if (message.type === 'trace' && /^(warn|error):/.test(message.text)) {
      if (!RETIRING.test(message.text)) complaints.push(message.text)
    }
    if (message.type === 'ui' && message.call && frame) {
      const { call } = message
      queueMicrotask(() => engine.receive({ type: 'ui-answer', call, answer: frame }))
    }
    if (message.type !== 'scene') return
    message.ops.forEach(tree.apply)
    onBuild?.()
  }

  const engine = createEngine({
    ...options,
    device: { platform, night, window: size, screen: { ...size, scale: 3 } },
    circumstances: occasion.circumstances,
    fetch: fetch && ((request) => fetch(request, occasion)),
    generation,
    superProps: {},
    loadLateScript: async () => evaluate(late!),
    send: take,
  })
  const clock = { Date, setTimeout, clearTimeout, setInterval, clearInterval }
  const context = createContext({ ...engine.globals, ...clock })

  function evaluate(script: string) {
    evaluated.push(script)
    compile(dist, script).runInContext(context)
  }
  scripts.forEach(evaluate)

  const viewsIn = (view: NativeView): NativeView[] => [view, ...view.children.flatMap(viewsIn)]
  return { complaints, context, engine, evaluated, messages, views: () => viewsIn(tree.root) }
}
