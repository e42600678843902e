// A process that starts one page once: it reads a `Visit` and writes a `Start`.
import { readFileSync, writeSync } from 'node:fs'
import { startPage, textsOf, type Start, type Visit } from './visit'

const visit: Visit = JSON.parse(readFileSync(0, 'utf8'))
const missing = new Set(visit.awaited)

/** A text that has changed since the visit before, such as a countdown's, never comes. */
const PATIENCE = 2000
let last: Start
let timer: NodeJS.Timeout | undefined

function finish() {
  writeSync(1, JSON.stringify(last))
  process.exit()
}

const begin = performance.now()
const page = startPage(visit, () => {
  const time = performance.now() - begin
  if (!textsOf(page).filter((text) => missing.delete(text)).length) return
  // The root view is the host's.
  last = { time, views: page.views().length - 1 }
  if (!missing.size || visit.goal === 'first text') finish()
  timer ??= setTimeout(finish, PATIENCE)
})
