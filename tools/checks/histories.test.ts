// However a page got there, it says what a fresh start would say.
// `HISTORIES=100` tries more than CI does, and `HISTORIES_SEED=2` something else. A failure names
// the seed of its history: `HISTORY=12345` plays that one alone.
import { expect, test, vi } from 'vitest'
import { SLOGANS } from '@/compat/layout/slogans'
import type { Platform } from '@/host/bundles'
import type { User } from '@/host/circumstances'
import type { Fetch, HttpRequest } from '@/host/http'
import { readRequest } from '@/host/server/read-request'
import type { NativeView } from '@/host/tree'
import { createServers, visitBuilt, visitors, type Visited } from './fixtures/built-visits'
import { collectGarbage } from './fixtures/garbage'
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

/** As often from 1 to 10 as from 10 to 100. */
const between = (random: Random, least: number, most: number) =>
  Math.round(least * (most / least) ** random())

/** How servers can be. */
const MOODS: Record<string, (server: Fetch, random: Random) => Fetch> = {
  healthy: (server) => server,
  slow: (server, random) => async (request) => {
    const answer = await server(request)
    await wait(between(random, 100, 30_000))
    return answer
  },
  failing: () => async () => ({ status: 500, headers: {}, body: '' }),
  silent: () => () => new Promise(() => {}),
  unreachable: () => () => Promise.reject(new Error('network error')),
  /** Each call finds them in another mood. */
  moody(server, random) {
    const { moody: _, ...others } = MOODS
    const servers = Object.values(others).map((spoil) => spoil(server, random))
    return (request) => pick(random, servers)(request)
  },
}

/** What people choose on a page stays chosen, so at the end they choose the first of each again. */
const TABS: Record<string, string[][]> = {
  index: [
    ['宽基指数', '热门行业', '估值水平', '资金流向'],
    ['连涨连跌', '行业估值', '资金流入'],
  ],
  newUser: [['灵活取用', '短期理财', '长期稳健']],
}

/** What a start knows of, too; one tap after the other. */
const DEEDS: Record<string, string[][]> = {
  chosen: [['基金'], ['指数/板块'], ['持仓']],
  index: [['显示金额'], ['隐藏金额']],
  message: [['标记已读'], ['删除', '确认'], ['清除未读', '确认']],
  mine: [['显示金额'], ['隐藏金额']],
}

interface Stage {
  visited: Visited
  setMood(mood: string): void
  /** Sets the phone's clock; the servers' time stays. */
  setClockBack(ms: number): void
  user: User
}

interface Step {
  name: string
  play(stage: Stage): unknown
}

const stay = (ms: number): Step => ({
  name: `${ms / SECOND} s`,
  play: ({ visited }) => visited.pass(ms),
})

const setMood = (mood: string): Step => ({
  name: `${mood} servers`,
  play: (stage) => stage.setMood(mood),
})

const pullDown: Step = { name: 'pull-down', play: ({ visited }) => visited.pullDown() }
const show: Step = { name: 'show', play: ({ visited }) => visited.tell('onShow') }

const tap = (name: string): Step => ({
  name: `"${name}"`,
  async play({ visited: { fire, find, pass } }) {
    const view = find(name)
    if (view) fire(view.id, 'click')
    await pass(300)
  },
})

/** A phone that sleeps stands still, but for its clock. */
const leave = (ms: number, isAsleep: boolean): Step => ({
  name: `away for ${ms / SECOND} s${isAsleep ? ', asleep' : ''}`,
  async play({ visited: { pass, tell } }) {
    tell('onHide')
    await pass(isAsleep ? 500 : ms)
    if (isAsleep) vi.setSystemTime(Date.now() + ms)
  },
})

const become = (user: User): Step => ({
  name: `${user} user`,
  play(stage) {
    stage.user = user
    stage.visited.become(user)
  },
})

const setClockBack = (ms: number): Step => ({
  name: `the phone's clock is set back by ${ms / SECOND} s`,
  play: (stage) => stage.setClockBack(ms),
})

/** Draws what happens; nothing of it depends on what the page does, so that a seed keeps its sense. */
function drawHistory(random: Random, page: string): Step[] {
  const goAway = (ms: number): Step[] => [
    leave(ms, random() < 0.5 || ms > 10 * MINUTE),
    ...(random() < 0.2 && page !== 'newUser'
      ? [become(pick<User>(random, ['existing', 'second', 'visitor']))]
      : []),
    ...(random() < 0.05 ? [setClockBack(between(random, MINUTE, DAY))] : []),
  ]
  const acts: (() => Step[])[] = [
    () => [setMood(pick(random, Object.keys(MOODS)))],
    () => [stay(between(random, 100, 40_000))],
    () => [pullDown, stay(between(random, 10, 3000))],
    () => [
      ...goAway(between(random, SECOND, random() < 0.5 ? HOUR : 21 * DAY)),
      show,
      stay(between(random, 10, 20_000)),
    ],
    () => {
      const deeds = [...(TABS[page] ?? []).flat().map((tab) => [tab]), ...(DEEDS[page] ?? [])]
      return deeds.length ? pick(random, deeds).map(tap) : []
    },
  ]
  const endings = [
    () => goAway(between(random, MINUTE, HOUR)),
    () => goAway(between(random, 14 * HOUR, 3 * DAY)),
    // Whoever has just logged in needs the page at once.
    () => [
      leave(SECOND, false),
      become('visitor'),
      show,
      stay(between(random, 100, 20_000)),
      leave(between(random, SECOND, MINUTE), false),
      become(pick<User>(random, ['existing', 'second'])),
    ],
  ]
  const count = between(random, 2, 16)
  return [
    ...Array.from({ length: count }, () => pick(random, acts)()).flat(),
    ...pick(random, page === 'newUser' ? endings.slice(0, 2) : endings)(),
  ]
}

/** The next slogan appears with each pull-down; help is offered after trouble, until it is closed. */
const PASSING = [...SLOGANS, '仍然遇到问题？', '去反馈']
/** A sign of the icon font, such as the cross beside that offer. */
const ICON = /^[\uE000-\uF8FF]$/
/** The experts write daily, and a feed that stands isn't asked for their new posts. */
const AGE = /^(刚刚|\d+(分钟|小时|天)前)$/

const textsIn = ({ children, props }: NativeView): string[] =>
  props.style?.display === 'none' ? [] : [props.text ?? [], ...children.map(textsIn)].flat()

function textsOf({ views }: Visited) {
  const texts = textsIn(views()[0]).filter(Boolean)
  // Once a day yesterday's profit rolls away to today's.
  const hasRolled = texts.some((text) => text.startsWith('今日收益'))
  const isPast = (text = '') => hasRolled && text.startsWith('昨日收益')
  return texts.filter(
    (text, index) =>
      !PASSING.includes(text) &&
      ![AGE, ICON].some((each) => each.test(text)) &&
      !isPast(text) &&
      !isPast(texts[index - 1]),
  )
}

/** What stands more often in the one than in the other, each with the text before it. */
function subtract(texts: string[], others: string[]) {
  const left = [...others]
  return texts.flatMap((text, index) => {
    const place = left.indexOf(text)
    if (place < 0) return [`${texts[index - 1] ?? ''} > ${text}`]
    left.splice(place, 1)
    return []
  })
}

async function playHistory({ page, user }: (typeof visitors)[number], seed: number) {
  const random = createRandom(seed)
  const servers = createServers()
  const stored: Record<string, string> = {}
  const platform = pick<Platform>(random, ['ios', 'android'])
  const visitor = { page, platform, servers, stored }
  // The older toolbox shows what its last start has brought.
  const isKnown = page === 'VazMain' || random() < 0.5
  if (isKnown) {
    const first = await visitBuilt({ ...visitor, user })
    if (first.find('显示金额')) await first.tap('显示金额')
    await first.leave()
  }

  let mood = pick(random, ['healthy', 'healthy', ...Object.keys(MOODS)])
  const steps = [setMood(mood), stay(2000), ...drawHistory(random, page)]
  const chance = createRandom(seed + 1)
  const spoil = (server: Fetch): Fetch => {
    const moods = Object.entries(MOODS).map(([name, spoil]) => [name, spoil(server, chance)])
    const byName: Record<string, Fetch> = Object.fromEntries(moods)
    return (request) => byName[mood](request)
  }
  const shownAfter = pick(random, [0, 100, 2000])
  const visited = await visitBuilt({ ...visitor, user, spoil, shownAfter, wait: 0 })
  const stage: Stage = {
    visited,
    user,
    setMood: (next) => (mood = next),
    setClockBack(ms) {
      vi.setSystemTime(Date.now() - ms)
      const { now } = servers
      servers.now = () => now() + ms
    },
  }
  for (const step of steps) await step.play(stage)

  mood = 'healthy'
  const now = servers.now()
  servers.now = () => now
  const copy = { ...stored }
  visited.tell('onShow')
  const fresh = await visitBuilt({
    ...visitor,
    user: stage.user,
    stored: copy,
    shownAfter: 100,
    wait: 0,
  })
  const faults = new Set<string>()
  const compare = (when: string) => {
    const more = subtract(textsOf(visited), textsOf(fresh))
    const less = subtract(textsOf(fresh), textsOf(visited))
    if (!more.length && !less.length) return
    faults.add(`${when} shows ${JSON.stringify(more)} in place of ${JSON.stringify(less)}`)
  }
  await visited.pass(10 * SECOND)
  for (const [first, ...others] of TABS[page] ?? []) {
    for (const tab of [...others, first]) {
      for (const { find, fire } of [visited, fresh]) if (find(tab)) fire(find(tab)!.id, 'click')
      await visited.pass(2 * SECOND)
    }
  }
  compare('soon')
  // By then also the last answer to a call from before has come, or stayed away.
  await visited.pass(35 * SECOND)
  compare('for good')
  for (const fault of await visited.leave()) faults.add(fault)
  const told = [
    platform,
    ...(isKnown ? ['second start'] : []),
    ...steps.map(({ name }) => name),
  ].join('; ')
  return [...faults].map((fault) => `HISTORY=${seed}: ${told}: ${fault}`)
}

test.each(visitors)(
  '$page of the $user user is as after a fresh start',
  async (visitor) => {
    const random = createRandom(SEED)
    const found: string[] = []
    for (let count = 0; count < (ONLY ? 1 : HISTORIES); count++) {
      const seed = ONLY || Math.ceil(random() * 1e6)
      found.push(...(await playHistory(visitor, seed)))
      // The engine lets go of a page at its third collection only: by itself it fills gigabytes first.
      collectGarbage()
    }
    expect(found).toEqual([])
  },
  PATIENCE,
)

/** How often each thing was asked, whatever session and time the call names, and the page view reported. */
function countCalls(requests: HttpRequest[]) {
  const counts: Record<string, number> = {}
  for (const request of requests) {
    const { params, path } = readRequest(request)
    // Only a page view has `ext`; other reports may be as many as they like.
    const isReport = path === '/webview/pingd'
    const what = isReport ? params.ext && 'page view' : path + request.body.replace(/\d+/g, '')
    if (what) counts[what] = (counts[what] ?? 0) + 1
  }
  return counts
}

/** Figures of yesterday may go, but what people read and tap stays. */
const LEAST_LEFT = 0.75

test.each(visitors)(
  '$page of the $user user stands after a night that has silenced the servers, and asks no more each morning',
  async (visitor) => {
    let isSilent = false
    const visited = await visitBuilt({
      ...visitor,
      spoil: (server) => (request) => (isSilent ? new Promise(() => {}) : server(request)),
    })
    const { leave, pass, requests, tell } = visited
    /** Answers how much the page then asks. */
    async function sleepFor(days: number) {
      tell('onHide')
      await pass(SECOND)
      vi.setSystemTime(Date.now() + days * DAY)
      const before = requests.length
      tell('onShow')
      await pass(MINUTE)
      const asked = requests.slice(before)
      expect(countCalls(asked)['page view'] ?? 1).toBe(1)
      return asked.length
    }
    const known = textsOf(visited).length
    isSilent = true
    // From Friday to Monday.
    await sleepFor(3)
    expect(textsOf(visited).length).toBeGreaterThan(LEAST_LEFT * known)
    isSilent = false
    const mornings = [await sleepFor(1), await sleepFor(1), await sleepFor(1)]
    expect(mornings[2]).toBeLessThanOrEqual(mornings[0])
    expect(await leave()).toEqual([])
  },
  PATIENCE,
)

test.each(visitors)(
  '$page loads nothing twice for the $user user when the host shows it late',
  async (visitor) => {
    const [usual, late] = [
      await visitBuilt({ ...visitor, shownAfter: 100 }),
      await visitBuilt({ ...visitor, shownAfter: 1500 }),
    ]
    const known = countCalls(usual.requests)
    const counts = Object.entries(countCalls(late.requests))
    expect(counts.filter(([what, count]) => count > (known[what] ?? 1))).toEqual([])
    expect(await late.leave()).toEqual([])
  },
)
