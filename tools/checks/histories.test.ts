// However a page got there, it says what a fresh start would say.
// `HISTORIES=100` tries more than CI does, and `HISTORIES_SEED=2` something else. A failure names
// the seed of its history: `HISTORY=12345` plays that one alone.
import { expect, test, vi } from 'vitest'
import type { Fetch } from '@/host/http'
import { isCall, readRequest } from '@/host/server/read-request'
import { createServers, visitBuilt, visitors, type Visited } from './fixtures/built-visits'
import { createRandom, pick } from './spoil'

const HISTORIES = Number(process.env.HISTORIES ?? 4)
const SEED = Number(process.env.HISTORIES_SEED ?? 1)
const ONLY = Number(process.env.HISTORY ?? 0)
const PATIENCE = 3_600_000

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

type Random = () => number

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

const between = (random: Random, least: number, most: number) =>
  Math.round(least * (most / least) ** random())

/** How servers may be, each call for itself. */
const MOODS: Record<string, (server: Fetch, random: Random) => Fetch> = {
  healthy: (server) => server,
  slow: (server, random) => async (request) => {
    const answer = await server(request)
    await wait(between(random, 100, 30_000))
    return answer
  },
  failing: () => async () => ({ status: 500, headers: {}, body: '' }),
  silent: () => () => new Promise(() => {}),
  offline: () => () => Promise.reject(new Error('network error')),
}

function createMoodyServers(random: Random) {
  let mood = 'healthy'
  return {
    spoil: (server: Fetch): Fetch => {
      const servers = Object.entries(MOODS).map(([name, spoil]) => [name, spoil(server, random)])
      const byMood: Record<string, Fetch> = Object.fromEntries(servers)
      const moody: Fetch = (request) => {
        const isFlaky = mood === 'flaky'
        return byMood[isFlaky ? pick(random, Object.keys(MOODS)) : mood](request)
      }
      return (request) => (isCall(readRequest(request).path) || true ? moody : server)(request)
    },
    setMood(next: string) {
      mood = next
    },
  }
}

/** What people choose on a page stays chosen, so they choose the first again at the end. */
const TABS: Record<string, string[]> = {
  chosen: ['基金', '指数/板块', '持仓'],
}

const textsOf = ({ shown }: Visited) => shown().map(({ props }) => props.text as string)

/** What stands more often in the one than in the other. */
function subtract(texts: string[], others: string[]) {
  const left = [...others]
  return texts.filter((text) => {
    const place = left.indexOf(text)
    if (place >= 0) left.splice(place, 1)
    return place < 0
  })
}

async function playHistory({ page, user }: (typeof visitors)[number], seed: number) {
  const random = createRandom(seed)
  const steps: string[] = []
  const { setMood, spoil } = createMoodyServers(random)
  const servers = createServers()
  const stored: Record<string, string> = {}
  const chooseMood = () => {
    const mood = pick(random, ['healthy', 'flaky', ...Object.keys(MOODS)])
    steps.push(mood)
    setMood(mood)
  }
  if (random() < 0.3) chooseMood()
  const visited = await visitBuilt({ page, user, servers, stored, spoil, wait: 2000 })
  const { pass, pullDown, tell } = visited

  /** A phone that sleeps stands still, but for its clock. */
  async function goAway(ms: number) {
    tell('onHide')
    const isAsleep = ms > 10 * MINUTE || random() < 0.5
    steps.push(`away for ${ms / 1000} s${isAsleep ? ', asleep' : ''}`)
    await pass(isAsleep ? 500 : ms)
    if (isAsleep) vi.setSystemTime(Date.now() + ms)
  }

  const acts: (() => unknown)[] = [
    chooseMood,
    chooseMood,
    () => {
      const ms = between(random, 100, 40_000)
      steps.push(`${ms / 1000} s`)
      return pass(ms)
    },
    () => {
      steps.push('pull-down')
      pullDown()
      return pass(between(random, 10, 3000))
    },
    async () => {
      await goAway(between(random, SECOND, random() < 0.5 ? HOUR : 21 * DAY))
      steps.push('show')
      tell('onShow')
      await pass(between(random, 10, 20_000))
    },
  ]
  if (TABS[page]) {
    acts.push(async () => {
      const tab = pick(random, TABS[page])
      if (!visited.has(tab)) return
      steps.push(`tap ${tab}`)
      await visited.tap(tab)
    })
  }
  for (let count = between(random, 2, 10); count > 0; count--) await pick(random, acts)()

  await goAway(random() < 0.5 ? between(random, MINUTE, HOUR) : between(random, 14 * HOUR, 3 * DAY))
  setMood('healthy')
  const now = servers.now()
  servers.now = () => now
  const copy = { ...stored }
  tell('onShow')
  const fresh = await visitBuilt({ page, user, servers, stored: copy, wait: 0 })
  await pass(15 * SECOND)
  for (const [tab] of [TABS[page] ?? []]) {
    if (!tab) continue
    await visited.tap(tab)
    await fresh.tap(tab)
  }
  const [lived, expected] = [textsOf(visited), textsOf(fresh)]
  const more = subtract(lived, expected)
  const less = subtract(expected, lived)
  const faults = await visited.leave()
  if (more.length || less.length) {
    faults.push(`shows ${JSON.stringify(more)} in place of ${JSON.stringify(less)}`)
  }
  return faults.map((fault) => `HISTORY=${seed}: ${steps.join('; ')}: ${fault}`)
}

test.each(visitors)(
  '$page of the $user user is as after a fresh start',
  async (visitor) => {
    const random = createRandom(SEED)
    const found: string[] = []
    for (let count = 0; count < (ONLY ? 1 : HISTORIES); count++) {
      const seed = ONLY || Math.ceil(random() * 1e6)
      found.push(...(await playHistory(visitor, seed)))
    }
    expect(found).toEqual([])
  },
  PATIENCE,
)
