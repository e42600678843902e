// A page knows whose it is at every show, and asks for a login no more often than people can bear.
import { expect, test, vi } from 'vitest'
import type { User } from '@/host/circumstances'
import type { Fetch, HttpRequest } from '@/host/http'
import { isCall, readRequest } from '@/host/server/read-request'
import { visitBuilt, visitors, type BuiltVisit, type Visited } from './fixtures/built-visits'

/**
 * In ms, ten minutes for a whole case, since one case opens its page several times.
 */
const PATIENCE = 600_000

/** While the market is open, these ask again and again. */
const POLLING = ['chosen', 'index']

/** Those that have a login. */
const pages = [...new Set(visitors.map(({ page }) => page))].filter((page) => page !== 'newUser')

/**
 * Looks up `setTimeout` at each call, so under a faked clock it ends when that clock is moved on.
 */
const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/**
 * Tells sessions apart: requests with the same value belong to the same session, and those without
 * one to nobody.
 */
const tokenOf = (request: HttpRequest): unknown => readRequest(request).params.g_tk

/** Between a page and its servers: sessions that these refuse, and answers that they keep back. */
function standBetween() {
  // All tokens seen so far, also those of requests that aren't calls.
  const sessions = new Set<unknown>()
  let isRefused = (_token: unknown) => false
  let held: Promise<void> | undefined
  return {
    spoil:
      (server: Fetch): Fetch =>
      async (request) => {
        const token = tokenOf(request)
        if (token) sessions.add(token)
        // The server is asked before any delay, so an answer that is kept back still belongs to
        // the moment of its request.
        const answer = server(request)
        // Refusal is judged after this wait, so an `expire` within these 100 ms also hits the
        // calls under way.
        await wait(100)
        if (!token || !isCall(readRequest(request).path)) return answer
        if (isRefused(token)) {
          return { status: 200, headers: {}, body: '{"retcode":"61610099","retmsg":"登录已过期"}' }
        }
        // Reads the variable now. A call that is already waiting keeps its promise until
        // `release`, even if `goOn` has cleared the variable for later ones.
        await held
        return answer
      },
    expire() {
      // A copy, because `sessions` goes on growing. Tokens first seen later are accepted, so a new
      // login helps here, whereas after `refuseAll` it doesn't.
      const known = new Set(sessions)
      isRefused = (token) => known.has(token)
    },
    refuseAll() {
      isRefused = () => true
    },
    /** From now on answers are kept back: those to calls until `goOn`, until `release`. */
    hold() {
      // The executor runs at once, so `release` is the real one by the time it is returned.
      let release = () => {}
      held = new Promise((resolve) => (release = resolve))
      return { goOn: () => (held = undefined), release }
    },
  }
}

interface LoginScreen {
  /** The person closes it, in place of typing a password. */
  isClosed: boolean
  /** The host hides the page behind it. */
  hidesPage: boolean
}

/** Counts how often the person sees the host's login. */
function followLogins({ host, tell }: Visited, { isClosed, hidesPage }: LoginScreen) {
  // Wraps the login that the host has at this moment. Logins before this call aren't counted, so
  // put it in place before the page has a reason to ask.
  const { login } = host
  let count = 0
  host.login = async (...args) => {
    // Counted when the screen is asked for, whatever becomes of it.
    count++
    await wait(200)
    if (hidesPage) tell('onHide')
    await wait(3000)
    // A closed screen leaves the host's own login uncalled, so no new session comes of it.
    const answer = isClosed ? { retcode: -1, retmsg: 'cancelled' } : await login(...args)
    // Put off by a timer, so the page has the answer first and hears of the show afterwards.
    if (hidesPage) setTimeout(() => tell('onShow'))
    return answer
  }
  return () => count
}

/**
 * Four screens: closed or used, and with the page left in view or hidden.
 */
const SCREENS = [true, false].flatMap((isClosed) =>
  [false, true].map((hidesPage) => ({ isClosed, hidesPage })),
)

test.each(pages.filter((page) => page !== 'preLook'))(
  '%s asks for a login once when it is closed, and twice when it is of no use',
  async (page) => {
    const found: string[] = []
    for (const screen of SCREENS) {
      // Someone who has closed the screen isn't to be asked again. After a login that went
      // through, the servers still refuse, and one more try is allowed.
      const limit = screen.isClosed ? 1 : 2
      for (const isAtStart of [true, false]) {
        const { expire, refuseAll, spoil } = standBetween()
        if (isAtStart) refuseAll()
        // Without a wait at first, the counter is there before the page gets the ten seconds in
        // which it starts.
        const visited = await visitBuilt({ page, user: 'existing', spoil, wait: 0 })
        const countLogins = followLogins(visited, screen)
        await visited.pass(10_000)
        // If the screen is closed, no new token comes, and refusing the known ones is enough. If
        // it is used, the new session must be refused too, or the login would help.
        if (!isAtStart) (screen.isClosed ? expire : refuseAll)()
        await visited.pass(120_000)
        const first = countLogins()
        visited.pullDown()
        await visited.pass(120_000)
        const second = countLogins() - first
        // Pages that don't poll may have no call to make while they stand open, so there no login
        // at all is fine as well. For `message` that passes, for `index` it is a fault.
        const isAsked = isAtStart || POLLING.includes(page)
        // A pull-down is a wish of the person's own, so it has a limit to itself: with a closed
        // screen, one login before it and one after it pass.
        if (first > limit || second > limit || (isAsked && first < limit)) {
          found.push(
            `expired ${isAtStart ? 'at the start' : 'while open'}, ${JSON.stringify(screen)}: ${first} logins, and ${second} after a pull-down`,
          )
        }
        found.push(...(await visited.leave()))
      }
    }
    expect(found).toEqual([])
  },
  PATIENCE,
)

test.each([true, false])(
  'a login that is closed in the morning stays closed, though the servers tell no time; hides the page: %s',
  async (hidesPage) => {
    const { refuseAll, spoil } = standBetween()
    const visited = await visitBuilt({
      page: 'message',
      user: 'existing',
      // The time request is left open inside the other wrapper, which therefore still sees every
      // request and can refuse the calls.
      spoil: (server) =>
        spoil((request) =>
          request.url.includes('time.shtml') ? new Promise(() => {}) : server(request),
        ),
    })
    const countLogins = followLogins(visited, { isClosed: true, hidesPage })
    refuseAll()
    visited.tell('onHide')
    // Moves the date on by twelve hours without running the timers in between.
    vi.setSystemTime(Date.now() + 12 * 3_600_000)
    // Some hosts tell of a show twice.
    for (let shows = 0; shows < 2; shows++) {
      visited.tell('onShow')
      await visited.pass(60_000)
    }
    // One for both shows together, though each had a minute to ask.
    expect(countLogins()).toBe(1)
    expect(await visited.leave()).toEqual([])
  },
)

test.each(pages.filter((page) => page !== 'preLook'))(
  '%s asks for a login only when it is looked at, and then has all that it missed',
  async (page) => {
    // The measure for the cases below: what the page shows with a session that holds.
    const usual = await visitBuilt({ page, user: 'existing', isStill: true })
    // Once a day yesterday's profit rolls away.
    const whole = [...textsOf(usual)].filter((text) => text !== '昨日收益')
    await usual.leave()
    // A name, the number of logins expected after the show, and what happens while the page is
    // hidden. Someone who has logged in elsewhere or has logged out isn't to be asked.
    const cases: [string, number, (visited: Visited, logIn: () => unknown) => unknown][] = [
      ['nothing happens', 1, () => {}],
      ['the person logs in on another page', 0, (_, logIn) => logIn()],
      ['the person logs out', 0, ({ become }) => become('visitor')],
    ]
    for (const [meanwhile, logins, happen] of cases) {
      const { expire, spoil } = standBetween()
      const visited = await visitBuilt({ page, user: 'existing', isStill: true, spoil, wait: 50 })
      const { host, leave, pass, tell } = visited
      const { login } = host
      const countLogins = followLogins(visited, { isClosed: false, hidesPage: false })
      expire()
      tell('onHide')
      await pass(60_000)
      // The name stands on both sides so that a failure tells which case it was. While the page is
      // hidden, the expired session must not lead to a login.
      expect([meanwhile, countLogins()]).toEqual([meanwhile, 0])
      // This `login` was taken before the counter wrapped it, so logging in elsewhere doesn't
      // count as asked by the page.
      await happen(visited, () => login({}))
      tell('onShow')
      await pass(20_000)
      expect([meanwhile, countLogins()]).toEqual([meanwhile, logins])
      const texts = textsOf(visited)
      const missing = whole.filter((text) => !texts.has(text))
      // After a logout the page is a visitor's and may rightly lack some of these texts.
      if (meanwhile !== 'the person logs out') expect([meanwhile, missing]).toEqual([meanwhile, []])
      expect(await leave()).toEqual([])
    }
  },
  PATIENCE,
)

test.each(pages.filter((page) => page !== 'preLook'))(
  '%s asks again on the next day when the host has lost a login',
  async (page) => {
    const { expire, spoil } = standBetween()
    const visited = await visitBuilt({ page, user: 'existing', spoil, wait: 50 })
    const { host, leave, pass, tell } = visited
    const { login } = host
    let isLost = false
    // Stays open for good, as if the host had forgotten it. The flag shows that the page did ask.
    host.login = () => new Promise(() => (isLost = true))
    expire()
    await pass(10_000)
    expect(isLost).toBe(true)
    tell('onHide')
    vi.setSystemTime(Date.now() + 24 * 3_600_000)
    // Put back before `followLogins`, which would otherwise wrap the login that gives no answer.
    host.login = login
    const countLogins = followLogins(visited, { isClosed: false, hidesPage: false })
    tell('onShow')
    await pass(20_000)
    // The lost login is still open, yet it must not keep the page from asking anew.
    expect(countLogins()).toBe(1)
    expect(await leave()).toEqual([])
  },
)

/** What a page shows to this user once amounts and holdings are to be seen. */
async function visitOpenly(options: BuiltVisit) {
  const visited = await visitBuilt({ ...options, isStill: true })
  // Pages without these buttons are left as they are.
  for (const name of ['显示金额', '持仓']) {
    if (visited.find(name)) await visited.tap(name)
  }
  return visited
}

const textsOf = ({ shown }: Visited) => new Set(shown().map(({ props }) => props.text as string))

async function readTexts(options: BuiltVisit) {
  const visited = await visitOpenly(options)
  const texts = textsOf(visited)
  await visited.leave()
  return texts
}

/** What nobody but the existing user sees on this page. */
async function findPersonalTexts(page: string) {
  const texts = await readTexts({ page, user: 'existing' })
  const others = [
    await readTexts({ page, user: 'second' }),
    await readTexts({ page, user: 'visitor' }),
  ]
  // If the existing user sees A, B and C, the second one A and a visitor B, then C remains.
  return [...texts].filter((text) => !others.some((other) => other.has(text)))
}

/** The others show the same to everybody. */
const PERSONAL = ['chosen', 'index', 'message', 'mine']

test.each(pages)(
  '%s is the next person’s as soon as it is shown',
  async (page) => {
    const personal = await findPersonalTexts(page)
    // Without personal texts the checks below would pass whatever the page shows, so these pages
    // must have some.
    if (PERSONAL.includes(page)) expect(personal).not.toEqual([])

    const found: string[] = []
    for (const next of ['second', 'visitor'] satisfies User[]) {
      for (const isSilent of [false, true]) {
        const { hold, spoil } = standBetween()
        const visited = await visitOpenly({ page, user: 'existing', spoil })
        const { become, leave, pass, pullDown, requests, tell } = visited
        const check = (when: string) => {
          const left = [...textsOf(visited)].filter((text) => personal.includes(text))
          if (left.length) found.push(`${next}, ${when}: ${left.join(' | ')}`)
        }
        // These answers come when the person is gone.
        const { goOn, release } = hold()
        pullDown()
        await pass(1000)
        tell('onHide')
        await pass(5000)
        // Marks where the next person's requests begin.
        const asked = requests.length
        // Sessions used up to now. The next person's requests must carry none of them.
        const former = new Set(requests.map(tokenOf).filter(Boolean))
        become(next)
        // In the silent round the new person's calls are kept back as well, so the old content has
        // to go without the help of an answer.
        if (!isSilent) goOn()
        tell('onShow')
        await pass(300)
        check(`300 ms after the show${isSilent ? ' with silent servers' : ''}`)
        await pass(10_000)
        // A partner's tool gets a token that says who the person is.
        if (visited.find('持仓透视')) await visited.tap('持仓透视')
        // Now the answers to the former person's pull-down arrive, and nothing of them may be
        // shown.
        release()
        await pass(10_000)
        check('after a late answer')
        const calls = requests.slice(asked).filter((request) => former.has(tokenOf(request)))
        found.push(
          ...calls.map((call) => `${next}: ${readRequest(call).path} gets the former session`),
        )
        found.push(...(await leave()))
      }
    }
    expect(found).toEqual([])
  },
  PATIENCE,
)

test.each(PERSONAL)('%s is the next person’s although the host has lost a login', async (page) => {
  const personal = await findPersonalTexts(page)
  const found: string[] = []
  for (const next of ['second', 'visitor'] satisfies User[]) {
    // How long the host takes to read its storage, and so how long the page may not know who is
    // there.
    for (const readingTime of [0, 3000]) {
      const { expire, spoil } = standBetween()
      const visited = await visitOpenly({ page, user: 'existing', spoil })
      const { become, host, leave, pass, pullDown, requests, tell } = visited
      const { getStorage, login } = host
      const check = (when: string) => {
        const left = [...textsOf(visited)].filter((text) => personal.includes(text))
        if (left.length) found.push(`${next}, ${readingTime} ms, ${when}: ${left.join(' | ')}`)
      }
      let answerLogin: (() => void) | undefined
      // Calls the host's own login when it is answered, not when it is asked for. By then the next
      // person is there.
      host.login = (...args) =>
        new Promise((resolve) => (answerLogin = () => resolve(login(...args))))
      expire()
      pullDown()
      await pass(5000)
      // The page must be waiting for a login, or the rest would test nothing.
      expect(answerLogin).toBeDefined()
      tell('onHide')
      await pass(60_000)
      become(next)
      const asked = requests.length
      host.getStorage = async (...args) => {
        await wait(readingTime)
        return getStorage(...args)
      }
      tell('onShow')
      // With 3000 ms of reading, the check comes 3300 ms after the show: 300 ms are left once the
      // storage has answered.
      await pass(readingTime + 300)
      check('soon')
      await pass(60_000)
      // No call of theirs waits for that login.
      expect(requests.slice(asked).some(tokenOf)).toBe(next === 'second')
      answerLogin!()
      await pass(10_000)
      check('after the answer')
      found.push(...(await leave()))
    }
  }
  expect(found).toEqual([])
})

test.each(PERSONAL)('%s stays whose it is when the host gives no answer', async (page) => {
  const personal = await findPersonalTexts(page)
  // Once the host refuses at once, and once it doesn't answer at all.
  for (const fail of [() => Promise.reject(new Error('busy')), () => new Promise(() => {})]) {
    const visited = await visitOpenly({ page, user: 'existing' })
    const { host, leave, pass, pullDown, requests, tell } = visited
    const { getStorage } = host
    // Other keys are read as usual, so it is the question of who is there that fails.
    host.getStorage = (...args) =>
      JSON.stringify(args).includes('vrn_login_info') ? fail() : getStorage(...args)
    tell('onHide')
    await pass(60_000)
    tell('onShow')
    await pass(10_000)
    pullDown()
    await pass(10_000)
    const texts = textsOf(visited)
    // Not knowing isn't the same as knowing that somebody else is there, so personal texts must
    // remain.
    expect(personal.filter((text) => texts.has(text))).not.toEqual([])
    // One token from the first request to the last: the session is neither dropped nor exchanged.
    expect(new Set(requests.map(tokenOf).filter(Boolean)).size).toBe(1)
    expect(await leave()).toEqual([])
  }
})

test.each([
  ['chosen', '添加以来'],
  ['index', '债市晴雨'],
  ['mine', '黄金会员'],
])('the first picture of %s shows what was stored for the person', async (page, text) => {
  // Filled by the first visit and handed to the second, which has nothing else to draw from.
  const stored = {}
  await (await visitBuilt({ page, user: 'existing', stored })).leave()
  // Leaves all requests open, so what the second visit shows of the person can't come from a
  // server.
  const silence = () => () => new Promise<never>(() => {})
  const visited = await visitBuilt({ page, user: 'existing', stored, spoil: silence })
  // Before it comes the empty frame.
  const picture = visited.messages.find(
    ({ type, ...scene }) => type === 'scene' && JSON.stringify(scene).length > 5000,
  )
  // Looks into that one picture, so a text that is drawn later doesn't count.
  expect(JSON.stringify(picture)).toContain(text)
  await visited.leave()
})
