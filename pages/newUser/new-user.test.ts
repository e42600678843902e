// The built page as the host sees it. How it looks: tools/checks/browser/newUser/page.check.ts.
import { expect, it, vi } from 'vitest'
import { createPlacements } from '@/host/server/services/placements'
import type { Sample } from '@/host/server/services/placements/sample'
import { VISITORS } from '@/host/server/services/placements/samples/visitors'
import type { NativeView } from '@/host/tree'
import { chooseBuiltPage } from '@/tools/checks/fixtures/built-page'
import {
  calls,
  comeBack,
  fail,
  hold,
  host,
  never,
  pass,
  reports,
  serve,
  visit as visitAs,
  type Visit,
} from '@/tools/checks/fixtures/visits'

// The module waits here, so no test below is registered before the built page has been chosen.
await chooseBuiltPage('newUser')

const PLACEMENTS = 'furecom_unified_query_dp_message'
const WINDOWS = '100000000190'
const HOME = '100000000122'
const USER_TYPE = 'vrn_qry_index.fcgi'

/**
 * `chosen` is spread last, so a case may name another user.
 */
const visit = (chosen: Visit = {}) => visitAs({ user: 'visitor', ...chosen })
/** The bodies of the calls of a method. */
const asked = (method: string) =>
  host.requests.filter(({ url }) => url.includes(method)).map(({ body }) => body)

/** A text of each block, from top to bottom. */
const BLOCKS = {
  notice: '元旦假期1月1日至3日休市，期间申请顺延办理',
  header: '理财更安心',
  entries: '新手课堂',
  mainCard: '买一笔试试',
  steady: '精选稳健理财',
  picks: '基金优选',
  life: '省心生活',
  about: 'Kelmora官方',
  risk: '市场有风险，投资需谨慎',
}
/**
 * What remains when both the placement service and the static copies of the home page fail. The
 * names stand in page order, because the lists are compared as a whole.
 */
const ALWAYS = ['notice', 'header', 'life', 'about', 'risk']

/**
 * Names the blocks in the order their texts appear, so a comparison with the keys of BLOCKS checks
 * order as well as presence. A line counts only when it equals a block's text exactly, and a text
 * shown twice gives its name twice.
 */
function shownBlocks() {
  const texts = Object.entries(BLOCKS)
  return host
    .text()
    .split('\n')
    .flatMap((text) => texts.filter(([, own]) => own === text).map(([name]) => name))
}

/** The static copies of the page, too. */
function failPlacements() {
  serve(PLACEMENTS, fail)
  for (const path of Object.keys(host.server.services)) {
    // Only the copies of the home page are replaced; those of other pages keep their handlers.
    if (path.endsWith(`${HOME}_8.json`)) host.server.services[path] = fail
  }
}

const isGray = ({ props }: NativeView) => props.style.backgroundColor === 0xfff5f5f5
/**
 * A finished page may hold a few views of this gray, up to nine; only more than that count as the
 * skeleton.
 */
const hasSkeleton = () => host.findAll(isGray).length > 9

it.each([
  ['ios', '2.7.4'],
  ['android', '3.6.0'],
] as const)(
  'on %s, host %s: first gray shapes, then all blocks, and no login',
  async (platform, hostVersion) => {
    // Stands in until `prepare` has run within the visit and put the real release here.
    let release = async () => {}
    // Only the request for the home page's placements is held back, so the page can be examined in
    // the state before they arrive.
    const prepare = () => void (release = hold(PLACEMENTS, ({ dp_page }) => dp_page === HOME))
    await visit({ platform, hostVersion, prepare })
    expect([shownBlocks(), hasSkeleton()]).toEqual([['notice'], true])
    await release()
    expect([shownBlocks(), hasSkeleton()]).toEqual([Object.keys(BLOCKS), false])
    // A size such as 12rpx left in what the host was sent would fail here.
    expect(JSON.stringify(host.flushes)).not.toMatch(/\d(rpx|upx)/)
    expect(host.text()).not.toMatch(/undefined|NaN|null/)
    // The pattern matches `register.regist` as well, so that one call is expected, and a call to
    // any login would make the list longer.
    expect(host.calls.filter(([name]) => /regist|login/i.test(name))).toEqual([
      ['register.regist', 'Demo'],
    ])
  },
)

it('shows the static copy when the service fails, and without it what is always there', async () => {
  // Only the service fails in this first visit, so the static copies must fill every block.
  await visit({ prepare: () => serve(PLACEMENTS, fail) })
  expect(shownBlocks()).toEqual(Object.keys(BLOCKS))
  await visit({ prepare: failPlacements })
  expect(shownBlocks()).toEqual(ALWAYS)
  // The logo is a picture.
  expect(host.findAll({ 'data-stat': 'index.lowest_icon' })).toHaveLength(1)
})

/** Changes what one of the page's plans says. */
function change(name: string, base: object) {
  // Callers pass the name without its `visitors-` prefix. The sample found gets one component with
  // `base` as its content in place of all it had; the others stay as they are.
  const samples = VISITORS.map((sample) =>
    sample.name === `visitors-${name}`
      ? { ...sample, contents: [{ componentId: 101, base }] }
      : sample,
  ) as Sample[]
  // Handlers under the same paths are overwritten, while the other services stay in place.
  Object.assign(host.server.services, createPlacements(samples))
}

/** No entries, no window, and the links to more below the products. */
const placeLess = () => change('switches', {})
const LESS = Object.keys(BLOCKS).filter((name) => name !== 'entries')

it('has what operators want, where they want it', async () => {
  await visit({ prepare: placeLess })
  expect(shownBlocks()).toEqual(LESS)
  // The link must not follow a heading directly: for the first it has to stand right before the
  // next heading. `[^]` matches line breaks too, so any number of products may lie between.
  const steadyAndPicks = /精选稳健理财\n(?!查看更多)[^]*\n查看更多\n基金优选\n(?!查看更多)/
  expect(host.text()).toMatch(steadyAndPicks)
  expect(asked(PLACEMENTS).join()).not.toContain(WINDOWS)
})

it('has an entry of its own in the place of one that lacks its title', async () => {
  // This content has a link but no title, so the page's own entry must take the place.
  await visit({ prepare: () => change('entry-lessons', { jump_url: '/school' }) })
  expect(host.text()).toContain('养老理财\n资金安全\n')
})

it('looks for a window over the page, unless the address forbids it', async () => {
  await visit()
  expect(asked(PLACEMENTS).join()).toContain(WINDOWS)
  await visit({ startParams: { no_show_ad: 1 } })
  expect(asked(PLACEMENTS).join()).not.toContain(WINDOWS)
})

// The first case shows that the default time lies outside the season. The others reach it by the
// clock or by the parameter's exact name; with another name the clock still decides.
it.each<[Visit, boolean]>([
  [{}, false],
  [{ time: '2027-02-06T10:30' }, true],
  [{ startParams: { isSkin: 'chineseNewYear' } }, true],
  [{ startParams: { isSkin: 'another' } }, false],
])('with %j the header is dressed for the new year: %s', async (chosen, isDressed) => {
  await visit(chosen)
  // `Number` turns the expectation into a count: exactly one such picture, or none.
  expect(host.findAll(({ props }) => /new-year/.test(props.src))).toHaveLength(Number(isDressed))
})

/**
 * Releases the pulled header, then lets one second pass for the refresh to settle.
 */
async function pullDown() {
  await host.fire(host.find({ name: 'PullHeaderView' }), 'headerreleased')
  await pass(1000)
}

// Each case has its title, what changes after the first visit, and the blocks expected after the
// pull-down. In the second, `placeLess` comes before the failure so that a static copy, if it were
// taken, would betray itself by the missing entries.
it.each([
  ['brings what is new', placeLess, LESS],
  [
    'takes no static copy in the place of what the service has placed',
    () => {
      placeLess()
      serve(PLACEMENTS, fail)
    },
    Object.keys(BLOCKS),
  ],
  [
    'leaves the page as it was when every call fails',
    () => host.server.setFault('error-500'),
    Object.keys(BLOCKS),
  ],
])('a pull-down closes its header and %s', async (_, prepare, blocks) => {
  await visit()
  prepare()
  // Drops the requests of the visit, so the first one found below belongs to the pull-down.
  host.requests.length = 0
  await pullDown()
  expect(asked(PLACEMENTS)[0]).toContain(HOME)
  expect([shownBlocks(), hasSkeleton()]).toEqual([blocks, false])
  expect(calls('ui.collapsePullHeaderWithOptions')).toHaveLength(1)
})

it.each([
  ['answer with an error', fail],
  ['are silent', never],
])('stands by itself while all servers %s, and the next show brings the rest', async (_, fault) => {
  let sound = {}
  await visit({
    prepare() {
      const { services } = host.server
      // A copy is needed because the loop overwrites the handlers in place; it restores them
      // before the next show.
      sound = { ...services }
      for (const path of Object.keys(services)) services[path] = fault
    },
  })
  await pass(20_000)
  // After twenty seconds the skeleton must be gone even if no server has said a word. The notice
  // is missing, unlike in ALWAYS, because here every service fails and not just the placements.
  expect([shownBlocks(), hasSkeleton()]).toEqual([['header', 'life', 'about', 'risk'], false])
  Object.assign(host.server.services, sound)
  await comeBack()
  expect(shownBlocks()).toEqual(Object.keys(BLOCKS))
  host.requests.length = 0
  await comeBack()
  // The earlier return has brought the placements, so this one must not ask for them again.
  expect(asked(PLACEMENTS)).toEqual([])
})

it('greets people and offers their prize as soon as the servers answer', async () => {
  const words = ['亲爱的Varnelo新用户', '新人加息券']
  const greets = () => words.map((text) => host.text().includes(text))
  await visit()
  host.server.setFault('error-500')
  await pullDown()
  expect(greets()).toEqual([false, false])
  host.server.setFault()
  // No second pull-down is made: coming back alone has to repeat what failed.
  await comeBack()
  expect(greets()).toEqual([true, true])
})

it('waits for no hanging pull-down once people are back', async () => {
  await visit()
  host.server.setFault('silent')
  await pullDown()
  // The skeleton proves that the pull-down is still waiting for its answers when people leave.
  expect(hasSkeleton()).toBe(true)
  host.server.setFault()
  await comeBack()
  expect(shownBlocks()).toEqual(Object.keys(BLOCKS))
})

it('asks who the user is when people come back after two minutes', async () => {
  await visit()
  // 119 seconds stay below the limit of two minutes. Two more make 121, which also shows that the
  // return in between does not start the count anew.
  await pass(119_000)
  await comeBack()
  expect(asked(USER_TYPE)).toHaveLength(0)
  await pass(2000)
  await comeBack()
  expect(asked(USER_TYPE)).toHaveLength(1)
})

it.each([
  ['2.7.4', 'yg.login'],
  ['2.7.5', 'yg.halfScreenLogin'],
])('on host %s whatever is tapped leads to the login', async (hostVersion, login) => {
  await visit({ hostVersion })
  const targets = [
    '基金排行',
    '买一笔试试',
    '去看看',
    '查看更多',
    '还信用卡',
    '红利低波',
    BLOCKS.notice,
  ]
  for (const text of targets) {
    // Emptied before each tap, so every target has to open the login by itself, and exactly once.
    host.calls.length = 0
    await host.tap(host.find(text))
    // The same link is followed again only after a moment.
    await pass(2000)
    const opened = host.calls.filter(([name]) => /login|navigate/i.test(name))
    expect(opened, text).toEqual([[login, expect.anything()]])
  }
  expect(reports('service_creditcard')).toMatchObject([
    { comp_idx: expect.any(Number), fpath: expect.stringMatching(/^\/h5\/v6\//) },
  ])
})

it('reports by whose link people came, and which account sent it out', async () => {
  // URLSearchParams encodes the inner address, so its own `?a=1` does not mix with the outer
  // query. The report is expected to keep just its path, `/h5/v6/pages/school`.
  const query = new URLSearchParams({
    vrnfrom: 'gzh_daily',
    gzh_id: 'gh_7',
    vrnreqid: 'R1',
    share_trace_id: 'first|second|third',
    url: 'https://www.example.com/h5/v6/pages/school?a=1',
  })
  await visit({ startParams: { url: `vrn://dravo?business=newUser&${query}` } })
  await host.appEvent('onShow')
  await host.tap(host.find('短期理财'))
  await host.appEvent('onHide')
  // Moves the clock by five hours without running the timers between. The next show then makes a
  // second page report, which must still carry the account.
  vi.setSystemTime(Date.now() + 5 * 3_600_000)
  await host.appEvent('onShow')
  await pass(5000)

  const account = { ffrom: 'gzh_daily', gzh_id: 'gh_7' }
  // Of `first|second|third` the first and the last part are kept; what comes after them is left
  // open.
  const share_cont = { share_trace_id: expect.stringMatching(/^first\|third\|/) }
  expect(reports('public.vrn.share_m2')).toMatchObject([
    { ...account, fpath: '/h5/v6/pages/school', share_cont },
  ])
  expect(reports('pages/index/newuserindex')).toMatchObject([account, account])
  expect(reports('pd_list_tab')).toMatchObject([
    { ...account, tg_type: 'R1', comp_name: 'c-fund-tab-recom', comp_fname: 'product-block' },
  ])
})

it('misses nothing of its former self when it begins anew', async () => {
  await visit()
  await host.appEvent('onShow')
  // Every view that listens for its layout gets the same box, since nothing here depends on where
  // each one lies.
  for (const view of host.findAll(({ events }) => events.has('layout'))) {
    await host.layout(view, { x: 0, y: 100, width: 100, height: 50 })
  }
  await pass(5000)
  await host.appEvent('onHide')
  // Makes sure that such reports are sent at all, without which the absence checked at the end
  // would prove little.
  expect(JSON.stringify(host.reports)).toContain('dravo-brow-brow')
  vi.setSystemTime(Date.now() + 5 * 3_600_000)
  await host.appEvent('onShow')
  await pass(5000)
  await host.appEvent('onHide')
  expect(JSON.stringify(host.reports)).not.toContain('dravo-brow-fail')
})

it('an entry may lead to a page of the host itself', async () => {
  await visit()
  await host.tap(host.find(BLOCKS.entries))
  await pass()
  // The pattern covers logins too, so this also shows that the visitor is not sent to one first.
  expect(host.calls.filter(([name]) => /login|navigate/i.test(name))).toEqual([
    ['yg.navigateTo', { url: expect.stringMatching(/^vrn:\/\/dravo\?business=school&/) }],
  ])
})
