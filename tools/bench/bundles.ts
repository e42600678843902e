// Prints how large each page bundle is and how soon it shows something.
import { mkdtempSync, rmSync, statSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Bundle, Platform } from '../../host/bundles'
import { createMemoryStorage } from '../../host/engine/storage'
import { createServer } from '../../host/server'
import { buildBundles } from '../build/bundles'
import { runBundle } from '../checks/run-bundle'

const ROUNDS = 15
/** By then a page has shown what it can. */
const SETTLED = 500

const { log } = console
// What pages have to say is of no interest here.
Object.assign(console, { log() {}, info() {}, warn() {}, error() {} })

const dist = mkdtempSync(join(tmpdir(), 'bench-'))

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))
const neverAnswer = () => new Promise<never>(() => {})

const textsOf = ({ views }: ReturnType<typeof runBundle>): string[] =>
  views().flatMap(({ props }) => props.text || [])

/**
 * The ms from evaluating the scripts to the build that brings the first content of the last visit,
 * or the first text of a page that keeps nothing.
 */
async function measureStart(platform: Platform, bundle: Bundle) {
  const stored: Record<string, string> = {}
  const visit = (options: Parameters<typeof runBundle>[3]) =>
    runBundle(dist, platform, bundle, { fetch: neverAnswer, ...options })
  const visitAgain = (onBuild?: () => void) =>
    visit({ storage: createMemoryStorage({ ...stored }), onBuild })

  const stranger = visit({})
  visit({ storage: createMemoryStorage(stored), fetch: createServer().answer })
  await pause(SETTLED)
  const friend = visitAgain()
  await pause(SETTLED)
  const fixed = textsOf(stranger)
  const kept = textsOf(friend).filter((text) => !fixed.includes(text))
  const awaited = new Set(kept.length ? kept : fixed)

  const times: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    const start = performance.now()
    await new Promise<void>((resolve) => {
      const page = visitAgain(() => {
        if (textsOf(page).some((text) => awaited.has(text))) resolve()
      })
    })
    times.push(performance.now() - start)
  }
  return times.sort((a, b) => a - b)[ROUNDS >> 1]
}

const toSize = (script: string) =>
  `${script} ${(statSync(join(dist, script)).size / 1000).toFixed(0)} KB`

try {
  for (const platforms of Object.values(await buildBundles(dist, { showcase: true }))) {
    for (const [platform, bundle] of Object.entries(platforms)) {
      const { late, scripts } = bundle
      const sizes = [...scripts, ...(late ? [late] : [])].map(toSize).join(', ')
      const time = await measureStart(platform as Platform, bundle)
      log(`${sizes}: first content after ${time.toFixed(0)} ms`)
    }
  }
} finally {
  rmSync(dist, { recursive: true })
}
// The pages would run on.
process.exit()
