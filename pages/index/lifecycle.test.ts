// When the home page loads what. With real pulls, and how it looks: tools/checks/browser/home.check.ts.
import { describe, expect, it } from 'vitest'
import { readRequest } from '@/host/server/read-request'
import {
  calls,
  comeBack,
  fail,
  feedBox,
  hold,
  host,
  never,
  pass,
  refuse,
  reports,
  revisit,
  sent,
  serve,
  visit,
  wasDrawn,
} from '@/tools/checks/fixtures/home'

const ASSETS = 'FaqvQueryAssetIndex'
const PLACEMENTS = 'furecom_unified_query_dp_message'
const EXPERIMENT = 'QueryABTest'
const TOTAL = '286,348.52'
const FIRST_COLUMN = '历史正收益概率'

const NETWORK_ERROR = '网络不给力 请稍后重试\n点击重试'

/**
 * Short names for requests, keyed by placement position, placement page or method name. A request
 * without an entry is ignored by the load checks.
 */
const LOADS: Record<string, string | undefined> = {
  [ASSETS]: 'assets',
  QueryShortcutList: 'shortcuts',
  QueryTrialFundAccount: 'trial',
  queryIndexTabNonCoreData: 'non-core',
  initStockRealTimeQuotes: 'board',
  100000000102: 'feed',
  100000000122: 'new feed',
  '1000000001020118': 'dots',
  '1000000001890001': 'window',
  '1000000001900001': 'new window',
}
/**
 * The three loads that end every round, whether it comes from a start, a show or a pull-down.
 */
const REST = ['non-core', 'shortcuts', 'trial']

/** What the page has asked for since the last look. */
const takeLoads = () =>
  host.requests
    .splice(0)
    .map(readRequest)
    .flatMap(({ path, params: { dp_page, dp_positions } }) => {
      // The most specific key wins: the first position, then the page, then the last part of the
      // path. That order tells apart the many placement requests that share one path.
      return LOADS[dp_positions?.[0] ?? dp_page ?? path.split('.').pop()] ?? []
    })
    .sort()

/**
 * Both sides are sorted, so order does not matter, but a load that was asked for twice fails the
 * check.
 */
const expectLoads = (...loads: string[]) => expect(takeLoads()).toEqual(loads.sort())

async function pull() {
  await host.fire(host.find({ name: 'PullHeaderView' }), 'headerreleased')
  await pass()
}
const pullEnds = () => calls('ui.collapsePullHeaderWithOptions').length

describe('a start', () => {
  // Type 2 is an existing user and 1 a new one. The third case shows that force_newuser overrides
  // what the account says.
  it.each([
    ['existing', {}, 2, ['feed', 'window']],
    ['new', {}, 1, ['new feed', 'new window']],
    ['existing', { force_newuser: '1' }, 1, ['new feed', 'new window']],
  ] as const)('waits for the type of the %s user, %j', async (user, startParams, type, pages) => {
    let release = async () => {}
    await visit({ user, startParams, prepare: () => (release = hold(ASSETS)) })
    // While the assets are held nothing else may go out, since the type decides which feed and
    // window to ask for.
    expectLoads('assets')
    await release()
    expect(sent('QueryShortcutList')).toMatchObject([{ user_type: type }])
    expect(sent('queryIndexTabNonCoreData')).toMatchObject([{ abt_expid_list: ['11535'] }])
    expectLoads(...pages, ...REST, 'board')
  })

  it('waits for nothing once the user is known as an existing one, also by the old key', async () => {
    await visit()
    // The assets stay held for the whole visit, so whatever else is asked for did not wait for
    // them.
    await revisit({ prepare: () => hold(ASSETS) })
    expectLoads('assets', 'feed', 'window', 'board', ...REST)

    await visit({ prepare: () => (hold(ASSETS), host.store.set('VRN_USER_TYPE', 'is_vrn_user')) })
    expect(takeLoads()).toContain('feed')
    // The old key is read once and then removed.
    expect(host.store.get('VRN_USER_TYPE')).toBeUndefined()
  })

  it.each(['ios', 'android'] as const)(
    'with silent servers shows the last first screen on %s, to its owner only',
    async (platform) => {
      await visit({ platform })
      // The amounts are switched to visible first, because the next visit has to show TOTAL from
      // what was stored.
      await host.tap(host.find({ accessibilityLabel: '显示金额' }))
      const feed = () => feedBox().children.at(-1)!
      const firstThree = feed().children.slice(0, 3)
      const titles = firstThree.map((column) => host.text(column).split('\n')[0])
      // Any quote with four digits and two decimals will do; the test stops here if the board has
      // none.
      const price = /\d{4}\.\d\d\n/.exec(host.text())![0]
      const prepare = () => host.server.setFault('silent')

      await revisit({ platform, prepare })
      for (const text of [TOTAL, '储蓄保险', price]) expect(host.text()).toContain(text)
      // The whole restored feed is compared with three titles, so exactly the first three columns
      // are kept.
      expect(feed().children.map((column) => host.text(column).split('\n')[0])).toEqual(titles)
      await host.tap(host.find({ 'data-stat': 'c-column.column_fund' }))
      expect(reports('c-column.column_fund')).toMatchObject([{ v9: 1 }])

      await revisit({ platform, prepare, user: 'second' })
      // Another user on the same phone must get none of the first one's money, columns or
      // shortcuts.
      expect([TOTAL, FIRST_COLUMN, '储蓄保险'].filter(wasDrawn)).toEqual([])
    },
  )

  it.each([ASSETS, PLACEMENTS])(
    "gives a new user their page after an existing one's visit, when %s answers last",
    async (slow) => {
      let release = async () => {}
      // The new users' two pages are let through and everything else of the slow service is held.
      // So the answers meant for an existing user arrive last, and must not replace the page that
      // already stands.
      const isHeld = ({ dp_page = '' }) => !['100000000122', '100000000190'].includes(dp_page)
      function prepare() {
        host.store.set('VRN_USER_TYPE', 'is_vrn_user')
        release = hold(slow, isHeld)
      }
      await visit({ user: 'new', prepare })
      await release()
      expect(host.text()).toContain('新手三步走')
      expect(host.text()).not.toContain(FIRST_COLUMN)
      expect(host.findAll({ name: 'Modal' })).toEqual([])
      // The first request trusts the stored type. The second comes from the watcher in
      // lifecycle.ts, which loads again when the type turns from 2 to 1.
      expect(sent('QueryShortcutList')).toMatchObject([{ user_type: 2 }, { user_type: 1 }])
    },
  )

  // Each inner array is an argument list, so the third case passes [null], a list with a broken
  // entry, and not null itself.
  it.each([[null], ['text'], [[null]]])('stands with %j for its stored lists', async (spoiled) => {
    await visit()
    for (const id of ['useIndexPageStore', 'useIndexToufangStore']) {
      const key = `_yg.cache.${id}`
      const record = host.store.get(key) as { value: string }
      const fields = Object.entries(JSON.parse(record.value))
      // Only fields that hold arrays are spoiled; the others keep their values, so the stored user
      // type still applies.
      const kept = fields.map(([name, value]) => [name, Array.isArray(value) ? spoiled : value])
      host.store.set(key, { ...record, value: JSON.stringify(Object.fromEntries(kept)) })
    }
    await revisit()
    for (const text of ['储蓄保险', '股市行情', FIRST_COLUMN]) expect(host.text()).toContain(text)
    expect(host.reports.filter(([text]) => text.includes('onerror'))).toEqual([])
  })

  it('keeps that screen when neither the service nor its static copies answer', async () => {
    await visit()
    await revisit({ prepare: () => failAll() })
    await pass(20000)
    for (const text of [FIRST_COLUMN, '股市行情', '储蓄保险']) expect(host.text()).toContain(text)
  })

  it('stands with every call failing, and recovers on a later show', async () => {
    let sound = {}
    // The services are copied before failAll overwrites them in place. Without the copy there
    // would be nothing to restore for the recovery.
    await visit({ prepare: () => ((sound = { ...host.server.services }), failAll()) })
    await pass(20000)
    expect(host.text()).toContain('海量基金申购费率1折起')
    // Each label is drawn on its own line, so this one string checks the default shortcuts and
    // their order.
    expect(host.text()).toContain(
      'Morvit 稳健理财 基金 股票 黄金 投顾服务 工资理财 定投 自选 更多'.replaceAll(' ', '\n'),
    )
    expect(host.text()).not.toMatch(/undefined|NaN/)
    expect(host.text(feedBox())).toBe(NETWORK_ERROR)
    expect(host.reports.filter(([text]) => text.includes('onerror'))).toEqual([])

    Object.assign(host.server.services, sound)
    await comeBack()
    expect(host.text()).toContain(FIRST_COLUMN)
  })

  it('says after 20 s on a network that hangs that nothing comes, until something does', async () => {
    let sound = {}
    await visit({ prepare: () => ((sound = { ...host.server.services }), failAll(never)) })
    const feed = () => feedBox().children.map((card) => host.text(card))
    await pass(19999)
    // Two empty cards hold the feed's place until the limit; the message replaces both at exactly
    // 20,000 ms.
    expect(feed()).toEqual(['', ''])
    await pass(1)
    expect(feed()).toEqual([NETWORK_ERROR])
    Object.assign(host.server.services, sound)
    // No show, pull or tap happens here, so the page has to recover by itself as time passes.
    await pass(40000)
    expect(host.text()).toContain('今日推荐')
    expect(host.text()).not.toContain(NETWORK_ERROR)
  })

  it('has a retry that loads what a pull-down does, as often as it is tapped', async () => {
    let sound = {}
    await visit({ prepare: () => ((sound = { ...host.server.services }), failAll()) })
    const retry = async () => {
      takeLoads()
      await host.tap(host.find('点击重试'))
      await pass()
    }
    await retry()
    // While the calls fail only the feed is looked for. The full list is checked on the second
    // retry, when the services answer again.
    expect(takeLoads()).toContain('feed')
    Object.assign(host.server.services, sound)
    await retry()
    expectLoads('assets', 'feed', 'board', ...REST)
    expect(host.text()).toContain(FIRST_COLUMN)
  })

  it('takes the first show of the host for its own', async () => {
    await visit()
    takeLoads()
    await pass(1000)
    await host.appEvent('onShow')
    await pass()
    expectLoads()
    expect(reports('page view: /app/vrn/pages/index/index')).toHaveLength(1)
  })

  it('stands for a visitor, and fills after the login', async () => {
    await visit({ user: 'visitor' })
    await pass(20000)
    for (const text of ['Morvit', '****']) expect(host.text()).toContain(text)
    // A visitor has no feed at all, not an empty one, so looking for its box throws.
    expect(() => feedBox()).toThrow()
    expect(host.reports.filter(([text]) => text.includes('index_tj_data'))).toEqual([])
    expect(host.reports.filter(([text]) => text.includes('onerror'))).toEqual([])
    host.choose({ user: 'new' })
    await comeBack()
    expect(host.text()).toContain('新手三步走')
  })

  // On Android the padding depends on the host's version: 3.2.5 gets 0, and 3.2.6 gets 24.
  it.each([
    ['ios', '3.2.5', 44],
    ['android', '3.2.5', 0],
    ['android', '3.2.6', 24],
  ] as const)('clears the status bar on %s %s by %i', async (platform, hostVersion, paddingTop) => {
    await visit({ platform, hostVersion })
    const bar = host.find(({ props }) => props.style.backgroundColor === 0xff2470eb)
    expect(bar.props.style.paddingTop).toBe(paddingTop)
  })
})

/**
 * Replaces every service in the host's table itself, so a test that needs them back must copy the
 * table first. With never the calls hang instead of failing.
 */
function failAll(service = fail) {
  for (const path of Object.keys(host.server.services)) host.server.services[path] = service
}

describe('a later show', () => {
  it('reloads only the board within 4 s of an accepted one, and never a good feed', async () => {
    const all = ['assets', 'board', 'dots', 'window', ...REST]
    await visit()
    takeLoads()
    // The start opens no interval, so the show after 1000 ms loads everything. The one 3999 ms
    // later is too early and does not restart the count: 1 ms more makes 4000, and all is loaded
    // again.
    for (const [wait, loads] of [
      [1000, all],
      [3999, ['board']],
      [1, all],
    ] as const) {
      await pass(wait)
      await comeBack()
      expectLoads(...loads)
    }
  })

  it.each([[[ASSETS]], [[PLACEMENTS, 'QueryShortcutList']]])(
    'loads at once, though older loads of %j hang',
    async (silent) => {
      let sound = {}
      function prepare() {
        sound = { ...host.server.services }
        for (const method of silent) serve(method, never)
      }
      await visit({ prepare })
      // Requests already sent keep hanging after this; only new ones are answered. The show
      // therefore must not wait for the old ones.
      Object.assign(host.server.services, sound)
      await comeBack()
      for (const text of [FIRST_COLUMN, '储蓄保险']) expect(host.text()).toContain(text)
    },
  )

  it('reloads the feed as long as it is a static copy', async () => {
    let sound = {}
    await visit({ prepare: () => ((sound = { ...host.server.services }), serve(PLACEMENTS, fail)) })
    expect(host.text()).toContain(FIRST_COLUMN)
    Object.assign(host.server.services, sound)
    // The first show still finds the static copy and asks for the feed. That answer is a good one,
    // so the second show leaves the feed alone. Each waits 4000 ms to be accepted.
    for (const isAsked of [true, false]) {
      takeLoads()
      await pass(4000)
      await comeBack()
      expect(takeLoads().includes('feed')).toBe(isAsked)
    }
  })

  it("brings the existing users' page to somebody who has just bought", async () => {
    await visit({ user: 'new' })
    // The same account now answers as an existing user, as it would after a purchase.
    serve(ASSETS, () => ({ retcode: '0', total_money: '100', is_new_user: false }))
    await comeBack()
    expect(host.text()).toContain(FIRST_COLUMN)
    expect(host.text()).not.toContain('新手三步走')
  })

  it("brings the new users' page once the assets, which had failed, tell the type", async () => {
    let sound = {}
    await visit({
      user: 'new',
      prepare: () => ((sound = { ...host.server.services }), serve(ASSETS, refuse)),
    })
    // As long as the type is unknown, the existing users' page is shown.
    expect(host.text()).toContain(FIRST_COLUMN)
    Object.assign(host.server.services, sound)
    await comeBack()
    expect(host.text()).toContain('新手三步走')
  })

  it('loads everything for another person, and drops what was asked for the first', async () => {
    await visit()
    await host.layout(feedBox().children.at(-1)!, { x: 0, y: 0, width: 375, height: 900 })
    // The pull's placement requests belong to the first person and are still open when the user
    // changes. On release they are answered too, and must not reach the second person's page.
    const release = hold(PLACEMENTS)
    await pull()
    host.choose({ user: 'new' })
    await comeBack()
    // The first person's cards have to go at once, before anything for the new one has arrived.
    expect(feedBox().children.map((card) => host.text(card))).toEqual(['', ''])
    await release()
    expect(host.text()).toContain('新手三步走')
    expect(host.text()).not.toContain(FIRST_COLUMN)
  })

  it('starts no polling when the page is hidden again before the assets answer', async () => {
    await visit({ user: 'new' })
    const release = hold(ASSETS)
    await comeBack()
    await host.appEvent('onHide')
    await release()
    // Time enough for a polling timer to fire, had the late answer started one.
    await pass(20000)
    expect(sent('refreshStockRealTimeQuotes')).toEqual([])
  })
})

describe('a pull-down', () => {
  it('reloads all but window and dots, at most every 4 s, and always ends', async () => {
    await visit()
    takeLoads()
    await pull()
    expectLoads('assets', 'feed', ...REST)
    // Two limits are at work. At 1199 ms the pull is ignored and not even reported. At 1200 ms it
    // is accepted and reported, but loads nothing, because 4 s have not passed since the last
    // round.
    await pass(1199)
    await pull()
    expect(reports('index.pulldown_refresh')).toHaveLength(1)
    await pass(1)
    await pull()
    expect(reports('index.pulldown_refresh')).toHaveLength(2)
    expectLoads()
    await pass(1000)
    // Three pulls, three ends: the ignored one must close its header as well.
    expect(pullEnds()).toBe(3)
  })

  // Whatever the fault, the header closes once and the page that was already drawn stays.
  it.each(['silent', 'error-500', 'refused'] as const)('ends on a %s server', async (fault) => {
    await visit({ user: 'new' })
    host.server.setFault(fault)
    await pull()
    await pass(30000)
    expect(pullEnds()).toBe(1)
    expect(host.text()).toContain('新手三步走')
  })
})

describe('a tap on the tab', () => {
  const tapTab = () => host.appEvent('onDoubleClickTab').then(() => pass())
  // The same method serves other experiments too, so only requests for this module are counted.
  const asked = () => sent(EXPERIMENT).filter((body) => body.abt_module_code_list[0] === 'wjzqgb')
  const version = () => JSON.parse(host.store.get('useSourceStore') as string).tabsAbtVersion
  const problems = () =>
    host.reports.flatMap(([text]) => /licai_tab_abt_(\w+)/.exec(text)?.[1] ?? [])

  it('asks for the experiment from the second one on, at most every 6 s', async () => {
    await visit()
    await comeBack()
    // The first tap never asks and the second does at once. After 5999 ms a tap is still too
    // early, and 1 ms later the full 6 s allow the second request.
    for (const [wait, count] of [
      [0, 0],
      [0, 1],
      [5999, 1],
      [1, 2],
    ]) {
      await pass(wait)
      await tapTab()
      expect(asked()).toHaveLength(count)
    }
    expect(version()).toBe('1')
    const qvs_data = '{"abt_versions":"104201","exp_versions":"10420:104201"}'
    expect(reports('public.abt.versions')).toContainEqual(expect.objectContaining({ qvs_data }))
    expect(problems()).toEqual([])
  })

  const results =
    (...abt_results: object[]) =>
    () => ({ retcode: '0', abt_results })

  // A failed call, or an answer about another module, keeps the stored version 3. An answer for
  // this module with an empty version resets it to 0.
  it.each([
    ['error', refuse, '3'],
    ['error', fail, '3'],
    ['version_abnormal_1', results({ abt_module_code: 'other', version_type: '1' }), '3'],
    ['version_abnormal_2', results({ abt_module_code: 'wjzqgb', version_type: '' }), '0'],
  ])('logs "%s" of an experiment that was at version 3', async (problem, service, stored) => {
    await visit({ prepare: () => host.store.set('useSourceStore', '{"tabsAbtVersion":"3"}') })
    serve(EXPERIMENT, service)
    // Two taps are needed, since the first one asks for nothing.
    await tapTab()
    await tapTab()
    expect(problems()).toEqual([problem])
    expect(version()).toBe(stored)
  })
})
