// A process that starts one page once: it reads a `Visit` and writes a `Start`.
import { readFileSync, writeSync } from 'node:fs'
import { startPage, textsOf, type Start, type Visit } from './visit'

const visit: Visit = JSON.parse(readFileSync(0, 'utf8'))
const awaited = new Set(visit.awaited)

const begin = performance.now()
const page = startPage(visit, () => {
  const time = performance.now() - begin
  if (!textsOf(page).some((text) => awaited.has(text))) return
  // The root view is the host's.
  writeSync(1, JSON.stringify({ time, views: page.views().length - 1 } satisfies Start))
  process.exit()
})
