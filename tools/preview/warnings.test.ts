// The framework warns only in scripts as `npm start` makes them.
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Platform } from '@/host/bundles'
import { TRADING_DAY, type Circumstances, type User } from '@/host/circumstances'
import { APP_PAGES } from '@/host/preview/routes'
import { createServer } from '@/host/server'
import { canBeOpened, toStartParams } from '@/host/server/services/placements/opening'
import { SAMPLES } from '@/host/server/services/placements/samples'
import { buildBundles } from '../build/bundles'
import { runBundle } from '../checks/run-bundle'
import { forPeople } from './watch'

const PATIENCE = 180_000

const dist = mkdtempSync(join(tmpdir(), 'warnings-'))
afterAll(() => rmSync(dist, { recursive: true }))
// As the preview's server sets it.
vi.stubEnv('NODE_ENV', 'development')
const bundles = await buildBundles(dist, {
  showcase: true,
  // `forPeople` turns `__DEV__` on and leaves the code unminified, as in the preview. A plain
  // `build` ends when the scripts are written, where `follow` would leave watchers running.
  run: (config) => build(forPeople(config)),
})
vi.unstubAllEnvs()

beforeEach(() => {
  // The same day as the `time` that `listWarnings` hands to the page, so that the clock and the
  // circumstances agree.
  vi.useFakeTimers({ now: new Date(`${TRADING_DAY}+08:00`) })
  for (const level of ['log', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** What a visitor's calls end with where they need a login. */
const NO_LOGIN = /调用终端getStorage失败/

/** Starts a page, scrolls it and taps everything that it shows. Answers what it has warned of. */
async function listWarnings(page: string, platform: Platform, chosen: Partial<Circumstances>) {
  const { complaints, engine, views } = runBundle(dist, platform, bundles[page][platform], {
    circumstances: { time: TRADING_DAY, ...chosen },
    fetch: createServer().answer,
    frame: { x: 0, y: 300, width: 375, height: 66 },
  })
  // Time stands still between these calls. The async variant also lets promises settle between
  // timers, so answers to requests can arrive while it advances.
  const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)
  async function fireAll(name: string, params = {}) {
    for (const { events, id } of views()) {
      // Just views that listen for the event get it. The short pass after each lets its handler
      // act before the next view's turn.
      if (!events.has(name)) continue
      engine.receive({ type: 'event', id, name, params })
      await pass(50)
    }
    await pass(2500)
  }
  engine.receive({ type: 'app-event', name: 'onShow', params: {} })
  await pass(4000)
  await fireAll('scroll', { contentOffset: { x: 0, y: 600 } })
  // The showcase has hundreds of buttons.
  if (APP_PAGES.includes(page)) await fireAll('click')
  // One test calls this function several times under the same fake clock. Intervals left by this
  // page would otherwise run on during the next one.
  vi.clearAllTimers()
  return [...new Set(complaints)].filter((text) => !NO_LOGIN.test(text))
}

test.each(Object.keys(bundles))(
  '%s gives the framework nothing to warn of',
  async (page) => {
    // An app page runs for 3 users on 2 platforms, so 6 times; a showcase page runs twice.
    const users: User[] = APP_PAGES.includes(page) ? ['existing', 'new', 'visitor'] : ['existing']
    const found: string[] = []
    for (const platform of ['ios', 'android'] as const) {
      for (const user of users) found.push(...(await listWarnings(page, platform, { user })))
    }
    // The same warning can come from several of these runs; the set lists it once. Comparing with
    // an empty list makes a failure print the texts themselves.
    expect([...new Set(found)]).toEqual([])
  },
  PATIENCE,
)

test(
  'nor does any placement',
  async () => {
    const found: string[] = []
    for (const sample of SAMPLES.filter(canBeOpened)) {
      const startParams = toStartParams(sample)
      const warnings = await listWarnings('preLook', 'ios', { startParams })
      // One test covers all the samples, so the name in front tells which placement a warning
      // belongs to.
      found.push(...warnings.map((text) => `${sample.name}: ${text}`))
    }
    expect(found).toEqual([])
  },
  PATIENCE,
)
