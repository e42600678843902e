/*
 * Drives the toolbox page through a test host: taps go in, and the opened programs and pages,
 * requests, reports and stored values are compared. The cases follow a tap from the address that
 * it opens, through the partner's authorization, to the recent tools, which are read after a hide.
 * Services are swapped by name with `serve`, either in `prepare` before the page starts or in the
 * middle of a test. Time moves on with `pass`, so limits are checked to the millisecond.
 */
import { createHash } from 'node:crypto'
import { describe, expect, it, vi } from 'vitest'
import {
  calls,
  CATALOGUE,
  catalogueOf,
  comeBack,
  fail,
  hold,
  host,
  never,
  page,
  pass,
  program,
  RECENT,
  recentTools,
  refuse,
  reports,
  revisit,
  rows,
  sent,
  serve,
  tap,
  type Visit,
  visit,
} from '@/tools/checks/fixtures/toolbox'
import { TOOL_PARTNERS } from '@/vrn-api/constants/settings'

const visitWith = (...tools: object[]) =>
  visit({ prepare: () => serve(CATALOGUE, catalogueOf(...tools)) })
/**
 * The catalogue never answers here, so what the page shows are the tools that it brings along.
 */
const visitBuiltIn = (how?: Visit) => visit({ ...how, prepare: () => serve(CATALOGUE, never) })

/**
 * Each call is a list of arguments; flattening leaves the parameter objects, in the order of the
 * launches.
 */
const programs = () => calls('yg.openMiniApp').flat()

describe('opening', () => {
  it('opens a built-in mini program, and reports the tap twice', async () => {
    await visitBuiltIn()
    await tap('北向资金')
    const pagePath =
      'pages/strategy/index.html?vrnScene=main_app&path=flow/index&title=北向资金榜单&srcsite=kdzxcx_h5'
    expect(programs()).toEqual([{ appId: 'yg0000000000000104', pagePath }])
    // Reports are looked up only after this wait, as they needn't leave at the moment of the tap.
    await pass(3000)
    expect(reports('click: app_native.tools_box.list_type_area')).toMatchObject([
      { comp_name: 'stock-item-v2' },
      { v1: '看行情', v2: '北向资金' },
    ])
    expect(sent('ThirdAuthorize')).toEqual([])
  })

  it.each([
    ['ios', 'entry/list/regular-zone'],
    ['android', 'invest/zone'],
  ] as const)('opens a built-in web page on %s', async (platform, path) => {
    await visitBuiltIn({ platform })
    await tap('定投选基')
    const url = `https://www.kelmorawm.example.com/h5/v6/pages/${path}/index`
    expect(calls('yg.navigateTo')).toEqual([[{ url }]])
  })

  // `vrnScene` comes first, but the tool's own value wins. The second path keeps `2` behind it,
  // where a plain object would list an integer key first. A broken escape such as `50%` stays as
  // it is, `%2F` is decoded, and what follows a second "?" is dropped. Without a path the scene
  // travels in `extraData`.
  it.each([
    ['a?x=1&vrnScene=own', { pagePath: 'a?vrnScene=own&x=1' }],
    ['a?2=b&x=50%&y=%2F=?z=1', { pagePath: 'a?vrnScene=main_app&2=b&x=50%&y=/=' }],
    ['', { extraData: { vrnScene: 'main_app' } }],
  ])('hands a mini program the path "%s"', async (tool_url, expected) => {
    await visitWith(program('甲', { tool_url }))
    await tap('甲')
    expect(programs()).toEqual([{ appId: 'app 甲', ...expected }])
  })

  it('neither opens nor remembers a tool of another kind, or a page without an address', async () => {
    await visitWith(program('甲', { continer_type: 3 }), page('乙'))
    await tap('甲')
    await tap('乙')
    // Recent tools change only at a hide, so without this step the empty list would prove nothing.
    await comeBack()
    expect([programs(), calls('yg.navigateTo'), recentTools()]).toEqual([[], [], []])
  })
})

describe('authorization', () => {
  // Reads the query of the latest launch, so a test must have opened a program before it calls
  // this.
  const query = () =>
    Object.fromEntries(new URLSearchParams(programs().at(-1).pagePath.split('?')[1]))

  it('is asked once while its token holds, and stands in no log or report', async () => {
    const logs = (['log', 'info', 'warn', 'error'] as const).map((name) => vi.spyOn(console, name))
    await visit()
    let count = 0
    // The counter tells the first token from the second, and the characters outside ASCII check
    // that the page hashes the same bytes as Node does.
    serve('ThirdAuthorize', () => ({
      retcode: 0,
      authorize_token: `secret令😀${++count}`,
      expire_time: 9000,
    }))
    await tap('持仓透视')
    // The token holds for 9000 ms. At 8999 the second tap still uses it, so one request serves
    // both launches; one more millisecond makes the third tap ask again.
    await pass(8999)
    await tap('持仓透视')
    expect(sent('ThirdAuthorize')).toMatchObject([
      { third_app_id: 'yg0000000000000201', grant_permissions: ['bind'] },
    ])
    const token = 'secret令😀1'
    const unique = createHash('sm3').update(`${token}-${TOOL_PARTNERS.applicationId}`).digest('hex')
    const pagePath = `pages/index/index?vrnScene=main_app&OChannel=${TOOL_PARTNERS.channel}&token=${token}&unique=${unique}`
    expect(programs()).toMatchObject([{ pagePath }, { pagePath }])

    await pass(1)
    await tap('持仓透视')
    expect(query().token).toBe('secret令😀2')
    await comeBack()
    await pass(3000)
    // The launch has to carry the token, so it is left out; the remaining host calls, logs,
    // reports, requests and stored values must hold neither the token nor its hash.
    const others = host.calls.filter(([name]) => name !== 'yg.openMiniApp')
    const told = [
      logs.map(({ mock }) => mock.calls),
      others,
      host.reports,
      host.requests,
      host.stored,
    ]
    expect(JSON.stringify(told)).not.toMatch(new RegExp(`secret|${unique}`))
  })

  // The last answer reports success but has no token. In each case nothing is kept, so the next
  // tap asks anew and gets the full set of parameters.
  it.each([refuse, fail, () => ({ retcode: '0' })])(
    'is left out when none comes, and asked again',
    async (service) => {
      await visit()
      // `serve` hands back the service that it replaces, which is put in place again below.
      const sample = serve('ThirdAuthorize', service)
      await tap('持仓透视')
      expect(query()).toEqual({ vrnScene: 'main_app' })
      serve('ThirdAuthorize', sample)
      await tap('持仓透视')
      expect(Object.keys(query())).toEqual(['vrnScene', 'OChannel', 'token', 'unique'])
    },
  )

  // Kept tokens are found by account and app id, and only after the login check. Another account
  // therefore finds none and waits for a service that is silent; in the second case the check
  // itself doesn't end. Both taps open after three seconds with the scene alone, whereas a token
  // used too early would show in the query.
  it.each([
    ["doesn't serve another account", () => host.choose({ user: 'second' })],
    ['waits until the host has told whose it is', () => host.answer('yg.getStorage', never)],
  ])('%s', async (_, change) => {
    await visit()
    await tap('持仓透视')
    const { token } = query()
    change()
    await comeBack()
    serve('ThirdAuthorize', never)
    await tap('持仓透视')
    await pass(3000)
    expect([token, query()]).toEqual([expect.any(String), { vrnScene: 'main_app' }])
  })

  // The request is held back, so at 2999 ms nothing is open and at 3000 one program opens without
  // a token. Had the second tap counted, there would be two. After the release a new tap makes the
  // second launch, now with a token.
  it('holds up a tap for three seconds at most, and a second one does nothing', async () => {
    await visit()
    const release = hold('ThirdAuthorize')
    await tap('持仓透视')
    await tap('持仓透视')
    await pass(2999)
    expect(programs()).toEqual([])
    await pass(1)
    expect(programs()).toHaveLength(1)
    expect(query()).toEqual({ vrnScene: 'main_app' })
    await release()
    await tap('持仓透视')
    expect([programs().length, query().token]).toEqual([2, expect.any(String)])
  })

  it('opens nothing over a page that was left meanwhile', async () => {
    await visit()
    const release = hold('ThirdAuthorize')
    await tap('持仓透视')
    await comeBack()
    await release()
    // Goes well past the three-second limit, so neither the late answer nor the limit may open the
    // tool or put it among the recent ones.
    await pass(10_000)
    expect([programs(), recentTools()]).toEqual([[], []])
  })

  it('goes on after a login that the tap has brought', async () => {
    await visit()
    const sample = serve('ThirdAuthorize', () => ({ retcode: '100001' }))
    let close = (_answer: object) => {}
    // The login stays open until `close` is called with its answer.
    host.answer('yg.login', () => new Promise((resolve) => (close = resolve)))
    await tap('持仓透视')
    // Some hosts hide the page behind their login.
    await host.appEvent('onHide')
    // Twenty times the usual limit: while a login is open, neither the time nor the hide may let
    // the tool open or drop the tap.
    await pass(60_000)
    expect(programs()).toEqual([])
    serve('ThirdAuthorize', sample)
    close({ retcode: 0 })
    await host.appEvent('onShow')
    await pass()
    expect([programs().length, query().token]).toEqual([1, expect.any(String)])
  })
})

describe('recent tools', () => {
  // Depends on the tree: recent tools are the header's last child, their row is its second child,
  // and each tool begins with its picture.
  const iconsOfRecent = () =>
    rows()
      .header.children.at(-1)!
      .children[1].children.map(({ children }) => children[0].props.src)

  it.each(['ios', 'android'] as const)(
    'change at a hide, and outlast the page on %s',
    async (platform) => {
      await visitBuiltIn({ platform })
      // Seven taps on six tools: the repeated one moves forward instead of standing twice. Six are
      // stored, newest first, and four of them shown.
      const opened = ['买保险', '算养老', '北向资金', '实时金价', '机构投资', '北向资金', '开证明']
      for (const name of opened) await tap(name)
      expect(recentTools()).toEqual([])
      await comeBack()
      const shown = ['开证明', '北向资金', '机构投资', '实时金价']
      expect(recentTools()).toEqual(shown)
      const stored = host.store.get(RECENT)
      expect(platform === 'ios' ? stored : JSON.parse(stored as string).data).toHaveLength(6)

      // The server has another icon for gold, and doesn't know the first and the third.
      await revisit({ platform })
      expect(recentTools()).toEqual(shown)
      expect(iconsOfRecent().map((src) => /tool-(\w+)/.exec(src)![1])).toEqual([
        'stamp',
        'north',
        'institution',
        'ingot',
      ])
      await tap('机构投资')
      await comeBack()
      expect(recentTools()).toEqual(['机构投资', '开证明', '北向资金', '实时金价'])
    },
  )

  // Each stored tool differs from the opened one but matches it in the named respect. The
  // unrelated tool stands first in the store, so the result shows both that the match is gone and
  // that the new tool went to the front.
  it.each([
    ['id', program('旧', { tool_id: '1' }), program('新', { tool_id: '1' })],
    ['name', program('新'), page('新', 'https://a')],
    ['app and icon', program('旧', { tool_app_id: 'a' }), program('新', { tool_app_id: 'a' })],
    ['longer address', page('旧', 'https://a/b?c'), page('新', 'https://a/b')],
    ['shorter address', page('旧', 'https://a/b'), page('新', 'https://a/b?c')],
  ])('replace each other by %s', async (_, old, opened) => {
    await visit({
      prepare() {
        host.store.set(RECENT, [page('别的'), old])
        serve(CATALOGUE, catalogueOf(opened))
      },
    })
    // When the stored tool has the same name, the text is found twice; the last one belongs to the
    // catalogue.
    await host.tap(host.findAll('新').at(-1)!)
    await comeBack()
    expect(recentTools()).toEqual(['新', '别的'])
  })

  const tools = [program('甲')]
  const text = JSON.stringify
  // The stored list may be a JSON text or sit under `data`, and on Android `data` may itself be a
  // JSON text, which takes two parses.
  it.each([
    ['ios', text(tools)],
    ['ios', { data: tools }],
    ['android', text(tools)],
    ['android', text({ data: text(tools) })],
  ] as const)('are read on %s from %j', async (platform, stored) => {
    await visit({ platform, prepare: () => host.store.set(RECENT, stored) })
    expect(recentTools()).toEqual(['甲'])
  })
})
