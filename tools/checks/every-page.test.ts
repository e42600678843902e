// What must hold for every page, whatever servers answer and however long people use it.
// `SPOILED_STARTS=100` tries more of the first than CI does, and `SPOILED_SEED=2` something else.
import { expect, test } from 'vitest'
import type { User } from '@/host/circumstances'
import type { Fetch, HttpRequest } from '@/host/http'
import { withFaults } from '@/host/server/faults'
import { DomainTable } from '@/vrn-api/constants/domains'
import { visitBuilt, visitors, type BuiltVisit, type Visited } from './fixtures/built-visits'
import { findFigures } from './fixtures/figures'
import { createRandom, pick, spoilJson } from './spoil'

const STARTS = Number(process.env.SPOILED_STARTS ?? 10)
const SEED = Number(process.env.SPOILED_SEED ?? 1)
/**
 * An hour for each visitor, in ms. With 10 starts a visitor takes up to 32 visits: on each
 * platform one sound, 10 with spoiled answers and 5 with spoiled stored values.
 */
const PATIENCE = 3_600_000

/**
 * Signs that a value or a template reached the screen unformatted, such as "undefined 元", "[object
 * Object]", "{{name}}" or a piece of markup.
 */
const NO_TEXT = /undefined|NaN|\bnull\b|\[object|\{\{|<\/?[a-z]/i

const OWN_HOSTS = new Set(
  Object.values(DomainTable).flatMap(({ domain, env }) => [domain, ...(env?.backup?.domain ?? [])]),
)
const LOGIN = 'vrn_login_info'

/** Who says the session key to whom it doesn't concern. */
function findLeaks({ messages, requests }: Visited, stored: Record<string, string>) {
  if (!stored[LOGIN]) return []
  // The login is JSON within a JSON string, hence parsed twice. It must be sound here, which is
  // why the test below spoils every stored value but this one.
  const { vrskey } = JSON.parse(JSON.parse(stored[LOGIN]))
  const told = messages.filter((each) => each.type === 'trace' && /console|report/.test(each.kind))
  // A relative address gets the host `x` and so counts as foreign unless that host is listed.
  const foreign = requests.filter(({ url }) => !OWN_HOSTS.has(new URL(url, 'https://x').host))
  return [...told, ...foreign]
    .map((each) => JSON.stringify(each))
    .filter((text) => text.includes(vrskey))
    .map((text) => `tells the session key: ${text}`)
}

/** Starts a page, and loads what only its tabs do. */
async function visitWhole(options: BuiltVisit) {
  const visited = await visitBuilt(options)
  if (options.page === 'chosen') for (const tab of ['指数/板块', '持仓']) await visited.tap(tab)
  return visited
}

/**
 * Reads the texts while the page still stands and leaves it last, since leaving has complaints of
 * its own to add. The requests go back too, as the sound visit supplies the paths to spoil.
 */
async function findFaults(options: BuiltVisit & { stored: Record<string, string> }) {
  const visited = await visitWhole(options)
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
 * Without the query, so calls that differ only in their parameters count as one path.
 */
const pathOf = ({ url }: HttpRequest) => new URL(url, 'https://x').pathname
const isReport = (path: string) => /\/webview\/pingd|report_acc_fcgi/.test(path)

/** Spoils the answers of one path, all in the same way. */
function createSpoiler(path: string, random: () => number) {
  let what = ''
  // One entry in eight is a status 500, one is silence and six spoil a value. It is drawn once, so
  // repeated requests meet the same trouble.
  const kind = pick(random, ['500', 'silence', ...Array<string>(6).fill('value')])
  // Each answer starts a new generator from this one seed, so asking again doesn't bring different
  // damage.
  const seed = random() * 2 ** 32
  const spoil =
    (server: Fetch): Fetch =>
    async (request) => {
      if (pathOf(request) !== path) return server(request)
      what = kind
      if (kind === '500') return { status: 500, headers: {}, body: '' }
      // Never settles, so the page has to give up waiting by itself.
      if (kind === 'silence') return new Promise(() => {})
      const answer = await server(request)
      const spoiled = spoilJson(answer.body, createRandom(seed))
      what = spoiled.what
      return { ...answer, body: spoiled.text }
    }
  // `what` is filled in when the path is asked for, so `describe` tells something only after the
  // visit.
  return { spoil, describe: () => `${path} with ${what}` }
}

test.each(visitors)(
  '$page stands for the $user user with a spoiled answer or stored value',
  async (visitor) => {
    // Each visitor starts from the same seed, so a reported fault can be had again with the same
    // SPOILED_SEED and SPOILED_STARTS.
    const random = createRandom(SEED)
    const found: string[] = []
    for (const platform of ['ios', 'android'] as const) {
      const stored: Record<string, string> = {}
      const sound = { ...visitor, platform }
      // The sound visit comes first: it proves that later faults stem from the spoiling, and fills
      // `stored` with what the page keeps.
      const first = await findFaults({ ...sound, stored })
      expect(first.faults).toEqual([])
      // Each path once, so one that is asked often isn't drawn more often. Reports are left out,
      // and no start is spent on them.
      const paths = [...new Set(first.requests.map(pathOf))].filter((path) => !isReport(path))
      const { [LOGIN]: login, ...kept } = stored
      const atFirst: Record<string, string> = login ? { [LOGIN]: login } : {}

      for (let count = 0; count < STARTS; count++) {
        const { spoil, describe } = createSpoiler(pick(random, paths), random)
        // About half the starts find all that was kept, the others only the login, if there is
        // one. Both are copies, so what a spoiled visit stores doesn't reach the next.
        const before = random() < 0.5 ? { ...stored } : { ...atFirst }
        const { faults } = await findFaults({ ...sound, stored: before, spoil })
        found.push(...faults.map((fault) => `${platform}, ${describe()}: ${fault}`))
      }
      // Half as many starts, so 5 of 10, and none if the page stored nothing besides the login.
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
  PATIENCE,
)

/** What pages say when something has worked. */
const SUCCESS = /成功|已(添加|取消|加入|删除|读|导入|开启|关闭)/

test.each(visitors)(
  '$page calls no failure a success for the $user user',
  async (visitor) => {
    const found: string[] = []
    for (const fault of ['refused', 'error-500'] as const) {
      // Does nothing until `visitBuilt` has called `spoil`. The page starts with sound answers,
      // and the fault is set only afterwards, so that what it shows at first can be taken as
      // known.
      let fail = () => {}
      const { fire, leave, pass, shown } = await visitBuilt({
        ...visitor,
        spoil(server) {
          const { answer, setFault } = withFaults(server)
          fail = () => setFault(fault)
          return answer
        },
      })
      fail()
      const known = new Set(shown().map(({ props }) => props.text))
      const tapped = new Set<string>()
      // Looks at the screen anew after each tap, since a tap may bring new texts or other views.
      // Each text is tapped once, whichever view bears it, and the loop ends when no untapped text
      // is shown.
      for (let next; (next = shown().find(({ props }) => !tapped.has(props.text)));) {
        const { text } = next.props
        tapped.add(text)
        fire(next.id, 'click')
        await pass(1000)
        for (const { props } of shown()) {
          if (!known.has(props.text) && (SUCCESS.test(props.text) || NO_TEXT.test(props.text))) {
            found.push(`${fault}, after a tap on "${text}": "${props.text}"`)
          }
          // From now on the text is known, so it is reported only for the tap that brought it.
          known.add(props.text)
        }
      }
      found.push(...(await leave()))
    }
    expect(found).toEqual([])
  },
  PATIENCE,
)

const ROUNDS = 40

test.each(visitors)(
  '$page asks nothing while it is hidden, and grows with no show or pull-down of the $user user',
  async (visitor) => {
    const { fire, leave, messages, pass, requests, tell, views } = await visitBuilt(visitor)

    /** Answers how much the next show and pull-down give the host to do. */
    async function comeBack() {
      tell('onHide')
      await pass(2000)
      const asked = requests.length
      // Requests may still go out in the 2 s after hiding; in the 20 s after those not one may.
      await pass(20_000)
      expect(requests.slice(asked).map(({ url }) => url)).toEqual([])
      const before = messages.length
      tell('onShow')
      await pass(2000)
      const header = views().find(({ events }) => events.has('headerreleased'))
      if (header) fire(header.id, 'headerreleased')
      await pass(4000)
      return messages.length - before
    }
    async function measure() {
      const rounds = []
      // What pages do only now and then falls into one of them.
      for (let count = 0; count < 5; count++) rounds.push(await comeBack())
      return {
        views: views().length,
        listeners: views().reduce((sum, { events }) => sum + events.size, 0),
        work: Math.max(...rounds),
      }
    }
    // The first measure is thrown away, so that what a page does only in its first rounds doesn't
    // count as the early state.
    await measure()
    const early = await measure()
    for (let count = 0; count < ROUNDS; count++) await comeBack()
    const late = await measure()
    // Views and listeners must be the same in number; the work varies from round to round and is
    // bounded below instead.
    expect(late).toEqual({ ...early, work: expect.any(Number) })
    // A listener that each time adds would have made it more by all the rounds.
    expect(late.work - early.work).toBeLessThan(ROUNDS / 2)
    expect(await leave()).toEqual([])
  },
  PATIENCE,
)

test('pages say the same of a fund or an index', async () => {
  const said: Record<string, { where: string; figures: string[] }[]> = {}
  for (const { page, user } of [...visitors, { page: 'chosen', user: 'new' as const }]) {
    const { leave, views } = await visitWhole({ page, user, isStill: true })
    for (const [name, figures] of findFigures(views()[0])) {
      ;(said[name] ??= []).push({ where: `${page} of the ${user} user`, figures })
    }
    expect(await leave()).toEqual([])
  }
  // The first page that names a fund or index is the measure for the others. A page differs if it
  // shares not one figure with it; showing fewer or more is no fault, and a name found on a single
  // page has nothing to be compared with.
  const differ = Object.entries(said).flatMap(([name, [first, ...others]]) =>
    others
      .filter(({ figures }) => !figures.some((figure) => first.figures.includes(figure)))
      .map(
        ({ where, figures }) =>
          `${name}: ${first.figures} in ${first.where}, ${figures} in ${where}`,
      ),
  )
  expect(differ).toEqual([])
})

/**
 * Whole cents add up exactly. The rounding is needed because 1.10 * 100 gives 110.00000000000001,
 * which becomes 110.
 */
const toCents = (yuan: string) => Math.round(Number(yuan.replace(',', '')) * 100)

test.each<User>(['existing', 'second'])(
  'the pages of the %s user agree on what the account holds, and whether that is shown',
  async (user) => {
    // All visits share this one `stored` object, which carries the choice to show or hide the
    // amounts from page to page, so their order matters.
    const options = { user, stored: {}, isStill: true }
    const readAccount = ({ shown }: Visited) => {
      const texts = shown().map(({ props }) => props.text as string)
      // The amount is the text that follows its label.
      const after = (label: string) => texts[texts.findIndex((text) => text.startsWith(label)) + 1]
      return [after('我的资产'), after('今日收益')]
    }
    const home = await visitBuilt({ page: 'index', ...options })
    expect(readAccount(home)).toEqual(['****', '****'])
    await home.tap('显示金额')
    const account = readAccount(home)
    await home.leave()

    const mine = await visitBuilt({ page: 'mine', ...options })
    expect(readAccount(mine)).toEqual(account)
    await mine.tap('隐藏金额')
    await mine.leave()
    expect(readAccount(await visitBuilt({ page: 'index', ...options }))).toEqual(['****', '****'])

    const { shown } = await visitWhole({ page: 'chosen', ...options })
    // A sign and two decimals up to the end of the text: "+12.30" counts, "+1.23%" doesn't.
    const profits = shown().filter(({ props }) => /^[+-][\d,]+\.\d\d$/.test(props.text))
    const sum = profits.reduce((cents, { props }) => cents + toCents(props.text), 0)
    expect(sum).toBe(toCents(account[1]))
  },
)
