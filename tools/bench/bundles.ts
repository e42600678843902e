// Prints how large each page bundle is, and how soon it shows its first screen when it starts cold
// and without JIT, as on iOS; for the watchlist also what its changes cost the host. Page names as
// arguments leave out the other pages.
import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync, statSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { build } from 'vite'
import type { Bundle, Platform } from '../../host/bundles'
import { createMemoryStorage } from '../../host/engine/storage'
import { createServer } from '../../host/server'
import { buildBundles } from '../build/bundles'
import { runBundle } from '../checks/run-bundle'
import { countViewRecords } from './view-records'
import { startPage, textsOf, type Start, type Visit } from './visit'
import type { Records, WatchlistVisit } from './watchlist'

/**
 * Each time is taken this often, and the lowest one counts.
 */
const ROUNDS = 9
/** By then a page has shown what it can. */
const SETTLED = 1000
/**
 * The baseline: each page's best time is divided by that of this page on the same platform.
 */
const ONE_TEXT = { name: 'one-text', entry: join(import.meta.dirname, 'one-text/main.ts') }

/**
 * Holds the page bundles and the built processes side by side, and goes in the `finally` below
 * even when a step fails.
 */
const dist = mkdtempSync(join(tmpdir(), 'bench-'))

/** It awaits what the page has kept of its last visit, or any text of a page that keeps nothing. */
async function prepareVisit(platform: Platform, bundle: Bundle): Promise<Visit> {
  const visit = { dist, platform, bundle, stored: {} }
  const stranger = startPage(visit)
  // `startPage` spreads the stored entries into a copy, but this run gets `visit.stored` itself,
  // the object that the friend's start and the returned visit use as well.
  const storage = createMemoryStorage(visit.stored)
  runBundle(dist, platform, bundle, { storage, fetch: createServer().answer })
  await pause(SETTLED)
  const friend = startPage(visit)
  await pause(SETTLED)
  const fixed = textsOf(stranger)
  // Texts that a first visit shows too say nothing about the store. If the stranger shows "Funds"
  // and the friend "Funds" and "3.20", only "3.20" is awaited.
  const kept = textsOf(friend).filter((text) => !fixed.includes(text))
  // When nothing was kept, the fixed texts are awaited. A page without any text gets an empty
  // list, and the rounds below skip it.
  return kept.length
    ? { ...visit, awaited: kept, goal: 'stored screen' }
    : { ...visit, awaited: fixed, goal: 'first text' }
}

/** Built beforehand: what runs TypeScript needs the JIT. */
const buildProcesses = () =>
  build({
    configFile: false,
    logLevel: 'warn',
    ssr: { noExternal: true },
    build: {
      ssr: true,
      outDir: dist,
      emptyOutDir: false,
      rolldownOptions: {
        input: ['cold-start', 'tab-change'].map((name) => join(import.meta.dirname, `${name}.ts`)),
        output: { entryFileNames: '[name].mjs' },
      },
    },
  })

/**
 * Runs a built script in a fresh process, with JSON in on stdin and JSON out on stdout. It blocks
 * until the child ends, so measurements never overlap and the pages still running in this process
 * stand still meanwhile. A failing exit or more than 60 seconds throws, which ends the whole run.
 */
function runWithoutJit<Result>(name: 'cold-start' | 'tab-change', task: object): Result {
  const answer = execFileSync(process.execPath, ['--jitless', join(dist, `${name}.mjs`)], {
    input: JSON.stringify(task),
    stdio: 'pipe',
    timeout: 60_000,
  })
  return JSON.parse(answer.toString())
}

/**
 * A KB is 1000 bytes here: 194,600 bytes print as 195 KB.
 */
const toSize = (script: string) =>
  `${script} ${(statSync(join(dist, script)).size / 1000).toFixed(0)} KB`

const toText = (records: Records) =>
  `${records.create} created, ${records.update} updated, ${records.move} moved, ${records.delete} deleted`

async function printViewRecords(platform: Platform, bundle: Bundle) {
  // One after the other, because `visitWatchlist` replaces the timers and the clock of this whole
  // process until it is done.
  const few = await countViewRecords(dist, platform, bundle, 20)
  const many = await countViewRecords(dist, platform, bundle, 200)
  process.stdout.write(`view records of chosen on ${platform}, with 20 rows | with 200 rows\n`)
  for (const [change, records] of Object.entries(few)) {
    process.stdout.write(`  ${change}: ${toText(records)} | ${toText(many[change])}\n`)
  }
}

function printTabChange(platform: Platform, bundle: Bundle) {
  const times = [20, 200].map((rows) => {
    const visit: WatchlistVisit = { dist, platform, bundle, tab: 'chosen', rows }
    const rounds = Array.from({ length: ROUNDS }, () => runWithoutJit<number>('tab-change', visit))
    return `${Math.min(...rounds).toFixed(0)} ms with ${rows} rows`
  })
  process.stdout.write(`opening another tab of chosen on ${platform}: ${times.join(', ')}\n`)
}

try {
  const names = process.argv.slice(2)
  // The baseline joins the named pages, since every ratio needs it.
  const only = names.length ? [ONE_TEXT.name, ...names] : undefined
  const bundles = await buildBundles(dist, { showcase: true, more: [ONE_TEXT], only })
  await buildProcesses()

  const cases: { page: string; visit: Visit; best: Start }[] = []
  for (const [page, platforms] of Object.entries(bundles)) {
    // The platforms of one page are prepared together and share the two waits of a second each.
    const visits = Object.entries(platforms).map(([platform, bundle]) =>
      prepareVisit(platform as Platform, bundle),
    )
    for (const visit of await Promise.all(visits)) {
      // Any measured time beats Infinity. It stays only where nothing is awaited, and there no
      // time is printed.
      cases.push({ page, visit, best: { time: Infinity, views: 0 } })
    }
  }

  // In turns, and the best counts: whatever else the machine does only adds time.
  for (let round = 0; round < ROUNDS; round++) {
    for (const one of cases) {
      if (!one.visit.awaited.length) continue
      const start = runWithoutJit<Start>('cold-start', one.visit)
      if (start.time < one.best.time) one.best = start
    }
  }

  for (const { page, visit, best } of cases) {
    const { platform, bundle, awaited, goal } = visit
    const least = cases.find(
      (one) => one.page === ONE_TEXT.name && one.visit.platform === platform,
    )!
    // 450 ms against a baseline of 300 ms give 1.50; the baseline page finds itself and gives
    // 1.00.
    const ratio = (best.time / least.best.time).toFixed(2)
    const start = awaited.length
      ? `${goal} after ${best.time.toFixed(0)} ms, ${best.views} views, ratio ${ratio}`
      : 'no text without the servers'
    const sizes = [...bundle.scripts, ...(bundle.late ? [bundle.late] : [])].map(toSize)
    process.stdout.write(`${page} on ${platform}: ${start} (${sizes.join(', ')})\n`)
  }

  // If the names left out `chosen`, there is nothing to loop over and the watchlist figures are
  // skipped.
  for (const [platform, bundle] of Object.entries(bundles.chosen ?? {})) {
    await printViewRecords(platform as Platform, bundle)
    printTabChange(platform as Platform, bundle)
  }
} finally {
  rmSync(dist, { recursive: true })
}
// The pages would run on.
process.exit()
