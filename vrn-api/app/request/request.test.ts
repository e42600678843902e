/*
 * Drives `request` from the page's side against a simulated host and judges it by what that host
 * recorded: `host.requests` for what reached servers, `host.calls` for bridge calls, `host.store`
 * for the login record. Before each test the host is reset and the modules are loaded afresh,
 * because the login gate keeps its budget and its running read in module variables. Tests that
 * need the gate, the login, the page life or the message bus therefore import them inside the
 * test, to get the same instances as `request`. Latches hold back answers and logins, so that the
 * order of events is fixed rather than left to chance.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { Service } from '@/host/server/service'
import { host } from '@/host/test/ios'
import type { RequestOptions } from '.'
import { md5Hex } from '../../utils/digest'

const OWN = 'https://www.kelmorawm.example.com'
/**
 * Counts as an RPC address, so it is posted as JSON whatever method the call names.
 */
const RPC = '/fbp/fund/v1/sample.facade.FundAo.QueryFund'

let request: typeof import('.').request
let lines: unknown[][]

beforeEach(async () => {
  host.reset()
  lines = []
  for (const level of ['log', 'warn', 'error'] as const) {
    // Spied on before the import below, so that what modules log while loading is caught as well.
    vi.spyOn(console, level).mockImplementation((...args) => void lines.push(args))
  }
  // Without this, logins used up in one test would be missing from the next one's budget.
  vi.resetModules()
  request = (await import('.')).request
})

afterEach(() => {
  vi.restoreAllMocks()
  // `getApp`, `getCurrentPages` and the prefetched lists are all stubbed as globals.
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

const callsOf = (name: string) => host.calls.filter(([call]) => call === name)
/**
 * Reads the store anew at each call, so a value taken before a login can be compared with one
 * taken after it.
 */
const loginRecord = () => JSON.parse(host.store.get('vrn_login_info') as string)
/**
 * A name that occurs twice shows up once here, with its last value. Duplicates have to be looked
 * for in the address itself.
 */
const queryOf = (url: string) => Object.fromEntries(new URL(url).searchParams)
const failureReports = () => callsOf('Wardel.reportEvent').map(([, report]) => report.logcode)

/**
 * A promise settled from outside. The executor runs at once, so `open` is already the resolver
 * when it is returned.
 */
function createLatch() {
  let open = () => {}
  const opened = new Promise<void>((resolve) => (open = resolve))
  return { open, opened }
}

describe('a call leaves', () => {
  it('after the login record was read once, however many there are', async () => {
    await Promise.all(['/a.cgi', '/b.cgi', RPC].map((url) => request(url)))
    // The first call starts the read; the others find `reading` set and wait for the same promise.
    expect(callsOf('yg.getStorage')).toHaveLength(1)
    expect(host.requests).toHaveLength(3)
    // The two GETs have the token in their query, so the body is parsed for the RPC alone. Parsing
    // the empty body of a GET would throw.
    const tokens = host.requests.map(({ url, body }) => queryOf(url).g_tk ?? JSON.parse(body).g_tk)
    expect(new Set(tokens).size).toBe(1)
    expect(tokens[0]).toMatch(/^\d+$/)
  })

  it('as a GET with its parameters in the query', async () => {
    // The address brings its own `_`. `refresh` then replaces the digits instead of adding a
    // second field.
    await request('/app/list.cgi?page=2&_=1', { word: '基金&', none: null })
    const [{ url, method, headers }] = host.requests
    expect(method).toBe('GET')
    expect(url).toMatch(`${OWN}/app/list.cgi?page=2&_=`)
    expect(url.match(/_=/g)).toHaveLength(1)
    expect(queryOf(url)).toMatchObject({
      page: '2',
      word: '基金&',
      OutPutType: 'JSON',
      report_platform: 'app',
    })
    // A null parameter is left out, not sent as the text "null".
    expect(queryOf(url)).not.toHaveProperty('none')
    expect(headers.cookie).toContain(`vrskey=${loginRecord().vrskey};`)
  })

  it('as a posted form, or as posted JSON to the gateway whatever was asked', async () => {
    await request('/app/buy.cgi', { amount: 1, note: 'a b' }, { method: 'post' })
    // Asks for GET on purpose: the RPC address overrules it, and the array stays an array because
    // the body is JSON.
    await request(RPC, { codes: ['1'] }, { method: 'get' })
    const [form, json] = host.requests
    expect(form.method).toBe('POST')
    // The order is that of `fields` in `prepareRequestConfig`: the JSON flag, the page's
    // parameters, the token last.
    expect(form.body).toMatch(/^OutPutType=JSON&amount=1&note=a%20b&g_tk=\d+$/)
    expect(json.method).toBe('POST')
    expect(JSON.parse(json.body)).toMatchObject({ OutPutType: 'JSON', codes: ['1'] })
  })

  it('as it was made, whatever the page does to its records afterwards', async () => {
    const params = { page: 1 }
    const first = request('/a.cgi', params, { cache: true })
    // Runs before the first call has left. The call still sends page 1, since `request` copied the
    // parameters before its first await.
    params.page++
    await first
    expect(queryOf(host.requests[0].url).page).toBe('1')
    // Now asks for page 2. A hit here would mean that the first answer had been kept under the
    // changed record.
    expect(await request('/a.cgi', params, { cache: true })).toMatchObject({ fromCache: false })
  })

  // Columns: address, options, expected address after our origin, expected body. `skipRandomToken`
  // drops the token from a GET but not from a POST, as the second and third rows show. The third
  // also shows that `adaptiveOrigin` swaps the host and leaves the double slash of the path alone.
  // With `ignoreLoginInfo` nothing is added, and a POST goes out as JSON even without
  // `shouldStringify`.
  it.each<[string, RequestOptions, string, string]>([
    ['/a.cgi', {}, '/a.cgi?report_platform=app&_=N&OutPutType=JSON&id=N&g_tk=N', ''],
    ['a.cgi', { skipRandomToken: true, useJson: false }, '/a.cgi?report_platform=app&id=N', ''],
    [
      'https://elsewhere.example.net//a.cgi?b=c',
      { adaptiveOrigin: true, skipRandomToken: true, type: 'post' },
      '//a.cgi?b=c&report_platform=app',
      'OutPutType=JSON&id=N&g_tk=N',
    ],
    [
      '/a.cgi',
      { method: 'POST', shouldStringify: true, useJson: false },
      '/a.cgi?report_platform=app&_=N',
      '{"id":N,"g_tk":"N"}',
    ],
    ['/a.cgi', { ignoreLoginInfo: true }, '/a.cgi?id=N', ''],
    ['/a.cgi', { ignoreLoginInfo: true, method: 'post' }, '/a.cgi', '{"id":N}'],
  ])('from %s with %j to %s', async (url, options, ...expected) => {
    await request(url, { id: 7 }, options)
    const [sent] = host.requests
    // Random number, token and id differ in length and value, so each run of digits becomes one N:
    // `id=7` turns into `id=N`.
    const general = (text: string) => text.replace(/\d+/g, 'N')
    expect([general(sent.url), general(sent.body)]).toEqual([OWN + expected[0], expected[1]])
  })

  it("with the page's headers, which can't replace the login", async () => {
    // `mergeHeaders` compares names in lower case and lets later ones win. The page's
    // `Content-Type` thus replaces the default, while its `Cookie` gives way to the login's
    // `cookie`.
    const headers = { 'Content-Type': 'text/plain', Cookie: 'vrskey=mine', ticket: 't' }
    await request('/a.cgi', null, { headers })
    // Compares the whole record, so a leftover `Cookie` or a second content type would fail here.
    expect(host.requests[0].headers).toEqual({
      'Content-Type': 'text/plain',
      cookie: expect.stringContaining(loginRecord().vrskey),
      ticket: 't',
      Accept: 'application/json',
      'X-Requested-With': 'XMLHttpRequest',
    })
  })

  it('not at all while the host has no login record', async () => {
    const record = host.store.get('vrn_login_info')
    // The stored text is "null", which parses to null: the host answers, but has nobody to name.
    host.store.set('vrn_login_info', 'null')
    await expect(request('/a.cgi')).rejects.toThrow('调用终端getStorage返回null!')
    // No report either: `handleLoginException` leaves out `NoLogin`, as having no login is normal
    // for visitors.
    expect([host.requests, failureReports()]).toEqual([[], []])
    host.store.set('vrn_login_info', record)
    // A failed read clears `reading`, so the next call asks the host again instead of meeting the
    // old failure.
    expect(await request('/a.cgi')).toMatchObject({ retcode: '0' })
  })

  it('after another look at the record when the page is meant for another account', async () => {
    await request('/a.cgi')
    // The digest fits the account of the record, so the login at hand will do and the count stays
    // at 1.
    vi.stubGlobal('getApp', () => ({ getUrlParam: () => ({ idfa: md5Hex('100200300') }) }))
    await request('/a.cgi')
    expect(callsOf('yg.getStorage')).toHaveLength(1)
    vi.stubGlobal('getApp', () => ({ getUrlParam: () => ({ idfa: md5Hex('7') }) }))
    await Promise.all([request('/a.cgi'), request('/b.cgi')])
    // Reading again doesn't cure the mismatch, since the host's record is the same. The second
    // call waits for the first one's read, still finds the wrong account and reads once more: 1 +
    // 2 = 3.
    expect(callsOf('yg.getStorage')).toHaveLength(3)
    expect(failureReports()).toContain('base-request-reAuth')
  })

  // Our origin is compared with a slash behind it, so a longer host name doesn't pass as ours. For
  // other addresses everything up to the first slash counts as the host, including a name before
  // an @, and it has to be https.
  it.each([
    ['a foreign host', 'https://elsewhere.example.net/a.cgi', {}],
    ['a host that only looks like ours', `${OWN}.example.net/a.cgi`, {}],
    ['a foreign host behind our name', `${OWN}@elsewhere.example.net/a.cgi`, {}],
    ['a foreign host without a scheme', '//elsewhere.example.net/a.cgi', {}],
    ['a partner of the table', 'https://www.fotic.example.com/a.cgi', {}],
    ['the image CDN', 'https://img.cdn.example.com/a.cgi', {}],
    ['the resource CDN', '//res.cdn.example.com/a.cgi', {}],
    ['a call that wants none', '/a.cgi', { ignoreLoginInfo: true }],
    ['our own host unencrypted', 'http://www.kelmorawm.example.com/a.cgi', {}],
    ['our own host without credentials', '/a.cgi', { withCredentials: false }],
  ])('without login data to %s', async (_, url, options) => {
    await request(url, {}, options)
    // Once more as a POST, because the token then travels in the body instead of the query.
    await request(url, {}, { ...options, method: 'post' })
    expect(host.requests).toHaveLength(2)
    for (const { url, headers, body } of host.requests) {
      expect(headers).not.toHaveProperty('cookie')
      // Address and body joined, so one check covers both places where a token could be.
      expect(url + body).not.toContain('g_tk')
    }
  })

  // Neither address begins with our own origin, so they are let in by the host table or the list
  // of assistant hosts.
  it.each(['www2.bravik.example.com', 'ai.kelmorawm.example.com'])(
    'with login data to %s',
    async (name) => {
      await request(`//${name}/a.cgi`)
      const [{ url, headers }] = host.requests
      // Also shows that an address without a scheme gets https, which login data requires.
      expect(url).toMatch(new RegExp(`^https://${name}/.*g_tk=\\d`))
      expect(headers.cookie).toBeTruthy()
    },
  )
})

describe('the cache', () => {
  it('answers the second call, unless the first had an error code', async () => {
    // These answers give their code as `ret`, which counts like `retcode`: the 5 below keeps its
    // answer out of the cache.
    host.server.services['/good.cgi'] = () => ({ ret: '0', rate: 3 })
    host.server.services['/bad.cgi'] = () => ({ ret: '5' })
    const ask = (url: string) => request(url, { a: 1 }, { cache: true })
    expect(await ask('/good.cgi')).toMatchObject({ rate: 3, fromCache: false })
    expect(await ask('/good.cgi')).toMatchObject({ rate: 3, fromCache: true })
    expect(host.requests).toHaveLength(1)

    await ask('/bad.cgi')
    expect(await ask('/bad.cgi')).toMatchObject({ ret: '5', fromCache: false })
  })

  // Columns: options of the first call, its answer, and whether a second call with `cache` is
  // spared. `forceCache` keeps even the error code 5. Policy 0 is `Readonly`, so nothing is
  // stored.
  it.each<[RequestOptions, unknown, boolean]>([
    [{}, { ret: 0 }, false],
    [{}, 'a text', true],
    [{ cache: true, forceCache: true }, { ret: 5 }, true],
    [{ cache: true, cachePolicy: 0 }, { ret: 0 }, false],
    [{ cache: true, cacheTime: 999 }, { ret: 0 }, false],
  ])('after a call with %j has %j a second later: %s', async (options, answer, isKept) => {
    // Before the first call, so that the time of keeping and the jump below use the same clock.
    // After 1000 ms an answer with a `cacheTime` of 999 has run out, and the second call leaves.
    vi.useFakeTimers()
    host.server.services['/a.cgi'] = () => answer
    await request('/a.cgi', {}, options)
    vi.advanceTimersByTime(1000)
    await request('/a.cgi', {}, { cache: true })
    // One request means that the second call was answered from the cache.
    expect(host.requests).toHaveLength(isKept ? 1 : 2)
  })

  it.each([
    ['existing', true],
    ['second', false],
  ] as const)('after a new login of the %s user still answers: %s', async (user, fromCache) => {
    const { login } = await import('../login')
    const ask = (url: string) => request(url, {}, { cache: true })
    const { open, opened } = createLatch()
    host.server.services['/late.cgi'] = () => opened.then(() => ({ retcode: '0' }))
    await ask('/early.cgi')
    const late = ask('/late.cgi')
    // Both calls must have left under the old login before the user changes; otherwise "/late.cgi"
    // would simply go out with the new one.
    await vi.waitFor(() => expect(host.requests).toHaveLength(2))

    host.choose({ user })
    await login({ reAuth: true, clear: true })
    // Reads the new record, so that the page knows who is there before the late answer arrives.
    await login()
    open()
    // The page doesn't get what was answered for somebody else, either.
    const [{ status }] = await Promise.allSettled([late])
    // For another user the late call rejects, hence `allSettled` above: a plain await would end
    // the test there.
    expect(status).toBe(fromCache ? 'fulfilled' : 'rejected')
    for (const url of ['/early.cgi', '/late.cgi'])
      expect(await ask(url)).toMatchObject({ fromCache })
  })

  it('gives way to what the host fetched before, once', async () => {
    // `time` is listed in `ignoreKeys`, so 7 and 8 don't matter and `id` alone decides.
    const prefetched = { data: { id: 1, time: 7 }, ignoreKeys: ['time'], result: { early: true } }
    vi.stubGlobal('/early.cgi', [prefetched])
    // An exact comparison: a prefetched answer is handed over as it is, without the `fromCache`
    // mark.
    expect(await request('/early.cgi', { id: 1, time: 8 })).toEqual({ early: true })
    // Would fit as well, but the entry is marked as used, so the call goes to the server.
    expect(await request('/early.cgi', { id: 1, time: 9 })).toMatchObject({ retcode: '0' })
  })

  it('and what the host fetched are void once the page has begun anew', async () => {
    vi.stubGlobal('/early.cgi', [{ data: {}, result: { early: true } }])
    const ask = () => request('/a.cgi', {}, { cache: true })
    await ask()
    const { pageLife } = await import('../../common/page-life')
    // Any value but 0 makes `usePrefetchData` return at once.
    pageLife.value++
    expect(await ask()).toMatchObject({ fromCache: false })
    expect(await request('/early.cgi')).toMatchObject({ retcode: '0' })
  })
})

describe('an expired login', () => {
  it('is renewed, and the page gets its data', async () => {
    host.server.setFault('expired')
    host.server.services['/a.cgi'] = () => ({ text: 'Hello again' })
    const before = loginRecord().vrskey
    expect(await request('/a.cgi', { id: 1 })).toMatchObject({ text: 'Hello again' })
    expect(callsOf('yg.login')).toEqual([
      ['yg.login', { msg: expect.any(String), err_code: '61610099' }],
    ])
    const [first, second] = host.requests.map(({ url }) => queryOf(url))
    // The repeated call is built again from the untouched original: the same fields, with a new
    // random number and a new token.
    expect(second).toEqual({ ...first, _: second._, g_tk: second.g_tk })

    const after = loginRecord().vrskey
    expect(after).not.toBe(before)
    // Neither the old nor the new session key may turn up in console lines or in what was passed
    // to the host.
    const said = JSON.stringify([lines, host.calls])
    expect(said).not.toContain(before)
    expect(said).not.toContain(after)
  })

  /** Expired for the first login; "/late.cgi" says so only when `late` is opened. */
  function expire() {
    const late = createLatch()
    // Taken once, before any login, and remembered as the expired key. Reading it inside `check`
    // would follow the renewal and refuse the new key, too.
    const { vrskey } = loginRecord()
    const check: Service = (_, { headers }) =>
      headers.cookie.includes('vrskey=sample') && !headers.cookie.includes(vrskey)
        ? { text: 'Hello again' }
        : { data: { ret: -1218 } }
    host.server.services['/a.cgi'] = host.server.services['/b.cgi'] = check
    // Only the answer waits. It is judged by the headers that the call left with, so a call sent
    // under the old key is refused even when a new login is long there.
    host.server.services['/late.cgi'] = (...args) => late.opened.then(() => check(...args))
    return late
  }

  /** Keeps the host's login open until the latch is. */
  function holdLogin() {
    const done = createLatch()
    host.answer('yg.login', async () => {
      await done.opened
      // The new key begins with "sample" and differs from the old one, which is what `check` asks
      // for. It is stored only after the latch opens, as if the person had just finished.
      host.store.set('vrn_login_info', JSON.stringify({ ...loginRecord(), vrskey: 'sample-new' }))
    })
    return done
  }

  const loginIsOpen = () => vi.waitFor(() => expect(callsOf('yg.login')).toHaveLength(1))

  it('is renewed once for all that meet it, late answers included', async () => {
    const { open } = expire()
    const late = request('/late.cgi')
    const answers = await Promise.all([request('/a.cgi'), request('/b.cgi')])
    // Opened after the other two have been through the login. `renewLogin` sees that the session
    // has changed since the call left, and lets it ask again without another login.
    open()
    for (const answer of [...answers, await late]) expect(answer.text).toBe('Hello again')
    expect(callsOf('yg.login')).toHaveLength(1)
    // One read before the first calls and one after the login.
    expect(callsOf('yg.getStorage')).toHaveLength(2)
  })

  it.each([
    ['a call', () => request('/a.cgi')],
    ['the page', async () => (await import('../login')).login({ reAuth: true, clear: true })],
  ])('holds back old and new calls while a login runs that %s asked for', async (_, ask) => {
    const [late, login] = [expire(), holdLogin()]
    const old = request('/late.cgi')
    await vi.waitFor(() => expect(host.requests).toHaveLength(1))
    const first = ask()
    await loginIsOpen()
    // Counted here because it depends on the row: 2 when a call has run into the expiry, 1 when
    // the page itself asked for the login.
    const sent = host.requests.length
    const fresh = request('/b.cgi')
    late.open()
    // A timer fires after the pending promise steps, so a call that wasn't held back would have
    // left by now.
    await new Promise((resolve) => setTimeout(resolve))
    expect(host.requests).toHaveLength(sent)

    login.open()
    await first
    for (const answer of [await old, await fresh]) expect(answer.text).toBe('Hello again')
    expect(callsOf('yg.login')).toHaveLength(1)
  })

  it('lets no call slip out without a login, whenever it is made', async () => {
    // Puts the login record in place, so that the calls below start as a logged-in page's would.
    await request('/warm.cgi')
    const { open, opened } = expire()
    const calls = [request('/late.cgi')]
    await vi.waitFor(() => expect(host.requests).toHaveLength(2))
    open()
    for (let step = 0; step < 80; step++) {
      // Already settled, so each await lets the promise queue move on just a little. The 80 calls
      // thus begin at closely spaced moments throughout the expiry and the renewal, including the
      // gaps between two steps.
      await opened
      calls.push(request('/a.cgi', { step }))
    }
    for (const answer of await Promise.all(calls)) expect(answer.text).toBe('Hello again')
    expect(host.requests.filter(({ url }) => !queryOf(url).g_tk)).toEqual([])
    expect(callsOf('yg.login')).toHaveLength(1)
  })

  it('brings the login up twice, then not until the person does something', async () => {
    // Says "expired" after every login, so only the budget can end the loop.
    host.server.services['/a.cgi'] = () => ({ retcode: 6162103900 })
    const { allowLogins } = await import('./login-gate')
    const countLogins = async () => {
      // Anchored at both ends: the query `?id=7` must not appear in the message.
      await expect(request('/a.cgi?id=7')).rejects.toThrow(
        /^\/a\.cgi请求在特定的时间区间内，达到最大重试次数$/,
      )
      return callsOf('yg.login').length
    }
    // The first call uses up both logins and is refused at its third answer. The second finds none
    // left and fails without a login, so the count stays at 2.
    expect([await countLogins(), await countLogins()]).toEqual([2, 2])
    // Two calls were refused, but `isRefusalReported` lets one report through for each budget.
    expect(failureReports()).toEqual(['request-fail'])
    allowLogins()
    expect(await countLogins()).toBe(4)
  })

  it('ends all calls that left before a login which people turned down', async () => {
    const { open } = expire()
    host.answer('yg.login', { retcode: -1, retmsg: 'cancelled' })
    // Leaves together with the next call, so both have the same last login and share its outcome.
    const late = request('/late.cgi')
    await expect(request('/a.cgi')).rejects.toThrow('reLogin fail in dravo')
    open()
    await expect(late).rejects.toThrow('reLogin fail in dravo')
    expect(callsOf('yg.login')).toHaveLength(1)
    // One for each call that failed with the login. No refusal is among them yet.
    expect(failureReports()).toEqual(['request-fail', 'request-fail'])

    // A login that was turned down sets the budget to 0, so the next call fails without troubling
    // the person again.
    await expect(request('/a.cgi')).rejects.toThrow('达到最大重试次数')
    expect(callsOf('yg.login')).toHaveLength(1)
    const { allowLogins } = await import('./login-gate')
    allowLogins()
    // Replaces the answer that turns people down. The latch is opened at once, so the login
    // succeeds without delay.
    holdLogin().open()
    expect(await request('/a.cgi')).toMatchObject({ text: 'Hello again' })
  })

  it('goes on when the person has logged in elsewhere, though the host never answers', async () => {
    expire()
    host.answer('yg.login', () => new Promise(() => {}))
    const waiting = request('/a.cgi')
    await loginIsOpen()
    const { enterGate } = await import('./login-gate')
    // Still the record that was refused: whoever is there may be typing their password.
    await enterGate()
    await new Promise((resolve) => setTimeout(resolve))
    expect(host.requests).toHaveLength(1)
    // Stands for a login on another page. The gate notices it when `enterGate` reads the record
    // again, although its own login is still unanswered.
    host.store.set('vrn_login_info', JSON.stringify({ ...loginRecord(), vrskey: 'sample-new' }))
    await enterGate()
    expect(await waiting).toMatchObject({ text: 'Hello again' })
    expect(callsOf('yg.login')).toHaveLength(1)
  })

  it('is renewed again when the person pulls down a page whose login the host has lost', async () => {
    expire()
    host.answer('yg.login', () => new Promise(() => {}))
    const waiting = request('/a.cgi')
    await loginIsOpen()
    // Applies to the next login; the first one goes on hanging until `allowLogins` ends it.
    holdLogin().open()
    const { allowLogins } = await import('./login-gate')
    allowLogins()
    expect(await waiting).toMatchObject({ text: 'Hello again' })
  })

  it('is none of a foreign server', async () => {
    // The same code would start a login if it came from our own servers.
    host.server.services['/a.json'] = () => ({ retcode: '61610099' })
    const answer = await request('https://elsewhere.example.net/a.json')
    expect(answer).toMatchObject({ retcode: '61610099' })
    expect(callsOf('yg.login')).toEqual([])
  })

  it('is none of a visitor', async () => {
    // On this page the login is skipped: the record isn't read, and the code reaches the page like
    // any other.
    vi.stubGlobal('getCurrentPages', () => [{ route: 'pages/index/newUserIndex' }])
    host.server.services['/a.cgi'] = () => ({ retcode: '61610099' })
    expect(await request('/a.cgi')).toMatchObject({ retcode: '61610099' })
    expect(callsOf('yg.getStorage')).toEqual([])
  })
})

describe('an answer', () => {
  it('arrives as a record although its JSON is broken', async () => {
    // Three things that `JSON.parse` refuses: a bare name with single quotes, `\x22` in place of
    // quotation marks, and a comma before the closing brace.
    host.server.services['/a.cgi'] = () => `{retcode:'0', "text":\\x22稳健理财\\x22,}`
    expect(await request('/a.cgi')).toMatchObject({ text: '稳健理财' })

    // Fetches the sample straight from the server to make sure that it really is broken. If it
    // were ever mended, the line after the check would prove nothing.
    const { body } = await host.server.answer({ ...host.requests[0], url: '/sample/broken.cgi' })
    expect(() => JSON.parse(body)).toThrow()
    expect(await request('/sample/broken.cgi')).toMatchObject({ retcode: '0' })
  })

  it('tells the groups of experiments', async () => {
    host.server.services[RPC] = () => ({
      retcode: '0',
      front_end_trace_id: 't',
      abt_results: [
        { policy_id: '10000', abt_param: '{"group_name":"none","version_type":"1"}' },
        { policy_id: '7', abt_param: '{"group_name":"card","version_type":"2"}' },
      ],
      gray_results: [{ exp_id: 'null', policy_id: '8', version_type: 1 }, { policy_id: '9' }],
      gray_result_version_type: ['0', '1'],
    })
    const answer = await request(RPC)
    // Policy 10000 stands for no experiment, so its group is missing although it has a name.
    expect(Object.keys(answer.frontEndAbtResult)).toEqual(['card'])
    expect(answer.frontEndAbtResult.card).toMatchObject({
      policyId: '7',
      isExpGroup: false,
      isExp1Group: true,
      qvsReportData: { trace_id: 't', qvs_data: '{"abt_versions":"7"}' },
    })
    // An `exp_id` that is missing or the text "null" leaves the bare policy id; with a real one,
    // say 5, the first would read "5:8". The second result has no version type, which counts as 0,
    // the control group.
    expect(answer.frontEndGrayResult).toMatchObject([
      { isExpGroup: true, qvsReportData: { qvs_data: '{"abt_versions":"8","exp_versions":"8"}' } },
      { isExpGroup: false, qvsReportData: { qvs_data: '{"abt_versions":"9","exp_versions":"9"}' } },
    ])
    // One entry other than 0 is enough, here the "1".
    expect(answer.hasGrayVersion).toBe(true)
  })

  describe('that failed', () => {
    const heard: unknown[] = []

    beforeEach(async () => {
      heard.length = 0
      // Must come after the modules were reset, or the listener would sit on a bus that the error
      // box doesn't use. The outer `beforeEach` runs first.
      const { msgBus } = await import('../../common/msg-bus')
      msgBus.on('*', (name, { content }) => void heard.push([name, content]))
    })

    it('reaches the page as it came, and people only on demand', async () => {
      const url = '/sample/refused.cgi'
      expect(await request(url)).toMatchObject({ retcode: '123' })
      expect(heard).toEqual([])
      // The flag also counts among the parameters. People have seen the failure, so the page gets
      // an empty record, to which `request` adds its mark.
      expect(await request(url, { ignore_error: false })).toEqual({ fromCache: false })
      expect(heard).toContainEqual(['view.showModal', '[123]操作太频繁'])
      const options = { ignoreError: false, shouldHandleRet: true }
      expect(await request(url, {}, options)).toMatchObject({ retmsg: '操作太频繁' })
    })

    it('says so in a toast, but not to people who are offline', async () => {
      const options = { ignoreError: false }
      await expect(request('/sample/error-500.cgi', {}, options)).rejects.toThrow('500')
      expect(heard).toContainEqual(['view.showToast', '[500]网络出了点小问题，请稍候重试'])

      // Emptied in place, since the listener keeps pushing into this same array.
      heard.length = 0
      host.server.services['/a.cgi'] = () => Promise.reject(new Error('Network Error'))
      await expect(request('/a.cgi', {}, options)).rejects.toThrow('Network Error')
      // The page still gets the rejection; just the toast is left out.
      expect(heard).toEqual([])
    })
  })

  it('that never came leaves nothing of the query in logs', async () => {
    // Rejects with a plain text that holds the full address, query and token included, as a host's
    // own message might.
    host.server.services['/a.cgi'] = (_, { url }) => Promise.reject(`cannot load ${url}`)
    await expect(request('/a.cgi', { code: '123' })).rejects.toThrow(`cannot load ${OWN}/a.cgi`)
    expect(JSON.stringify([lines, host.calls])).not.toMatch(/code=|g_tk=/)
  })

  it('that the phone has slept over counts only for an edit', async () => {
    // Only `Date` is faked. Timers stay real, so the 10 seconds don't pass during the test and the
    // clock comparison alone decides.
    vi.useFakeTimers({ toFake: ['Date'] })
    const ask = async (age: number, options?: RequestOptions) => {
      host.server.services['/a.cgi'] = () => {
        // Moves the clock while the call is under way: it leaves before the jump and its answer
        // arrives after it.
        vi.setSystemTime(Date.now() + age)
        return { text: 'of then' }
      }
      return request('/a.cgi', {}, { timeout: 10_000, ...options })
    }
    const [SECOND, NIGHT] = [1000, 8 * 3_600_000]
    await expect(ask(NIGHT)).rejects.toThrow('timeout of 10000ms exceeded')
    // A clock that went far back says just as little about the answer's age, so it counts as a
    // timeout, too.
    await expect(ask(-NIGHT)).rejects.toThrow('timeout')
    // The phone's clock was put right, or the script was busy.
    for (const age of [-SECOND, 12 * SECOND])
      expect(await ask(age)).toMatchObject({ text: 'of then' })
    // The change may have been made on the server, so the page has to learn of it however late.
    expect(await ask(NIGHT, { isEdit: true })).toMatchObject({ text: 'of then' })
  })

  it('that never comes fails the call, and the next one goes on', async () => {
    // Real timers here: after 20 ms the call gives up by itself, and nothing it leaves behind
    // blocks the next one.
    await expect(request('/sample/silent.cgi', {}, { timeout: 20 })).rejects.toThrow('timeout')
    expect(await request('/a.cgi')).toMatchObject({ retcode: '0' })
  })
})
