// What servers answer and pages have stored may be spoiled in any place. `SPOILED_STARTS=100` tries
// more of it than CI does, and `SPOILED_SEED=2` something else.
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Platform } from '@/host/bundles'
import { createOccasion, TRADING_DAY, type User } from '@/host/circumstances'
import { createMemoryStorage } from '@/host/engine/storage'
import type { Fetch, HttpRequest } from '@/host/http'
import { createServer } from '@/host/server'
import { withFaults } from '@/host/server/faults'
import { DomainTable } from '@/vrn-api/constants/domains'
import { buildBundles } from '../build/bundles'
import { runBundle } from './run-bundle'
import { createRandom, pick, spoilJson } from './spoil'

/**
 * How many starts with spoiled answers a case makes on each platform. Starts with spoiled storage
 * are half as many, rounded up: 10 gives 5, and 5 gives 3.
 */
const STARTS = Number(process.env.SPOILED_STARTS ?? 10)
/**
 * A case makes its own generator from this, so what one case draws doesn't depend on which others
 * run before it.
 */
const SEED = Number(process.env.SPOILED_SEED ?? 1)

// The pages get a clock of their own, and the runner keeps the real one.
const { setImmediate } = globalThis
/** By then a page has shown what it can. */
const SETTLED = 6000

const dist = mkdtempSync(join(tmpdir(), 'spoiled-'))
afterAll(() => rmSync(dist, { recursive: true }))
// Under the test runner's own value, components would keep their prop types.
vi.stubEnv('NODE_ENV', 'production')
/**
 * Built while the module loads, because the list of cases below comes from the bundles' names and
 * the runner wants that list before a test starts.
 */
const bundles = await buildBundles(dist)
vi.unstubAllEnvs()

/**
 * Pages that are missing here are visited as the existing user alone, while `index` makes two
 * cases.
 */
const USERS: Record<string, User[]> = { newUser: ['visitor'], index: ['existing', 'new'] }
const cases = Object.keys(bundles).flatMap((page) =>
  (USERS[page] ?? ['existing']).map((user) => ({ page, user })),
)

let unhandled: unknown[] = []
/**
 * Read at load, before `beforeEach` takes these listeners away, so that `afterEach` can put them
 * back.
 */
const listeners = process.listeners('unhandledRejection')

beforeEach(() => {
  // Months count from 0, so this is the 25th of December, half past ten in local time.
  vi.useFakeTimers({ now: new Date(2026, 11, 25, 10, 30) })
  for (const level of ['debug', 'log', 'info', 'warn', 'error'] as const) {
    vi.spyOn(console, level).mockReturnValue()
  }
  // With the runner's own listeners a rejection would fail the run without a word on what was
  // spoiled. Here it is gathered, and `leave` hands it out as a fault of that visit.
  process
    .removeAllListeners('unhandledRejection')
    .on('unhandledRejection', (reason) => unhandled.push(reason))
})

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  process.removeAllListeners('unhandledRejection')
  for (const listener of listeners) process.on('unhandledRejection', listener)
})

interface Visit {
  page: string
  user: User
  platform?: Platform
  /**
   * The object is read again after a visit to learn what the page has stored, so pass a copy where
   * that must stay as it is.
   */
  stored?: Record<string, string>
  /** Stands between the page and the sample server. */
  spoil?(server: Fetch): Fetch
}

/** Starts a page as the app does, and waits until it has settled. */
async function visit({ page, user, platform = 'ios', stored = {}, spoil }: Visit) {
  // The listener reads this variable at each rejection, so it follows the new array, and a visit
  // answers for what is rejected from here on.
  unhandled = []
  const requests: HttpRequest[] = []
  const circumstances = { user, time: TRADING_DAY }
  const occasion = createOccasion(circumstances)
  const { answer } = createServer()
  const server: Fetch = (request) => answer(request, occasion)
  const respond = spoil?.(server) ?? server
  const { engine, messages, views } = runBundle(dist, platform, bundles[page][platform], {
    circumstances,
    storage: createMemoryStorage(stored),
    // Noted before it is answered, so that a request which gets no answer is in the list too.
    fetch(request) {
      requests.push(request)
      return respond(request)
    },
  })
  // A function, since the tree changes with taps and time. Views with an empty text don't count as
  // showing something.
  const shown = () => views().filter(({ props }) => props.text)
  engine.receive({ type: 'app-event', name: 'onShow', params: {} })
  // The asynchronous variant lets promises go on between timers. Otherwise a timer that is set
  // after an answer would not come due within this time.
  await vi.advanceTimersByTimeAsync(SETTLED)
  return {
    messages,
    requests,
    shown,
    async tap(id: number) {
      engine.receive({ type: 'event', id, name: 'click', params: {} })
      await vi.advanceTimersByTimeAsync(1000)
    },
    /** Ends the page, and answers what nobody has caught. */
    async leave() {
      // The order matters: the page hears that it is hidden, then its remaining timers are
      // dropped, and then one turn of the real event loop lets Node report rejections that nobody
      // has handled. The faked `setImmediate` would wait for a clock that nobody moves.
      engine.receive({ type: 'app-event', name: 'onHide', params: {} })
      vi.clearAllTimers()
      await new Promise((resolve) => setImmediate(resolve))
      return unhandled.map((reason) => `unhandled: ${(reason as Error)?.stack ?? reason}`)
    },
  }
}

type Visited = Awaited<ReturnType<typeof visit>>

/**
 * `null` counts as a whole word alone, and `<` if a letter follows, with or without a slash: "<b"
 * is caught, "< 5" is not.
 */
const NO_TEXT = /undefined|NaN|\bnull\b|\[object|\{\{|<\/?[a-z]/i

/**
 * The session key may go to these hosts, backups included.
 */
const OWN_HOSTS = new Set(
  Object.values(DomainTable).flatMap(({ domain, env }) => [domain, ...(env?.backup?.domain ?? [])]),
)
const LOGIN = 'vrn_login_info'

/** Who says the session key to whom it doesn't concern. */
function findLeaks({ messages, requests }: Visited, stored: Record<string, string>) {
  // Without a stored login there is no key to look for.
  if (!stored[LOGIN]) return []
  // The stored value is JSON within a JSON string, hence the two rounds of parsing.
  const { vrskey } = JSON.parse(JSON.parse(stored[LOGIN]))
  const told = messages.filter((each) => each.type === 'trace' && /console|report/.test(each.kind))
  // A url without a host takes that of the base, so it is searched for the key unless the table
  // lists `x`.
  const foreign = requests.filter(({ url }) => !OWN_HOSTS.has(new URL(url, 'https://x').host))
  return [...told, ...foreign]
    .map((each) => JSON.stringify(each))
    .filter((text) => text.includes(vrskey))
    .map((text) => `tells the session key: ${text}`)
}

/**
 * An empty list of faults means that the page stood. The texts are read before `leave`, which
 * hides the page, and the login is taken from `stored` as it is after the visit.
 */
async function findFaults(options: Visit & { stored: Record<string, string> }) {
  const visited = await visit(options)
  const texts = visited.shown().map(({ props }) => props.text as string)
  const faults = [
    ...(texts.length ? [] : ['nothing is shown']),
    ...texts.filter((text) => NO_TEXT.test(text)).map((text) => `shows "${text}"`),
    ...findLeaks(visited, options.stored),
    ...(await visited.leave()),
  ]
  return { faults, requests: visited.requests }
}

/**
 * The query is dropped, so calls that differ in their parameters alone are spoiled together.
 */
const pathOf = ({ url }: HttpRequest) => new URL(url, 'https://x').pathname
const isReport = (path: string) => /\/webview\/pingd|report_acc_fcgi/.test(path)

/** Spoils the answers of one path, all in the same way. */
function createSpoiler(path: string, random: () => number) {
  // Filled in when a request is answered, so call `describe` after the visit. If the path is asked
  // several times, the last answer counts.
  let what = ''
  // Six of the eight entries are `value`, as there are many ways to spoil a value but one way to
  // fail or to be silent.
  const kind = pick(random, ['500', 'silence', ...Array<string>(6).fill('value')])
  // Drawn once, and a new generator is made from it for each answer. So the number of requests,
  // which may vary, doesn't shift what the shared generator draws for later starts.
  const seed = random() * 2 ** 32
  const spoil =
    (server: Fetch): Fetch =>
    async (request) => {
      if (pathOf(request) !== path) return server(request)
      what = kind
      if (kind === '500') return { status: 500, headers: {}, body: '' }
      // This promise stays open, so the page has to get by without an answer.
      if (kind === 'silence') return new Promise(() => {})
      const answer = await server(request)
      const spoiled = spoilJson(answer.body, createRandom(seed))
      what = spoiled.what
      return { ...answer, body: spoiled.text }
    }
  return { spoil, describe: () => `${path} with ${what}` }
}

test.each(cases)(
  '$page stands for the $user user whatever it gets',
  async ({ page, user }) => {
    const random = createRandom(SEED)
    const found: string[] = []
    for (const platform of ['ios', 'android'] as const) {
      const stored: Record<string, string> = {}
      const sound = { page, user, platform }
      // A sound visit comes first. It must be without faults, or those found later would say
      // nothing about spoiling, and it yields the paths and the stored values to spoil.
      const first = await findFaults({ ...sound, stored })
      expect(first.faults).toEqual([])
      const paths = [...new Set(first.requests.map(pathOf))].filter((path) => !isReport(path))
      // The login is passed on as it is, and the rest is what the second loop spoils.
      const { [LOGIN]: login, ...kept } = stored
      const atFirst = login ? { [LOGIN]: login } : {}

      for (let count = 0; count < STARTS; count++) {
        const path = pick(random, paths)
        const { spoil, describe } = createSpoiler(path, random)
        // About half of the starts find all that the sound visit has stored, the others the login
        // at most, as on a first start. Copies keep one visit's writes out of the next.
        const before = random() < 0.5 ? { ...stored } : { ...atFirst }
        const { faults } = await findFaults({ ...sound, stored: before, spoil })
        found.push(...faults.map((fault) => `${platform}, ${describe()}: ${fault}`))
      }
      // Pages that store nothing besides the login skip this.
      for (let count = 0; count < STARTS / 2 && Object.keys(kept).length; count++) {
        const key = pick(random, Object.keys(kept))
        const { text, what } = spoilJson(kept[key], random)
        const spoiled = { ...stored, [key]: text || 'null' }
        const { faults } = await findFaults({ ...sound, stored: spoiled })
        found.push(...faults.map((fault) => `${platform}, stored ${key} with ${what}: ${fault}`))
      }
    }
    expect(found).toEqual([])
  },
  3_600_000,
)

/** What pages say when something has worked. */
const SUCCESS = /成功|已(添加|取消|加入|删除|读|导入|开启|关闭)/

test.each(cases)(
  '$page calls no failure a success for the $user user',
  async ({ page, user }) => {
    const found: string[] = []
    for (const fault of ['refused', 'error-500'] as const) {
      // Set while `visit` runs, since it calls `spoil` before the page starts. That is why the `!`
      // below holds.
      let setFault: ReturnType<typeof withFaults>['setFault']
      const { leave, shown, tap } = await visit({
        page,
        user,
        spoil(server) {
          const faulty = withFaults(server)
          ;({ setFault } = faulty)
          return faulty.answer
        },
      })
      // Switched on after the page has settled, so it starts with sound answers and the taps alone
      // meet the fault.
      setFault!(fault)
      // What was there before the first tap is no news: a label such as "已添加" may rightly stand in
      // a list.
      const known = new Set(shown().map(({ props }) => props.text))
      const tapped = new Set<string>()
      // Looks at the page anew after each tap, since a tap may bring or remove views. Views with
      // the same text get one tap between them, and the loop ends when no shown text is left
      // untapped.
      for (let next; (next = shown().find(({ props }) => !tapped.has(props.text)));) {
        const { text } = next.props
        tapped.add(text)
        await tap(next.id)
        const news = shown().filter(({ props }) => !known.has(props.text))
        for (const { props } of news) {
          known.add(props.text)
          if (SUCCESS.test(props.text) || NO_TEXT.test(props.text)) {
            found.push(`${fault}, after a tap on "${text}": "${props.text}"`)
          }
        }
      }
      found.push(...(await leave()))
    }
    expect(found).toEqual([])
  },
  600_000,
)
