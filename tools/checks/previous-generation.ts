// Tests of the previous generation run its built vendor script: plugins and mixins are global there,
// and the other tests of components are written for the current one.
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import { afterAll } from 'vitest'
import type { Platform } from '@/host/bundles'
import type * as binding from '@/renderer/vue2'
import { scriptConfig } from '../build/bundles'
import { runBundle } from './run-bundle'

const dist = mkdtempSync(join(tmpdir(), 'previous-'))
afterAll(() => rmSync(dist, { recursive: true }))

await build(scriptConfig('tools/build/vendor.ts', 'vendor.js', dist, 'previous'))

/** Lets renders, batches and timers without delay happen. */
export const settle = () => new Promise((resolve) => setTimeout(resolve))

/** Starts a root component, whose `template` is a text, in an engine of its own. */
export async function startPrevious(platform: Platform, component: object) {
  const run = runBundle(dist, platform, { scripts: ['vendor.js'], generation: 'previous' })
  const { Dravo, __GLOBAL__ } = run.engine.globals
  const renderer: typeof binding = run.context.DravoVendor.renderer

  const calls: [name: string, ...args: any[]][] = []
  for (const functions of [Dravo.document, Dravo.bridge] as Record<string, any>[]) {
    for (const [name, call] of Object.entries(functions)) {
      functions[name] = (...args: unknown[]) => {
        calls.push([name, ...args])
        return call(...args)
      }
    }
  }

  const app = new renderer.ViewApp({ iPhone: { statusBar: { disabled: true } }, ...component })
  await new Promise((resolve) => app.$start(resolve))
  await settle()

  /** By its text, or by its attribute `name`. */
  function find(wanted: string) {
    const view = run.views().find(({ props }) => props.text === wanted || props.name === wanted)
    if (!view) throw new Error(`There is no view ${wanted}`)
    return view
  }

  return {
    ...run,
    app,
    renderer,
    Dravo,
    dispatcher: __GLOBAL__.jsModuleList.EventDispatcher,
    find,
    texts: () => run.views().flatMap(({ props }) => props.text || []),
    /** The calls of `Dravo.document` and `Dravo.bridge` since the last time. */
    takeCalls: () => calls.splice(0),
    fire(wanted: string, name: string, params = {}) {
      run.engine.receive({ type: 'event', id: find(wanted).id, name, params })
      return settle()
    },
    set(data: object) {
      Object.assign(app, data)
      return settle()
    },
  }
}
