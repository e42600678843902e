// In a built bundle, since there components keep less on their instances than in other tests.
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import { afterAll, expect, test, vi } from 'vitest'
import { readReport } from '@/host/engine/reports'
import { createServer } from '@/host/server'
import { scriptConfig } from './bundles'
import { runBundle } from '../checks/run-bundle'

const dist = mkdtempSync(join(tmpdir(), 'taps-'))
afterAll(() => rmSync(dist, { recursive: true }))

// By this the components are compiled for production.
vi.stubEnv('NODE_ENV', 'production')
// Awaited before the environment is restored, so that the whole build runs as production and the
// script exists before a test starts.
await build(scriptConfig('tools/checks/fixtures/tap-bundle.ts', 'taps.js', dist))
vi.unstubAllEnvs()

/** Starts the page and taps a text. */
async function tap(text: string) {
  const reports: ReturnType<typeof readReport>[] = []
  const server = createServer()
  // Requests are answered by a real server object; on the way, those that name the sample are also
  // kept as reports.
  const { complaints, engine, views } = runBundle(
    dist,
    'ios',
    { scripts: ['taps.js'] },
    {
      fetch(request) {
        if (request.url.includes('url=sample.')) reports.push(readReport(request.url))
        return server.answer(request)
      },
    },
  )
  // Waits until a view has exactly this text, since views may appear only some time after the
  // start or the tap.
  const find = (wanted: string) => vi.waitUntil(() => views().find((v) => v.props.text === wanted))
  const view = await find(text)
  engine.receive({ type: 'event', id: view.id, name: 'click', params: {} })
  return { complaints, find, reports, view }
}

// The first value is both the text to tap and the end of the reported name, the second what the
// page says afterwards: tapping "steps" reports "click: sample.taps.steps" and shows "said
// onetwo".
test.each([
  ['name', 'name'],
  ['loop', 'loop'],
  ['event', 'click'],
  ['arrow', 'click'],
  ['steps', 'onetwo'],
])('a tap is reported and handled: %s', async (form, said) => {
  const { complaints, find, reports } = await tap(form)
  await find(`said ${said}`)
  // Arrays must also match in length, so a second report of the same tap fails the test.
  expect(reports).toMatchObject([{ text: `click: sample.taps.${form}` }])
  expect(complaints).toEqual([])
})

test('a component without a script is named by its file, and its box can be measured', async () => {
  const { reports, view } = await tap('Help')
  expect(reports).toMatchObject([{ detail: { comp_name: 'c-links', comp_fname: 'tap-page' } }])
  expect(view.props).toMatchObject({ collapsable: false, style: { collapsable: false } })
})
