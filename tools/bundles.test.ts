/*
 * Builds the page bundles once into a temporary folder, then runs them in a Node context that
 * holds just the engine's globals and four timer functions. The engine's scene messages build up a
 * view tree, which the tests poll for the views they expect. Its warnings and errors are gathered,
 * and a test passes only if there are none. One test starts each page on each platform; the other
 * follows a tap to a component that may sit in a late script.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createContext, runInContext } from 'node:vm'
import { afterAll, expect, test, vi } from 'vitest'
import { createEngine } from '@/host/engine'
import type { DeviceState, ToView } from '@/host/protocol'
import { createServer } from '@/host/server'
import { createViewTree, type NativeView } from '@/host/tree'
import { buildBundles, type Bundle } from './bundles'

const dist = mkdtempSync(join(tmpdir(), 'bundles-'))
afterAll(() => rmSync(dist, { recursive: true }))

const bundles = await buildBundles(dist)

/** Starts a page in an engine that has only the language, timers and what the host puts there. */
function run(platform: string, { scripts, late }: Bundle) {
  const size = { width: 375, height: 812, statusBarHeight: 44 }
  const device = { platform, night: false, window: size, screen: { ...size, scale: 3 } }
  const tree = createViewTree(10)
  const complaints: string[] = []
  const evaluated: string[] = []
  const engine = createEngine({
    device: device as DeviceState,
    superProps: {},
    fetch: createServer().answer,
    // `evaluate` is hoisted, but it reads `context`, which is set further down, so the engine may
    // ask for the late script only after that.
    loadLateScript: async () => evaluate(late!),
    send(message: ToView) {
      if (message.type === 'scene') message.ops.forEach(tree.apply)
      if (message.type === 'trace' && /^(warn|error):/.test(message.text))
        complaints.push(message.text)
    },
  })
  const timers = { setTimeout, clearTimeout, setInterval, clearInterval }
  const context = createContext({ ...engine.globals, ...timers })

  function evaluate(script: string) {
    evaluated.push(script)
    runInContext(readFileSync(join(dist, script), 'utf8'), context, { filename: script })
  }
  // Order matters: the page script takes its libraries from the global `DravoVendor`, which the
  // vendor script must have set in the same context before.
  scripts.forEach(evaluate)

  const views = (view = tree.root): NativeView[] => [view, ...view.children.flatMap(views)]
  const find = (matches: (view: NativeView) => unknown) =>
    vi.waitFor(() => {
      // A failed `expect` makes `waitFor` try again, and each try flattens the tree anew, so views
      // that arrive later are found.
      const found = views().find(matches)
      expect(found).toBeDefined()
      return found!
    })
  return { complaints, engine, evaluated, find }
}

const cases = Object.entries(bundles).flatMap(([page, platforms]) =>
  Object.entries(platforms).map(([platform, bundle]) => ({ page, platform, bundle })),
)

test.each(cases)('$page starts in a bare $platform engine', async ({ platform, bundle }) => {
  const { complaints, find } = run(platform, bundle)
  await find(({ props }) => props.text)
  expect(complaints).toEqual([])
})

test.each([
  { platform: 'ios', scripts: ['iosVendorV2.js', 'sample.ios.js'] },
  { platform: 'android', scripts: ['newVendorNative.js', 'sample.android.js', 'sample.late.js'] },
] as const)('a late component comes when it is needed on $platform', async (expected) => {
  const { complaints, engine, evaluated, find } = run(
    expected.platform,
    bundles.sample[expected.platform],
  )
  const link = await find(({ props }) => props.text === 'Know the risks')
  engine.receive({ type: 'event', id: link.id, name: 'click', params: {} })
  await find(({ name }) => name === 'WebView')
  // On iOS the web view must come without a third script; on Android the late one must be
  // evaluated exactly once, after the other two.
  expect(evaluated).toEqual(expected.scripts)
  expect(complaints).toEqual([])
})
